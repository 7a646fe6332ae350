#pragma once

#include "base/geometry.h"
#include "base/result.h"
#include "base/value.h"
#include "engine/scene/action.h"
#include "engine/scene/ref.h"

#include <array>
#include <string>
#include <string_view>
#include <vector>

namespace qv
{

/// "12", as the keys and events of a timeline are written.
Result<int> readFrame(std::string_view text);

/// One property of one node over the frames of a timeline.
class KeyTrack
{
public:
    /// `keys`: {"0": 0.2, "6": {"to": 1, "ease": "backOut"}}
    static Result<KeyTrack> read(Node& node, std::string_view property, const Value& keys);

    int lastFrame() const { return keys_.back().frame; }
    /// Where others have put the node is where its way begins.
    void settle();
    void show(double frame);

private:
    enum class Property { By, Scale, Rotation, Opacity, Color, Visible, Picture };
    struct Key {
        int frame;
        std::array<float, 4> value{};
        std::string picture;
        Easing easing = ease::linear; // of the way to this key
    };
    static Result<Key> readKey(Property property, const Value& written);

    KeyTrack(Node& node, Property property) : node_(node), property_(property) {}
    void apply(const Key& key);
    void apply(const std::array<float, 4>& value);
    Point standing() const;

    NodeRef node_;
    Property property_;
    std::vector<Key> keys_; // at least one, by frame
    // Places and scales count from where the node stands without the timeline.
    Point home_, last_;
    bool settled_ = false;
};

} // namespace qv

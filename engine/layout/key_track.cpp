/*
 * Reads the keys of one property of a node and sets that property for a given frame, also between
 * two keys. read() finds the property, has readKey() check the values and sorts the keys. settle()
 * must run before the first show(), because places and scales are counted from where it finds the
 * node. show() picks the keys around the frame, blends them and hands the result to apply(). Once
 * the reference to the node is empty, settle() and show() do nothing.
 */
#include "engine/layout/key_track.h"

#include "base/text.h"
#include "engine/draw/sprite.h"
#include "engine/ui/read_value.h"

#include <algorithm>
#include <charconv>
#include <cmath>
#include <utility>

namespace qv
{

namespace
{

constexpr std::pair<std::string_view, float (*)(float)> easings[] = {
    {"linear", ease::linear},
    {"sineOut", ease::sineOut},
    {"sineInOut", ease::sineInOut},
    {"backOut", ease::backOut},
    {"bounceIn", ease::bounceIn},
    {"bounceOut", ease::bounceOut},
    {"bounceInOut", ease::bounceInOut},
    {"exponentialIn", ease::exponentialIn},
    {"exponentialOut", ease::exponentialOut},
};

// Easings such as backOut run past 1, so a blended colour part can leave the byte range;
// unclamped, 260 would turn into 4.
uint8_t toByte(float part) { return static_cast<uint8_t>(std::lround(std::clamp(part, 0.0f, 255.0f))); }

} // namespace

Result<int> readFrame(std::string_view text)
{
    constexpr int largest = 100'000; // half an hour
    // from_chars leaves the number alone on failure, so -1 also catches empty text and digits too
    // large for an int, where the pointer does reach the end.
    int frame = -1;
    const char* end = text.data() + text.size();
    if (std::from_chars(text.data(), end, frame).ptr != end || frame < 0 || frame > largest)
        return fail(concat("no frame is called ", text));
    return frame;
}

Result<KeyTrack::Key> KeyTrack::readKey(Property property, const Value& written)
{
    Key key{0};
    const bool eased = written.isMap();
    const Value& value = eased ? written["to"] : written;
    if (eased) {
        const auto found = std::find_if(std::begin(easings), std::end(easings), [&](const auto& easing) {
            return easing.first == written["ease"].textView();
        });
        if (found == std::end(easings))
            return fail(concat("no easing is called ", written["ease"]));
        key.easing = found->second;
    }

    Point pair;
    Color color;
    bool good = false;
    switch (property) {
    case Property::By:
    case Property::Scale:
        good = readValue(value, pair);
        if (!good && property == Property::Scale && readValue(value, pair.x)) {
            pair.y = pair.x;
            good = true;
        }
        key.value = {pair.x, pair.y};
        break;
    case Property::Rotation:
    case Property::Opacity:
        good = readValue(value, key.value[0]);
        break;
    case Property::Color:
        good = readValue(value, color);
        key.value = {static_cast<float>(color.r), static_cast<float>(color.g), static_cast<float>(color.b),
                     static_cast<float>(color.a)};
        break;
    case Property::Visible:
        good = value.isBool();
        key.value[0] = value.toBool();
        break;
    case Property::Picture:
        good = readValue(value, key.picture);
        break;
    }
    if (!good)
        return fail(concat("it cannot be ", writeJson(value)));
    return key;
}

Result<KeyTrack> KeyTrack::read(Node& node, std::string_view name, const Value& written)
{
    // The order must match enum Property, since the index is cast to it: "rotation" is at 2, as is
    // Property::Rotation.
    constexpr std::string_view names[] = {"by",    "scale",   "rotation", "opacity",
                                          "color", "visible", "picture"};
    const auto found = std::find(std::begin(names), std::end(names), name);
    if (found == std::end(names))
        return fail("a timeline cannot change this");
    KeyTrack track(node, static_cast<Property>(found - std::begin(names)));
    // apply() relies on this check when it casts the node to Sprite without one of its own.
    if (track.property_ == Property::Picture && !dynamic_cast<Sprite*>(&node))
        return fail("this node shows no picture");
    for (const Value::Entry& entry : written.entries()) {
        const Result<int> frame = readFrame(entry.key);
        Result<Key> key = readKey(track.property_, entry.value);
        if (!frame || !key)
            return frame ? key.failure() : frame.failure();
        key->frame = *frame;
        track.keys_.push_back(std::move(*key));
    }
    if (track.keys_.empty())
        return fail("it has no keys");
    // show() searches by halves and needs ascending numbers; in the order of text, "10" would come
    // before "6".
    std::sort(track.keys_.begin(), track.keys_.end(),
              [](const Key& a, const Key& b) { return a.frame < b.frame; });
    return track;
}

Point KeyTrack::standing() const
{
    return property_ == Property::By ? node_->position() : Point{node_->scaleX(), node_->scaleY()};
}

void KeyTrack::settle()
{
    // The first call takes the node as it stands, later ones do so if something else has changed
    // it. With home 100 and last 110, a node still at 110 keeps home 100, but one put at 300 gets
    // home 300.
    if (!node_ || (std::exchange(settled_, true) && standing() == last_))
        return;
    home_ = last_ = standing();
}

void KeyTrack::show(double frame)
{
    if (!node_)
        return;
    constexpr double nearly = 1e-4;
    // Frame 5.99995 already counts as key 6. Its distance from that key is then slightly negative,
    // which the clamp below brings to 0.
    const auto next = std::upper_bound(keys_.begin(), keys_.end(), frame + nearly,
                                       [](double now, const Key& key) { return now < key.frame; });
    if (next == keys_.begin())
        return apply(keys_.front());
    const Key& before = next[-1];
    if (next == keys_.end() || property_ == Property::Visible || property_ == Property::Picture)
        return apply(before);
    // The key at next lies beyond frame + nearly and the one before does not, so their frames
    // differ and the divisor is above 0. With linear keys 0.2 at 0 and 1 at 6, frame 3 has share
    // 0.5 and value 0.6.
    const auto share = static_cast<float>((frame - before.frame) / (next->frame - before.frame));
    const float way = next->easing(std::clamp(share, 0.0f, 1.0f));
    std::array<float, 4> value{};
    for (size_t i = 0; i < value.size(); ++i)
        value[i] = std::lerp(before.value[i], next->value[i], way);
    apply(value);
}

void KeyTrack::apply(const Key& key)
{
    if (property_ != Property::Picture)
        return apply(key.value);
    auto& sprite = static_cast<Sprite&>(*node_);
    if (sprite.picture() != key.picture)
        sprite.setPicture(key.picture);
}

void KeyTrack::apply(const std::array<float, 4>& value)
{
    switch (property_) {
    case Property::By:
        // With home 100 and last 110, a node found at 115 was pushed by 5: home becomes 105, and
        // an offset of 20 puts it at 125.
        home_ = home_ + (node_->position() - last_); // what else moves it meanwhile adds up
        last_ = home_ + Point{value[0], value[1]};
        node_->setPosition(last_);
        break;
    case Property::Scale:
        // Unlike a place, a scale set by others is overwritten here, unless settle() has taken it
        // as the new home before.
        last_ = {home_.x * value[0], home_.y * value[1]};
        node_->setScale(last_.x, last_.y);
        break;
    case Property::Rotation:
        node_->setRotation(value[0]);
        break;
    case Property::Opacity:
        node_->setOpacity(value[0]);
        break;
    case Property::Color:
        node_->setColor({toByte(value[0]), toByte(value[1]), toByte(value[2]), toByte(value[3])});
        break;
    case Property::Visible:
        node_->setVisible(value[0] != 0);
        break;
    case Property::Picture:
        break;
    }
}

} // namespace qv

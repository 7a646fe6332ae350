#pragma once

#include "engine/ui/scroll_view.h"

#include <algorithm>
#include <optional>

namespace qv
{

/// A map: one finger draws it, two spread it or bring it together around their middle, the wheel zooms where
/// the pointer is. Taps go to what lies on it.
class ZoomView : public ScrollView
{
public:
    explicit ZoomView(Size size = {});

    void setZoomLimits(float least, float most);
    float zoom() const { return content().scale(); }
    /// Within the limits; the middle of the view stays where it is.
    void setZoom(float zoom);
    /// Brings a point of the content to the middle, as far as the ends allow.
    void lookAt(Point inContent, float zoom, double seconds = 0, Easing easing = ease::sineInOut);
    void lookAt(Point inContent, double seconds = 0) { lookAt(inContent, zoom(), seconds); }

    std::string_view kind() const override { return "zoom"; }
    void update(double seconds) override;

protected:
    void grip() override;
    void follow() override;
    bool drawsAtOnce() const override { return fingers().size() > 1; }
    bool turned(Point by, Point at) override;
    bool stillMoves() const override { return flight_ || wanted_ != zoom(); }
    void forgetGoal() override;

private:
    /// On its way to another place and zoom.
    struct Flight {
        Point from, to;
        float zoomFrom, zoomTo;
        double since, duration;
        Easing easing;
    };

    float spread() const;
    float within(float zoom) const { return std::clamp(zoom, least_, most_); }
    void zoomAround(float zoom, Point at);
    void fly(double seconds);

    float least_ = 0.5f, most_ = 2;
    float gripZoom_ = 1, gripSpread_ = 1;
    float wanted_ = 1; // the zoom that the wheel or a limit asks for
    Point around_;     // what stays in its place meanwhile, from the upper left corner
    std::optional<Flight> flight_;
};

} // namespace qv

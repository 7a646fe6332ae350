#pragma once

#include "client/kit/dialog.h"
#include "client/kit/tips/common_tip_base.h"

/// What only tells of a hero.
namespace qv
{

class HeroValues;

/// All his figures at his level.
class HeroAttributeView : public Dialog
{
public:
    explicit HeroAttributeView(const HeroValues& hero);
};

/// His story, in a bubble below a point of the screen.
class HeroInfoView : public CommonTipBase
{
public:
    HeroInfoView(Point pos, std::string_view story);
    std::string_view className() const override { return "HeroInfoView"; }
};

/// The picture that a player shares of him. It is no dialog: the city must not wait for it to close.
class HeroAltarShareView : public Node
{
public:
    explicit HeroAltarShareView(const HeroValues& hero);
    std::string_view className() const override { return "HeroAltarShareView"; }
};

} // namespace qv

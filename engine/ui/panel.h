#pragma once

#include "engine/scene/node.h"
#include "engine/ui/theme.h"

#include <string>

namespace qv
{

/// A box with a look from the theme: dialog frames, fields, rows.
class Panel : public Node
{
public:
    explicit Panel(std::string look = {});

    const std::string& look() const { return look_; }
    void setLook(std::string look);

    std::string_view kind() const override { return "panel"; }
    void draw(Canvas&) override;
    bool covers(Point local) const override;

private:
    std::string look_;
};

} // namespace qv

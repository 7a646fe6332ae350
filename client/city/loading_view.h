#pragma once

#include "client/kit/ui.h"
#include "engine/scene/node.h"

namespace qv
{

/// Covers the screen and takes all touches while a city is being built on its map. Whoever shows it removes
/// it.
class LoadingView : public Node
{
public:
    explicit LoadingView(bool isOwnCity);
    std::string_view className() const override { return "LoadingView"; }
    void onEnter() override;

    void setPercentage(int step, int of);

private:
    Ui ui_;
};

} // namespace qv

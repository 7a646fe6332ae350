/*
 * Brings a sample onto the city's scene, after a login where the present player does not suit. A
 * request either opens at once or is kept in waiting_; poll() then carries out the login and opens
 * the sample once the city has loaded. The children present at opening are remembered, and
 * whatever else stands there later counts as the sample's.
 */
#include "app/samples/sample_show.h"

#include "app/game_run.h"
#include "app/samples/sample.h"
#include "client/city/city.h"
#include "client/runtime/screen/scene_base.h"
#include "client/runtime/start/app.h"
#include "engine/guard.h"

#include <algorithm>

namespace qv
{

namespace
{

bool isInCity() { return ownCityView() && ownCityView()->running() && ownCityView()->isLoaded(); }

std::string playerFor(const Sample& sample) { return sample.player.empty() ? "grown" : sample.player; }

} // namespace

void SampleShow::show(const Sample& sample)
{
    close();
    if (!scene_ && !waiting_) // somebody else has logged in since
        player_.clear();
    // Without a known player a sample for anybody may stay; after a login as "new" it may not,
    // since it then stands for "grown".
    const bool suitsWhoIsThere = player_.empty() ? sample.player.empty() : playerFor(sample) == player_;
    const bool canStay = suitsWhoIsThere && !waiting_;
    if (isInCity() && canStay)
        return open(sample);
    waiting_ = &sample;
    // A fitting login already under way is awaited, not begun again.
    mustLogIn_ = !(isLoggingIn_ && canStay);
}

void SampleShow::poll()
{
    if (isInCity())
        isLoggingIn_ = false;
    if (std::exchange(mustLogIn_, false)) { // not in show(): it ends the scene, whose button may have asked
        player_ = playerFor(*waiting_);
        run_.playAs(player_);
    } else if (waiting_ && isInCity()) {
        open(*std::exchange(waiting_, nullptr));
    }
}

void SampleShow::open(const Sample& sample)
{
    scene_ = runningView();
    background_.assign(scene_->children().begin(), scene_->children().end());
    isOpen_ = true;
    guard("sample", sample.open); // its layout may be half written
    if (onOpened)
        onOpened(sample);
}

std::vector<NodeRef> SampleShow::added() const
{
    if (!isOpen_)
        return {};
    if (!scene_) // the sample is a scene of its own
        return {getRunningScene()};
    std::vector<NodeRef> nodes;
    for (const auto& child : scene_->children())
        if (std::ranges::find(background_, NodeRef(child)) == background_.end())
            nodes.emplace_back(child);
    return nodes;
}

void SampleShow::close()
{
    if (const auto scene = scene_.as<SceneBase>(); scene && isOpen_) {
        // Popups are closed first, and only then is added() asked what is left to remove.
        scene->closeAllPopView();
        for (const NodeRef& node : added())
            if (node)
                node->remove();
    }
    isOpen_ = false;
}

} // namespace qv

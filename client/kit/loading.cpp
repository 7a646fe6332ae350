/*
 * Lays a transparent box over the whole stage that takes touches and hover until close() removes
 * it, with the loading sign in the middle if wanted.
 */
#include "client/kit/loading.h"

#include "client/kit/quorvale_animate.h"
#include "client/runtime/screen/scene_base.h"
#include "client/runtime/start/app.h"
#include "engine/scene/stage.h"

namespace qv
{

Ref<Loading> Loading::showBg(std::optional<int> z, bool isShow, bool hiddenScene)
{
    // Beside the view of the game, so that it covers whatever that holds.
    Scene* scene = theStage().nextScene();
    if (!scene)
        return {};
    return scene->add(create<Loading>(isShow, hiddenScene), z.value_or(90));
}

void Loading::close() { remove(); }

void Loading::init()
{
    setFill({0, 0, 0, 0});
    setAnchor(0, 0);
    setSize(theStage().size());
    // Answering true claims the touch, so nothing beneath gets it.
    listen(TouchListener{.began = [](const Touch&) { return true; }, .whenHidden = true});
    listen(HoverListener{});
    if (isShow_)
        add(QuorvaleAnimate::playAnimLoadingNewAni()).setPosition(theStage().center());
}

void Loading::onEnter()
{
    // Put off by a delay of 0, so it runs after onEnter() has returned.
    if (hiddenScene_)
        after(0, [] {
            if (SceneBase* view = runningView())
                view->setMapControlVisible(false);
        });
}

} // namespace qv

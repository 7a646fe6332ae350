/*
 * Makes figures by name, looks up their manifest entries and chains two clips. Skeleton_getAction
 * starts the first clip and leaves the rest to the figure's onEnd, which calls back and then
 * starts the next.
 */
#include "client/runtime/assets/skeleton.h"

#include "client/runtime/assets/global_fun.h"
#include "engine/draw/pictures.h"

namespace qv
{

std::unique_ptr<Figure> Skeleton_getAvatar(std::string_view name) { return create<Figure>(name); }

const Value& getSkeleton(NodeRef holder, std::string_view name)
{
    const Value& figure = thePictures().figure(name);
    if (!figure.isNone())
        GlobalFun::loadSpriteFrames(std::move(holder), figure["sheet"].textView());
    return figure;
}

std::unique_ptr<Figure> Skeleton::Skeleton_getAction(ClipRequest request)
{
    auto figure = create<Figure>(request.fileName);
    if (request.playName.empty())
        return figure;
    figure->play(request.playName, request.isLoop ? Loop::Yes : Loop::No, request.tag);
    figure->onEnd = [self = Ref<Figure>(figure), request = std::move(request)](const std::string& clip) {
        // The clip that follows may end too, and under another name it must not call back again.
        if (clip != request.playName)
            return;
        if (request.callback)
            request.callback(clip);
        // The callback may have removed the figure, and then self is empty.
        if (const auto& next = request.completePlay; next && self)
            self->play(next->playName, next->isLoop ? Loop::Yes : Loop::No, next->tag);
    };
    return figure;
}

} // namespace qv

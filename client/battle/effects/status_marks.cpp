/*
 * Shows the effects of statuses on one unit. StatusMarks::show() turns a status into names, and
 * keeps one StatusMark for each name, which every new period starts afresh through begin(). A mark
 * ends by its timed sequence, or when its parts have played out, depending on its look. Either way
 * it calls its callback, which conceals it but keeps it for the next period. Parts under the feet
 * hang on the avatar instead of the mark, so they are hidden and faded separately.
 */
#include "client/battle/effects/status_marks.h"

#include "base/log.h"
#include "base/text.h"
#include "client/battle/effects/skill_base.h"
#include "client/battle/host/shake.h"
#include "client/tables/effects/status_looks.h"
#include "client/tables/rows/status_row.h"
#include "engine/engine.h"
#include "engine/store/key_value_store.h"

#include <cmath>

namespace qv
{

using namespace action;

/// The figures of one class on one unit.
class StatusMark : public SkillBase
{
public:
    // The base is initialised first, so look.number is read before look is moved from.
    StatusMark(StatusLook look, const StatusMarks::Bearer& bearer)
        : SkillBase(look.number), look_(std::move(look)), avatar_(bearer.avatar)
    {
        setName(std::string(look_.name));
        setVisible(false);
        // An index into bySize: one tile wide is 0, wide but one tile deep is 1, and larger is 2.
        const size_t size = bearer.tilesX < 2 ? 0 : bearer.tilesY < 2 ? 1 : 2;
        for (const MarkPart& part : look_.parts) {
            Node& node = part.stands == Stands::underFeet ? avatar_->add(makePart(part.figure), -1)
                                                          : add(makePart(part.figure));
            const float scale = part.scale * part.bySize[size];
            node.setScale(scale, scale * part.squash);
            nodes_.push_back(&node);
        }
    }

    void begin(double hold, bool isFirst)
    {
        const float shown = visible() ? opacity() : 0; // it does not flicker from period to period
        // A mark caught at opacity 120 while fading out fades in again from 120; without a fade-in
        // it starts at full.
        const float from = look_.fadeIn > 0 ? shown : 255;
        // The ending of the earlier sequence would otherwise conceal the mark in the middle of the
        // new period.
        stopAllActions();
        setVisible(true);
        showOpacity(from);
        playing_ = 0;
        for (size_t i = 0; i < nodes_.size(); ++i)
            begin(*nodes_[i], look_.parts[i], isFirst);
        if (look_.shakes)
            shake(*avatar_, {6});
        // A look that holds until played has no timer here; played() ends it.
        if (look_.hold != StatusLook::Hold::played)
            run(sequence(fade(look_.fadeIn, from, 255), delay(hold), fade(look_.fadeOut, 255, 0), ending()));
    }

    void fadeAway()
    {
        if (!visible() || look_.hold == StatusLook::Hold::played)
            return;
        // This also drops the rest of the hold, so that the mark does not end a second time.
        stopAllActions();
        run(sequence(fade(0.2, opacity(), 0), ending()));
    }

    void conceal()
    {
        stopAllActions();
        setVisible(false);
        for (Node* node : nodes_)
            rest(*node);
    }

private:
    using Plays = MarkPart::Plays;
    using Stands = MarkPart::Stands;

    // playPart() without onEnd clears the handler of the last play, which could otherwise count
    // down playing_ for a new period. The speed of 0 leaves the clip standing.
    static void rest(Node& node)
    {
        node.stopAllActions();
        node.setVisible(false);
        playPart(node, 1, 0);
    }

    void begin(Node& node, const MarkPart& part, bool isFirst)
    {
        rest(node);
        if (part.plays == Plays::onceAtFirst && !isFirst)
            return;
        // The mark itself may stand at the height of the bar, so its position is taken off: with
        // the mark at 75, a part at 10 goes to -65. The mark must therefore be placed before
        // begin().
        node.setPosition(part.stands == Stands::atFeet ? part.at - position() : part.at);
        // Counted before any delay, so that a part which is still waiting keeps the mark from
        // ending early.
        ++playing_;
        const auto play = [this, &node, &part] {
            node.setVisible(true);
            // A looping part gets 0 rounds, for which playPart() sets no handler, so it stays
            // counted in playing_.
            playPart(node, part.plays == Plays::looping ? 0 : 1, part.speed, [this, &node] { played(node); });
        };
        if (part.after > 0)
            node.after(part.after, play);
        else
            play();
        // This time runs from the beginning of the period and so includes the delay before the
        // part starts.
        if (part.lasts > 0)
            node.run(sequence(delay(part.lasts), hide()));
        // The speed is 10 pixels a second whatever the height: a bob of 8 takes 0.8 seconds each
        // way.
        if (const double seconds = part.bob / 10; seconds > 0)
            node.run(forever(sequence(moveBy(seconds, {0, part.bob}), moveBy(seconds, {0, -part.bob}))));
    }

    void played(Node& node)
    {
        node.setVisible(false);
        // Put off with after(0), because conceal() clears the onEnd handler of the figure, and
        // that handler is what is running now.
        if (--playing_ == 0 && look_.hold == StatusLook::Hold::played)
            after(0, [this] { doCallbackHandle(); });
    }

    Action fade(double seconds, float from, float to)
    {
        return vary(seconds, from, to, [this](float opacity) { showOpacity(opacity); });
    }

    Action ending()
    {
        return call([this] { doCallbackHandle(); });
    }

    /// What lies under the feet is no child, and does not fade along by itself.
    void showOpacity(float opacity)
    {
        setOpacity(opacity);
        for (Node* node : nodes_)
            if (node->parent() != this)
                node->setOpacity(opacity);
    }

    StatusLook look_;
    NodeRef avatar_;
    std::vector<Node*> nodes_; // one for each part
    int playing_ = 0;
};

namespace
{

/// A status that names a figure: it begins, and loops for as long as the status has left.
StatusLook LayoutTimeLine(std::string_view figure)
{
    return {
        .name = figure, .number = 1, .hold = StatusLook::Hold::period, .fadeOut = 0.2, .parts = {{figure}}};
}

} // namespace

// Rounded to whole seconds: 9.7 left of 10 is still the first period, 9.4 is not. The default
// period, all zeros, counts as first.
bool StatusPeriod::isFirst() const { return std::lround(remaining) == std::lround(whole); }

void StatusMarks::show(const StatusRow& status, const StatusPeriod& period)
{
    const bool isFigure = !status.timelineName.empty();
    const std::vector<std::string>& names = isFigure ? status.timelineName : status.className;
    // The place in the list decides the depth: the first name stands in front, later ones behind
    // the unit. Empty names are skipped but still take up a place.
    for (size_t i = 0; i < names.size(); ++i)
        if (!names[i].empty())
            show({names[i], isFigure, i > 0, status.beHitPosY || (isFigure && i > 0), &status}, period);
}

void StatusMarks::show(std::string_view look, const StatusPeriod& period) { show(Request{look}, period); }

void StatusMarks::show(const Request& request, const StatusPeriod& period)
{
    const StatusLook* known = request.isFigure ? nullptr : findStatusLook(request.name);
    if (!known && !request.isFigure)
        return logError(concat("there is no effect class ", request.name));
    if (!bearer_.avatar || theStore().flag("is_close_layout_action"))
        return;
    // Statuses that share a name share one mark, and the latest to show it becomes its owner for
    // end().
    Kept& kept = statusItems_[std::string(request.name)];
    if (!kept.mark) {
        auto made = create<StatusMark>(known ? *known : LayoutTimeLine(request.name), bearer_);
        made->callback = [mark = made.get()] { mark->conceal(); };
        const int z = request.isBehind ? -1 : made->getSkill();
        kept.mark = bearer_.avatar->add(std::move(made), z);
    }
    kept.status = request.status;
    kept.mark->setPosition(0, request.isOnBody ? 0 : bearer_.barHeight);
    // A class holds for a time reckoned from this period, a figure for all that remains of the
    // status.
    kept.mark->begin(known ? known->holdFor(period.span) : period.remaining, period.isFirst());
}

void StatusMarks::end(const StatusRow& status)
{
    for (const auto& [name, kept] : statusItems_)
        if (kept.mark && kept.status == &status)
            kept.mark->fadeAway();
}

// Hides at once, without a fade; the marks stay in the map and can begin again.
void StatusMarks::onHideStatusItems()
{
    for (const auto& [name, kept] : statusItems_)
        if (kept.mark)
            kept.mark->conceal();
}

} // namespace qv

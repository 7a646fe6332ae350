#include "client/army/barracks/queue_editor.h"

#include "client/channel/rpc_army.h"
#include "client/events/events.h"
#include "client/guide/guide.h"
#include "client/guide/models/trained_soldiers.h"
#include "client/player/create_soldier_model.h"
#include "client/player/game_user.h"
#include "client/rules/half_price.h"
#include "client/runtime/events/game_event.h"
#include "client/runtime/session/globals.h"
#include "client/runtime/session/session.h"

#include <algorithm>

namespace qv
{
namespace
{

Batches merged(const Batches& queue)
{
    Training joined;
    for (const Batch& batch : queue)
        joined.add(batch, [](int64_t) { return 0; });
    return joined.queue;
}

void setQueue(const MapId& barracks, Batches queue)
{
    CreateSoldierModel& model = createSoldierModel();
    const MapId selected = model.bid();
    model.setBid(barracks);
    model.setSoldierList(std::move(queue));
    model.setBid(selected);
}

/// Who leaves the queue of an entry of "soldiers_product" between two moments.
Batches finishedBetween(const Value& entry, int64_t from, int64_t to)
{
    const UnitTime unitTime = CreateSoldierModel::getBuildTime;
    Training training = Training::of(entry, from, unitTime);
    const double seconds = training.headLeft - Training::of(entry, to, unitTime).headLeft;
    training.train(0, unitTime);
    return training.train(seconds, unitTime);
}

void announce()
{
    GameEvent::dispatchEvent(GameEvent::EVENT_QV_CURRENT_PERSON_CHANGE);
    GameEvent::dispatchEvent(GameEvent::EVENT_UPDATA_SOLDIER_CREATE_STATE);
}

void countForTutorial(const Value& answer)
{
    if (!guideController().isInGuide() || !answer.has("guide_soldiers"))
        return;
    ownPlayer().setGuideSign(GuideType::trainSoldiers, answer["guide_soldiers"]);
    ownPlayer().setGuideSoldiers();
    tutorialSoldiersTrained();
}

} // namespace

Batches edited(Batches queue, const QueueEdit& edit)
{
    std::ranges::reverse(queue);
    if (edit.kind == QueueEdit::Add) {
        queue.insert(queue.begin(), {edit.soldierId, 1});
    } else if (edit.entry < queue.size() && queue[edit.entry].soldierId == edit.soldierId) {
        Batch batch = queue[edit.entry];
        queue.erase(queue.begin() + static_cast<ptrdiff_t>(edit.entry));
        const bool moves = edit.kind == QueueEdit::Move;
        batch.count -= moves ? 0 : 1;
        const size_t place = moves ? std::min(edit.to, queue.size()) : edit.entry;
        queue.insert(queue.begin() + static_cast<ptrdiff_t>(place), batch);
    }
    std::ranges::reverse(queue);
    return merged(queue);
}

int64_t woodForSoldier(int64_t soldierId)
{
    const SoldierModel soldier(soldierId, 0, ownPlayer().getSoldierLevel(soldierId));
    return trainingWood(soldier.getProductionWood(),
                        ActivityModel::getInstance().isSpecialHalfPay(soldierId).has_value());
}

QueueEditor& queueEditor() { return session().get<QueueEditor>(); }

void QueueEditor::edit(const MapId& barracks, const QueueEdit& edit)
{
    const Batches& before = createSoldierModel().getSoldierList(barracks);
    Batches after = edited(before, edit);
    if (after == before)
        return;
    const int64_t more = edit.kind == QueueEdit::Add ? 1 : edit.kind == QueueEdit::Remove ? -1 : 0;
    unsent_.push_back({barracks, edit, more * woodForSoldier(edit.soldierId)});
    setQueue(barracks, std::move(after));
    announce();
}

void QueueEditor::hold(const MapId& barracks)
{
    held_ = barracks;
    createSoldierModel().setIsFirstAdd(held_, true);
}

void QueueEditor::post()
{
    if (held_)
        createSoldierModel().setIsFirstAdd(std::exchange(held_, {}), false);
    isDue_ = true;
    sendNext();
}

void QueueEditor::finishNow(const MapId& barracks)
{
    toFinish_ = barracks;
    post();
}

void QueueEditor::refresh()
{
    if (std::exchange(isOut_, true))
        return;
    const auto take = [this](const Value& answer) {
        if (answer.has("soldiers_product"))
            copyArrived(answer["soldiers_product"]);
        announce();
    };
    const auto goOn = [this] {
        isOut_ = false;
        sendNext();
    };
    RpcCode::onRequestCreateingSolderHandle({this, take}, {this, goOn});
}

void QueueEditor::copyArrived(const Value& copy)
{
    copy_ = copy;
    isCopyNew_ = true;
    // Only the answer tells whether a copy knows of what was posted: until then that stands.
    if (const auto barracks = posted_ ? ownPlayer().getBuildByBid(posted_->barracks) : nullptr) {
        Training expected = posted_->training;
        expected.train(trainingBetween(posted_->at, SERVERTIME(), barracks->speedUp(),
                                       ownPlayer().technologyEffect(trainingTechnology)),
                       CreateSoldierModel::getBuildTime);
        setQueue(posted_->barracks, expected.queue);
    }
    replay();
}

int64_t QueueEditor::wood() const
{
    int64_t wood = ownPlayer().getWood();
    if (posted_) // a push may have taken the price already
        wood = std::max(posted_->woodLeft, wood - std::max<int64_t>(posted_->cost, 0));
    for (const Unsent& change : unsent_)
        wood -= change.wood;
    return wood;
}

void QueueEditor::sendNext()
{
    if (isOut_)
        return;
    isCopyNew_ = false;
    isDue_ = isDue_ && !unsent_.empty();
    if (isDue_) {
        sendQueue(unsent_.front().barracks);
    } else if (const MapId barracks = std::exchange(toFinish_, {});
               barracks && createSoldierModel().getSolderListqueueByBid(barracks)) {
        isOut_ = true;
        RpcCode::onRequestCompletionSoldiersHandle(barracks, withSession(countForTutorial),
                                                   {this, &QueueEditor::ended});
    }
}

void QueueEditor::sendQueue(MapId barracks)
{
    int64_t cost = 0;
    for (const Unsent& change : unsent_)
        cost += change.barracks == barracks ? change.wood : 0;
    std::erase_if(unsent_, [&](const Unsent& change) { return change.barracks == barracks; });
    isDue_ = !unsent_.empty();
    isOut_ = true;
    const CreateSoldierModel& model = createSoldierModel();
    const Training training{model.getSoldierList(barracks),
                            static_cast<double>(model.getFirstTimeLeft(barracks))};
    posted_ =
        Posted{barracks, training, SERVERTIME(), cost, ownPlayer().getWood() - cost, copy_[barracks.text()]};
    RpcCode::onRequestCreateSolderHandle(barracks, training.queue, {this, &QueueEditor::ended});
}

void QueueEditor::ended(Http::End end)
{
    const bool isTaken = end == Http::End::Result;
    isOut_ = false;
    const std::optional<Posted> posted = std::exchange(posted_, {});
    if (isCopyNew_ || !isTaken) {
        createSoldierModel().restore(copy_);
        replay();
    }
    const bool hasCrossed = isTaken && posted && takeBackRepeats(*posted);
    announce();
    if (hasCrossed) // the push that tells of him may come after this answer, with an older queue
        return refresh();
    if (isTaken)
        return sendNext();
    toFinish_ = {}; // its price was for another queue
    refresh();
}

/// A post is a whole queue, so the server takes a soldier who finished while it travelled for a new order.
/// That shows in the wood.
bool QueueEditor::takeBackRepeats(const Posted& posted)
{
    const Batches finished = finishedBetween(posted.entryBefore, posted.at, SERVERTIME());
    int64_t overpaid = posted.woodLeft - ownPlayer().getWood();
    for (const auto& [id, count] : finished)
        for (int64_t taken = 0; taken < count && overpaid >= woodForSoldier(id); ++taken) {
            const Batches& queue = createSoldierModel().getSoldierList(posted.barracks);
            const auto first = std::ranges::find(queue, id, &Batch::soldierId);
            if (first == queue.end())
                break;
            edit(posted.barracks, {QueueEdit::Remove, id, static_cast<size_t>(queue.end() - first - 1)});
            overpaid -= woodForSoldier(id);
            isDue_ = true;
        }
    return !finished.empty();
}

void QueueEditor::replay()
{
    for (const Unsent& change : unsent_)
        setQueue(change.barracks, edited(createSoldierModel().getSoldierList(change.barracks), change.edit));
    if (held_)
        createSoldierModel().setIsFirstAdd(held_, true);
}

} // namespace qv

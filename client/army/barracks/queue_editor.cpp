#include "client/army/barracks/queue_editor.h"

#include "client/channel/rpc_account.h"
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
    unsent_.push_back({barracks, edit, more, more * woodForSoldier(edit.soldierId)});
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
    const CreateSoldierModel& model = createSoldierModel();
    const Training training{model.getSoldierList(barracks),
                            static_cast<double>(model.getFirstTimeLeft(barracks))};
    Posted posted{.barracks = barracks,
                  .training = training,
                  .at = SERVERTIME(),
                  .entryBefore = copy_[barracks.text()]};
    for (const Batch& batch : training.queue)
        posted.wanted[batch.soldierId] = ownedOrQueued(batch.soldierId);
    for (const Unsent& change : unsent_) {
        if (change.barracks != barracks)
            continue;
        posted.cost += change.wood;
        if (posted.wanted.contains(change.edit.soldierId))
            posted.wanted[change.edit.soldierId] += change.more;
    }
    posted.woodLeft = ownPlayer().getWood() - posted.cost;
    posted_ = std::move(posted);
    std::erase_if(unsent_, [&](const Unsent& change) { return change.barracks == barracks; });
    isDue_ = !unsent_.empty();
    isOut_ = true;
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
    if (isTaken && posted)
        takeBackRepeats(*posted);
    announce();
    if (isTaken)
        return sendNext();
    toFinish_ = {}; // its price was for another queue
    if (end == Http::End::NoConnection)
        RpcCode::catchUpUserdata();
    refresh();
}

/// By the server's last word. Training does not change it: a soldier only moves from his queue to the army.
int64_t QueueEditor::ownedOrQueued(int64_t soldierId) const
{
    int64_t sum = ownPlayer().getSoldierNum(soldierId);
    for (const Value::Entry& barracks : copy_.entries())
        for (const Batch& batch : batchesOf(barracks.value["queue"]))
            sum += batch.soldierId == soldierId ? batch.count : 0;
    return sum;
}

/// A post is a whole queue, so the server takes a soldier who finished while it travelled for a new order.
void QueueEditor::takeBackRepeats(const Posted& posted)
{
    Training before = Training::of(posted.entryBefore, SERVERTIME(), CreateSoldierModel::getBuildTime);
    std::map<int64_t, int64_t> finished;
    for (const Batch& batch : before.train(0, CreateSoldierModel::getBuildTime))
        finished[batch.soldierId] += batch.count;
    for (const auto& [id, wanted] : posted.wanted)
        for (int64_t repeats = std::min(finished[id], ownedOrQueued(id) - wanted); repeats > 0; --repeats) {
            const Batches& queue = createSoldierModel().getSoldierList(posted.barracks);
            const auto first = std::ranges::find(queue, id, &Batch::soldierId);
            if (first == queue.end())
                break;
            edit(posted.barracks, {QueueEdit::Remove, id, static_cast<size_t>(queue.end() - first - 1)});
            isDue_ = true;
        }
}

void QueueEditor::replay()
{
    for (const Unsent& change : unsent_)
        setQueue(change.barracks, edited(createSoldierModel().getSoldierList(change.barracks), change.edit));
    if (held_)
        createSoldierModel().setIsFirstAdd(held_, true);
}

} // namespace qv

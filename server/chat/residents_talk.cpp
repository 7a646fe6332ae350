/*
 * Lets residents hold prepared conversations in a chat and answer what players write. Everything
 * that must last between calls is in the room's state: which talk and line come next, when, who
 * speaks, and the answers still to be said. letTalk moves this on by the clock, while answerSoon
 * only queues an answer that a later letTalk delivers.
 */
#include "server/chat/residents_talk.h"

#include "base/text.h"
#include "server/chat/chat.h"
#include "server/players/residents.h"

#include <algorithm>

namespace qv::server
{

namespace
{

constexpr int64_t longSilence = 600; // nobody was there to hear them

/// Their chance is not the players': what they say must change nobody's battles.
Random chanceAt(int64_t now) { return Random(static_cast<uint64_t>(now)); }

/// Two who are there and write in that language; without such, none, or any two who are there.
Value speakersFor(const Call& call, const Chatroom& room, Tongue tongue, bool isAnyRight, Random& random)
{
    // tongueOf never tells the two kinds of Chinese apart, so names are compared with the first.
    const Tongue spoken = tongue == Tongue::traditional ? Tongue::simplified : tongue;
    std::vector<std::string> present = room.residents, speakers;
    // Someone last seen before this very second is not there.
    std::erase_if(present,
                  [&](const std::string& uid) { return residentLastSeen(uid, call.now()) < call.now(); });
    for (const std::string& uid : present)
        if (tongueOf(call.glanceAt(uid)["name"].textView()) == spoken)
            speakers.push_back(uid);
    if (speakers.size() < 2 && isAnyRight)
        speakers = std::move(present);
    if (speakers.size() < 2)
        return Value::list();
    const auto first = static_cast<size_t>(random.whole(0, std::ssize(speakers) - 1));
    // A step from 1 to size - 1 never leads back to the first. With three speakers, first 2 and
    // step 2 give (2 + 2) % 3 = 1.
    const auto step = static_cast<size_t>(random.whole(1, std::max<int64_t>(std::ssize(speakers) - 1, 1)));
    return Value::list({speakers[first], speakers[(first + step) % speakers.size()]});
}

void sayAnswers(const Call& call, const Chatroom& room)
{
    const Value answers = room.state["answers"];
    Value later = Value::list();
    for (const Value& answer : answers.items())
        if (answer["time"].toInt() > call.now())
            later.push(answer);
    if (answers.size() == later.size())
        return;
    // The due answers leave the state before they are said, so a pass set off by saying them does
    // not find them again. The loop below reads the copy.
    room.state.set("answers", later);
    for (const Value& answer : answers.items())
        if (answer["time"].toInt() <= call.now())
            room.say(answer["uid"].toText(), answer["text"].textView());
}

} // namespace

// Says at most one line of the talk per call, however long ago it was due; missed lines are not
// made up for.
void letTalk(const Call& call, const Chatroom& room)
{
    sayAnswers(call, room);
    const int64_t now = call.now(), next = room.state["next"].toInt();
    if (now < next)
        return;
    Random random = chanceAt(now);
    auto number = static_cast<size_t>(room.state["talk"].toInt());
    const auto line = static_cast<size_t>(room.state["line"].toInt());
    // Speakers are chosen only at the start of a talk and kept for its other lines. From talk 4
    // the search goes on through 5 to 14, and 14 takes any two. The number it ends at is saved,
    // since later lines must come from the same talk.
    if (line == 0) {
        const size_t last = number + 10; // if nobody shares a language, any two will do
        Value speakers = speakersFor(call, room, room.talk(number).tongue, false, random);
        while (speakers.empty() && number < last) {
            ++number;
            speakers = speakersFor(call, room, room.talk(number).tongue, number == last, random);
        }
        room.state.set("speakers", speakers);
        room.state.set("talk", number);
    }
    const Talk& talk = room.talk(number);
    const bool goesOn = line + 1 < talk.lines.size();
    room.state.set("line", goesOn ? line + 1 : 0);
    if (!goesOn)
        room.state.set("talk", number + 1);
    // After a long silence the next line follows within seconds even if this one ends a talk, so
    // whoever has just come sees the chat alive.
    const bool isFirst = now - next > longSilence;
    room.state.set("next", now + (goesOn || isFirst ? random.whole(3, 9) : random.whole(300, 900)));
    const Value speaker = room.state["speakers"][static_cast<int>(line % 2)];
    if (!speaker.isNone()) // last: whoever hears it may be caught up by it
        room.say(speaker.toText(), talk.lines[line]);
}

void answerSoon(const Call& call, const Chatroom& room, std::string_view text)
{
    Random random = chanceAt(call.now());
    const Value speakers = speakersFor(call, room, tongueOf(text), true, random);
    // One remark in four gets no answer, nor does one made while fewer than two residents are
    // there.
    if (speakers.empty() || random.whole(1, 4) == 1)
        return;
    Value answers = room.state["answers"].isList() ? room.state["answers"] : Value::list();
    answers.push(Value::map(
        {{"time", call.now() + random.whole(3, 8)}, {"uid", speakers[0]}, {"text", answerTo(text, random)}}));
    room.state.set("answers", answers);
}

// The room holds references to the call and its shared document, so it must not outlive the call.
Chatroom worldChat(Call& call)
{
    std::vector<std::string> speakers = residentIds();
    std::erase_if(speakers, [](const std::string& uid) { return mainLevelOfResident(uid) < levelForWorld; });
    return {.state = call.shared("chat world"),
            .residents = std::move(speakers),
            .talk = worldTalk,
            .say = [&call](const std::string& uid, std::string_view text) { sayToWorld(call, uid, text); }};
}

} // namespace qv::server

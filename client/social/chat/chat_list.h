#pragma once

#include "client/kit/ui.h"
#include "client/social/chat/chat_rows.h"
#include "client/social/models/chat_model.h"
#include "engine/ui/list_view.h"

namespace qv
{

/// One chat as a list of bubbles, with the newest at its lower end.
class ChatList
{
public:
    struct Taps {
        std::function<void(const ChatMessage&, NodeRef head)> head;
        std::function<void(const ChatRow&, NodeRef button)> help;
    };
    /// `showsJobs`: those of the guild, behind the names.
    ChatList(Ref<ListView> view, bool showsJobs, Taps taps);
    ChatList(const ChatList&) = delete; // its view refers to it

    void show(const ChatModel::Lines& lines);
    void add(const ChatMessage& message);
    /// The next message begins a row of its own.
    void pause() { rows_.pause(); }
    bool empty() const { return rows_.all().empty(); }

    /// How long ago each message came.
    void refreshTimes();
    /// All words anew.
    void refresh();

    // --- requests for soldiers; one that no row shows changes nothing
    const ChatRow* request(int64_t id) const;
    /// The player's own last one; 0 without one.
    int64_t newestOfMine() const;
    /// The help button of its row; empty while that is out of sight.
    NodeRef helpButton(int64_t id) const;
    void drop(int64_t id);
    void fadeOut(int64_t id);
    /// `needs`: nothing leaves them as they were.
    void setProgress(int64_t id, int64_t donated, const Value& needs);

    /// Whether the list scrolls, and a request of somebody else lies above the lowest row in view; whether
    /// anything lies below that row.
    bool hasAbove() const;
    bool hasBelow() const;
    void goUp();
    void goDown();

private:
    void fillRow(Node& node, size_t index);
    void fillHeading(Ui& row, const ChatMessage& message, bool isMine);
    void fillRequest(Ui& row, const ChatRow& message, bool isMine);
    Size measure(const ChatRow& row) const;
    float heightOf(const ChatRow& row) const;
    float endOf(size_t index) const;
    size_t lowestInView() const;
    std::optional<size_t> nextRequest(int direction) const;
    void showAtLowerEdge(size_t index);
    void scrollToEnd();
    void remove(int64_t id);

    Ref<ListView> view_;
    bool showsJobs_;
    Taps taps_;
    ChatRows rows_;
};

} // namespace qv

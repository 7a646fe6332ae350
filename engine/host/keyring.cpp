/*
 * Sends requests to libsecret one at a time and hands back passwords from poll(). read(), keep()
 * and forget() each queue a Request; the first in the queue is running, and answer() stores its
 * outcome in State until poll() removes the request, starts the next and calls back. Nothing moves
 * on without poll(), since the answers are dispatched in a GLib context that only this class
 * iterates.
 */
#include "engine/host/keyring.h"

#include "base/calls.h"
#include "base/log.h"

#include <deque>
#include <libsecret/secret.h>
#include <utility>

namespace qv
{

namespace
{

// Entries are found again by schema name and account, so a changed name would leave stored
// passwords out of reach. The null entry ends the attribute list.
const SecretSchema schema = {
    "quorvale.account",
    SECRET_SCHEMA_NONE,
    {{"account", SECRET_SCHEMA_ATTRIBUTE_STRING}, {nullptr, SecretSchemaAttributeType(0)}},
    0,
    nullptr,
    nullptr,
    nullptr,
    nullptr,
    nullptr,
    nullptr,
    nullptr};

} // namespace

struct Keyring::State {
    struct Request {
        std::function<void(GAsyncReadyCallback answer, State* self)> ask;
        gboolean (*finish)(GAsyncResult* result, GError** error); // nullptr: it asks for a password
        std::function<void(const std::string& password)> done;
    };

    /// Our own, so that its callbacks run in poll() alone.
    std::unique_ptr<GMainContext, Calls<g_main_context_unref>> context{g_main_context_new()};
    std::unique_ptr<GCancellable, Calls<g_object_unref>> cancellable{g_cancellable_new()};
    std::deque<Request> waiting; // the first one is with the keyring, so they keep their order
    bool answered = false;
    std::string password;

    void add(Request request)
    {
        waiting.push_back(std::move(request));
        // With more than one in the queue the front is already running, and poll() starts this one
        // in its turn.
        if (waiting.size() == 1)
            start();
    }

    void start()
    {
        answered = false;
        // GLib delivers an asynchronous answer in the context that is the thread's default when
        // the call starts; without the push it would go to the global one, which poll() does not
        // run.
        g_main_context_push_thread_default(context.get());
        waiting.front().ask(&State::answer, this);
        g_main_context_pop_thread_default(context.get());
    }

    static void answer(GObject*, GAsyncResult* result, gpointer user)
    {
        State& self = *static_cast<State*>(user);
        GError* error = nullptr;
        if (const auto finish = self.waiting.front().finish) {
            finish(result, &error);
        } else {
            gchar* found = secret_password_lookup_finish(result, &error);
            // A missing entry gives null without an error; it is reported as an empty password,
            // just as a failure is.
            self.password = found ? found : "";
            secret_password_free(found);
        }
        if (error && !g_cancellable_is_cancelled(self.cancellable.get()))
            logInfo(std::string("no keyring: ") + error->message);
        g_clear_error(&error);
        self.answered = true;
    }
};

Keyring::Keyring() : state_(std::make_unique<State>()) {}

Keyring::~Keyring()
{
    // The running request still points to State, so it is cancelled and what is ready is
    // dispatched before State goes. Waiting callbacks are dropped uncalled.
    g_cancellable_cancel(state_->cancellable.get());
    while (g_main_context_iteration(state_->context.get(), false)) {
    }
}

void Keyring::read(const std::string& account, std::function<void(const std::string& password)> done)
{
    const auto ask = [account](GAsyncReadyCallback answer, State* self) {
        secret_password_lookup(&schema, self->cancellable.get(), answer, self, "account", account.c_str(),
                               nullptr);
    };
    state_->add({ask, nullptr, std::move(done)});
}

void Keyring::keep(const std::string& account, const std::string& password)
{
    const auto ask = [account, password](GAsyncReadyCallback answer, State* self) {
        secret_password_store(&schema, SECRET_COLLECTION_DEFAULT, ("Quorvale: " + account).c_str(),
                              password.c_str(), self->cancellable.get(), answer, self, "account",
                              account.c_str(), nullptr);
    };
    state_->add({ask, secret_password_store_finish, {}});
}

void Keyring::forget(const std::string& account)
{
    const auto ask = [account](GAsyncReadyCallback answer, State* self) {
        secret_password_clear(&schema, self->cancellable.get(), answer, self, "account", account.c_str(),
                              nullptr);
    };
    state_->add({ask, secret_password_clear_finish, {}});
}

void Keyring::poll()
{
    State& s = *state_;
    while (!s.waiting.empty()) {
        while (!s.answered && g_main_context_iteration(s.context.get(), false)) {
        }
        if (!s.answered)
            return;
        const auto done = std::move(s.waiting.front().done);
        const std::string password = std::exchange(s.password, {});
        s.waiting.pop_front();
        // The next request starts before the callback runs, since the callback may queue more: in
        // the other order, one that it added to an empty queue would be started twice.
        if (!s.waiting.empty())
            s.start();
        if (done)
            done(password);
    }
}

} // namespace qv

#pragma once

#include <functional>
#include <map>
#include <string>

namespace qv
{

/// The device's safe place for passwords, by account. Never written to plain storage. A device without one
/// keeps nothing.
class CredentialStore
{
public:
    virtual ~CredentialStore() = default;
    /// `done` gets the password, empty when there is none: at once, or much later when the player has to
    /// unlock the safe place first.
    virtual void read(const std::string& account, std::function<void(const std::string& password)> done) = 0;
    virtual void keep(const std::string& account, const std::string& password) = 0;
    virtual void forget(const std::string& account) = 0;
    /// Calls back for what was read. Once in each step.
    virtual void poll() {}
};

/// Keeps them until the process ends, for driven runs and tests.
class MemoryCredentials final : public CredentialStore
{
public:
    void read(const std::string& account, std::function<void(const std::string& password)> done) override
    {
        const auto found = passwords_.find(account);
        done(found == passwords_.end() ? std::string() : found->second);
    }
    void keep(const std::string& account, const std::string& password) override
    {
        passwords_[account] = password;
    }
    void forget(const std::string& account) override { passwords_.erase(account); }

private:
    std::map<std::string, std::string> passwords_;
};

CredentialStore& theCredentials();

} // namespace qv

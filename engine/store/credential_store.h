#pragma once

#include <map>
#include <string>

namespace qv
{

/// The device's safe place for passwords, by account. Never written to plain storage.
class CredentialStore
{
public:
    virtual ~CredentialStore() = default;
    /// Empty when there is none.
    virtual std::string password(const std::string& account) const = 0;
    virtual void keep(const std::string& account, const std::string& password) = 0;
    virtual void forget(const std::string& account) = 0;
};

/// Keeps them until the process ends: for driven runs, and for devices without a safe place.
class MemoryCredentials final : public CredentialStore
{
public:
    std::string password(const std::string& account) const override
    {
        auto found = passwords_.find(account);
        return found == passwords_.end() ? std::string() : found->second;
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

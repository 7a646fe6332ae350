#pragma once

#include "engine/store/credential_store.h"

#include <memory>

namespace qv
{

/// Passwords in the keyring of the player's desktop, which may ask the player to unlock it. Where no keyring
/// answers, nothing is kept.
class Keyring final : public CredentialStore
{
public:
    Keyring();
    ~Keyring() override;

    void read(const std::string& account, std::function<void(const std::string& password)> done) override;
    void keep(const std::string& account, const std::string& password) override;
    void forget(const std::string& account) override;
    void poll() override;

private:
    struct State;
    std::unique_ptr<State> state_;
};

} // namespace qv

#pragma once

#include "client/kit/ui.h"

namespace qv
{

/// In place of the account form, in builds whose players log in by a store: it opens the store's own login,
/// and has the buttons to open it again. The bridge sends the store's reply to the server.
class StoreLoginView : public Node
{
public:
    explicit StoreLoginView(bool isAfterRestart) : isAfterRestart_(isAfterRestart) {}
    /// Whether this build has one.
    static bool isUsed();

    std::string_view className() const override { return "StoreLoginView"; }
    void onEnter() override;

private:
    /// Without a store channel: the maker's own software.
    void offerOwnLogin();
    void passAgreement();
    void offerChannelLogin();
    void offerTwoAccounts();

    Ui ui_;
    bool isAfterRestart_;
    bool isOffered_ = false;
    bool hasOpened_ = false; // the store's login
};

} // namespace qv

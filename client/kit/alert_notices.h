#pragma once

#include "client/kit/pop_up_base_mask.h"
#include "engine/layout/loaded_layout.h"

#include <string>

namespace qv
{

class AlertYesNo;

/// The server is, or will be, closed for maintenance. The opener adds it to a parent.
class AlertMaintainView : public PopUpBaseMask
{
public:
    /// `data`: {state, end_time}, or a record that holds it as `data`.
    explicit AlertMaintainView(const Value& data, Callback<> removeFunc = {});
    void onEnter() override;
    std::string_view className() const override { return "AlertMaintainView"; }

private:
    Value data_;
};

/// The login was taken over or has ended: only a new login leads on. At most one for each scene.
class AlertNewLogin : public PopUpBaseMask
{
public:
    static Ref<AlertNewLogin> create(std::string msg, Callback<int> callBackFunc);
    AlertNewLogin(std::string msg, Callback<int> callBackFunc);
    void onSureHandle();
    void onEnter() override;
    std::string_view className() const override { return "AlertNewLogin"; }

private:
    void onBackKey() override {}

    std::string msg_;
    Callback<int> callBackFunc_;
    LoadedLayout layout_;
};

/// Tells a minor that he may not play now; its button ends the application.
Ref<AlertYesNo> showMinorsNotice();

} // namespace qv

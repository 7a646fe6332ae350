#include "app/samples/sample.h"
#include "client/channel/rpc_profile.h"
#include "client/runtime/session/globals.h"
#include "client/social/profile/change_head_view.h"
#include "client/social/profile/change_sign_view.h"
#include "client/social/social.h"

namespace qv
{

namespace
{

const Sample own("profile", [] { openProfile(UID()); });
const Sample beginner("profile_beginner", "new", [] { openProfile(UID()); });
const Sample other("profile_other", [] { openProfile("1056"); });
const Sample arabic("profile_other_arabic", [] { openProfile("1012"); });
const Sample portrait("profile_portrait",
                      [] { showDialog<ChangeHeadView>("head2", Callback<const std::string&>()); });
const Sample signature("profile_signature", [] { showDialog<ChangeSignView>("", Callback<const Value&>()); });
const Sample freeName("profile_name", [] {
    openNameChange({.current = "Aldermoor", .prompt = 1107, .send = RpcCode::onChangeNameClickHandle});
});
const Sample paidName("profile_name_paid", [] {
    openNameChange({.current = "Aldermoor",
                    .price = [] { return 80; },
                    .prompt = 1107,
                    .send = RpcCode::onChangeNameClickHandle});
});

} // namespace

} // namespace qv

/*
 * Registers four samples by name, each opening one window of the first run by itself; the welcome
 * gets an empty callback and runs at sixty times its speed.
 */
#include "app/samples/sample.h"
#include "client/entry/first_run/select_nation_view.h"
#include "client/entry/first_run/welcome_view.h"
#include "client/entry/user_protocol_view.h"

namespace qv
{

namespace
{

const Sample agreement("agreement", [] { showUserProtocol(); });
const Sample strip("agreement_strip", [] { showDialog<AgreementStrip>()->setPosition(640, 360); });
const Sample welcome("welcome", [] { showDialog<WelcomeView>(Callback<>())->setTimeScale(60); });
const Sample nations("nation_choice", [] { showDialog<GuideSelectNationView>(); });

} // namespace

} // namespace qv

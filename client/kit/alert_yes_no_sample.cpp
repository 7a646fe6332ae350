/*
 * Registers samples, each pairing a name with a function that brings up a dialog; only the worker
 * question spells out its options here, while the others go through shared helpers.
 */
#include "app/samples/sample.h"
#include "client/kit/alert_notices.h"
#include "client/kit/alert_yes_no.h"
#include "client/kit/ways/paying.h"
#include "client/tables/config_help.h"

namespace qv
{

namespace
{

using ConfigHelp::getTipStr;

const Sample worker("question_worker", [] {
    AlertYesNo::create({.msg = getTipStr(3371), .ttf_title = getTipStr(2097), .isBuyWorker = true});
});
const Sample diamonds("question_diamonds", GlobalAlertGold);
const Sample storage("question_storage", [] { gotoCapacityExpansion("wood"); });
const Sample newLogin("new_login", [] { AlertNewLogin::create(getTipStr("fcec0076"), {}); });

} // namespace

} // namespace qv

/*
 * Opens the rules of two features, one with six paragraphs and one with three.
 */
#include "app/samples/sample.h"
#include "client/kit/function_info_view.h"

namespace qv
{

namespace
{

const Sample longRules("rules_hero_town", [] { showDialog<FunctionInfoView>("heroTown"); });
const Sample shortRules("rules_guild_help", [] { showDialog<FunctionInfoView>("country_help_info"); });

} // namespace

} // namespace qv

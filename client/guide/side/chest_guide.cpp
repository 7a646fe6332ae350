/*
 * Leads a player from the city to a chest in the shop, with one table for purple and one for gold.
 * startChestGuide opens with the tutor's talk or goes straight to the shop's button, and the touch
 * there notes in the globals which chest is meant. The later steps are asked for singly, through
 * pointAtChest and chestComment.
 */
#include "client/guide/side/chest_guide.h"

#include "client/guide/models/hole_signs.h"
#include "client/guide/side/side_step.h"
#include "client/runtime/session/globals.h"

namespace qv
{

namespace
{

using enum HoleStep::Touch;
using enum SideStep::Tutor;

// Another name than this one counts as purple.
constexpr std::string_view gold = "goldBox";

// clang-format off
constexpr SideStep purpleSteps[] = {
    {.step = 1, .touch = anywhere, .speech = "box_yindao_1000", .tutor = left},
    {.step = 2, .note = "yindao_1009", .endsFromOutside = true},
    {.step = 3, .note = "box_yindao_1002", .slop = 25, .endsFromOutside = true},
    {.step = 4, .endsFromOutside = true},
    {.step = 5, .touch = none, .speech = "yindao_1010", .tutor = left},
};
// Steps 3 and 4 are the purple rows themselves, at indices 2 and 3, so a change there alters both
// guides.
constexpr SideStep goldSteps[] = {
    {.step = 1, .touch = anywhere, .speech = "yindao_1004", .tutor = left},
    {.step = 2, .note = "yindao_1002", .endsFromOutside = true},
    purpleSteps[2],
    purpleSteps[3],
    {.step = 5, .touch = none, .speech = "yindao_1003", .tutor = left},
};
// clang-format on

std::unique_ptr<Node> mask(bool isGold, int step, NodeRef target, Callback<> onTouched)
{
    // The row is used without a test, so the step has to be one of 1 to 5.
    return sideMask(*findStep(isGold ? goldSteps : purpleSteps, step), std::move(target),
                    std::move(onTouched));
}

void pointAtShop(bool isGold)
{
    showOverCity(mask(isGold, 2, findOnScreen("btn_shop"),
                      withSession([isGold] { globals().isOpenPurpleBoxGuide = isGold ? 2 : 1; })));
}

} // namespace

void startChestGuide(bool isGold, bool talks)
{
    if (talks)
        showOverCity(mask(isGold, 1, {}, withSession([isGold] { pointAtShop(isGold); })));
    else
        pointAtShop(isGold);
}

bool pointAtChest(Node& target, int step, std::string_view chest)
{
    // The target serves twice: the hole lies around it, and showOverCity puts the view above its
    // window or refuses if it is covered.
    return showOverCity(mask(chest == gold, step, target, {}), target);
}

std::unique_ptr<Node> chestComment(std::string_view chest) { return mask(chest == gold, 5, {}, {}); }

} // namespace qv

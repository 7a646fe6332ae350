#include "client/shop/shop.h"

#include "client/runtime/navigation/not_open_yet.h"

namespace qv
{

void openShop(std::string_view, std::string_view) { notOpenYet(); }
void openBenefits(std::string_view) { notOpenYet(); }
void openGiftPacks() { notOpenYet(); }
void openPack() { notOpenYet(); }

} // namespace qv

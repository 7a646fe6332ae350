#pragma once

#include "client/city/menu/menu_button.h"

namespace qv
{

class Ui;

/// Fills a layout's piece `pay_button`; the price is red while the player has less.
void showPayButton(Ui& ui, const MenuPrice& price);

} // namespace qv

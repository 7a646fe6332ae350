#include "client/guild/country_choose_head.h"

#include "client/kit/icons/guild_flag.h"
#include "client/rules/guild.h"

namespace qv
{

CountryChooseHead::CountryChooseHead(std::string emblem, std::string shield,
                                     Callback<const std::string&, const std::string&> onSave)
    : Dialog("country_new/Layer_Country_Choose_Head", {.dim = 0.6f}),
      emblem_(std::move(emblem)),
      shield_(std::move(shield)),
      emblems_(ui, {.row = "country_new/Node_Country_Head_Icon", .list = "emblems", .empty = ""},
               [this](Ui& cell, const std::string& picture) { setIcon(cell, "emblem", picture, emblem_); }),
      shields_(ui, {.row = "country_new/Node_Country_Head_Icon", .list = "shields", .empty = ""},
               [this](Ui& cell, const std::string& picture) { setIcon(cell, "shield", picture, shield_); })
{
    std::vector<std::string> emblems, shields;
    for (int number = 0; number < GuildFlag::emblems; ++number)
        emblems.push_back(GuildFlag::emblem(number));
    for (int number = 0; number < GuildFlag::shields; ++number)
        shields.push_back(GuildFlag::shield(number));
    emblems_.show(std::move(emblems));
    shields_.show(std::move(shields));
    showGuildFlag(ui, "flag", emblem_, shield_);
    ui.onTap("btn_sure", [this, onSave] {
        onSave(emblem_, shield_);
        onClose();
    });
}

void CountryChooseHead::setIcon(Ui& cell, const std::string& part, const std::string& picture,
                                std::string& chosen)
{
    for (const char* each : {"emblem", "shield"})
        cell.setVisible(each, part == each);
    cell.setPicture(part, picture + ".png");
    cell.setVisible("chosen", picture == chosen);
    cell.onTap("cell", [this, picture, &chosen] {
        chosen = picture;
        refresh();
    });
}

void CountryChooseHead::refresh()
{
    showGuildFlag(ui, "flag", emblem_, shield_);
    emblems_.refresh();
    shields_.refresh();
}

} // namespace qv

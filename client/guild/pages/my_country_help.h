/*
 * Holds one list of help requests, from which the cards, the counts and the buttons are drawn. New
 * rows replace the list as a whole, while the clock only updates it in between.
 */
#pragma once

#include "client/guild/guild_page.h"
#include "client/guild/pages/help_request.h"
#include "client/kit/lists/row_list.h"

namespace qv
{

struct Event;

/// The tab on which members help each other to wait less.
class MyCountryHelp : public GuildPage
{
public:
    explicit MyCountryHelp(Size area);

    void onShown() override;
    void refreshScrollView(const Value& rows);

private:
    void show(std::vector<HelpRequest> requests);
    void fillCard(Ui& card, const HelpRequest& request);
    void showProgress(Ui& card, const HelpRequest& own);
    void tick();
    void help(const std::vector<Value>& requests);
    void helpAll();
    void askAboutChest();

    RowList<HelpRequest> requests_{
        ui, {.row = "country_new/Node_Country_Help_Item"}, std::bind_front(&MyCountryHelp::fillCard, this)};
    // When tick next asks for the list; onShown moves it a minute ahead.
    int64_t renewsAt_ = 0; // server time
};

} // namespace qv

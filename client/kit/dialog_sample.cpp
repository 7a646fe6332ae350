/*
 * Shows a dialog with a list in three sizes: a few guests, a hundred and none. Each sample makes
 * its guests and hands them to the view, whose list fills a row for each, and the button of a row
 * takes its guest off the list again.
 */
#include "app/samples/sample.h"
#include "client/kit/dialog.h"
#include "client/kit/lists/row_list.h"

namespace qv
{

namespace
{

struct Guest {
    int64_t uid = 0;
    std::string name, head;
    int64_t gift = 0;
};

/// The least that a dialog with a list needs.
class GuestsView : public Dialog
{
public:
    explicit GuestsView(std::vector<Guest> guests) : Dialog("gallery/guests")
    {
        guests_.show(std::move(guests));
    }

private:
    void fillRow(Ui& row, const Guest& guest)
    {
        row.setPicture("head", guest.head + ".png");
        row.setTyped("ttf_name", guest.name);
        row.setNumber("ttf_gift", guest.gift);
        // The tap keeps the uid and not the guest, since the reference need not outlive the
        // filling of the row and other guests may be removed before the tap.
        row.onTap("btn_sure", [this, uid = guest.uid] { greet(uid); });
    }

    void greet(int64_t uid)
    {
        guests_.removeIf([uid](const Guest& guest) { return guest.uid == uid; });
    }

    // Initialised after the base class, so `ui` has its layout by then, and before the
    // constructor's body, which already fills the list.
    RowList<Guest> guests_{ui, {.row = "gallery/guest_row"}, std::bind_front(&GuestsView::fillRow, this)};
};

std::vector<Guest> someGuests(int count)
{
    const char* names[] = {"Aldermoor", "霜叶城主", "أمير الصحراء",
                           "Wilhelmina the Unconquerable of Highmarch"};
    std::vector<Guest> guests;
    // Names repeat after 4 guests and heads after 20, but the uid is the index and stays unique,
    // as `greet` needs: guest 21 has the second name, "head1" and a gift of 22000.
    for (int i = 0; i < count; ++i)
        guests.push_back({i, names[i % 4], concat("head", i % 20), 1000 * (i + 1)});
    return guests;
}

const Sample few("guests", [] { showDialog<GuestsView>(someGuests(3)); });
const Sample many("guests_many", [] { showDialog<GuestsView>(someGuests(100)); });
const Sample none("guests_none", [] { showDialog<GuestsView>(someGuests(0)); });

} // namespace

} // namespace qv

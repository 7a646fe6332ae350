#include "client/social/mail/mail_box.h"

#include "base/time_spans.h"
#include "client/kit/alert_yes_no.h"
#include "client/kit/items/item_popup_view.h"
#include "client/kit/rewards/claim.h"
#include "client/kit/text/scroll_text_area.h"
#include "client/player/game_user.h"
#include "client/runtime/effects/shine.h"
#include "client/runtime/events/game_event.h"
#include "client/runtime/navigation/item_icons.h"
#include "client/runtime/screen/layout.h"
#include "client/runtime/screen/second_tap.h"
#include "client/runtime/session/globals.h"
#include "client/runtime/text/font_tpye.h"
#include "client/runtime/text/labels.h"
#include "client/runtime/text/language_text.h"
#include "client/runtime/text/reading_side.h"
#include "client/runtime/values/number_format.h"
#include "client/runtime/values/time_format.h"
#include "client/social/rpc_mail.h"
#include "client/tables/config_help.h"
#include "engine/ui/button.h"

#include <algorithm>

namespace qv
{

using ConfigHelp::getTipStr;

namespace
{

MailBoxModel& mailbox() { return MailBoxModel::getInstance(); }

/// Of the time that the server still keeps it.
int64_t daysLeft(const MailBoxItemModel& mail)
{
    const int64_t left = mailbox().getMailKeepTime() + mail.getTime() - SERVERTIME();
    return static_cast<int64_t>(std::ceil(static_cast<double>(left) / day));
}

void fillGift(Ui& cell, const Award& gift)
{
    cell.put("icon", createItemIcon(gift.thing).node);
    cell.setText("num_ttf", shopNum(gift.count));
    setCommonQualityBg(cell.child("img_quality"), gift.thing);
    cell.onTap("bg", [thing = gift.thing] { ItemPopupView::show(thing); });
}

void setShine(Node& button, bool shines)
{
    if (shines && !lightNode(button))
        CreateBtnGuang(button);
    if (const NodeRef light = lightNode(button))
        light->setVisible(shines);
}

/// Something that a player or the game wrote, as wide as the letter.
std::unique_ptr<Label> paragraph(const std::string& text, std::string_view style, float width, Align align)
{
    auto label = LabelTTF("", 20, Size{width, 0});
    FontTpye::setStyle(label, style);
    label->setAlign(align);
    GlobalNameHandle(label, text, true, true);
    return label;
}

} // namespace

MailBox::MailBox(Size size)
    : ui_(Layout::loadLayer("mail/Layer_MailBox", size)),
      mails_(ui_, {.row = "mail/Node_MailBox_Item", .list = "listView_mail", .empty = "nothing"},
             std::bind_front(&MailBox::fillRow, this))
{
    setSize(size);
    ui_.addTo(*this);
    ui_.setVisible("nothing", false); // until the server has said so
    ui_.onTap("btn_award", [this] { claim(); });
    ui_.onTap("btn_delate", [this] { dropChosen(); });
    ui_.onTap("btn_collect", [] { mailbox().onGetMailRewardAllHandle(); });
    ui_.onTap("btn_all_delete", [] { mailbox().onDelateAllInfoHandle(); });
    showDetail();

    GameEvent::addEventListener(MailBoxModel::MAIL_GET_DATA_COMPLETE, {this, &MailBox::showMails});
    GameEvent::addEventListener(MailBoxModel::MAIL_DELATE_ALL_COMPLETE, {this, &MailBox::showMails});
    GameEvent::addEventListener(MailBoxModel::MAIL_GET_REWARD_ALL_COMPLETE, {this, [this] {
                                                                                 mails_.refresh();
                                                                                 showButtons();
                                                                             }});
    mailbox().onGetMailInfoHandle();
}

void MailBox::showMails()
{
    std::vector<Mail> newestFirst(mailbox().getData().rbegin(), mailbox().getData().rend());
    Mail shown = newestFirst.empty() ? nullptr : newestFirst.front();
    for (const Mail& mail : newestFirst)
        if (chosen_ && mail->id() == chosen_->id())
            shown = mail;
    mails_.show(std::move(newestFirst));
    choose(shown);
}

void MailBox::fillRow(Ui& row, const Mail& mail)
{
    row.setVisible("bg_select", mail == chosen_);
    row.setTyped("title", mail->title());
    row.setText("time", concat(getTipStr(1445), " ", formatText(getTipStr("time_day"), daysLeft(*mail))));
    row.setVisible("mail_tip", !mail->isRead());
    row.child("read_icon").setOpacity(mail->isRead() ? 110 : 255);
    row.setVisible("receive_icon", mail->isAwards() && mail->isHadReceive());
    row.onTap("bg_normal", [this, mail] { choose(mail); });
}

void MailBox::choose(const Mail& mail)
{
    chosen_ = mail;
    if (mail)
        mail->setIsRead();
    mails_.refresh();
    showDetail();
}

void MailBox::showDetail()
{
    ui_.setVisible("bg_mail", chosen_ != nullptr);
    if (chosen_) {
        ui_.setTyped("ttf_name", chosen_->title());
        ui_.setText("ttf_time", GlobalAgoTimeFormat(chosen_->getTime()));
        showText(*chosen_);
        showGifts(*chosen_);
    }
    showButtons();
}

void MailBox::showText(const MailBoxItemModel& mail)
{
    Node& place = ui_.child("scrollView");
    place.removeChildren();
    const float height = place.height() - (mail.isAwards() ? ui_.child("grids_bg").height() + 8 : 0);
    auto& text = place.add(create<ScrollTextArea>(Size{place.width(), height}));
    text.setAnchor(0, 0);
    text.setPosition(0, place.height() - height);
    const float width = place.width() - 24;
    const auto add = [&](const std::string& words, std::string_view style, Align align) {
        Node& label = text.addLabel(paragraph(words, style, width, align), false);
        label.setAnchor({0.5, 1});
        label.setPosition(place.width() / 2, 0);
    };
    add(mail.content_to(), "t18", Align::Start);
    add(mail.content(), "t18", Align::Start);
    add(mail.content_from(), "t16", readsLeftward() ? Align::Left : Align::Right);
    text.ok();
}

void MailBox::showGifts(const MailBoxItemModel& mail)
{
    ui_.setVisible("grids_bg", mail.isAwards());
    RowList<Award>(ui_, {.row = "mail/Node_Grids", .list = "node_listView"}, fillGift).show(mail.getAwards());
}

void MailBox::showButtons()
{
    const bool canClaim = chosen_ && chosen_->isAwards() && chosen_->isHadReceive();
    ui_.child("node_listView").setOpacity(canClaim ? 255 : 110);
    ui_.setVisible("btn_award", canClaim);
    ui_.setVisible("btn_delate", chosen_ && !canClaim);
    setShine(ui_.child("btn_award"), canClaim);
    setShine(ui_.child("btn_collect"), mailbox().isCanReceive());
    for (const std::string_view all : {"btn_collect", "btn_all_delete"})
        ui_.child<Button>(all).setLook(mails_.elements().empty() ? Button::Look::Disabled
                                                                 : Button::Look::Normal);
}

void MailBox::claim() { claimWithRoom(chosen_->getAwards(), {this, &MailBox::claimNow}); }

void MailBox::claimNow()
{
    const auto claimed = [this, mail = chosen_] {
        mail->setHadReceive();
        mails_.refresh();
        showButtons();
    };
    RpcCode::onGetMailRewardHandle(chosen_->id(), {this, claimed});
}

/// Its place in the list, and in view, goes to the next older one.
void MailBox::dropChosen()
{
    const std::vector<Mail>& mails = mails_.elements();
    const auto place = static_cast<size_t>(std::ranges::find(mails, chosen_) - mails.begin());
    const Mail dropped = chosen_;
    mailbox().removeItem(dropped);
    mails_.removeIf([&](const Mail& mail) { return mail == dropped; });
    choose(mails.empty() ? nullptr : mails[std::min(place, mails.size() - 1)]);
    changeMeaning(*this); // the button is now the next letter's
}

} // namespace qv

/*
 * Fills one mailbox row from the MailData bound to it. The category text comes from the mail's
 * body, from a fixed message or from a message found through the title, whichever fits first.
 */
#include "ui/inventory/MailBoxItem.h"

#include "app/common/Items.h"
#include "engine/base/Format.h"
#include "engine/widgets/Label.h"
#include "model/progress/UserMailData.h"
#include "tables/SysMessageTable.h"
#include "tables/SysMessageTableHelper.h"
#include "ui/common/CommonItemUI.h"

namespace {

// A package's mail brings its own. Empty for a title without a text.
std::string CategoryOfMail(const Zez::MailItem& mail) {
  using enum Zez::MailTitle;
  constexpr Zez::MailTitle Packages[] = {PackageReward, PreRegistation, StepPackageReward};
  if (std::ranges::count(Packages, mail.MailTitle) > 0) return mail.Body;
  // The titles spell UnPaid but the messages Unpaid, so the name built below would differ from
  // theirs.
  if (mail.MailTitle == UnPaidReward) return TextOf(SysMessageType::MailBox_UnpaidReward);
  if (mail.MailTitle == UnPaidProduct) return TextOf(SysMessageType::MailBox_UnpaidProduct);
  SysMessageType text{};
  // A title formatted as Gift would look for MailBox_Gift; if no message type has that name, the
  // category stays empty.
  return FromText(Format("MailBox_{0}", mail.MailTitle), text) ? TextOf(text) : "";
}

}  // namespace

SCREEN(MailBoxItem, ReuseScrollItem,
  WIDGETS(commonItemUI, lb_Name, lb_Count, lb_Category, lb_RemainTime)
  EVENTS(ReceiveClk))

void MailBoxItem::UpdateItem(int idx, const Ref<CustomReuseScroll::ScrollItemLink>& link) {
  ReuseScrollItem::UpdateItem(idx, link);
  const auto mail = Data<Ref<MailData>>();
  const Zez::Item item = mail->MailBox->Item ? *mail->MailBox->Item : Zez::Item();  // It may be words alone.

  commonItemUI->SetItem(item);
  // The count has its own label in this row, so the one on the icon is switched off.
  commonItemUI->SetItemCountEnable(false);
  lb_Name->text = Common::GetItemName(item);
  lb_Count->text = item.Count > 0 ? Format("x{0}", item.Count) : "";
  lb_Category->text = CategoryOfMail(*mail->MailBox);
  // The protocol's RemainTime only decides whether there is a limit; the time shown comes from the
  // RemainTime of MailData.
  lb_RemainTime->text = mail->MailBox->RemainTime ? SysMessageTableHelper::GetRemainTimeStr(mail->RemainTime)
                                                  : TextOf(SysMessageType::MailBox_Unlimited);
}

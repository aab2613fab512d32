// One row of the mailbox: what the mail holds, what it is for, and how long it stays.
#pragma once

#include "core/widgets/scroll/ReuseScrollItem.h"

class CommonItemUI;
class Label;

class MailBoxItem : public CustomReuseScroll::ReuseScrollItem {
 private:
  void Fill(Layout& layout) override;
  void UpdateItem(int idx, const Ref<CustomReuseScroll::ScrollItemLink>& link) override;
  void ReceiveClk() { ItemClk(); }

  Ref<CommonItemUI> commonItemUI;
  Ref<Label> lb_Name, lb_Count, lb_Category, lb_RemainTime;
};

// Lists what the player has just received. Screens come here through Common::CreateGetItemUI (app/common/Rewards.h).
#pragma once

#include "engine/base/List.h"
#include "engine/scene/Screen.h"
#include "protocol/records/Item.h"

class Grid;
class Label;
class ScrollView;
class Template;
class TextWidthActiveObj;

namespace Zez {
struct ClubReward;
struct ConfrontationReward;
}  // namespace Zez

class CommonGetItemPop : public Screen {
 public:
  // Each card that is new to the account is presented first, unless the items only went to the mailbox (`isMail`).
  static Ref<CommonGetItemPop> CreatePop(bool isMail, const List<Ref<Zez::Item>>& items, Action<> closed = {});

  // A line that says where the items came from, or went to.
  void SetActiveNotice(bool shown) { SetNotice(E_TEXTWIDTH::MAILRECEIVE, shown); }
  void SetMailGetNotice(bool shown) { SetNotice(E_TEXTWIDTH::MAILADD, shown); }
  void SetClubAttend();
  void SetConfrontation(const Zez::ConfrontationReward& reward);
  // Then only OK closes it, which grants and shows what the reward's box held.
  void SetClubReward(const Ref<Zez::ClubReward>& reward);

 private:
  enum class E_TEXTWIDTH { MAILRECEIVE, MAILADD, CLUB_ATT, CLUB_COOP, CONFRONTATION };

  void Fill(Layout& layout) override;

  void SetPop(bool isMail, const List<Ref<Zez::Item>>& items);
  void AddEntry(const Zez::Item& item);
  Sequence Co_GetPlayerFlow(List<Ref<Zez::Item>> items);
  void SetNotice(E_TEXTWIDTH notice, bool shown = true);
  void OkClk();

  Ref<Template> listItemObj;
  Ref<ScrollView> scrollView;
  Ref<Grid> scrollGrid;
  Ref<TextWidthActiveObj> textWidthActive;
  Ref<Label> clubAttendanceLabel, clubCoopLabel, confLb;
  float entryDelay = 0;  // Seconds from one entry's appearance to the next.

  bool isOpenAni = false;  // New cards are being presented.
  Ref<Zez::ClubReward> clubReward;
};

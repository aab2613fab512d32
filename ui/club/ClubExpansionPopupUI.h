// Room for more members, and what else the club's next size brings.
#pragma once

#include "engine/scene/Held.h"
#include "engine/scene/Screen.h"
#include "tables/Table.h"

class CurrencyDcUI;
class Label;

namespace QuintaroTable {
struct ClubExtend;
}

namespace Zez {
struct ClubInfo;
}

namespace ZezGame {
struct ClubUpgradeMemberRes;
}

class ClubExpansionPopupUI : public Screen {
 public:
  void Setting(const Ref<Zez::ClubInfo>& info, Action<Ref<Zez::ClubInfo>> _resetClub);

 private:
  void Fill(Layout& layout) override;

  void OnClickBuy();
  void RcvUpgradeMember(Ref<ZezGame::ClubUpgradeMemberRes> answer);

  // The owner's deputies are the managers here, and theirs the aces.
  Ref<Label> beforeMemberLabel, afterMemberLabel, beforeMasterLabel, afterMasterLabel, beforeManagerLabel;
  Ref<Label> afterManagerLabel;
  Ref<CurrencyDcUI> btnBuy;

  Row<QuintaroTable::ClubExtend> data;  // Absent for a club that cannot grow.
  Held<Ref<Zez::ClubInfo>> resetClub{this};
};

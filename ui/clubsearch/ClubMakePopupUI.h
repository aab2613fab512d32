// Founds a club, whose owner the player becomes.
#pragma once

#include "engine/scene/Screen.h"

class Button;
class ClubCountryUI;
class ClubJoinConditionUI;
class ClubTrophyLimitUI;
class CurrencyDcUI;
class InputField;

namespace ZezGame {
struct ClubCreateRes;
}

class ClubMakePopupUI : public Screen {
 private:
  void Fill(Layout& layout) override;
  void OnCreate() override;
  void OnFrame() override;

  void OnClickNation();
  void OnClickCreate();
  void RcvClubCreate(Ref<ZezGame::ClubCreateRes> answer);

  Ref<InputField> inputName, inputNotice;
  Ref<ClubCountryUI> nation;
  Ref<ClubTrophyLimitUI> clubTrophyLimit;
  Ref<ClubJoinConditionUI> joinCondition;
  Ref<Button> createBtn;
  Ref<CurrencyDcUI> price;
};

// The owner's settings of the club. Most are saved together; the country, the name and the size cost gems and change
// at once, and so does the club's end.
#pragma once

#include "engine/scene/Screen.h"

class Button;
class ClubCountryUI;
class ClubJoinConditionUI;
class ClubTrophyLimitUI;
class InputField;
class Label;

namespace Zez {
struct ClubInfo;
}

namespace ZezGame {
struct ClubEditRes;
}

class ClubEditPopupUI : public Screen {
 public:
  // The callback hears of the club as each change leaves it.
  void Setting(const Ref<Zez::ClubInfo>& newInfo, Action<Ref<Zez::ClubInfo>> changed);

 private:
  void Fill(Layout& layout) override;
  void Release() override { resetClub = {}; }

  void OnClickRecommend();
  void OnClickOK();
  void RcvEdit(Ref<ZezGame::ClubEditRes> answer);
  void OnClickNation();
  void OnClickName();
  void OnClickExpand();
  void OnClickDismiss();
  void RequestDismiss();
  void RcvDismiss();

  Ref<Label> clubName, memberCountLabel, managerCountLabel, aceCountLabel;
  Ref<Button> expandMemberBtn;
  Ref<ClubCountryUI> nation;
  Ref<ClubTrophyLimitUI> trophyLimitUI;
  Ref<ClubJoinConditionUI> joinCondition;
  Ref<InputField> inputNotice;
  Ref<SceneObject> recommendObj, recommendLock;

  Ref<Zez::ClubInfo> info;
  Action<Ref<Zez::ClubInfo>> resetClub;
};

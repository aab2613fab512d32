// The page for a search: by name, or by whichever of four things are ticked in the panel.
#pragma once

#include <vector>

#include "ui/clubsearch/ClubSearchList.h"

class Animator;
class ClubCountryUI;
class ClubJoinConditionUI;
class ClubTrophyLimitUI;
class InputField;

namespace Zez {
struct SearchDetail;
}

namespace ZezGame {
struct ClubListGetRes;
}

class ClubSearchDetailSearch : public ClubSearchList {
 private:
  enum class Slot { Nation, Trophy, Join, Name };

  void Fill(Layout& layout) override;
  void OnShow() override { InitTap(); }
  void OnFrame() override;

  void InitTap();
  bool IsTicked(Slot slot) const { return checkSlotObj.at(size_t(slot))->IsActive(); }
  bool IsReady() const;

  void OnClickDetail();
  void OnClickDetailClose();
  void OnClickCheck(int slot);
  void OnClickNation();
  void OnClickNotReady();
  void OnClickSearch();
  Ref<Zez::SearchDetail> Wanted() const;
  void RcvSearch(Ref<ZezGame::ClubListGetRes> answer);

  Ref<InputField> inputName, inputDetailName;
  Ref<SceneObject> detailWindow;
  std::vector<Ref<SceneObject>> checkSlotObj;
  Ref<ClubCountryUI> nation;
  Ref<ClubTrophyLimitUI> clubTrophyLimit;
  Ref<ClubJoinConditionUI> joinCondition;
  // Over the buttons until there is something to search for. A tap on them points at what is missing.
  Ref<SceneObject> searchBtnOff, detailSearchBtnOff;
  Ref<Animator> nameHint, checkHint;
};

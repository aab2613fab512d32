// Not called by the game: GetDirectSkillOpenAbleCount.
// The skills that a slot of a card can draw: what each does, when it opens, and the next one at once for gems.
#pragma once

#include <array>
#include <vector>

#include "engine/scene/Held.h"
#include "engine/scene/Screen.h"
#include "tables/cards/SkillPlaces.h"

class CurrencyUI;
class Label;
class PlayerSkillListItem;
class SkillGradesUI;
class Sprite;
class StarGradeUI;
class Template;
class UserPlayerData;

namespace ZezGame {
struct PlayerSkillImmediateOpenRes;
}

class PlayerSkillListPop : public Screen {
 public:
  // The request is the opener's; nothing here calls it.
  void SetPop(const Ref<UserPlayerData>& card, int slot, Action<> request);
  // The skillOpenCount of the skill that can be opened directly next, or -1.
  static int GetDirectSkillOpenAbleCount(const UserPlayerData& card, int slot);

 private:
  // The chances of one rarity, from one star on.
  struct Rates {
    void Fill(Layout& layout);

    std::vector<Ref<Label>> grades;
  };

  void Fill(Layout& layout) override;

  static std::vector<SkillPlace> PlacesOf(const UserPlayerData& card, int slot);

  void UpdateUI();
  void SkillListUpdate();
  void SkillInfoSet();
  void ShowLock(const SkillPlace& place);
  void SkillItemClk(int row);
  void RatePopOpen();
  void RatePopClose();
  void PromoteClk();
  void DirectOpenClk();
  void RcvDirectOpen(Ref<ZezGame::PlayerSkillImmediateOpenRes> answer);

  Ref<Label> lb_SlotType;
  Ref<StarGradeUI> minStar, maxStar;
  Ref<SceneObject> btn_Promote, baseObj, skillInfoObj, gridParent;
  Ref<Template> listItem;

  Ref<SceneObject> ratePop;
  std::vector<Rates> rateParents;  // By rarity, from Normal.
  bool isRateSet = false;

  Ref<Sprite> sp_SkillIcon;
  Ref<Label> lb_SkillName, lb_SkillDesc, lb_LockInfo;
  Ref<SkillGradesUI> grades;
  Ref<SceneObject> lockObj, openCover;
  Ref<CurrencyUI> openPrice;

  Ref<UserPlayerData> playerData;
  int slot = 0;
  std::vector<SkillPlace> skillDataList;
  std::vector<Ref<PlayerSkillListItem>> listItems;
  int currentSelectedIdx = -1;
  Held<> requestCall{this};
};

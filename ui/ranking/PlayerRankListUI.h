// A line of a ranking on the screen. A tap opens the player's profile.
#pragma once

#include <array>
#include <vector>

#include "ui/ranking/RankRow.h"
#include "ui/ranking/RewardCell.h"

class Label;
class PhotoUI;

class PlayerRankListUI : public RankRow {
 public:
  void SetInfo(const RankLine& shown, bool isOwnLine) override;

 private:
  ENUM_IN_CLASS(E_BACKTYPE, int32_t, RANK1, RANK2, RANK3, ME, DEFAULT, MAX)

  void Fill(Layout& layout) override;

  void ListUIClk();
  void OnClickPlayerList();

  Ref<Label> lb_Rank, lb_Nick, lb_Club, lb_RankPoint;
  Ref<PhotoUI> photoUI;
  Ref<SceneObject> sp_Me;
  std::array<Ref<SceneObject>, 3> top3Obj;
  std::vector<Ref<SceneObject>> backObjs;  // By E_BACKTYPE; a line that is always the player's has none.
  std::vector<RewardCell> rewards;         // Of a ranking that pays by place.
  Ref<Label> lb_Nation;                    // Of a country.
  Ref<SceneObject> WinningOn, WinningOff;  // Of a run of wins,
  Ref<Label> lb_RankPointOff;              // which may be broken.

  RankLine line;
};

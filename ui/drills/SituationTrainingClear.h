// A drill has been cleared: the captain celebrates beside what it has brought.
#pragma once

#include <array>
#include <vector>

#include "engine/base/List.h"
#include "protocol/records/Item.h"
#include "tables/Table.h"
#include "ui/drills/DrillExits.h"

class Grid;
class Label;
class Texture;
class UIModelView;

namespace QuintaroTable {
struct StarPiece;
}

namespace Zez {
struct MailItem;
}

class SituationTrainingClear : public DrillExits {
 public:
  void SetClearResult(const List<Ref<Zez::Item>>& getItems, const List<Ref<Zez::MailItem>>& mailItems);

 private:
  // The item carries the count, the table row the position, grade and rarity.
  struct PieceRewardData {
    Ref<Zez::Item> item;
    Row<QuintaroTable::StarPiece> starPiece;
  };

  // A thing, or the star pieces of one position.
  struct SituationGetReward {
    void Fill(Layout& layout);
    void SetReward(const Zez::Item& item) const;
    void SetRewardPiece(const std::vector<PieceRewardData>& pieces) const;

    struct Grade {
      void Fill(Layout& layout);

      Ref<SceneObject> row;
      Ref<Label> count, grade;
    };

    // The whole place, hidden until ShowRewards has something for it.
    Ref<SceneObject> slot;
    Ref<Texture> Puzzle;
    // Empty for star pieces, whose counts stand in Star.
    Ref<Label> RewardLabel;
    Ref<SceneObject> Info;
    // A row for each piece of the position, by rising rarity; rows without a piece are hidden.
    std::array<Grade, 4> Star;
  };

  void Fill(Layout& layout) override;

  void ShowTickets();
  void ShowRewards(const List<Ref<Zez::Item>>& items);
  void ShowCaptain();
  void RewardGetSoundPlay();

  // Its size is the most that can be shown; further rewards get no place.
  std::vector<SituationGetReward> rewardPieceList;
  Ref<Grid> rewardGrid;
  // Object i stands for difficulty i + 1.
  std::vector<Ref<SceneObject>> difficultObjs;
  Ref<UIModelView> modelView;
  Ref<SceneObject> retryDim;
  Ref<Label> lb_ticket;
};

// A card's five stats and a pitcher's pitches, and what a step of growth has changed. The styles of its rows are
// NewStatRow for a new card, GrownStatRow for a level or an upgrade, and ResetStatRow with GrownStatRow for a reset.
#pragma once

#include <array>
#include <string>
#include <vector>

#include "engine/scene/Screen.h"
#include "tables/CardEnums.h"

class Label;
class Sprite;
class UserPlayerData;

class CardUpStatListUI : public Screen {
 public:
  // In the order in which every screen lists them.
  static std::array<StatusType, 5> StatsOf(const UserPlayerData& card);
  // Golden for a main stat of the card's style.
  static void ShowIcon(const Ref<Sprite>& icon, StatusType stat, const UserPlayerData& card);

  // A batter's list needs no pitch rows; those that a card leaves empty are hidden.
  void SetLvUpStats(const UserPlayerData& upPlayer, const UserPlayerData& beforePlayer);
  void SetUpgradeStats(const UserPlayerData& upPlayer, const UserPlayerData& beforePlayer);
  void SetResetStats(const UserPlayerData& upPlayer, const UserPlayerData& beforePlayer);
  // Marks the card's three best stats, and the high values if asked to.
  void SetCharGet(const UserPlayerData& currentPlayer, bool marksHighValues = true);

 private:
  // "+3" or "-3", in a holder that is hidden when there is nothing to say.
  struct Change {
    void Fill(Layout& layout);
    void Set(int difference) const;

    Ref<SceneObject> holder;
    Ref<Label> amount;
  };

  struct StatRow {
    void Fill(Layout& layout);
    void Set(std::string name, int value) const;
    void Mark(bool isHigh) const;

    Ref<SceneObject> Bg, Eff;
    Ref<Label> Title, Stat, BonusStat;
    Ref<Sprite> Icon;
    Change Bonus, StatUP, Down;
  };

  void Fill(Layout& layout) override;

  // Both give what they have written: the values, and the gains.
  std::vector<int> ShowPitches(const UserPlayerData& card);
  std::vector<int> ShowPitchGains(const UserPlayerData& upPlayer, const UserPlayerData& beforePlayer);

  std::array<StatRow, 5> statRows;
  std::vector<StatRow> pitchRows;
};

// Not called by the game: Setting.
// The journey to a match: planes carry the sides across a map to its stadium, and then the match is entered.
#pragma once

#include <array>
#include <vector>

#include "engine/base/Geometry.h"
#include "engine/scene/Held.h"
#include "engine/scene/Screen.h"

class Animator;
class BattleTeamData;
class Label;
class PhotoUI;

namespace ZezGame {
struct ClubCooperationEnterRes;
}

// A stadium's pin.
class BattleMatchStadium : public Screen {
 public:
  // Marks it as the match's, with the photos of those who are at home in it.
  void Setting();

  int StadiumBasicId = 0;

 private:
  void Fill(Layout& layout) override;

  std::array<Ref<PhotoUI>, 2> photo;  // The player's and the opponent's.
  Ref<Animator> ani;
  Ref<SceneObject> homeBuff;
  Ref<Label> homeBuffPer, stadiumName;
};

// The mark of the visitors that a club takes on.
class BattleMatchClubCooperation : public Screen {
 public:
  void Setting() { object->Show(); }
};

class BattleMatchAirplane : public Screen {
 public:
  // It flies from where it stands to a place below the same parent.
  void Setting(const BattleTeamData& team, Vec3 destination);

 private:
  void Fill(Layout& layout) override;
  void OnLateFrame() override;

  Vec3 PlaceAt(float share) const;

  Ref<PhotoUI> photo;
  Ref<Animator> ani;
  Ref<SceneObject> craft;  // Points along the way.
  float flown = 0;         // The share of the way, which its clip drives.
  float arc = 0;           // How far the middle of the way lies above the straight line.
  Vec3 from, to;
};

class BattleMatchMap : public Screen {
 public:
  // For a real-time match that has been set up; `goInGame` is that of the screen that has found it.
  void Setting(Action<> goInGame);
  // Sets up a club's co-op match, and enters it.
  void Setting(const ZezGame::ClubCooperationEnterRes& answer);

 private:
  void Fill(Layout& layout) override;

  Ref<BattleMatchStadium> MarkerOfMatch() const;
  Sequence Journey(bool withOpponent);

  std::vector<Ref<BattleMatchStadium>> stadiums;
  std::array<Ref<BattleMatchAirplane>, 2> airplane;  // The player's and the opponent's.
  Held<> endCallback{this};
};

// The scoreboard over the duel: the two sides and their runs, the inning, the count and the bases.
#pragma once

#include <array>

#include "match/control/InGameMember.h"
#include "model/match/PlayData.h"

class InGameShiftChange;
class Label;
class PhotoUI;
class Sprite;
class Texture;

class GameInfo : public InGameMember {
 public:
  void Init() override;
  void Show(bool show);  // The opening missions have no scoreboard.
  void SetInfo();
  void SetCurrentShift(int shiftId);
  void ChangeShift();  // The banner of the fielding side.

 private:
  struct Side {
    void Fill(Layout& layout);
    void SetTeam(HomeAway side);
    void SetScore(HomeAway side);

    Ref<Label> userName, score;
    Ref<SceneObject> iconAttack;
    // A small scoreboard may leave these out.
    Ref<Texture> teamLogo, clubPhoto;
    Ref<PhotoUI> photoUI;
    Ref<Label> ClubUserName;
    Ref<SceneObject> me, unstableObj, disconnectObj;
    Ref<InGameShiftChange> shiftChange;
  };

  void Fill(Layout& layout) override;
  void OnCreate() override;
  void SetConnectState();
  Side& Of(HomeAway side) { return side == HomeAway::Home ? home : away; }

  Side away, home;
  Ref<Label> inning;
  Ref<SceneObject> topHalf, bottomHalf;
  std::array<Ref<SceneObject>, 3> balls, runners;  // The runners from first base to third.
  std::array<Ref<SceneObject>, 2> strikes, outs;
  Ref<Sprite> currentShift;
};

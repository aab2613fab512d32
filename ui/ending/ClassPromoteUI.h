// Celebrates the class that the player has just reached, and shows what it opens.
#pragma once

#include "core/ui/TapGuard.h"
#include "engine/scene/Held.h"
#include "engine/scene/Screen.h"

class Animator;
class Grid;
class Label;
class Texture;

class ClassPromoteUI : public Screen {
 public:
  // A tap runs `end`, once the show has had its three seconds. The screen stays.
  void Setting(Action<> end);

 private:
  void Fill(Layout& layout) override;
  void OnCreate() override;

  // Each says whether the class opens any.
  bool SetStadiums(int classId);
  bool SetWorldLeague(int classId);
  Sequence Co_Reveal(Ref<Animator> block, float delay);
  void OnClickTouch();

  Ref<Texture> classTexture_before, classTexture;
  Ref<Label> className, classTrophy, classWinGold, classDefeatGold;

  Ref<Grid> grid;
  Ref<Animator> playerAni, stadiumAni, worldLeagueAni;  // Blank until their clip plays.
  Ref<Label> earnedPlayer, worldLeagueName;
  Ref<Texture> stadium1, stadium2_1, stadium2_2, worldLeague;

  TapGuard showGuard;
  Held<> destroyCallback{this};
};

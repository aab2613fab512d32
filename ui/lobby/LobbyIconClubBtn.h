// The face of the club button: a lock until the clubs open, and the emblem of the player's own with what waits there.
#pragma once

#include "engine/scene/Screen.h"

class Label;
class Texture;

class LobbyIconClubBtn : public Screen {
 private:
  void Fill(Layout& layout) override;
  void OnCreate() override;
  void OnShow() override { Start(ClubButtonSet()); }

  Sequence ClubButtonSet();
  void UpdateUI();

  Ref<SceneObject> icon, btnLock, attendanceNotice, ConfrontationRoaster, ConfrontationPlay;
  Ref<Texture> gradeEmblem;
  Ref<Label> trophyLabel;
};

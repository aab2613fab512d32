// The bar over a drill: its task, how far the player has come, and the way to pause.
#pragma once

#include "engine/scene/Screen.h"

class Animator;
class Label;
class NumberUI;

namespace QuintaroTable {
struct OpeningMission;
}

class OpeningInGameTop : public Screen {
 public:
  // From now on the button, the back key and a return from the background pause the drill.
  void SetMission(const QuintaroTable::OpeningMission& mission);
  void SetProgress(int progress);
  void DisablePause() { btn_Pause->Hide(); }

 private:
  void Fill(Layout& layout) override;
  void OnCreate() override { HearBackKey(BackKeyLevel::Page); }
  bool OnBackKey() override;
  void OnPause(bool paused) override;

  bool CanPause() const;
  void OnClickPause();
  void OpenMenu();

  Ref<Label> lb_MissionInfo, lb_Help;
  Ref<NumberUI> number_Progress, number_Max;
  Ref<Animator> diaAnim;
  Ref<SceneObject> btn_Pause;
};

// Opens a match with a player of each side. Its end leads on to the first half. The plain intro, the clubs' and the
// scrapbook's differ only in their layouts.
#pragma once

#include "engine/scene/Screen.h"

class TeamVsLogo;

class HomeAwayVS : public Screen {
 public:
  void Setting();

 private:
  void Fill(Layout& layout) override;

  void AniEnd();
  void HomeAwayVSHide() { object->Hide(); }

  Ref<TeamVsLogo> home, away;
  Ref<SceneObject> runner1B, runner2B, runner3B;
};

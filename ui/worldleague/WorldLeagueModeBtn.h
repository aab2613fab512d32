// On the world league's tile: whether a reward waits, else the time until the next season ends.
#pragma once

#include "engine/scene/Screen.h"
#include "protocol/core/LeagueEnums.h"

class Label;
class RemainTime;

class WorldLeagueModeBtn : public Screen {
 private:
  void Fill(Layout& layout) override;
  void OnShow() override { Setting(); }

  void Setting();
  void Setting(Zez::WorldLeagueState state);
  Sequence TimeCheck(Ref<RemainTime> remainTime);

  Ref<Label> stateLabel, time;
  Ref<SceneObject> timeObject, reward, completeBack;
};

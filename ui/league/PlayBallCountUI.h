// The lamps on the play button, for an event whose batters begin with balls or strikes.
#pragma once

#include <vector>

#include "engine/scene/Screen.h"

class PlayBallCountUI : public Screen {
 public:
  // With neither, it is hidden.
  void Setting(int ballCount, int strikeCount);

 private:
  void Fill(Layout& layout) override;

  std::vector<Ref<SceneObject>> BallCount, StrikeCount;
};

// Keeps the scoreboard of the ballpark's mesh that it stands on at the score and the count of the match. Without one,
// the board shows what its material has.
#pragma once

#include <array>

#include "engine/scene/Screen.h"

class Picture;

class ParkScoreboard : public Screen {
  void Fill(Layout& layout) override;
  void OnFrame() override;

  Ref<Picture> Paint() const;

  std::string scoreboardMaterial = "Scoreboard";
  std::array<int, 6> shown{-1};  // Runs, half-inning, balls, strikes and outs.
};

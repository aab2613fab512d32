// Tells on the home page how the player has done in a survival event that is over.
#pragma once

#include "ui/ranking/SeasonResults.h"

namespace ZezGame {
struct SuperSurvivalEndCheckRes;
}

class SuperSurvivalRankEndUI : public SeasonResultUI {
 public:
  // Once.
  static void TellEnd();

  void Setting(const ZezGame::SuperSurvivalEndCheckRes& data);

 private:
  void Fill(Layout& layout) override;

  Ref<Label> Win;
};

// Shows its object only under some of the player's graphics options. It decides once, when it is created.
#pragma once

#include "core/settings/SaveData.h"
#include "engine/scene/Screen.h"

ENUM(QuintaroQualityType, int32_t,
     Below,   // that option and every better one
     Above,   // that option and every cheaper one
     Select)  // that option alone

class QuintaroQuality : public Screen {
 public:
  GraphicsOption graphicsOption = GraphicsOption::High;
  QuintaroQualityType qualityType = QuintaroQualityType::Below;

 private:
  void Fill(Layout& layout) override;
  void OnCreate() override;
};

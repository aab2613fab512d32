// What a league match has brought, as its end screen lists it.
#pragma once

#include "engine/scene/Screen.h"

class Label;
class Texture;

// Trophies, stars and gold.
class BattleGameEndMyReward : public Screen {
 public:
  void Setting();

 private:
  void Fill(Layout& layout) override;

  Ref<Label> addTrophy, addStar, addGold, addBonusGold;
};

// The box, if one was won.
class BattleMatchGetBox : public Screen {
 public:
  void Setting();
  void SetVisible(bool visible) { object->SetActive(visible); }

 private:
  void Fill(Layout& layout) override;

  Ref<SceneObject> GetBox, SuperSurvivalReward;
  Ref<Texture> BoxTexture;
  Ref<Label> BoxName;
};

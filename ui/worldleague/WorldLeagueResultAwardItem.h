// A card that has won awards abroad, with its trophies and the clovers that they bring.
#pragma once

#include "engine/scene/Screen.h"

class CardUI;
class CommonItemUI;
class Label;
class Texture;

namespace ZezGame {
struct WorldLeagueCompleteRes;
}

class WorldLeagueResultAwardItem : public Screen {
 public:
  void Setting(const ZezGame::WorldLeagueCompleteRes& res, int playerBasicId);

 private:
  void Fill(Layout& layout) override;

  Ref<CardUI> playerCard;
  std::vector<Ref<Texture>> awardTex;
  std::vector<Ref<Label>> awardLabel;
  std::vector<Ref<SceneObject>> awardLabelObject;
  Ref<CommonItemUI> itemUI;
};

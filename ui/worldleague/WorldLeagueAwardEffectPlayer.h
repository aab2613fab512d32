// The winner of one award of a season abroad, with card, figure and trophy.
#pragma once

#include "engine/scene/Screen.h"

class CardUI;
class Label;
class Texture;
class UIModelView;

namespace Zez {
struct WorldLeagueAwardPlayer;
}

class WorldLeagueAwardEffectPlayer : public Screen {
 public:
  void Setting(const Zez::WorldLeagueAwardPlayer& award);

 private:
  void Fill(Layout& layout) override;
  void OnShow() override;

  Ref<CardUI> card;
  Ref<Label> playerName, title, count;
  Ref<Texture> teamLogo, titleTexture;
  Ref<UIModelView> modelView;
  Ref<SceneObject> me;
};

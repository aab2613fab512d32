// Who leads a league abroad in one award, while its season is played.
#pragma once

#include "engine/scene/Screen.h"
#include "protocol/core/LeagueEnums.h"

class CardUI;
class Label;
class Texture;
struct WorldLeagueData;

namespace Zez {
struct WorldLeagueAwardPlayer;
}

class AwardPlayerUI : public Screen {
 public:
  void Setting(const WorldLeagueData& league, const Zez::WorldLeagueAwardPlayer& award);

  Zez::WorldLeagueAwardType Type{};

 private:
  void Fill(Layout& layout) override;

  Ref<CardUI> card;
  Ref<Texture> teamLogo;
  Ref<Label> label;
  Ref<SceneObject> me;
};

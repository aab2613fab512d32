// The winners of a season's awards, one after another.
#pragma once

#include "core/RemainTime.h"
#include "engine/scene/Screen.h"

class WorldLeagueAwardEffectPlayer;

namespace ZezGame {
struct WorldLeagueCompleteRes;
}

class WorldLeagueAwardEffectUI : public Screen {
 public:
  void Setting(const Ref<ZezGame::WorldLeagueCompleteRes>& answer);

 private:
  void Fill(Layout& layout) override;

  void OnClickNext();
  void OnClickAwardInfo();

  std::vector<Ref<WorldLeagueAwardEffectPlayer>> players;  // In the order of WorldLeagueAwardType.

  Ref<ZezGame::WorldLeagueCompleteRes> res;
  RemainTime nextAbleTime;  // Until then a tap goes nowhere.
};

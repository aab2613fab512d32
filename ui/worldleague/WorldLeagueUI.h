// The page of the world league: a card for each league abroad. A tap leads to its teams, to the season that the
// player's cards play there, or to its reward.
#pragma once

#include "ui/lobby/ModeScrollIPageUI.h"

class Template;

namespace ZezGame {
struct WorldLeagueCompleteRes;
struct WorldLeagueDetailInfoGetRes;
struct WorldLeagueProcessingRes;
}  // namespace ZezGame

class WorldLeagueUI : public ModeScrollIPageUI {
 private:
  void Fill(Layout& layout) override;
  void OnCreate() override { Setting(); }
  void OnShow() override;
  void OnClick(int index) override;
  bool IsLock(int index) override;

  void Setting();
  void OnClickBack();

  void WorldLeagueDetailInfoGet(Ref<ZezGame::WorldLeagueDetailInfoGetRes> answer);
  void WorldLeagueDetailInfoGetResult(Ref<ZezGame::WorldLeagueDetailInfoGetRes> answer);
  void WorldLeagueProcessingInfo(Ref<ZezGame::WorldLeagueProcessingRes> answer);
  void WorldLeagueComplete(Ref<ZezGame::WorldLeagueCompleteRes> answer);

  Ref<Template> leagueItem;
};

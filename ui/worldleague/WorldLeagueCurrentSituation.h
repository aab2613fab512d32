// A season that the player's cards are playing abroad: how it stands, and the ways to end it early.
#pragma once

#include "engine/scene/Screen.h"

class AwardPlayerUI;
class CurrencyDcUI;
class Label;
class Texture;
class UIModelView;
class UserPlayerData;
struct WorldLeagueData;

namespace Zez {
struct WorldLeagueProcessingInfo;
}
namespace ZezGame {
struct WorldLeagueImmediateCommitRes;
}

class WorldLeagueCurrentSituation : public Screen {
 public:
  void Setting(const Ref<WorldLeagueData>& league, const Zez::WorldLeagueProcessingInfo& info);

 private:
  void Fill(Layout& layout) override;

  void ShowStanding(const Zez::WorldLeagueProcessingInfo& info);
  void ShowPlayer(int turn);
  Sequence Proc();
  int PriceOfRest() const;
  // False once the season is over: then it closes.
  bool IsStillPlaying();

  void OnClickRewardInfo();
  void OnClickAwardInfo();
  void OnClickDispatchCancel();
  void OnClickCompleteImmediate();
  void DispatchCancel();
  void DispatchImmediate();
  void RcvCancel();
  void RcvImmediate(Ref<ZezGame::WorldLeagueImmediateCommitRes> answer);

  Ref<Label> title, playCount, rank, totalTeamCount, win, draw, lose, winRate;
  Ref<Texture> teamLogo;
  std::vector<Ref<AwardPlayerUI>> awardPlayers;
  Ref<CurrencyDcUI> btnCompleteImmediate;
  Ref<UIModelView> modelView;

  Ref<WorldLeagueData> data;
  std::vector<Ref<UserPlayerData>> players;  // Whose figures take turns.
  Running proc;
};

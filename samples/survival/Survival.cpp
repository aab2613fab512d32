// The survival event on a Sunday: a run, a broken one, the ranking, and how it ends.
#include "localserver/features/league/Survival.h"

#include "app/lobby/LobbyController.h"
#include "core/ui/Open.h"
#include "engine/scene/App.h"
#include "engine/scene/Sample.h"
#include "localserver/features/league/LeagueStanding.h"
#include "localserver/rules/Calendar.h"
#include "model/account/UserData.h"
#include "model/progress/SuperSurvivalData.h"
#include "protocol/modes/SuperSurvivalMessages.h"
#include "samples/Stage.h"
#include "ui/ranking/RankingRewardListPopup.h"
#include "ui/survival/SuperSurvivalRankEndUI.h"
#include "ui/survival/SuperSurvivalRankPopupUI.h"
#include "ui/survival/SuperSurvivalRetryPopupUI.h"
#include "ui/survival/SuperSurvivalUI.h"

namespace {

using LocalServer::WinLoseType;

// What the server answers after so many games.
template <class Req>
Ref<typename Req::Answer> Play(int wins, int losses) {
  // The clock is moved before the server is started: to five hours before the end of the week that
  // the present time falls in. As now is a reference, the assignment changes the application's own
  // clock.
  DateTime& now = App::Current().clock.utc;
  now = LocalServer::Period::At(LocalServer::Cycle::Week, now).End() - TimeSpan::FromHours(5);
  // Filled inside the lambda through its reference capture, and returned once OnServer is done.
  Ref<typename Req::Answer> answer;
  Stage::OnServer(Stage::StartInLobby(), [&](LocalServer::Call& call) {
    ++call.account->Kept<LocalServer::LeagueStanding>()->Record->Win;  // The event begins after a first one.
    // Wins are counted before losses, so 7 and 1 make seven wins in a row that one defeat then
    // breaks. The other order would leave the run unbroken.
    for (int game = 0; game < wins; ++game) CountInSurvival(call, call.now, WinLoseType::Win);
    for (int game = 0; game < losses; ++game) CountInSurvival(call, call.now, WinLoseType::Lose);
    // The client's data is replaced whatever Req is, so that the lobby also shows the run when the
    // caller asked for the ranking.
    UserData::Instance()->superSurvivalData =
        New<SuperSurvivalData>(call.Ask<ZezGame::SuperSurvivalInfoGetReq>()->Info);
    answer = call.Ask<Req>();
  });
  // The play button is told after the new data is in place, as it would otherwise be drawn from
  // the old.
  LobbyController::Instance()->playBtnUpdate.Notify();
  return answer;
}

// Plays the games for their effect on the lobby and drops the answer.
void ShowRun(int wins, int losses) { Play<ZezGame::SuperSurvivalInfoGetReq>(wins, losses); }

}  // namespace

SAMPLE(SurvivalRun) { ShowRun(4, 0); }
SAMPLE(BrokenRun) { ShowRun(7, 1); }
SAMPLE(SuperSurvivalRetryPopupUI) {
  ShowRun(7, 1);
  // The popup is set up with the first survival widget in the scene, so the lobby must already be
  // showing one.
  Open<SuperSurvivalRetryPopupUI>()->Setting(Scenes::Current().FindAll<SuperSurvivalUI>().at(0));
}
SAMPLE(SuperSurvivalRankPopupUI) {
  const auto ranking = Play<ZezGame::SuperSurvivalRankGetReq>(12, 1);
  Open<SuperSurvivalRankPopupUI>()->Setting(ranking);
}
SAMPLE(SurvivalRewards) {
  const auto ranking = Play<ZezGame::SuperSurvivalRankGetReq>(5, 0);
  Open<RankingRewardListPopup>()->SetSurvivalRewards(*ranking);
}
SAMPLE(SuperSurvivalRankEndUI) {
  Stage::StartInLobby();
  // This answer is written by hand, with no games played and no request sent: fourth place, a best
  // run of 12, and 70 gems and 2500 gold as prizes.
  ZezGame::SuperSurvivalEndCheckRes end;
  end.Rank = 4;
  end.ContinuousWinBest = 12;
  end.RewardItems = {New<Zez::Item>(Zez::ItemType::Gem, 0, 70), New<Zez::Item>(Zez::ItemType::Gold, 0, 2500)};
  Open<SuperSurvivalRankEndUI>()->Setting(end);
}

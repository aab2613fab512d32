// The clubs' co-op event: its page and popups, and what its match shows.
#include "core/ui/AlertUI.h"
#include "core/ui/Open.h"
#include "engine/scene/Sample.h"
#include "localserver/features/club/CoopWeek.h"
#include "localserver/rules/Calendar.h"
#include "match/Match.h"
#include "match/control/InGameController.h"
#include "match/modes/ClubCooperationModeRule.h"
#include "match/rules/InGameRule.h"
#include "protocol/club/CooperationMessages.h"
#include "samples/Stage.h"
#include "samples/club/SampleClub.h"
#include "samples/match/MatchStage.h"
#include "samples/match/Onlooker.h"
#include "samples/match/hud/HudStage.h"
#include "ui/coop/ClubCooperationRankPopupUI.h"
#include "ui/coop/ClubCooperationRecordUI.h"
#include "ui/coop/ClubCooperationResultUI.h"
#include "ui/coop/ClubCooperationUI.h"
#include "ui/ranking/RankingRewardListPopup.h"

namespace {

// 61 is two days and 13 hours, so 13:00 on Wednesday in a week that begins on Monday. 0.5 is half
// an hour into Monday, and 167.5 is half an hour before the week's 168 hours are over.
constexpr double Wednesday = 61, MondaysRest = 0.5, SundayNight = 167.5;  // In hours from the beginning of a week.

// Starts the lobby at a given hour of the week after the present one, with the player in the
// sample club. Counting from the end of the present week means that the clock can't be set back.
LocalServer::Server& JoinClubAt(double hour) {
  DateTime& now = App::Current().clock.utc;
  // `now` refers to the App's own clock, so this moves it. It has to happen before the lobby
  // starts, or the start would still run at the old time.
  now = LocalServer::Period::At(LocalServer::Cycle::Week, now).End() + TimeSpan::FromHours(hour);
  LocalServer::Server& server = Stage::StartInLobby();
  JoinSampleClub(server);
  return server;
}

// Sends a request straight to the local server and hands back its typed answer. The lambda fills a
// local variable by reference, so this relies on `OnServer` having run it by the time it returns.
template <class Req>
Ref<typename Req::Answer> AskFor(LocalServer::Server& server, const Req& request) {
  Ref<typename Req::Answer> answer;
  Stage::OnServer(server, [&](LocalServer::Call& call) { answer = call.Ask(request); });
  return answer;
}

// The clock is moved and the club joined before the server is asked, so the page shows the event
// as the server sees it at that hour.
Ref<ClubCooperationUI> OpenEvent(double hour) {
  const auto info = AskFor(JoinClubAt(hour), ZezGame::ClubCooperationInfoReq());
  const auto page = Open<ClubCooperationUI>();
  page->Set(info);
  return page;
}

// Prepares the match in steps that build on each other: the co-op state is initialised, then gets
// its rule, team and chance, and the server's answer to the enter request becomes the match data.
// Only then is the match entered. The server is returned so that a caller can still replace one of
// its answers.
LocalServer::Server& EnterCoopMatch(bool isChance = false) {
  LocalServer::Server& server = JoinClubAt(Wednesday);
  ZezGame::ClubCooperationEnterReq request;
  request.TeamId = 2;
  request.IsChance = isChance;
  ClubCooperationInGame& coop = Game().clubCooperationInGame;
  coop.Init();
  coop.SetRule(*AskFor(server, ZezGame::ClubCooperationInfoReq())->ClubCooperationInfo);
  coop.teamId = request.TeamId;
  coop.chance = isChance;
  ClubCooperationModeRule::ClubCooperationDataSetting(*AskFor(server, request));
  Stage::EnterPreparedMatch();
  return server;
}

// With a chance, against two runs. So much is left of the visitors' third phase.
void EndCoopMatch(int myRuns, int left, float seconds) {
  // Replaces the server's answer to the end report before the match can send it. The numbers are
  // captured by value, since the handler is called later.
  EnterCoopMatch(true).Instead<ZezGame::ClubCooperationEndResultReq>([=](LocalServer::Call&,
                                                                         const ZezGame::ClubCooperationEndResultReq&,
                                                                         ZezGame::ClubCooperationEndResultRes& answer) {
    answer.Team = New<Zez::ClubCooperationTeam>(Zez::ClubCooperationTeam{
        .TeamId = 2, .PhaseStep = 3, .CurPoint = left, .CurMaxPoint = 700, .PreMaxPoint = 600, .Ovr = 72});
    // Six runs give 120 points and 60 more for the win, one run gives 20 and nothing more. The 2
    // in the next line is the other side's score set below, so the two must be changed together.
    answer.ScorePoint = myRuns * 20;
    answer.WinPoint = myRuns > 2 ? 60 : 0;
    answer.MyRewardGold = 1250;
  });
  Stage::RunToNextTurn();
  Onlooker::Attend()->excuses = true;
  // The score is kept by home and away, so the player's side is looked up first and the two runs
  // go to the opposite one.
  const HomeAway mine = Game().m_data.m_myHomeAway;
  Game().m_data.m_score[+mine] = myRuns;
  Game().m_data.m_score[+OtherSide(mine)] = 2;
  InGame().StopAll();  // The turn that is open.
  // Comes after both scores are in place, because it ends the game with whatever they hold.
  InGame().Rule->SetGameEnd();
  // The wait ends when the result is on screen, so `seconds` counts from there and not from the
  // end of the match.
  Stage::RunUntil("the result",
                  [] { return bool(UIManager::Instance()->object->GetBelow<ClubCooperationResultUI>()); });
  HoldAfter(seconds);
}

}  // namespace

SAMPLE(ClubCooperationUI) { OpenEvent(Wednesday); }
SAMPLE(CoopAtRest) { OpenEvent(MondaysRest); }
SAMPLE(CoopCounting) { OpenEvent(SundayNight); }
SAMPLE(ClubBattleInfoPopupUI) {
  OpenEvent(Wednesday);
  Open({.path = "UI/Prefabs/coop/ClubBattleInfoPopupUI"});
}

SAMPLE(ClubCooperationRankPopupUI) {
  ZezGame::ClubCooperationRankReq request;
  request.IsCurrent = true;
  const auto ranking = AskFor(JoinClubAt(Wednesday), request);
  // The fifty hours are simply given; they are not worked out from the clock that was set to
  // Wednesday.
  Open<ClubCooperationRankPopupUI>()->Set(ranking, New<RemainTime>(TimeSpan::FromHours(50)));
}
SAMPLE(CoopRewards) {
  const auto ranking = AskFor(JoinClubAt(Wednesday), ZezGame::ClubCooperationRankReq());
  Open<RankingRewardListPopup>()->SetRewardPop(ranking->Rewards);
}
SAMPLE(ClubCooperationRecordUI) {
  const auto records = AskFor(JoinClubAt(Wednesday), ZezGame::ClubCooperationRecordReq());
  Open<ClubCooperationRecordUI>()->Set(*records);
}

SAMPLE(ClubMatchUI) {
  EnterCoopMatch();
  HoldAfter(1.5f);
}
SAMPLE(ClubIngameNoticePopupUI) {
  EnterCoopMatch();
  // The rule's text is read below, so the match first has to reach the point where it raises its
  // alert.
  Stage::RunUntil("the rules", [] { return Game().clubCooperationInGame.isAlert; });
  // It would go by the real clock, which stops for no sample.
  UIManager::Instance()->GetPopupComponent<AlertUI>()->View(Game().clubCooperationInGame.ruleStr, 0, true);
  HoldAfter(0.5f);
}
// These three differ in runs against the fixed two, in what is left of 700 points, and in how long
// the result runs: a win by 6 to 2 with 420 left, one by 5 to 2 with 640 left, and a defeat by 1
// to 2 with 300 left.
SAMPLE(ClubCooperationResultUI) { EndCoopMatch(6, 420, 2); }
SAMPLE(CoopPhaseEnds) { EndCoopMatch(5, 640, 5); }
SAMPLE(CoopLost) { EndCoopMatch(1, 300, 5); }

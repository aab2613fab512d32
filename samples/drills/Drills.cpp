// The daily drills: their page and popups in the lobby, and what a drill shows in its match.
#include "ui/drills/Drills.h"

#include "app/lobby/LobbyController.h"
#include "core/ui/Open.h"
#include "engine/scene/Sample.h"
#include "localserver/Feature.h"
#include "localserver/rules/Grant.h"
#include "match/Match.h"
#include "match/control/InGameController.h"
#include "match/modes/StModeRule.h"
#include "match/rules/InGameRule.h"
#include "model/account/UserData.h"
#include "model/account/UserRecordData.h"
#include "model/team/ModeTeams.h"
#include "protocol/modes/SituationTrainingMessages.h"
#include "samples/Stage.h"
#include "samples/match/hud/HudStage.h"
#include "ui/drills/SituationDayPopupUI.h"
#include "ui/drills/SituationRewardPopupUI.h"

namespace {

// Starts the lobby, then overwrites the drill offer it finds there, and changes the page last so
// that the page opens on the new values.
void OpenDrills(int day, int open, int tickets) {
  Stage::StartInLobby();
  SituationTrainingData& offer = Drills::Offer();
  offer.SituationTrainingBasicId = day;
  offer.TicketCount = tickets;
  // Unlocks the first `open` teams and locks the rest. With 3, the teams at 0, 1 and 2 are open;
  // with 0, none would be.
  for (int i = 0; i < std::ssize(offer.teams); ++i) offer.teams[i]->info->IsLocked = i >= open;
  LobbyController::Instance()->ChangePage(LobbyController::Page::SituationTraining);
}

LocalServer::Server& EnterDrill(int team, int outs = 0) {
  LocalServer::Server& server = Stage::StartInLobby();
  // The drill gets a clone of the first offered team, so the offer's own object is not handed to
  // the match.
  StModeRule::STModeDataSetting(team, Drills::Offer().teams[0]->Clone());
  // Raises the outs but doesn't lower them: a drill that begins with one out goes to two when 2 is
  // asked for, and the default 0 leaves it alone. It has to follow the data setting and precede
  // the entry into the match.
  Game().m_data.m_outCount = std::max(Game().m_data.m_outCount, outs);
  Stage::EnterPreparedMatch();
  Stage::RunToNextTurn();
  return server;
}

// Stands in for the server's answer to a drill's end. A reward is granted only for a success,
// while the ticket count is 2 either way.
void PayWell(LocalServer::Call& call, const ZezGame::SituationTrainingEndReq& report,
             ZezGame::SituationTrainingEndRes& answer) {
  using enum Zez::ItemType;
  if (report.IsSuccess) {
    answer.Reward = Grant(call, {LocalServer::Gold(600), {StarPiece, 1134}, {StarPiece, 1109}, {StarPiece, 1135, 2}});
  }
  answer.TicketCount = 2;
}

// With two out, by a home run or a strike-out.
void EndDrill(int team, bool isCleared, float seconds) {
  // The answer is replaced before a ball is played, since the next play may end the drill and send
  // the report.
  EnterDrill(team, 2).Instead<ZezGame::SituationTrainingEndReq>(PayWell);
  if (isCleared) Stage::BatBall(90, 35, 48);
  // Runs only when the drill is to be missed. With two out already, the third strike makes the
  // third out.
  for (int strike = 0; strike < 3 && !isCleared; ++strike) Stage::TakePitch(true);
  Stage::RunToNextTurn();
  HoldAfter(seconds);
}

}  // namespace

SAMPLE(SituationTrainingUI) { OpenDrills(1, 3, 2); }
SAMPLE(SaturdayDrill) { OpenDrills(6, 1, 0); }

SAMPLE(SituationTrainingBtn) {
  Stage::StartInLobby();
  Drills::Offer().TicketCount = 0;
  // Wins and tickets are changed before the page opens, so that it is built with them.
  UserData::Instance()->record->Data->Win = 100;
  LobbyController::Instance()->ChangePage(LobbyController::Page::GameMode);
}

SAMPLE(SituationRewardPopupUI) {
  Stage::StartInLobby();
  Open<SituationRewardPopupUI>();
}
SAMPLE(SituationDayPopupUI) {
  Stage::StartInLobby();
  Open<SituationDayPopupUI>();
}

SAMPLE(DrillBatting) { EnterDrill(51); }
SAMPLE(DrillPitching) { EnterDrill(21); }
SAMPLE(SituationGiveup) {
  EnterDrill(11);
  InGame().Rule->AskToGiveUp();
}
SAMPLE(SituationTrainingResult) { EndDrill(11, true, 1); }
// The same missed drill as in the next sample, held after one second instead of four, so the two
// show different moments of one ending.
SAMPLE(DrillMissed) { EndDrill(11, false, 1); }
SAMPLE(SituationTrainingFail) { EndDrill(11, false, 4); }
SAMPLE(SituationTrainingClear) { EndDrill(14, true, 5); }

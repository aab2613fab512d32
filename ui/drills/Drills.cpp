/*
 * Starts, repeats and leaves drills, working on the offer kept in the user's data. The server is
 * asked first, and the handler of its answer then sets up the match from the selected team and
 * enters or reloads it. Renew replaces the whole offer.
 */
#include "ui/drills/Drills.h"

#include "app/lobby/EnterMatch.h"
#include "app/lobby/LobbyController.h"
#include "app/requests/Quintaro2WebClient.h"
#include "app/scenes/ControllerManager.h"
#include "core/AudioManager.h"
#include "core/ui/DefaultPopupUI.h"
#include "match/modes/StModeRule.h"
#include "model/account/UserData.h"
#include "model/team/ModeTeams.h"
#include "protocol/modes/SituationTrainingMessages.h"
#include "tables/SysMessageTable.h"
#include "tables/TableManager.h"
#include "tables/modes/SituationTrainingTables.h"

namespace {

// A fresh team meets the player in every match.
void SetUpDrill(const Ref<ZezGame::SituationTrainingStartReq>& started) {
  const SituationTrainingData& offer = Drills::Offer();
  // The match gets a clone, so the offer keeps its own team for the next try.
  StModeRule::STModeDataSetting(started->SituationTrainingId, offer.teams.at(offer.selectedIndex)->Clone());
}

void RcvStart(Ref<ZezGame::SituationTrainingStartReq> started, Ref<ZezGame::SituationTrainingStartRes>) {
  // A server may send a team that cannot pitch.
  if (!Drills::Offer().teams.at(Drills::Offer().selectedIndex)->Clone()->GetCurrentPitcher()) {
    CreateDefaultPopup({.text = TextOf(SysMessageType::ErrorMessage_UnknownError)});
    return;
  }
  SetUpDrill(started);
  ChangeToMatch();
}

void RcvStartAgain(Ref<ZezGame::SituationTrainingStartReq> started, Ref<ZezGame::SituationTrainingStartRes>) {
  SetUpDrill(started);
  // A retry comes from within a match, so the scene is loaded again instead of entered.
  ControllerManager::Instance()->ReLoadScene();
  AudioManager::Instance()->PlaySFX("Sound/FX/03_effect_start");
}

}  // namespace

// Renew puts a new object in place, so don't keep this reference across it.
SituationTrainingData& Drills::Offer() { return *UserData::Instance()->situationTrainingData; }

const QuintaroTable::SituationTrainingBasic& Drills::Today() {
  return *Tables().situationTrainingBasicTable.GetData(Offer().SituationTrainingBasicId);
}

std::string Drills::DayName(int basicId) {
  // Ids count from 1, and the day messages have to follow one another: 3 gives the second after
  // Day_1.
  return TextOf(SysMessageType(+SysMessageType::SituationTraining_Day_1 + basicId - 1));
}

std::string Drills::StepName(int difficulty) {
  return TextOf(SysMessageType(+SysMessageType::SituationTraining_Step_1 + difficulty - 1));
}

void Drills::Renew(Action<> renewed) {
  const auto take = [renewed](Ref<ZezGame::SituationTrainingInfoGetRes> answer) {
    // The new offer is stored before the callback runs, which can then read it.
    UserData::Instance()->situationTrainingData = New<SituationTrainingData>(*answer);
    renewed();
  };
  Quintaro2WebClient::Request(New<ZezGame::SituationTrainingInfoGetReq>(), true, {Nobody, take});
}

void Drills::Play() {
  const auto message = New<ZezGame::SituationTrainingStartReq>();
  message->SituationTrainingId = Offer().teams.at(Offer().selectedIndex)->info->SituationTrainingId;
  Quintaro2WebClient::Request(message, true, {Nobody, RcvStart});
  AudioManager::Instance()->PlaySFX("Sound/FX/03_effect_start");
}

void Drills::PlayAgain() {
  const auto message = New<ZezGame::SituationTrainingStartReq>();
  // The id comes from the drill being played, not from the selection in the offer.
  message->SituationTrainingId = (*StModeRule::trainingTable)->SituationTrainingId;
  Quintaro2WebClient::Request(message, true, {Nobody, RcvStartAgain});
}

void Drills::Leave() {
  *LobbyController::startingPage = LobbyController::Page::SituationTraining;
  // The starting page has to be set before this, so that the lobby can open on it.
  ControllerManager::Instance()->ChangeState(GameState::Lobby);
}

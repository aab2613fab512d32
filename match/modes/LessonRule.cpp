#include "match/modes/LessonRule.h"

#include "app/requests/Quintaro2WebClient.h"
#include "core/common/Chance.h"
#include "core/ui/Open.h"
#include "match/Match.h"
#include "match/control/InGameController.h"
#include "match/hud/DefenceUI.h"
#include "match/lesson/LessonViews.h"
#include "match/lesson/SimulationUI.h"
#include "match/modes/StagedMatch.h"
#include "model/account/MyLessonData.h"
#include "model/account/UserData.h"
#include "model/team/BattleTeamData.h"
#include "protocol/modes/LessonMessages.h"
#include "tables/TableManager.h"
#include "tables/match/StadiumTables.h"
#include "tables/modes/LessonTables.h"

namespace {

constexpr int LessonRunLimit = 100;

MyLessonData& Lesson() { return *UserData::Instance()->myLessonData; }

// He changes places with whoever plays there. From the bench he takes over his place in the batting order too.
void PlaceLessonBatter(UserDeckInfo& deck, int basicId, DefencePosition position) {
  int& place = deck.defencePos.at(+position);
  const auto own = std::ranges::find(deck.defencePos, basicId);
  if (own != deck.defencePos.end()) return std::swap(*own, place);
  std::ranges::replace(deck.battingOrder, place, basicId);
  place = basicId;
}

Row<QuintaroTable::StadiumResource> DrawStadium() {
  const auto lesson = Tables().lessonBasicTable.Get(Lesson().selectLessonBasicId);
  const auto variants =
      Tables().stadiumResourceTable.All(&QuintaroTable::StadiumResource::StadiumBasicId, lesson->StadiumBasicId);
  return variants[Common::Rand(0, variants.Count())];
}

Zez::WinLoseType OutcomeFor(HomeAway side, HomeAway winner) {
  using enum Zez::WinLoseType;
  return winner == HomeAway::None ? Draw : winner == side ? Win : Lose;
}

}  // namespace

void LessonRule::LessonModeSetting(const Ref<BattleTeamData>& opponent) {
  const Ref<BattleTeamData> mine = TeamWithFreshStarter();
  const Zez::LessonData& lesson = *Lesson().data;
  if (lesson.SelectedBatterBasicId > 0) {
    PlaceLessonBatter(*mine->GetCurrentDeck(), lesson.SelectedBatterBasicId,
                      DefencePosition(+lesson.SelectedBatterPositionType));
  }
  Game().GameMode = GameMode::Lesson;
  Game().m_data.m_currentStadium = DrawStadium();
  Game().SetInnings(1, HomeAway::Away, mine, opponent);
  Game().MAX_SCORE = LessonRunLimit;
}

bool LessonRule::IsLessonBatter(HomeAway side, int basicId) {
  return side == Game().m_data.m_myHomeAway && basicId == Lesson().data->SelectedBatterBasicId;
}

bool LessonRule::IsLessonBatterUp() {
  return IsLessonBatter(Game().GetHomeAwayAttack(), Game().GetNowHitter()->basicId);
}

std::vector<Action<>> LessonRule::GetLoadActions() {
  std::vector<Action<>> actions = SingleModeRule::GetLoadActions();
  actions.push_back({Nobody, [] { DefenceHud().simulationUI = Open<SimulationUI>({.layer = UIPanelName::Default}); }});
  return actions;
}

Ref<InGameStateBase> LessonRule::GetBatterView() { return New<BatterView_Lesson>(); }
Ref<InGameStateBase> LessonRule::GetPitcherView() { return New<PitcherView_Lesson>(); }

void LessonRule::InGameStart() {
  SetUpDuel();
  SetUpField();
  InGame().PutState(InGameController::State::SimulationView, New<SimulationView>());
  InGame().SetState(InGameController::State::SimulationView);
}

void LessonRule::SetGameEnd() {
  PlayData& match = Game().m_data;
  match.m_winHomeAway = Game().GetHomeAwayWinTeam();
  MyLessonData& lesson = Lesson();
  ++lesson.playRecord->GoldGetCount[OutcomeFor(match.m_myHomeAway, match.m_winHomeAway)]->Count;
  lesson.res = nullptr;

  const auto message = New<ZezGame::LessonGameEndReq>();
  message->TeamId = lesson.SelectTeamId;
  message->BatterBasicId = lesson.data->SelectedBatterBasicId;
  message->BatterPositionType = lesson.data->SelectedBatterPositionType;
  message->SpecialTicket = lesson.SpecialTicket;
  message->LessonRecord = lesson.playRecord;
  Quintaro2WebClient::Request(message, true, {this, &LessonRule::RcvLessonGameEnd}, {this, &LessonRule::ShowResult});
}

void LessonRule::RcvLessonGameEnd(Ref<ZezGame::LessonGameEndReq> request, Ref<ZezGame::LessonGameEndRes> answer) {
  UserData& user = *UserData::Instance();
  user.RewardGet(answer->RewardData, true);
  const int lessonId = user.myLessonData->selectLessonBasicId;
  user.myLessonData = New<MyLessonData>(answer->LessonData);
  user.myLessonData->selectLessonBasicId = lessonId;  // Also of a course that has ended.
  user.myLessonData->res = answer;
  user.myLessonData->SpecialTicket = request->SpecialTicket;
  ShowResult();
}

// Without an answer the final score leads home. A lost connection may have led to the title meanwhile.
void LessonRule::ShowResult() {
  if (InGameController::Instance()) InGame().SetState(InGameController::State::GameResult);
}

#include "match/show/GameResultUI.h"

#include "app/common/Emblems.h"
#include "app/scenes/ControllerManager.h"
#include "core/ui/Open.h"
#include "core/widgets/numbers/NumberUI.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Texture.h"
#include "engine/world/Animator.h"
#include "match/Match.h"
#include "match/lesson/ScoreboardUI.h"
#include "match/link/BattleSession.h"
#include "model/team/BattleTeamData.h"
#include "ui/ending/BattleGameEndClubUI.h"
#include "ui/ending/BattleGameEndUI.h"
#include "ui/lessons/LessonGameEnd.h"

namespace {

std::string_view VerdictOn(const PlayData& match) {
  if (match.IsAllLose) return "GameResultDefeat";
  if (match.m_winHomeAway == HomeAway::None) return "GameResultDraw";
  return match.m_winHomeAway == match.m_myHomeAway ? "GameResultWin" : "GameResultDefeat";
}

}  // namespace

SCREEN(GameResultUI, Screen, WIDGETS(anim, anim2, away, home, tutorialMessage, scoreBoard))
SCREEN_PATH(GameResultUI, "UI/Prefabs/InGame/GameResult")

void GameResultUI::Side::Fill(Layout& layout) { WIDGETS(logo, teamName, score, scoreMax) }

void GameResultUI::Side::Setting(HomeAway side) const {
  const BattleTeamData& team = *Game().GetTeam(side);
  logo->picture = Common::GetLogoTexture(team.CurrentLogoID);
  teamName->text = team.nickname;

  const int runs = Game().GetTeamScore(side);
  score->object->Hide();
  scoreMax->object->Hide();
  (runs < Game().MAX_SCORE ? score : scoreMax)->SetView(runs);
}

void GameResultUI::Setting() {
  Start(Co_NextStep());
  away.Setting(HomeAway::Away);
  home.Setting(HomeAway::Home);
  anim->Play(VerdictOn(Game().m_data));
  tutorialMessage->SetActive(Game().GameMode == GameMode::TutorialMode);
  scoreBoard->object->SetActive(Game().GameMode == GameMode::Lesson);
}

Sequence GameResultUI::Co_NextStep() {
  constexpr float ShownSeconds = 2.5f, LeavingSeconds = 1.5f;
  co_await Seconds(ShownSeconds);
  if (IsRealTime()) {  // It stays, behind the result of the league or the club.
    if (BattleSession::Of(Game().PvPMode)->networkfailPopup) co_return;  // That would cover the box.
    if (Game().IsClubMatch()) {
      Open<BattleGameEndClubUI>()->SetGameEnd();
    } else {
      Open<BattleGameEndUI>()->SetGameEnd();
    }
    co_return;
  }
  anim->Play("GameResultTOP_off");
  anim2->Play("GameResultOff");
  co_await Seconds(LeavingSeconds);
  if (Game().GameMode == GameMode::Lesson) {
    Open<LessonGameEnd>();
    co_return;
  }
  ControllerManager::Instance()->ChangeState(GameState::Lobby);
}

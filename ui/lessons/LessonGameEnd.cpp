/*
 * Shows the result and earnings of a lesson's match and decides where the user goes next. OnCreate
 * fills the screen from the last answer and the match, and ShowResult picks the animation and
 * sound. Next and the back key share one path, which leads to the farewell screen or back to the
 * lobby.
 */
#include "ui/lessons/LessonGameEnd.h"

#include "app/common/Emblems.h"
#include "app/lobby/LobbyController.h"
#include "app/scenes/ControllerManager.h"
#include "core/AudioManager.h"
#include "core/ui/Open.h"
#include "engine/widgets/Texture.h"
#include "engine/world/Animator.h"
#include "match/Match.h"
#include "match/cameras/MainCamera.h"
#include "match/character/CharacterManager.h"
#include "match/lesson/ScoreboardUI.h"
#include "model/account/MyLessonData.h"
#include "model/account/UserData.h"
#include "model/team/BattleTeamData.h"
#include "protocol/modes/LessonMessages.h"
#include "ui/cards/UIModelView.h"
#include "ui/lessons/LessonPupil.h"
#include "ui/lessons/LessonSeasonEnd.h"

SCREEN(LessonGameEnd, Screen,
  WIDGETS(resultAnim, scoreboard, xp, gold, modelview, teamLogo, SpecialTicketInfo)
  EVENTS(OnClickNext))
SCREEN_PATH(LessonGameEnd, "UI/Prefabs/lessons/PrivateLessonIngameResultUI")

void LessonGameEnd::OnCreate() {
  const MyLessonData& lessons = *UserData::Instance()->myLessonData;
  // Without an answer, nothing has been earned.
  ShowLessonRecord(lessons.res ? lessons.res->CurrentRecord : nullptr, xp, gold);
  SpecialTicketInfo->SetActive(lessons.SpecialTicket);
  scoreboard->Setting();
  Cameras().CameraSet(VirCamType::Effect_Simulation);
  teamLogo->picture = Common::GetLogoTexture(Game().GetMyTeam()->CurrentLogoID);
  ShowResult();
}

void LessonGameEnd::ShowResult() {
  const HomeAway winner = Game().GetHomeAwayWinTeam();
  // There are three outcomes for the title but two for the rest: a draw has its own title
  // animation, yet the pupil's failing motion and the sound of a loss.
  const bool hasWon = winner == Game().m_data.m_myHomeAway;
  resultAnim->Play(hasWon ? "GameResultWin" : winner == HomeAway::None ? "GameResultDraw" : "GameResultDefeat");
  // Without a pupil the view has no figure to animate, so only the title and the sound tell the
  // result.
  if (ShowPupil(modelview)) {
    const auto pupil = modelview->GetCharacterManager();
    if (hasWon) {
      pupil->SuccessAniStart();
    } else {
      pupil->FailAniStart();
    }
  }
  AudioManager::Instance()->PlaySFX(hasWon ? "Sound/FX/Effect_Lesson_RoundResult_Win"
                                           : "Sound/FX/Effect_Lesson_RoundResult_Loss");
}

bool LessonGameEnd::OnBackKey() {
  OnClickNext();
  return true;
}

void LessonGameEnd::OnClickNext() {
  AudioManager::Instance()->PlayUINormalClk();
  const MyLessonData& lessons = *UserData::Instance()->myLessonData;
  // An answer that clears no further team means that the course is over. The farewell is opened
  // before this screen is destroyed.
  if (lessons.res && lessons.ClearedIndex() < 0) {
    Open<LessonSeasonEnd>();
    return object->Destroy();
  }
  // A negative index gets here only without an answer, and then leads to the game modes. The page
  // is chosen before the change of state that brings up the lobby.
  const bool goesOn = lessons.ClearedIndex() >= 0;
  *LobbyController::startingPage =
      goesOn ? LobbyController::Page::LessonStadiumSelect : LobbyController::Page::GameMode;
  ControllerManager::Instance()->ChangeState(GameState::Lobby);
}

#include "match/tutorial/TutorialUI.h"

#include "app/common/Graphics.h"
#include "app/global/ProgressReports.h"
#include "app/scenes/ControllerManager.h"
#include "core/AudioManager.h"
#include "core/ui/DefaultPopupUI.h"
#include "core/ui/Open.h"
#include "engine/device/phone/Reports.h"
#include "engine/scene/Clock.h"
#include "engine/widgets/Grid.h"
#include "engine/world/Animator.h"
#include "match/Match.h"
#include "match/cameras/MainCamera.h"
#include "match/hud/DefenceUI.h"
#include "match/hud/UIInGame.h"
#include "match/pitch/PitcherCountdown.h"
#include "match/show/RunnerStateCameraUI.h"
#include "match/tutorial/TutorialRule.h"
#include "match/tutorial/TutorialVideoPop.h"
#include "tables/SysMessageTable.h"

namespace {

void ReportSkip() {
  const std::string half = Game().IsMyAttack() ? "away" : "home";
  Phone::Reports::Attribution("af_tutorial_skip", {{"af_success", "yes"}, {"af_scenes", half}});
  Phone::Reports::Analytics("fi_tutorial_skip", {{"fi_success", "yes"}, {"fi_scenes", half}});
  ProgressReports::RequestKeyCount("tutorial_skip");
}

}  // namespace

SCREEN(TutorialUI, Screen,
  WIDGETS(logoObj, btn_Video, btn_Skip, buttnGrid)
  EVENTS(OnClickVideo, OnClickSkip))

Sequence TutorialUI::Co_PlayVideo() {
  constexpr float LogoFrom = 0.7f, End = 0.99f;  // Shares of the shot.
  Cameras().CameraSet(VirCamType::Effect_TutorialIntro);
  const Ref<Animator> shot = Cameras().live->object->Get<Animator>();
  co_await While([shot] { return shot->NormalizedTime() <= LogoFrom; });
  logoObj->Show();
  co_await While([shot] { return shot->NormalizedTime() <= End; });
  TutorialRule::Current().PassVideoStep(TutorialRule::E_VIDEOSTEP::PREVIEW);
  logoObj->Hide();
  DefenceHud().runnerStateCamera->QuickStart();
}

void TutorialUI::VideoBtnVisible(bool visible) {
  btn_Video->SetActive(visible);
  btn_Skip->SetActive(visible && !TutorialRule::IsFirstMatch());
  buttnGrid->Reposition();
}

void TutorialUI::OnClickVideo() {
  using enum TutorialVideoPop::E_VIDEO_TYPE;
  AudioManager::Instance()->PlayUINormalClk();
  const Ref<TutorialVideoPop> popup = Open<TutorialVideoPop>();
  popup->SetVideoPop(Game().IsMyAttack() ? HITTING : PITCHING, true);
  popup->SetOk();
}

void TutorialUI::OnClickSkip() {
  CreateDefaultPopup({.title = TextOf(SysMessageType::Tutorial_Skip_Title),
                      .text = TextOf(SysMessageType::Tutorial_Skip_Desc),
                      .buttons = ButtonType::OKCancel,
                      .ok = {this, &TutorialUI::Skip},
                      .closed = {this, &TutorialUI::Resume}});
  Clock::Current().timeScale = 0;
  AudioManager::Instance()->StopLastLoopSound();
}

void TutorialUI::Resume() {
  Clock::Current().timeScale = 1;
  AudioManager::Instance()->PlayLastLoopSound();
}

void TutorialUI::Skip() {
  if (TutorialRule::IsFirstMatch()) {
    ReportSkip();
    TutorialRule::Complete();
  }
  Hud().pitcherCountdown->LoopSoundOff();
  Common::SetTargetFrameRate(SaveData::Instance()->GameFrame());
  ControllerManager::Instance()->ChangeState(GameState::Lobby);
}

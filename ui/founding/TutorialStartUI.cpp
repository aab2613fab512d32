/*
 * Plays an opening motion, then four spoken lines, and hands over to the team setting page.
 * SetStep is the one place where the step changes after construction: it poses the figure, hides
 * or shows the speech, and at END takes down the model and changes the page. STEP0 is left by the
 * coroutine when the motion is over; the steps after it are left through NextStepGo, by its event
 * or the back key. SkipClk goes straight to END from whichever step is current.
 */
#include "ui/founding/TutorialStartUI.h"

#include "app/lobby/LobbyController.h"
#include "core/AudioManager.h"
#include "core/common/Chance.h"
#include "core/common/Click.h"
#include "engine/widgets/Label.h"
#include "engine/world/Animator.h"
#include "match/character/CharacterManager.h"
#include "model/cards/UserPlayerData.h"
#include "tables/SysMessageTable.h"
#include "tables/economy/UniformTables.h"
#include "ui/cards/UIModelView.h"
#include "ui/founding/FittingModel.h"

namespace {

struct WelcomeLine {
  SysMessageType text;
  const char* pose;
  // Goes to the animator as IdleType before the pose is played. The lines that leave it out put it
  // back to 0.
  float idleType = 0;
};

// From STEP1 on.
constexpr WelcomeLine WelcomeLines[] = {
    {SysMessageType::Tutorial_Step_1, "Idle"},
    {SysMessageType::Tutorial_Step_2, "Lobby_Team_Hitter_01"},
    {SysMessageType::Tutorial_Step_3, "Lobby_Growup_Success_01"},
    {SysMessageType::Tutorial_Step_4, "ConceptMotion", 1},
};

constexpr char OpeningPose[] = "ConceptMotion";
constexpr float OpeningPoseEnd = 0.99f;
constexpr float FarewellSeconds = 0.5f;  // She outlasts the page's fade.

}  // namespace

SCREEN(TutorialStartUI, LobbyBaseUI,
  WIDGETS(uIModel, guidObj, lb_Guid, lb_Name)
  EVENTS(NextStepGo, SkipClk))
SCREEN_PATH(TutorialStartUI, "UI/Prefabs/founding/TutorialStartUI")

void TutorialStartUI::OnCreate() {
  HearBackKey(BackKeyLevel::Page);
  uIModel->Init(UIModelView::E_DEPTH::DEPTH1);
  uIModel->ModelSet(TutorialPlayer(), StartingUniformAt(0)->UniformBasicId);
  // Has to be taken before SetStep, since STEP0 poses the figure at once through this pointer.
  anim = uIModel->GetCharacterManager()->anim;
  lb_Name->text = TutorialPlayer()->name();
  SetStep(E_START_STEP::STEP0);
}

// The back key does the same as NextStepGo. It answers true even in STEP0 and END, where
// NextStepGo ignores the call.
bool TutorialStartUI::OnBackKey() {
  NextStepGo();
  return true;
}

void TutorialStartUI::SetStep(E_START_STEP newStep) {
  step = newStep;
  if (step == E_START_STEP::STEP0) {
    guidObj->Hide();
    Pose(OpeningPose, 0);
    Start(Co_FlowStep0());
  } else if (step == E_START_STEP::END) {
    uIModel->DestroyModelView(FarewellSeconds);
    LobbyController::Instance()->ChangePage(LobbyController::Page::TeamSetting);
  } else {
    // STEP1 reads entry 0 and STEP4 entry 3, so a further line needs both an entry in the table
    // and a step before END, in the same order.
    const WelcomeLine& line = WelcomeLines[+step - +E_START_STEP::STEP1];
    lb_Guid->text = TextOf(line.text);
    guidObj->Show();
    Common::TweenActive(guidObj);
    Pose(line.pose, line.idleType);
  }
}

void TutorialStartUI::Pose(std::string_view state, float idleType) {
  anim->SetFloat("IdleType", idleType);
  anim->SetInt("StayType", Common::Rand(0, 2));
  anim->Play(state, 0);
}

// A long frame may carry her past the motion's end and into the next.
Sequence TutorialStartUI::Co_FlowStep0() {
  // Besides the motion's end, a lost animator or a change to another state ends the wait too, so
  // the page cannot hang in STEP0.
  co_await While([this] { return anim && anim->IsIn(OpeningPose) && anim->NormalizedTime() < OpeningPoseEnd; });
  // SkipClk may have gone to END during the wait. Without this test the page would return to STEP1
  // after it had already been left.
  if (step == E_START_STEP::STEP0) SetStep(E_START_STEP::STEP1);
}

void TutorialStartUI::NextStepGo() {
  // STEP0 belongs to the coroutine, and END has no step after it. From STEP4 the sum below gives
  // END, which leaves the page.
  if (step == E_START_STEP::STEP0 || step == E_START_STEP::END) return;
  SetStep(E_START_STEP(+step + 1));
  AudioManager::Instance()->PlayUIConfirmClk();
}

void TutorialStartUI::SkipClk() {
  if (step == E_START_STEP::END) return;
  SetStep(E_START_STEP::END);
  AudioManager::Instance()->PlayUINormalClk();
}

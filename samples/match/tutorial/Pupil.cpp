#include "samples/match/tutorial/Pupil.h"

#include "core/ui/UIManager.h"
#include "engine/device/Display.h"
#include "engine/device/Input.h"
#include "engine/widgets/Canvas.h"
#include "match/Match.h"
#include "match/batting/SwingModel.h"
#include "match/control/InGameController.h"
#include "match/hud/UIInGame.h"
#include "match/pitch/BtnPitcher.h"
#include "match/pitch/PitcherGauge.h"

namespace {

void Finger(Touch::Stage stage, Vec2 pixel) { Input::Current().Report(Touch{0, stage, pixel}); }
Vec2 MiddleOfScreen() { return Display::Current().Size() / 2; }

bool IsInADuel() {
  return InGameController::Instance() && InGame().IsAtThePlate() && UIManager::Instance()->GetPopupCount() == 0;
}

}  // namespace

Sequence Pupil::Co_Play() {
  for (;; co_await NextFrame()) {
    if (!IsInADuel()) continue;
    if (TheSwing().isTutorialHit && !TheSwing().isSwing) {
      co_await Co_Tap(MiddleOfScreen());
    } else if (Hud().btnPitcher->IsLive()) {
      co_await Co_ThrowPitch();
    }
  }
}

Sequence Pupil::Co_Tap(Vec2 pixel) {
  Finger(Touch::Stage::Began, pixel);
  co_await NextFrame();
  Finger(Touch::Stage::Ended, pixel);
}

Sequence Pupil::Co_ThrowPitch() {
  constexpr float SecondsOfThought = 0.5f, NeedleInTheYellow = 0.76f;
  co_await Seconds(SecondsOfThought);
  const Ref<SceneObject> first = Hud().btnPitcher->object->FindBelow("Btn1");
  co_await Co_Tap(Canvas::Of(*first)->ToPixel(first->WorldPosition()));
  co_await While([] { return IsInADuel() && !Hud().pitcherGauge->IsSweeping() && !ThePitch().IsBadBall; });
  Finger(Touch::Stage::Began, MiddleOfScreen());
  co_await While([] {
    return IsInADuel() && Hud().pitcherGauge->IsSweeping() && Hud().pitcherGauge->CursorPlace() < NeedleInTheYellow;
  });
  Finger(Touch::Stage::Ended, MiddleOfScreen());
}

#include "match/hud/calls/Calls.h"

#include "core/AudioManager.h"
#include "core/CameraManager.h"
#include "engine/world/Animator.h"
#include "match/Match.h"
#include "match/actors/Referee.h"
#include "match/control/InGameController.h"
#include "match/hud/Pips.h"
#include "match/pitch/StrikeZone.h"

namespace {

void CallOut(std::string_view word) { AudioManager::Instance()->PlaySFX("Sound/FX/07_SFX_" + std::string(word)); }

void Signal(void (Referee::*gesture)(), std::string_view word) {
  Referee& umpire = *InGame().m_referee;
  if (umpire.IsShown()) (umpire.*gesture)();
  CallOut(word);
}

}  // namespace

SCREEN(PitchingResult, Screen, WIDGETS(root, strike, ball) SETTINGS(highest, underThePlay))
SCREEN(HitJudgment, Screen, WIDGETS(critical, perfect))
SCREEN(Judgment, Screen, WIDGETS(anim, threeBunt, outs))

void PitchingResult::Show(PitchingResultType type) {
  if (type != PitchingResultType::Strike && type != PitchingResultType::Ball) return;
  if (InGame().IsAtThePlate()) {
    MoveToTheZone();
  } else {
    root->position = ToVec3(underThePlay);
  }
  strike->SetActive(type == PitchingResultType::Strike);
  ball->SetActive(type == PitchingResultType::Ball);

  if (type == PitchingResultType::Ball) {
    Signal(&Referee::Ball, "Ball");
  } else if (Game().m_data.IsStrikeOut()) {
    Signal(&Referee::StrikeOut, "StrikeOut");
  } else {
    Signal(&Referee::Strike, "Strike");
  }
  Start(Co_Hide());
}

void PitchingResult::MoveToTheZone() {
  root->SetWorldPosition(CameraManager::Instance()->GetWorldPosition(InGame().strikeZone->strikeCenterPosition));
  root->position = {root->position.x, std::min(root->position.y, highest), 0};
}

Sequence PitchingResult::Co_Hide() {
  co_await Seconds(2);
  Hide();
}

void PitchingResult::Hide() {
  strike->Hide();
  ball->Hide();
}

void HitJudgment::PlayAnimation(HitSpot grade) {
  critical->Hide();
  perfect->Hide();
  if (grade == HitSpot::Critical) critical->Show();
  if (grade == HitSpot::Perfect) perfect->Show();
}

void Judgment::SetJudgment(JUDGMENTTYPE type, bool threeBuntFlag) {
  anim->object->Show();
  anim->Play(ToText(type));
  threeBunt->SetActive(threeBuntFlag);
  LightPips(outs, Game().m_data.m_outCount);
  if (type == JUDGMENTTYPE::TYPE_FOUL) CallOut("Foul");
  if (type == JUDGMENTTYPE::TYPE_OUT) Signal(&Referee::Out, "Out");
  if (type == JUDGMENTTYPE::TYPE_SAFE) Signal(&Referee::Safe, "Safe");
}

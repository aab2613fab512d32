/*
 * Lays teaching over the ordinary play states: films at the start of a turn, a swing hint at the
 * plate, and the tutorial's completion at the result. Both sides' turns go through TeachIfDue,
 * which lets TutorialRule decide whether the film opens. The swing hint is enabled in ReadyAll and
 * disabled in PitchingBallEnd, so the two belong together.
 */
#include "match/tutorial/TutorialViews.h"

#include "core/ui/Open.h"
#include "match/Match.h"
#include "match/batting/SwingModel.h"
#include "match/control/InGameController.h"
#include "match/hud/UIInGame.h"
#include "match/tutorial/TutorialRule.h"
#include "match/tutorial/TutorialUI.h"
#include "match/tutorial/TutorialVideoPop.h"

namespace {

using VideoStep = TutorialRule::E_VIDEOSTEP;
using VideoType = TutorialVideoPop::E_VIDEO_TYPE;

// The first turn of a half opens its film, and every turn offers it.
void TeachIfDue(VideoStep step, VideoType film, const std::string& milestone) {
  Hud().tutorialUI->VideoBtnVisible(true);
  // The button is already visible by now, so the film stays on offer in turns where it does not
  // open by itself.
  if (!TutorialRule::Current().PassVideoStep(step)) return;
  Open<TutorialVideoPop>()->SetVideoPop(film, true);
  if (TutorialRule::IsFirstMatch()) TutorialRule::ReportMilestone(milestone);
}

}  // namespace

void TutorialPreview::Start() {
  Hud().tutorialUI->object->Show();
  Hud().tutorialUI->PlayPreview();
}

void Batterview_Tutorial::Next() {
  BatterView_Single::Next();
  TheSwing().SetTutorialHit(false);
}

void Batterview_Tutorial::OnTurnStart() {
  BatterView_Single::OnTurnStart();
  TeachIfDue(VideoStep::HITTING, VideoType::HITTING, "tutorial_away");
}

void Batterview_Tutorial::ReadyAll() {
  BatterView_Single::ReadyAll();
  if (!InGame().IsAtThePlate()) return;  // The pitcher throws to a base instead.
  TheSwing().SetTutorialHitEnable(true);
  TheSwing().SetTutorialHit(false);
}

void Batterview_Tutorial::PitchingBallEnd() {
  // Goes off before the base state ends the ball, so that nothing the base does there runs with
  // the hint enabled.
  TheSwing().SetTutorialHitEnable(false);
  BatterView_Single::PitchingBallEnd();
}

void PitcherView_Tutorial::OnTurnStart() {
  PitcherView_Single::OnTurnStart();
  TeachIfDue(VideoStep::PITCHING, VideoType::PITCHING, "tutorial_home");
}

// He may look at his first pitches for as long as he likes.
bool PitcherView_Tutorial::HasCountdown() const { return TutorialRule::Current().HasUserPitched(); }

void ResultView_Tutorial::Start() {
  if (TutorialRule::IsFirstMatch()) TutorialRule::Complete();
  ResultView::Start();
}

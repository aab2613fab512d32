#include "match/opening/OpeningViews.h"

#include "match/Match.h"
#include "match/actors/Batter.h"
#include "match/actors/Catcher.h"
#include "match/batting/SwingModel.h"
#include "match/control/InGameController.h"
#include "match/hud/UIInGame.h"
#include "match/opening/OpeningRule.h"
#include "match/pitch/StrikeZone.h"

namespace {

constexpr float LookAtPassedPitch = 1, LookAtVerdict = 1, LookAtCompletion = 0.4f;

bool MeetsTask(const CurrentPitch& pitch, Zez::OpeningMissionType task) {
  using enum Zez::OpeningMissionType;
  if (pitch.IsBadlyThrown()) return false;
  if (task == ThrowStrike) return pitch.ResultType == PitchingResultType::Strike;
  if (task == ThrowBall) return pitch.ResultType == PitchingResultType::Ball;
  return task == ThrowPerfectOrCritical && pitch.IsWellThrown();
}

}  // namespace

void BatterView_Opening::PitchingBallEnd() { InGame().Start(Opening_ResultSequence()); }

Sequence BatterView_Opening::Opening_ResultSequence() {
  state = ViewState::Result;
  ShowControls(false);
  if (!TheSwing().isSwing) InGame().batter->NoSwing(!InGame().strikeZone->CheckStrikeZone());
  ShowPitch();
  Hud().TimingGaugeShow();
  InGame().catcher->Catch();
  co_await Seconds(LookAtPassedPitch);
  HidePitch();
  EndTurn();
}

void PitcherView_Opening::PitchingBallEnd() { InGame().Start(Opening_ResultSequence()); }

Sequence PitcherView_Opening::Opening_ResultSequence() {
  state = ViewState::Result;
  CallPitch();
  ShowPitch();
  PlayData& board = Game().m_data;
  board.m_outCount = board.m_ballCount = board.m_strikeCount = 0;
  co_await Seconds(PitchersLookAtTheCall);

  HidePitch();
  OpeningRule& rule = OpeningRule::Current();
  rule.Judge(MeetsTask(ThePitch(), Zez::OpeningMissionType(rule.mission->OpeningMissionType)));
  co_await Seconds(LookAtVerdict);
  if (!rule.IsGoalReached()) co_return EndTurn();
  co_await rule.Co_Complete(LookAtCompletion);
}

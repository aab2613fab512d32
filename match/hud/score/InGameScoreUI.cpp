/*
 * Fills both halves of the score board from the match, plays it in, and takes it away after the
 * given time. Show hands each side its score from before the play, and the side compares it with
 * the match's current score to decide whether its number jumps. Filling a side also sets its limit
 * mark, and the shared limit part reads both marks, so the sides must be filled first.
 */
#include "match/hud/score/InGameScoreUI.h"

#include "app/common/Emblems.h"
#include "core/AudioManager.h"
#include "core/widgets/numbers/NumberUI.h"
#include "engine/base/Numbers.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Texture.h"
#include "engine/world/Animator.h"
#include "match/TeamNames.h"
#include "match/hud/UIInGame.h"
#include "match/hud/score/MaxScore.h"

SCREEN(InGameScoreUI, Screen, WIDGETS(away, home, m_animator) OPTIONAL(maxScoreAni, maxScoreUI))

void InGameScoreUI::Side::Fill(Layout& layout) { WIDGETS(logo, teamName, runs, runsAtLimit, scoreAnim, me, limitMark) }

void InGameScoreUI::Show(int beforeAwayScore, int beforeHomeScore, float time, bool addScore) {
  Hud().TimingGaugeHide();
  object->Show();
  m_animator->Play("BottomScoreOn");
  away.Set(HomeAway::Away, beforeAwayScore);
  home.Set(HomeAway::Home, beforeHomeScore);
  if (maxScoreUI) {
    maxScoreAni->SetActive(away.limitMark->IsActive() || home.limitMark->IsActive());
    maxScoreUI->SetScore();
  }
  if (addScore) AudioManager::Instance()->PlaySFX("Sound/FX/07_effect_score");
  Restart(hiding, Co_Hide(time));
}

void InGameScoreUI::Side::Set(HomeAway side, int before) {
  const BattleTeamData& team = *Game().GetTeam(side);
  logo->picture = Common::GetLogoTexture(team.CurrentLogoID);
  teamName->text = ShownName(team);
  me->SetActive(side == Game().m_data.m_myHomeAway);

  const int score = Game().GetTeamScore(side);
  // A score equal to the limit already counts as at it: with a limit of 5, a score of 4 shows runs
  // and 5 shows runsAtLimit.
  const bool isAtLimit = score >= Game().MAX_SCORE;
  (isAtLimit ? runs : runsAtLimit)->object->Hide();
  (isAtLimit ? runsAtLimit : runs)->SetView(score);
  limitMark->SetActive(isAtLimit);
  if (score != before) scoreAnim->Play("GetScoreHome");
}

// By fixed steps, since the play waits for it and must be as long at every frame rate.
Sequence InGameScoreUI::Co_Hide(float time) {
  constexpr int LeavingSteps = StepsPerSecond / 2;
  // A time of zero or less skips this wait, and the board starts to leave at once.
  for (int steps = Trunc(time * StepsPerSecond); steps > 0; --steps) co_await NextFixedStep();
  m_animator->Play("BottomScoreOff");
  // Hiding the object right after the Play would cut the leaving animation off, so it gets half a
  // second's worth of steps first.
  for (int steps = LeavingSteps; steps > 0; --steps) co_await NextFixedStep();
  object->Hide();
}

/*
 * Writes the attacking side's score and the run limit as text, and shows a banner that hides
 * itself after the given number of seconds.
 */
#include "match/hud/score/MaxScore.h"

#include "engine/widgets/Label.h"
#include "match/Match.h"

SCREEN(MaxScore, Screen, WIDGETS(score, maxScore))
SCREEN(MaxScoreChange, Screen, WIDGETS(ani))

void MaxScore::SetScore() {
  score->text = std::to_string(Game().GetTeamScore(Game().GetHomeAwayAttack()));
  maxScore->text = std::to_string(Game().MAX_SCORE);
}

void MaxScoreChange::Show(float time) {
  ani->Show();
  Start(Co_Hide(time));
}

Sequence MaxScoreChange::Co_Hide(float time) {
  co_await Seconds(time);
  ani->Hide();
}

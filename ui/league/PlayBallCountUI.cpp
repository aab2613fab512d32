/*
 * Lights the lamps of each row from the front, so 2 balls and 1 strike light the first two of one
 * row and the first of the other.
 */
#include "ui/league/PlayBallCountUI.h"

SCREEN(PlayBallCountUI, Screen, WIDGETS(BallCount, StrikeCount))

void PlayBallCountUI::Setting(int ballCount, int strikeCount) {
  object->SetActive(ballCount > 0 || strikeCount > 0);
  for (int i = 0; i < std::ssize(BallCount); ++i) BallCount[i]->SetActive(i < ballCount);
  for (int i = 0; i < std::ssize(StrikeCount); ++i) StrikeCount[i]->SetActive(i < strikeCount);
}

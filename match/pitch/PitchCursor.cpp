/*
 * Sizes and turns the ellipse for one pitch by the pitcher's card.
 */
#include "match/pitch/PitchCursor.h"

#include "match/Match.h"
#include "match/control/InGameController.h"
#include "match/control/InGameRandom.h"
#include "match/pitch/PitchQuality.h"
#include "match/pitch/Pitcher.h"
#include "model/cards/UserPitcherData.h"

SCREEN(PitchCursor, InGameMember, WIDGETS(circleTrans))

void PitchCursor::Show(const QuintaroTable::PitchingBall& ball) {
  const float length = PitchQuality::AimLength(ball, *InGame().pitcher->pitcherData);
  const float width = length * ball.AimShotAxisRatio;
  object->Show();
  object->rotation = Quat::About(Vec3::Forward, ball.AimAngle);
  // A pointer of 0 centres the ellipse on the aim; 1 shifts it back by half its length.
  circleTrans->position = {-length * ball.AimPitchingPointer / 2, 0, 0};
  circleTrans->scale = {length, width, 1};
  // Drawn once here; RandomPos maps it later, so it moves along with SetPos.
  circlePos.x = InGameRandom::RandomRange(0.0f, length / 2);
  circlePos.y = InGameRandom::RandomRange(0.0f, width / 2);
}

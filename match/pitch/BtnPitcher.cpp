/*
 * Fills the buttons from the pitcher's card and passes the choice on. Show reads the slots anew
 * whenever the buttons appear, so they follow a change of pitcher. A click stores the row in the
 * current pitch, raises pitchChosen and hides the buttons.
 */
#include "match/pitch/BtnPitcher.h"

#include "app/common/Grades.h"
#include "core/widgets/numbers/NumberUI.h"
#include "engine/base/Format.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "match/Match.h"
#include "match/control/InGameController.h"
#include "match/pitch/Pitcher.h"
#include "model/cards/UserPitcherData.h"
#include "tables/SysMessageTable.h"

SCREEN(BtnPitcher, InGameMember, WIDGETS(slots) EVENTS(OnClickBtn))

void BtnPitcher::Slot::Fill(Layout& layout) {
  WIDGETS(activeBtn, offBtn, clubLock, fourseamIcon, dirIcon, uiBack, ballName, ballValue)
}

void BtnPitcher::Slot::Show(int index) {
  const Pitcher& pitcher = *InGame().pitcher;
  const Row<QuintaroTable::PitchingBall> ball = pitcher.GetBallData(index);
  activeBtn->SetActive(bool(ball));
  offBtn->SetActive(!ball);
  // An empty slot has no row to read below; its lock is hidden too, as nothing is there to be
  // locked.
  if (!ball) return clubLock->Hide();

  const int stat = pitcher.pitcherData->GetBallStatFromIndex(index);
  ballName->text = TextOf(SysMessageType(ball->BallNameId));
  ballValue->SetImage(Format("CardNum{0}_$", Common::GetPitcherBallStatGrade(stat)));
  ballValue->SetView(stat);
  uiBack->image = ball->SpecialType == 1 ? "In_PitBtn01" : "In_PitBtn02";

  const bool isFourSeam = ball->PitchingBallType == +PitchingBallType::FourseamFastball;
  fourseamIcon->SetActive(isFourSeam);
  dirIcon->SetActive(!isFourSeam);
  // The angle is mirrored by the throwing hand: 30 in the table turns the arrow by 30 for a
  // left-hander and by -30 for a right-hander.
  dirIcon->rotation = Quat::About(Vec3::Forward, pitcher.leftHand ? ball->BallAngleUiInfo : -ball->BallAngleUiInfo);
  clubLock->SetActive(!Game().AllowsPitch(*ball));
}

void BtnPitcher::Show(bool show) {
  object->SetActive(show);
  for (int index = 0; show && index < std::ssize(slots); ++index) slots[index].Show(index);
}

void BtnPitcher::OnClickBtn(int number) {
  // Buttons count from 1 and slots from 0.
  const Row<QuintaroTable::PitchingBall> ball = InGame().pitcher->GetBallData(number - 1);
  if (!ball || ThePitch().IsBadBall) return;  // An empty slot, or the time has just run out.
  // The row is stored before the event, so that its listeners find the new pitch.
  ThePitch().ballData = ball;
  Events().pitchChosen();
  Show(false);
}

#include "match/hud/calls/BallSpec.h"

#include <cmath>

#include "core/CameraManager.h"
#include "core/settings/LanguageSettings.h"
#include "engine/base/Format.h"
#include "engine/base/Numbers.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "match/Match.h"
#include "match/control/InGameController.h"
#include "match/pitch/PitchingBallControl.h"
#include "tables/SysMessageTable.h"

namespace {

std::string ShownSpeed(int pitchSpeed) {
  const int miles = Trunc(float(pitchSpeed) * Tuning(GMType::BallSpeedChangeUiMark));
  if (!LanguageSettings::IsKmType()) return Format("{0}MPH", miles);
  return Format("{0}KPH", Trunc(float(miles) * Tuning(GMType::BallSpeedChangeMeasure)));
}

}  // namespace

SCREEN(BallSpec, Screen, WIDGETS(nameLb, speedLb, back) SETTINGS(padding, gap, lowest))

void BallSpec::Show(bool show) {
  object->SetActive(show);
  if (!show) return;
  nameLb->text = TextOf(ThePitch().ballData->BallNameId);
  speedLb->text = ShownSpeed(InGame().pitchingBall->BallMPH);
  FitPlate();
  object->SetWorldPosition(CameraManager::Instance()->GetWorldPosition(ThePitch().pitchingArrive.arrivePos));
  object->position.z = 0;
  const float distance = std::fabs(back->object->position.y);
  back->object->position.y = object->position.y < lowest ? distance : -distance;
}

void BallSpec::FitPlate() {
  const float texts = nameLb->PrintedSize().x + gap + speedLb->PrintedSize().x;
  nameLb->object->position.x = -texts / 2;
  speedLb->object->position.x = texts / 2;
  back->size.x = texts + 2 * padding;
}

#include "match/batting/HitCursor.h"

#include "core/CameraManager.h"
#include "engine/world/MeshRenderer.h"
#include "match/Match.h"
#include "match/actors/Batter.h"
#include "match/batting/BuntCursor.h"
#include "match/control/InGameController.h"
#include "match/pitch/Aim.h"
#include "match/pitch/BallPointPool.h"
#include "match/pitch/StrikeZone.h"
#include "model/cards/UserBatterData.h"

namespace {

constexpr float ReachOfPitchingZone = 0.6f;  // Of its width and height, to each side.
constexpr float ApplyAngleZ = 30;            // The bat's tilt at the top of the strike zone.

}  // namespace

SCREEN(HitCursor, InGameMember,
  WIDGETS(onObj, onTrans, powerBatting, superBatting, powerObj, superObj, hollowBat, batRenderer)
  SETTINGS(stepColors))

void HitCursor::Init() {
  Show(false);
  SetHittingType(hittingType);
  SetBatCurPos(InGame().strikeZone->strikeCenterPosition);
}

void HitCursor::Show(bool show) {
  if (show && Game().IsAiPlayCheck(true)) return;
  if (show) {
    FitToBatter();
    SetBatCurPos(InGame().strikeZone->strikeCenterPosition);
  } else {
    isBuntLock = false;
    InGame().buntCursor->Show(false);
  }
  object->SetActive(show);
}

void HitCursor::FitToBatter() {
  const Batter& batter = *InGame().batter;
  const float skill = batter.batterData->GetSkillStat(SkillEffectType::SkEfBatter_Bf_PowHitAimDiameterUP_Ratio);
  const float powerShare = Tuning(GMHit::PowerHitAim_AreaRadiusRatio) * (1 + 0.01f * skill);
  powerBatting->scale = Vec3::One * (2 * batter.hitRadius);
  superBatting->scale =
      Vec3::One * std::min(2 * batter.hitPowerRadius * powerShare, Tuning(GMHit::PowerHit_AimDiameterMax));
  for (const Ref<MeshRenderer>& bat : {hollowBat, batRenderer}) bat->SetColor("_Color", StatColor());
}

Color HitCursor::StatColor() const {
  const auto power = float(InGame().batter->batterData->GetStat(StatusType::Power));
  int grade = 0;
  while (grade + 1 < std::ssize(stepColors) && power >= Tuning(GMType::StatusSignStep1 + grade)) ++grade;
  return stepColors.at(grade);
}

void HitCursor::EnterBatter() {
  SetHittingType(Game().AllowsOnlyPowerSwings() ? HittingType::Power : HittingType::Contact);
}

void HitCursor::SetHittingType(HittingType type) {
  hittingType = type;
  onObj->SetActive(!Bunt());
  hollowBat->object->SetActive(!IsPowerSwingEff());
  batRenderer->object->SetActive(IsPowerSwingEff());
  powerObj->SetActive(type == HittingType::Power);
  for (const Ref<SceneObject>& part : superObj) part->SetActive(type == HittingType::Super);
}

void HitCursor::SetBatCurPos(Vec3 point) {
  const StrikeZone& zone = *InGame().strikeZone;
  const Vec3 aim = Aim::Within(point, zone.strikeCenterPosition, zone.pitchingZoneSize * ReachOfPitchingZone);
  const float tilt = (aim.y - zone.strikeCenterPosition.y) / (zone.strikeZoneSize.y / 2) * ApplyAngleZ;
  onTrans->SetWorldPosition(aim);
  onTrans->rotation = Quat::About(Vec3::Forward, InGame().batter->RightHand ? tilt : 180 - tilt);
}

Vec2 HitCursor::OffsetOfBall() const {
  const CameraManager& view = *CameraManager::Instance();
  const float unitsPerMetre = Distance(view.GetWorldPosition(Vec3::Up), view.GetWorldPosition({}));
  return (InGame().ballPointPool->GetBallPosition() - view.GetWorldPosition(GetBattingSpot())).XY() / unitsPerMetre;
}

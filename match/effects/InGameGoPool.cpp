#include "match/effects/InGameGoPool.h"

#include "app/scenes/LoadingManager.h"
#include "core/FilePathDefines.h"
#include "core/settings/ResourceManager.h"
#include "engine/base/Numbers.h"
#include "engine/world/Figure.h"
#include "match/Match.h"
#include "match/actors/Batter.h"
#include "match/batting/HitCursor.h"
#include "match/cameras/MainCamera.h"
#include "match/control/InGameController.h"
#include "match/field/BallPark.h"
#include "match/pitch/PitchingBallControl.h"
#include "match/pitch/StrikeZone.h"
#include "model/cards/UserPitcherData.h"
#include "model/team/BattleTeamData.h"
#include "tables/TableManager.h"
#include "tables/cards/SkillTables.h"
#include "tables/economy/ConsumableTables.h"

namespace {

Ref<Template> EffectNamed(std::string_view name) {
  return ResourceManager::LoadResource<Template>(FilePathDefines::EFFECT_PATH + std::string(name));
}

void RideOn(const Ref<SceneObject>& effect, const Ref<SceneObject>& carrier) {
  effect->SetParent(carrier);
  effect->ResetPlacement();
  effect->Show();
}

}  // namespace

SCREEN(InGameGoPool, Screen, WIDGETS(boundEffectGround, boundEffectGreen, playerSmoke, fenceEffect, pickUpEffect))

void InGameGoPool::Load() {
  goodCacheId = FillWith(EffectNamed("Eff_HitGood"));
  criCacheId = FillWith(EffectNamed("Eff_HitCritical"));
  perCasheId = FillWith(EffectNamed("Eff_HitPerfect"));
  nBoundCacheId = FillWith(EffectNamed("Eff_HitOrdinary"));
  for (const Ref<BoundEffect>& pool : {boundEffectGround, boundEffectGreen, playerSmoke, fenceEffect, pickUpEffect})
    pool->Init();

  for (HomeAway side : BothSides) {
    const BattleTeamData& team = *Game().GetTeam(side);
    for (int position = +DefencePosition::P; position <= +DefencePosition::DH; ++position)
      LoadSkillEffects(*team.CurrentHitterDefence(DefencePosition(position)));
    for (int order = 0; order < CommonDefine::RELAYPITMAX; ++order)
      LoadSkillEffects(*team.CurrentRelayPitcherFromOrder(order));
  }

  powerHitEffL = MakeSingle("Eff_PowerSwing_L");
  powerHitEffR = MakeSingle("Eff_PowerSwing_R");
  consumeBallEff = MakeSingle("Eff_BallBooster");
  consumePowderEff = MakeSingle("Eff_BallBooster_Pitch");
  consumeBatEff = MakeSingle("Eff_BatBooster");
  Start(Co_WarmUp());
}

// Each one learns its pool, so that it comes back by itself.
int InGameGoPool::FillWith(const Ref<Template>& effect) {
  return Fill(effect, 1, {this, [this](Ref<VFXObject> made, int cacheIndex, bool) {
                            made->goPool = Self(this);
                            made->cacheIndex = cacheIndex;
                          }});
}

void InGameGoPool::LoadSkillEffects(const UserPlayerData& player) {
  for (const Row<QuintaroTable::Skill>& skill : player.GetAllSkillList()) {
    const SkillGraphicEffect graphic = Tables().skillBasicTable[skill->SkillBasicId]->SkillGraphicEffectEnumId;
    if (graphic == SkillGraphicEffect::None || skillCacheIds.contains(+graphic)) continue;
    if (const auto effect =
            ResourceManager::LoadResource<Template>(FilePathDefines::EFFECT_BUFF_PATH + ToText(graphic)))
      skillCacheIds[+graphic] = FillWith(effect);
  }
}

Ref<SceneObject> InGameGoPool::MakeSingle(std::string_view effect) { return MakeHidden(EffectNamed(effect), object); }

Sequence InGameGoPool::Co_WarmUp() {
  for (const Ref<BoundEffect>& pool : {boundEffectGround, boundEffectGreen, playerSmoke, fenceEffect, pickUpEffect})
    pool->StartWarmup();
  co_await StartWarmup();
  LoadingManager::Instance()->waitingStep = false;
}

void InGameGoPool::ShowContact(Zez::HitSpot hitSpot, bool nearBound, Vec3 at) {
  struct Contact {
    int cacheId;
    float jolt;
  };
  const Contact contact = nearBound                      ? Contact{nBoundCacheId, 0}
                          : hitSpot == HitSpot::Critical ? Contact{criCacheId, 3.2f}
                          : hitSpot == HitSpot::Perfect  ? Contact{perCasheId, 1.8f}
                                                         : Contact{goodCacheId, 0.6f};
  Get(contact.cacheId, true)->object->position = at;
  Cameras().Shake(contact.jolt);
}

void InGameGoPool::ShowBounce(bool nearBound, Vec3 at) {
  ShowScattered((nearBound ? boundEffectGreen : boundEffectGround)->MakeEffect(at), at);
}

void InGameGoPool::ShowScattered(const Ref<VFXObject>& effect, Vec3 at) {
  const bool isClay = BallPark::IsClay(at);
  effect->object->Find("Clay")->SetActive(isClay);
  effect->object->Find("Grass")->SetActive(!isClay);
}

void InGameGoPool::ShowFenceHit(Vec3 at) { fenceEffect->MakeEffect(at)->object->LookAt({0, at.y, 0}); }

Ref<SceneObject> InGameGoPool::ShowSkillEffect(const Ref<SceneObject>& parent, int effectId) {
  const auto cache = skillCacheIds.find(effectId);
  if (cache == skillCacheIds.end()) return {};
  const Ref<VFXObject> effect = Get(cache->second, true);
  effect->SetParent(parent);
  effect->object->SetLayerBelow(parent->layer);  // It is seen only by the shots that see its player.
  activeSkill.push_back({effect, cache->second});
  return effect->object;
}

void InGameGoPool::HideSkillEffectAll() {
  for (const auto& [vfo, cachID] : std::exchange(activeSkill, {})) {
    if (vfo) Return(cachID, vfo);
  }
}

// The streak hinges at the batter's side of the zone, and tilts toward where he swings.
void InGameGoPool::ShowPowerHitEff() {
  constexpr float MostTilt = 20, StreakReach = 0.8f;
  const StrikeZone& zone = *InGame().strikeZone;
  const bool leftBox = Game().GetNowHitterPosition() == HitterPosition::Left;
  const float outward = leftBox ? 1 : -1;
  const Vec3 aim = Game().IsMyAttack() ? InGame().hitCursor->GetBattingSpot() : ThePitch().pitchingArrive.arrivePos;
  const Vec3 hinge{-outward * zone.pitchingZoneSize.x, zone.strikeCenterPosition.y, 0};
  const float tilt = Atan2((aim.y - hinge.y) * outward, (aim.x - hinge.x) * outward) * RadiansToDegrees;

  const Ref<SceneObject>& effect = leftBox ? powerHitEffL : powerHitEffR;
  effect->position = hinge;
  effect->rotation = Quat::Euler({0, 0, Clamp(tilt, -MostTilt, MostTilt)});
  effect->Child(0)->position = {outward * StreakReach * zone.pitchingZoneSize.x, 0, 0};
  effect->Reshow();
}

void InGameGoPool::SetConsumItemEffect(E_CONSUM_EFF type, bool active) {
  switch (type) {
    case E_CONSUM_EFF::BAT:
      return active ? RideOn(consumeBatEff, InGame().batter->GetBatTransform()) : consumeBatEff->Hide();
    case E_CONSUM_EFF::GRIP: return InGame().strikeZone->SetConsumeEffectEnable(active);
    case E_CONSUM_EFF::BALL:
      return active ? RideOn(consumeBallEff, InGame().pitchingBall->object) : consumeBallEff->Hide();
    case E_CONSUM_EFF::ROSIN:
      if (!active) return consumePowderEff->Hide();
      consumePowderEff->position =
          InGame().GetNowPitcherObject()->Get<Figure>()->Bone("Pitcher_Hand_R")->WorldPosition();
      return consumePowderEff->Reshow();
    default: return;
  }
}

#include "match/pitch/StrikeZone.h"

#include "engine/world/MeshRenderer.h"
#include "match/Match.h"
#include "match/items/InGameConsumableUI.h"

SCREEN(StrikeZone, InGameMember,
  WIDGETS(zoneObj, backObj, consumEffObj, zoneRenders)
  SETTINGS(normalMaterial, hitMaterial, centerPosition))

void StrikeZone::Init() {
  object->position = strikeCenterPosition = {0, centerPosition, 0};
  strikeZoneSize = {Tuning(GMPitching::StrikeZoneWidth), Tuning(GMPitching::StrikeZoneHeight)};
  pitchingZoneSize = {Tuning(GMPitching::PichingZoneWidth), Tuning(GMPitching::PichingZoneHeight)};
  zoneObj->scale = backObj->scale = consumEffObj->scale = ToVec3(strikeZoneSize, 1);
  SetActive(false);
}

bool StrikeZone::CheckStrikeZone() const { return Strikes().Contains(ThePitch().pitchingArrive.arrivePos); }

void StrikeZone::SetActive(bool active) {
  zoneObj->SetActive(active);
  if (!active) consumEffObj->Hide();
}

void StrikeZone::SetZoneTutorialHit(bool hit) {
  for (const Ref<MeshRenderer>& frame : zoneRenders) frame->materials.at(0) = hit ? hitMaterial : normalMaterial;
}

void StrikeZone::SetConsumeEffectEnable(bool enable) {
  consumEffObj->SetActive(enable && Consumables().CheckConsumeEffect(E_CONSUM_EFF::GRIP));
}

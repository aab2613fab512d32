// The strike zone and the larger zone that a pitch can be aimed at: two upright rectangles around one point.
#pragma once

#include "match/control/InGameMember.h"
#include "match/pitch/Zone.h"

class Material;
class MeshRenderer;

class StrikeZone : public InGameMember {
 public:
  void Init() override;
  Zone Strikes() const { return {strikeCenterPosition, strikeZoneSize}; }
  Zone Pitches() const { return {strikeCenterPosition, pitchingZoneSize}; }
  // Whether this turn's pitch arrives inside. The edge counts.
  bool CheckStrikeZone() const;

  void SetActive(bool active);
  void BackSetActive(bool active) { backObj->SetActive(active); }
  void SetZoneTutorialHit(bool hit);
  void SetConsumeEffectEnable(bool enable);

  Vec3 strikeCenterPosition;
  Vec2 strikeZoneSize, pitchingZoneSize;
  Ref<SceneObject> zoneObj;  // The frame.

 private:
  void Fill(Layout& layout) override;

  Ref<SceneObject> backObj, consumEffObj;
  std::vector<Ref<MeshRenderer>> zoneRenders;
  Ref<Material> normalMaterial, hitMaterial;
  float centerPosition = 0.75f;
};

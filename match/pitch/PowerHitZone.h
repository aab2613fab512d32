// Not called by the game: SetSize, StratOperation, EndOperation, CheckPowerHitZone, TouchStart, TouchDrag.
// A part of the zone that the batter drags to where he expects the pitch. No mode uses it.
#pragma once

#include "match/control/InGameMember.h"

struct FieldTouch;

class PowerHitZone : public InGameMember {
 public:
  void Init() override { Show(false); }
  void SetSize(Vec2 size);  // Batter::PowerZoneSize.
  void Show(bool show);

  void StratOperation();
  void EndOperation();
  // Whether the pitch arrives in an area of its size around the middle of the zone, wherever it was dragged.
  bool CheckPowerHitZone() const;

 private:
  void Fill(Layout& layout) override;

  void SetLook(bool active);
  void TouchStart(const FieldTouch& touch);
  void TouchDrag(const FieldTouch& touch);

  Ref<SceneObject> root, on, off;
  Vec3 basePosition;  // Where a drag starts from.
  Vec2 zoneSize, startPixel;
};

/*
 * Keeps one claim, a type with its owner, and the base speed, and sets the App clock's time scale
 * from them. An effect claims first, then sets values, then ends its claim, which brings back the
 * base speed.
 */
#include "core/TimeScaleManager.h"

#include "engine/scene/App.h"

namespace TimeScaleManager {
namespace {

PerApp<SCALETYPE> scaleType;
PerApp<Ref<Object>> checkObect;
PerApp<float> baseScale{1.0f};

int BandOf(SCALETYPE type) { return +type / 1000; }

bool Holds(SCALETYPE type, const Ref<Object>& owner) { return type == *scaleType && owner == *checkObect; }

}  // namespace

void SetTimeScaleType(SCALETYPE type, const Ref<Object>& owner) {
  // Only a lower band is refused: HITBLUR (1004, band 1) cannot replace DEFENCECAMERA (2001, band
  // 2), but DEFENCETOUCH (2002) can.
  if (!ScaleAble() && BandOf(type) < BandOf(*scaleType)) return;
  if (!ScaleAble() && type == *scaleType && !owner) {
    Clock::Current().timeScale = *baseScale;
    return;
  }
  *scaleType = type;
  *checkObect = owner;
}

void SetTimeScaleValue(SCALETYPE type, float value, const Ref<Object>& owner) {
  if (Holds(type, owner)) Clock::Current().timeScale = *baseScale * value;
}

void EndTimeScaleType(SCALETYPE type, const Ref<Object>& owner) {
  if (!Holds(type, owner)) return;
  *scaleType = SCALETYPE::NONE;
  *checkObect = {};
  Clock::Current().timeScale = *baseScale;
}

SCALETYPE GetNowType() { return *scaleType; }

bool ScaleAble() { return *scaleType == SCALETYPE::NONE; }

void SetGameSpeedScale(float speed) {
  float& timeScale = Clock::Current().timeScale;
  // Keeps the running effect's factor: at base 1 and scale 0.5, a speed of 2 gives 2 / 1 * 0.5 =
  // 1. It needs the old base, so that is replaced afterwards.
  timeScale = speed / *baseScale * timeScale;
  *baseScale = speed;
}

float GetGameSpeed() { return *baseScale; }

}  // namespace TimeScaleManager

// Not called by the game.
// Lets one effect at a time own the time scale, on top of a game speed. A claim of a higher band (its thousands)
// cannot be taken over by a lower one.
#pragma once

#include "engine/base/Enum.h"
#include "engine/base/Ref.h"

namespace TimeScaleManager {

// clang-format off
ENUM(SCALETYPE, int32_t, NONE = 0,
     DEPTH01 = 1000, STORYNEXT, STORYSKIP, EFFECTCAM, HITBLUR, ANIEVENT, ANIEVENT2, ANIEVENT3,
     DEPTH02 = 2000, DEFENCECAMERA, DEFENCETOUCH, POSITIONSKILL, SPECIALSKILL, DEFENCEDAMAGE,
     DEPTH03 = 3000, TESTSCALE, SHAKECAM_HIT, MENUPAUSE)
// clang-format on

// A destroyed owner counts as none. The last two act only for the claim that is held.
void SetTimeScaleType(SCALETYPE type, const Ref<Object>& owner);
void SetTimeScaleValue(SCALETYPE type, float value, const Ref<Object>& owner);
void EndTimeScaleType(SCALETYPE type, const Ref<Object>& owner);

SCALETYPE GetNowType();
bool ScaleAble();

void SetGameSpeedScale(float speed);
float GetGameSpeed();

}  // namespace TimeScaleManager

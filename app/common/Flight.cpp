/*
 * Caches one tuning number, so a reloaded table changes the pace only after Init runs again.
 */
#include "app/common/Flight.h"

#include "engine/scene/App.h"
#include "tables/match/GameModifierTables.h"

namespace {

PerApp<float> frameTime{0.02f};

}  // namespace

void Common::Init() { *frameTime = GameModifierHelper::GetFloat(GMType::HittingBall_Flightplayspeed); }
float Common::FlightFrameTime() { return *frameTime; }

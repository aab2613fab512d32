// The achievements, with their rewards.
#pragma once

#include "engine/scene/Screen.h"

class AchievementPop : public Screen {};

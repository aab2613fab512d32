#include "ui/profile/AchievementPop.h"

#include "app/common/ComesLater.h"

KNOWN_TO_LAYOUTS(AchievementPop)

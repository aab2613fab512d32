// Says that a season of the club league has begun. Its layout is all there is to it.
#pragma once

#include "engine/scene/Screen.h"

class ClubBattleStartUI : public Screen {};

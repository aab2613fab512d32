// The state of the one match in progress.
#pragma once

#include "core/Singleton.h"
#include "engine/base/Enum.h"

ENUM(GameMode, int32_t, DefenseViewTest, PitcherViewTest, BatterViewTest, PVP, Single, HRMode, STMode, TutorialMode,
     ClubCooperation, Opening, Pom, Lesson, Single2, None)

class GameManager : public BaseSingleton<GameManager> {
 public:
  ::GameMode GameMode = ::GameMode::None;
};

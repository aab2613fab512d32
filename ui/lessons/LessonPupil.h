// The batter who takes the lessons, on the screens over a match.
#pragma once

#include "engine/base/Ref.h"

class UIModelView;
class UserPlayerData;

// Shows his figure. Absent, with an empty view, if the server has let him go with the end of the course.
Ref<UserPlayerData> ShowPupil(const Ref<UIModelView>& view);

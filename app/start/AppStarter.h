// The one-time start of the application: the settings, the managers, and the services that every scene relies on.
#pragma once

#include "engine/scene/App.h"

namespace AppStarter {

// The first scene controller that wakes calls it. Later calls do nothing.
void AppStart();

inline PerApp<bool> appStart;

}  // namespace AppStarter

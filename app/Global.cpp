/*
 * Registers for the back key at the Barrier level on initialisation.
 */
#include "app/Global.h"

void Global::Initialize() { HearBackKey(BackKeyLevel::Barrier); }

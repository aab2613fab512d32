/*
 * Turns all switches on; nothing is read from storage here.
 */
#include "model/LocalPushOnOff.h"

void LocalPushOnOff::Load() { onoff.fill(true); }

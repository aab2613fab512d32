/*
 * Builds the names of SysMessageType from the list that declares its ids.
 */
#include "tables/SysMessageType.h"

LONG_ENUM_NAMES(SysMessageType, "tables/SysMessageType.inc");

/*
 * Demands a written text for each SysMessageType except None and End.
 */
#include "tables/check/Checker.h"

TABLE_CHECK(EveryTextIsWritten) {
  for (SysMessageType id : MembersOf<SysMessageType>()) {
    if (id != SysMessageType::None && id != SysMessageType::End) check.HasText(id);
  }
}

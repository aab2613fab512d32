// A drill's texts in the match are found by its id.
#pragma once

#include "engine/base/Format.h"
#include "engine/widgets/Label.h"
#include "tables/SysMessageTable.h"
#include "tables/modes/OpeningMissionTables.h"

// "Title" or "Explain". Without such a text the label keeps what it has.
inline void ShowMissionText(Label& label, const char* kind, const QuintaroTable::OpeningMission& mission) {
  SysMessageType text{};
  if (FromText(Format("OpeningMission_{0}{1}", kind, mission.OpeningMissionId), text)) label.text = TextOf(text);
}

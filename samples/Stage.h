// What a sample of a screen stands on.
#pragma once

#include "core/ui/UIManager.h"

namespace Stage {

// Starts the client as the title would, with packs and tables, in front of a ballpark:
//   SAMPLE(MailPopup) { Stage::Start(); Open<MailPopup>()->Set(...); }
UIManager& Start();

}  // namespace Stage

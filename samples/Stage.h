// What a sample of a screen stands on.
#pragma once

#include "core/ui/UIManager.h"

namespace Stage {

// Starts the client as the title would, with packs and tables, in front of a ballpark:
//   SAMPLE(MailPopup) { Stage::Start(); Open<MailPopup>()->Set(...); }
UIManager& Start();

// A layout alone on a canvas, with the tables that its texts come from.
void OpenLayout(const std::string& name);

// Whether a scene has models but no camera, as a stadium has. Such a one is seen from high behind the plate.
bool IsScenery(const std::string& scene);
void OpenScenery(const std::string& scene);

}  // namespace Stage

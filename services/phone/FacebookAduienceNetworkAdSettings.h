// Not called by the game.
// Tells the advert network how it may process the player's data.
#pragma once

#include <string>
#include <vector>

namespace Vastel::FacebookAduienceNetworkAdSettings {

void SetDataProcessingOptions(const std::vector<std::string>& dataProcessingOptions);
void SetDataProcessingOptions(const std::vector<std::string>& dataProcessingOptions, int country, int state);

}  // namespace Vastel::FacebookAduienceNetworkAdSettings

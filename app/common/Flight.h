// The pace at which a batted ball's flight is played.
#pragma once

namespace Common {

// Reads the frame time from the tuning numbers, so it follows the tables' load.
void Init();
// The seconds that one frame of a batted ball's flight takes; 0.02 before Init.
float FlightFrameTime();

}  // namespace Common

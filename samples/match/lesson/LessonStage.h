// A lesson's first match, as its pages begin it.
#pragma once

namespace Stage {

// For the account's batter of that place, who leads off unless told otherwise.
void EnterLesson(int battingOrder = 0);
// Takes the boards away, as the end of a lesson does.
void LeaveBoards();

}  // namespace Stage

// A lesson's match, as its pages begin it.
#pragma once

namespace QuintaroTable {
struct LessonTeam;
}

namespace Stage {

// Against that team, for the account's batter of that place.
void SetUpLesson(const QuintaroTable::LessonTeam& team, int battingOrder);
// The first one.
void EnterLesson(int battingOrder = 0);
// Takes the boards away, as the end of a lesson does.
void LeaveBoards();

}  // namespace Stage

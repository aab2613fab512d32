// A line of a lesson's record: how often something happened, and what it has earned.
#pragma once

#include <vector>

#include "engine/scene/Screen.h"

class Label;

namespace Zez {
struct LessonGold;
struct LessonRecord;
struct LessonXp;
}  // namespace Zez

class LessonRecordBar : public Screen {
 public:
  void Setting(int count, int amount, int specialAmount);

 private:
  void Fill(Layout& layout) override;

  Ref<Label> Count, Get;
  Ref<Label> SpecialGet;  // Optional. Without it, Get shows the sum.
};

using LessonRecordBars = std::vector<Ref<LessonRecordBar>>;

// The first lines are the batter's hits, outs and runs; the others a win, and anything less. An absent record is empty.
void ShowLessonRecord(const Ref<Zez::LessonRecord>& record, const LessonRecordBars& xp, const LessonRecordBars& gold);

// Of all that the record shows.
int TotalXp(const Ref<Zez::LessonRecord>& record);
int TotalGold(const Ref<Zez::LessonRecord>& record);

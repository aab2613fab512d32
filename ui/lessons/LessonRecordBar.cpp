/*
 * Turns a lesson's record into lines on the screen and into totals. XpLine and GoldLine fetch
 * single entries and give zeros for an absent record or entry, so the functions built on them need
 * no tests for null.
 */
#include "ui/lessons/LessonRecordBar.h"

#include "app/common/Texts.h"
#include "engine/widgets/Label.h"
#include "protocol/modes/LessonRecords.h"

using Zez::LessonXpGetType;
using Zez::WinLoseType;

namespace {

Zez::LessonXp XpLine(const Ref<Zez::LessonRecord>& record, LessonXpGetType kind) {
  const auto line = record ? record->XpGetCount.Find(kind) : nullptr;
  return line ? *line : Zez::LessonXp{};
}

Zez::LessonGold GoldLine(const Ref<Zez::LessonRecord>& record, WinLoseType outcome) {
  const auto line = record ? record->GoldGetCount.Find(outcome) : nullptr;
  return line ? *line : Zez::LessonGold{};
}

}  // namespace

SCREEN(LessonRecordBar, Screen, WIDGETS(Count, Get) OPTIONAL(SpecialGet))

void LessonRecordBar::Setting(int count, int amount, int specialAmount) {
  Count->text = "x" + Common::GetNumberFormat(count);
  // An amount of 100 and a special 20 show as +100 and +20 with the extra label, and as +120
  // without it.
  Get->text = "+" + Common::GetNumberFormat(SpecialGet ? amount : amount + specialAmount);
  if (SpecialGet) SpecialGet->text = "+" + Common::GetNumberFormat(specialAmount);
}

void ShowLessonRecord(const Ref<Zez::LessonRecord>& record, const LessonRecordBars& xp, const LessonRecordBars& gold) {
  for (size_t i = 0; i < xp.size(); ++i) {
    // The bar at index 0 takes kind 1, so the order of the bars in the layout must follow the
    // values of the enum.
    const Zez::LessonXp line = XpLine(record, LessonXpGetType(i + 1));
    xp[i]->Setting(line.Count, line.Xp, line.SpecialXp);
  }
  const Zez::LessonGold win = GoldLine(record, WinLoseType::Win), loss = GoldLine(record, WinLoseType::Lose),
                        draw = GoldLine(record, WinLoseType::Draw);
  gold.at(0)->Setting(win.Count, win.Gold, win.SpecialGold);
  // Losses and draws share the second line: 2 losses and 1 draw show as x3, with their gold added
  // up. at() throws if the layout has fewer than two gold bars.
  gold.at(1)->Setting(loss.Count + draw.Count, loss.Gold + draw.Gold, loss.SpecialGold + draw.SpecialGold);
}

int TotalXp(const Ref<Zez::LessonRecord>& record) {
  int sum = 0;
  // Both ends are included, and each value between them is visited, whether or not the record has
  // an entry for it.
  for (int kind = +LessonXpGetType::H1b; kind <= +LessonXpGetType::RBI; ++kind) {
    const Zez::LessonXp line = XpLine(record, LessonXpGetType(kind));
    sum += line.Xp + line.SpecialXp;
  }
  return sum;
}

int TotalGold(const Ref<Zez::LessonRecord>& record) {
  int sum = 0;
  for (const WinLoseType outcome : {WinLoseType::Win, WinLoseType::Lose, WinLoseType::Draw}) {
    const Zez::LessonGold line = GoldLine(record, outcome);
    sum += line.Gold + line.SpecialGold;
  }
  return sum;
}

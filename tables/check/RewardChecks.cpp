// What a player earns by coming back: achievements, calendars, the season pass and the seven missions.
#include "engine/base/Strings.h"
#include "protocol/core/LeagueEnums.h"
#include "tables/AllTables.h"
#include "tables/check/Items.h"

using QuintaroTable::Achievement;
using QuintaroTable::AchievementBasic;
using QuintaroTable::LongTermAttendance;
using QuintaroTable::LongTermAttendanceBasic;
using QuintaroTable::SuperPassBenefit;
using QuintaroTable::SuperSeven;
using QuintaroTable::TimeGiftBasic;
using QuintaroTable::TimeGiftItem;

namespace {

constexpr int AchievementLists = 4;
// The one list whose achievements are spread over tabs.
constexpr int ChallengeList = 2;
constexpr int ChallengeTabs = 3;
// The number of steps that each kind of mission must have, no more and no fewer.
constexpr int SuperSevenSteps = 7;

// Takes the number of an achievement's rows as its highest level and then looks for each level up
// to it. Rows for levels 1, 2 and 4 make a count of 3, and level 3 is reported as missing.
void CheckLevels(Checker& check, const AchievementTable& levels, int basicId) {
  const int count = levels.All(&Achievement::AchievementBasicId, basicId).Count();
  REQUIRE(count > 0);
  // Starting from 0 makes the first level ask for something. Targets of 10, 20 and 20 fail at
  // level 3.
  int target = 0;
  for (int level = 1; level <= count; ++level) {
    const Row<Achievement> row = levels.FindData(basicId, level);
    // Ends the walk, because there is no row to read a target from and the levels above would have
    // nothing to be compared with.
    if (!row) return check.That(false, Format("level {0} is missing", level));
    check.That(row->AchievementCount > target, Format("level {0} asks for no more than the one before", level));
    target = row->AchievementCount;
  }
}

}  // namespace

TABLE_CHECK(Achievements) {
  for (Zez::AchievementType type : MembersOf<Zez::AchievementType>()) {
    // These two members frame the enum and are no achievements, so they need no row.
    if (type == Zez::AchievementType::None || type == Zez::AchievementType::End) continue;
    check.That(bool(tables.achievementBasicTable[+type]), Format("{0} has no row in AchievementBasic", type));
  }
  check.Each(tables.achievementBasicTable, [&](const AchievementBasic& achievement) {
    check.HasText(achievement.AchievementName);
    check.HasTextTaking(achievement.AchievementDesc, 0);
    check.InRange("the list", achievement.AchievementCategory1, 1, AchievementLists);
    const bool hasTabs = achievement.AchievementCategory1 == ChallengeList;
    // In the challenge list the tab has to be from 1 to 3. Elsewhere both bounds are 0, so a tab
    // left over from a move between lists is caught.
    check.InRange("the tab", achievement.AchievementCategory2, hasTabs ? 1 : 0, hasTabs ? ChallengeTabs : 0);
    CheckLevels(check, tables.achievementTable, achievement.AchievementBasicId);
  });
  check.Each(tables.achievementTable, [&](const Achievement& level) {
    // The other direction of CheckLevels, which starts from the achievements and would not notice
    // levels that belong to none.
    REQUIRE(tables.achievementBasicTable[level.AchievementBasicId] && level.RewardCount > 0);
    // The row is asked for a type alone, so the item looked for is number 1 of that type.
    CheckItem(check, level.RewardItemType, 1);
  });
}

TABLE_CHECK(AttendanceCalendars) {
  const auto& days = tables.longTermAttendanceTable;
  check.Numbered(tables.longTermAttendanceBasicTable, &LongTermAttendanceBasic::LongTermAttendanceBasicId);
  check.Each(tables.longTermAttendanceBasicTable, [&](const LongTermAttendanceBasic& calendar) {
    // The reward for completion may come before the calendar's last day, but not after it.
    check.InRange("CompleteRewardDays", calendar.CompleteRewardDays, 1, calendar.TotalDays);
    CheckItem(check, calendar.CompleteRewardItemType, calendar.CompleteRewardBasicId);
    REQUIRE(calendar.CompleteRewardCount > 0);
    // An entry that is not a number turns into id 0 and is looked up like the others.
    for (const std::string& id : Split(calendar.LegendIds, ',')) REQUIRE(IsCard(ParseInt64(id).value_or(0)));
    // Asks for the days by number, since a walk over the rows could not tell that a day is absent.
    for (int day = 1; day <= calendar.TotalDays; ++day) {
      check.That(bool(days.GetData(calendar.LongTermAttendanceBasicId, day)), Format("day {0} has no row", day));
    }
  });
  check.Each(days, [&](const LongTermAttendance& day) {
    CheckItem(check, day.ItemType, day.BasicId);
    REQUIRE(day.Count > 0 && day.SlotBackResource >= 0);
  });
}

TABLE_CHECK(SuperPassBenefits) {
  const auto& benefits = tables.superPassBenefitTable;
  REQUIRE(benefits.Count() > 0);
  check.Each(benefits, [&](const SuperPassBenefit& benefit) {
    check.HasPicture("Texture/Pass/", benefit.SuperPassBenefitResource);
    // Kinds run from 1 to just before End, so a kind added to the enum needs a row for each
    // benefit id.
    for (int kind = 1; kind < +Zez::SuperPassBenefitType::End; ++kind) {
      REQUIRE(benefits.GetBenefitData(benefit.SuperPassBenefitId, Zez::SuperPassBenefitType(kind)));
    }
  });
}

TABLE_CHECK(TimeGifts) {
  check.Each(tables.timeGiftBasicTable, [&](const TimeGiftBasic& gift) {
    check.HasText(gift.TimeGiftNameId);
    check.HasPicture("Texture/TimeGift/", gift.IconResource);
    check.HasPicture("Texture/Event/", gift.BgResource);
  });
  check.Each(tables.timeGiftItemTable, [&](const TimeGiftItem& item) {
    check.HasText(item.ItemNameId);
    check.HasPicture("Texture/TimeGift/", item.GiftResource);
  });
}

TABLE_CHECK(SevenMissions) {
  const auto& missions = tables.superSevenTable;
  check.Unique(missions, &SuperSeven::SuperSevenId);
  // A mission type has several rows, one for each step, so the pair is what must not repeat.
  check.Unique(missions, &SuperSeven::MissionType, &SuperSeven::Step);
  for (int kind = 1; kind < +Zez::MissionType::End; ++kind) {
    const Zez::MissionType type = Zez::MissionType(kind);
    check.At(ToText(type), [&] {
      const auto steps = missions.GetStepDatas(type);
      // The steps are read by their number, from 1 to 7, and not from 0. The first needs a value
      // above 0, and the loop below takes it from there.
      REQUIRE(steps.Count() == SuperSevenSteps && steps[1]->MissionValue > 0);
      // Begins at 2 because each step is compared with the one before. Equal values fail, as such
      // a step would be done together with the last.
      for (int step = 2; step <= SuperSevenSteps; ++step)
        REQUIRE(steps[step]->MissionValue > steps[step - 1]->MissionValue);
    });
  }
}

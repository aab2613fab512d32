/*
 * Holds the club tables to each other and to what their screens show. Grades point to sizes and to
 * steps of attendance, so these links are followed from the grade, while the sizes and steps have
 * their own check of order and numbering. The remaining checks cover prices, ways to earn points,
 * roles, news and the teams of cooperation games.
 */
#include "tables/AllTables.h"
#include "tables/check/Items.h"

using QuintaroTable::ClubAttendance;
using QuintaroTable::ClubCpGet;
using QuintaroTable::ClubEditCost;
using QuintaroTable::ClubExtend;
using QuintaroTable::ClubGrade;
using QuintaroTable::ClubNews;
using QuintaroTable::ClubPosition;
using QuintaroTable::CooperationTeam;

TABLE_CHECK(ClubGrades) {
  check.Numbered(tables.clubGradeTable, &ClubGrade::ClubGradeId);
  check.Rising(tables.clubGradeTable, &ClubGrade::ClubCp, "ClubCp");
  check.Each(tables.clubGradeTable, [&](const ClubGrade& grade) {
    check.HasText(grade.ClubGradeNameId);
    check.HasPicture("Texture/Club/", grade.ClubGradeEmblem);
    check.HasPicture("Texture/Club/", grade.ClubGradeFlag);
    REQUIRE(grade.ClubCp >= 0);

    // The size that the list of grades promises can be bought, and no larger one.
    const Row<ClubExtend> size = tables.clubExtendTable.First(&ClubExtend::ClubExtendId, grade.ClubExtendId);
    // Asks from one below the promised limit and then from the limit itself: for 30 members, 29
    // must lead to this very row and 30 to none. A grade that points to no size throws here, and
    // its steps are then not checked.
    REQUIRE(tables.clubExtendTable.GetNextExpand(grade.ClubGradeId, size->ClubMemberMaxCount - 1) == size);
    REQUIRE(!tables.clubExtendTable.GetNextExpand(grade.ClubGradeId, size->ClubMemberMaxCount));

    // Together with the next line this asks for 1 <= start <= end <= count, so steps 3 to 7 need
    // at least seven rows. The count works as the last id because the steps are checked to be
    // numbered from 1.
    check.InRange("the first step", grade.ClubAttendanceIdStart, 1, grade.ClubAttendanceIdEnd);
    check.InRange("the last step", grade.ClubAttendanceIdEnd, 1, tables.clubAttendanceTable.Count());
  });
}

TABLE_CHECK(ClubSizesAndSteps) {
  check.Unique(tables.clubExtendTable, &ClubExtend::ClubExtendId);
  check.Rising(tables.clubExtendTable, &ClubExtend::ClubMemberMaxCount, "the member limit");
  check.Each(tables.clubExtendTable, [&](const ClubExtend& size) {
    // A price of 0 is allowed, a negative one is not.
    REQUIRE(tables.clubGradeTable.GetClubGrade(size.ClubGradeId) && size.PriceValueMaxCountUp >= 0);
    // Managers and aces must leave at least one place for others: with a limit of 10, 2 and 7
    // pass, 3 and 7 do not.
    REQUIRE(size.PositionManagerCount + size.PositionAceCount < size.ClubMemberMaxCount);
  });
  check.Numbered(tables.clubAttendanceTable, &ClubAttendance::ClubAttendanceId);
  check.Each(tables.clubAttendanceTable, [&](const ClubAttendance& step) { REQUIRE(step.NextStepNeed > 0); });
}

TABLE_CHECK(ClubLife) {
  // An absent row throws and ends this check with one complaint, so what follows is looked at only
  // once these rows exist.
  REQUIRE(tables.clubEditCostTable[ClubEditCost::FoundingRow]->PriceValue > 0);
  // Their screens ask for gems whatever the rows say.
  REQUIRE(tables.clubEditCostTable[ClubEditCost::MovingRow]->PriceType == Zez::PriceType::Gem);
  REQUIRE(tables.clubEditCostTable[ClubEditCost::RenamingRow]->PriceType == Zez::PriceType::Gem);
  REQUIRE(tables.clubCpGetTable.Count() > 0);
  check.Each(tables.clubCpGetTable, [&](const ClubCpGet& way) {
    check.HasText(way.ClubCpGetTypeDescId);
    // A single reward must fit within its daily limit: with a limit of 50, 50 passes and 60 does
    // not. A limit of 0 leaves no valid value.
    check.InRange("Cp", way.Cp, 1, way.DailyLimit);
  });
  check.Each(tables.clubPositionTable, [&](const ClubPosition& role) { check.HasText(role.PositionNameId); });
  check.Each(tables.clubNewsTable, [&](const ClubNews& news) { check.HasText(news.ClubNewsDescId); });
}

TABLE_CHECK(CooperationTeams) {
  check.Numbered(tables.cooperationTeamTable, &CooperationTeam::CooperationTeamId);
  check.Each(tables.cooperationTeamTable, [&](const CooperationTeam& team) {
    check.HasText(team.TeamNameId);
    check.HasText(team.TeamDescId);
    check.HasPicture("Texture/Club/", team.TeamThu);
    // The row holds only what follows Face_, so a full file name there would not be found.
    check.HasPicture("Texture/Face/Face_", team.TeamProfile);
    CheckOpponent(check, team.UniformBasicId, team.BotDifficulty);
  });
}

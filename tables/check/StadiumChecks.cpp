/*
 * Tests the tables for stadiums, home stadium choices and defensive formations, so that a match
 * finds its rows, texts and pictures. The helpers test one row at a time and report through the
 * checker that the blocks pass on. Fence lengths are stored as display text, so MetresOf converts
 * them before a comparison. The last check joins both halves: it pairs formations with stadiums
 * and lets CheckSpots measure the fielders against that stadium's fence.
 */
#include <algorithm>

#include "engine/base/Strings.h"
#include "tables/Positions.h"
#include "tables/check/Checker.h"
#include "tables/match/ShiftPositionTables.h"
#include "tables/match/ShiftTables.h"
#include "tables/match/StadiumTables.h"
#include "tables/modes/ClassTables.h"

using QuintaroTable::HomeStadiumSet;
using QuintaroTable::ShiftStadium;
using QuintaroTable::StadiumBasic;
using QuintaroTable::StadiumResource;

namespace {

constexpr std::string_view PictureFolder = "Texture/StadiumImage/";
// What an outfielder keeps between himself and the fence, in metres.
constexpr int WarningTrack = 5;

// Of a distance such as "384 ft".
float MetresOf(const std::string& shown) {
  constexpr float Foot = 0.3048f;
  // "384 ft" is cut at its first space, and 384 * 0.3048 gives about 117.04. Text without a space
  // is parsed whole.
  return static_cast<float>(ParseInt64(shown.substr(0, shown.find(' '))).value()) * Foot;
}

void CheckPictures(Checker& check, const std::string& icon) {
  // Without this start the replacements below would leave the name as it is. Thu_Stadium01 leads
  // to Main_Stadium01, Loading_Stadium01, Thu_Icon01 and a numbered Info_Stadium01.
  REQUIRE(icon.starts_with("Thu_Stadium"));
  check.HasPicture(PictureFolder, icon);
  check.HasPicture(PictureFolder, Replace(icon, "Thu_", "Main_"));
  check.HasPicture(PictureFolder, Replace(icon, "Thu", "Loading"));
  check.HasPicture(PictureFolder, Replace(icon, "Stadium", "Icon"));
  for (const char* number : {"1", "2", "3"}) check.HasPicture(PictureFolder, Replace(icon, "Thu", "Info"), number);
}

void CheckSpots(Checker& check, const ShiftStadium& row, const StadiumBasic& stadium) {
  // Angles grow from the foul line on first base's side to the one on third base's side. With both
  // lines in the list, one test covers order and limits; equal neighbours still count as sorted.
  const float infield[] = {45,
                           row.DefencePosition1BAngle,
                           row.DefencePosition2BAngle,
                           row.DefencePositionSsAngle,
                           row.DefencePosition3BAngle,
                           135};
  const float outfield[] = {45, row.DefencePositionRfAngle, row.DefencePositionCfAngle, row.DefencePositionLfAngle,
                            135};
  check.That(std::ranges::is_sorted(infield) && std::ranges::is_sorted(outfield),
             "the fielders do not stand in order between the foul lines");
  for (float distance : {row.DefencePosition1BDistance, row.DefencePosition2BDistance, row.DefencePositionSsDistance,
                         row.DefencePosition3BDistance}) {
    check.InRange("an infielder's distance", distance, 20, 48);
  }
  check.InRange("the left fielder's distance", row.DefencePositionLfDistance, 55,
                MetresOf(stadium.LeftLength) - WarningTrack);
  // A center length of 384 ft is about 117.04 metres, so he may stand up to about 112.04 metres
  // out.
  check.InRange("the center fielder's distance", row.DefencePositionCfDistance, 55,
                MetresOf(stadium.CenterLength) - WarningTrack);
  check.InRange("the right fielder's distance", row.DefencePositionRfDistance, 55,
                MetresOf(stadium.RightLength) - WarningTrack);
}

}  // namespace

TABLE_CHECK(Stadiums) {
  check.Unique(tables.stadiumBasicTable, &StadiumBasic::StadiumBasicId);
  check.Each(tables.stadiumBasicTable, [&](const StadiumBasic& row) {
    for (int text : {row.StaduimNameId, row.StadiumLocationTxtId, row.StadiumInfoTxtId, row.AreaSizeTextId})
      check.HasText(text);
    CheckPictures(check, row.StadiumIcon);
    check.HasPicture(PictureFolder, row.StadiumBg);
    check.InRange("ClassIdStadiumOpen", row.ClassIdStadiumOpen, 1, tables.classTable.Count());
    REQUIRE(MetresOf(row.LongestLength) >=
            std::max({MetresOf(row.LeftLength), MetresOf(row.CenterLength), MetresOf(row.RightLength)}));
    // This looks from the basic row to a resource; the loop below looks back from the resource to
    // its basic row, so a gap shows on either side.
    check.That(bool(tables.stadiumResourceTable.GetFromBasicID(row.StadiumBasicId)), "no match can be played in it");
  });

  check.Unique(tables.stadiumResourceTable, &StadiumResource::StadiumResourceId);
  check.Each(tables.stadiumResourceTable, [&](const StadiumResource& row) {
    REQUIRE(tables.stadiumResourceTable.GetBasic(row.StadiumResourceId));
    // A resource named Stadium01_Add shares the picture of Stadium01.
    check.HasPicture("Texture/StadiumImage/Main_", Replace(row.StadiumResourceName, "_Add", ""));
  });
  // The tutorial plays in the first, a test match in any of the eight.
  for (int id = 1; id <= 8; ++id) REQUIRE(tables.stadiumResourceTable.Get(id));
}

// A new team is offered one of the first places, as many as there are stadiums open to it.
TABLE_CHECK(HomeStadiums) {
  check.Numbered(tables.homeStadiumSetTable, &HomeStadiumSet::HomeStadiumId);
  // The class of the row before. Classes must not fall, since the number of open stadiums is used
  // as a length: with 1, 3, 2 a team of class 2 has two open, but the first two places would
  // include the one for class 3.
  int lastClass = 1;
  check.Each(tables.homeStadiumSetTable, [&](const HomeStadiumSet& row) {
    const int opens = tables.stadiumBasicTable.GetDataFromBasicID(row.StadiumBasicId)->ClassIdStadiumOpen;
    // The first must open at class 1, or a new team would have no choice.
    REQUIRE(row.HomeStadiumId == 1 ? opens == 1 : opens >= lastClass);
    lastClass = opens;
  });
}

TABLE_CHECK(Formations) {
  // Every match hands out these five.
  for (int id : {1, 2, 3, 20, 25}) REQUIRE(tables.shiftBasicTable[id]);
  check.Each(tables.shiftBasicTable, [&](const QuintaroTable::ShiftBasic& row) {
    check.HasText(row.ShiftNameId);
    check.HasText(row.ShiftDescId);
    check.HasPicture("", row.ShiftIcon);
    REQUIRE(tables.shiftTable.GetShift(row.ShiftBasicId, 1));

    const auto bonus = tables.shiftUpstatusTable.Get(row.ShiftBasicId);
    check.InRange("PositionType", bonus->PositionType, +PositionType::P, +PositionType::CURRENTBATTER);
    // This ends the work on this row only: without positions to apply to, the effect's status is
    // not looked at.
    if (Common::GetPositionList(PositionType(bonus->PositionType)).empty()) return;
    check.InRange("StatusType", tables.shiftEffectTable.Get(bonus->ShiftEffectId)->StatusType, +StatusType::Power,
                  +StatusType::PitcherDefence);
  });
}

TABLE_CHECK(EveryFormationFitsEveryStadium) {
  check.Each(tables.shiftBasicTable, [&](const QuintaroTable::ShiftBasic& formation) {
    check.Each(tables.stadiumBasicTable, [&](const StadiumBasic& stadium) {
      const Row<ShiftStadium> spots = tables.shiftStadiumTable.Get(formation.ShiftBasicId, stadium.StadiumBasicId);
      if (!spots) return check.That(false, "ShiftStadium has no row");
      CheckSpots(check, *spots, stadium);
    });
  });
}

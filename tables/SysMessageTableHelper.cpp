/*
 * Turns game values into texts: most functions pick a SysMessageType from a list, by arithmetic or
 * by a built name, and fetch its text through TextOf. The functions for time spans share UnitsOf,
 * which cuts a span into two units, and differ only in how they print them. Those for ranks share
 * OrdinalOf, which splits a translated pattern around the number.
 */
#include "tables/SysMessageTableHelper.h"

#include <span>

#include "core/RemainTime.h"
#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "tables/SysMessageTable.h"
#include "tables/TableManager.h"
#include "tables/cards/PitchTables.h"
#include "tables/modes/ClassTables.h"

namespace SysMessageTableHelper {
namespace {

using Id = SysMessageType;

// Each list is in the order of its enumeration, from 0.
constexpr Id PositionNames[] = {Id::Management_Pitcher, Id::Card_Position_C,  Id::Card_Position_1B,
                                Id::Card_Position_3B,   Id::Card_Position_2B, Id::Card_Position_SS,
                                Id::Card_Position_LF,   Id::Card_Position_CF, Id::Card_Position_RF};
// Indexed by DefencePosition like PositionNames, so the two must change together. Third base
// stands before second in both.
constexpr Id ShortPositionNames[] = {Id::Card_P,  Id::Card_C,  Id::Card_1B, Id::Card_3B, Id::Card_2B,
                                     Id::Card_SS, Id::Card_LF, Id::Card_CF, Id::Card_RF};
// Indexed by StatusType. Place 0 repeats the name of place 1, and the last two places reuse the
// third batter stat's.
constexpr Id StatNames[] = {Id::Card_Status_Batter_1,  Id::Card_Status_Batter_1,  Id::Card_Status_Batter_2,
                            Id::Card_Status_Batter_3,  Id::Card_Status_Batter_4,  Id::Card_Status_Batter_5,
                            Id::Card_Status_Pitcher_1, Id::Card_Status_Pitcher_2, Id::Card_Status_Pitcher_3,
                            Id::Card_Status_Pitcher_4, Id::Card_Status_Batter_3,  Id::Card_Status_Batter_3};
// Places 0 and 1 share a name, so from 1 on the place equals the number in the id's name.
constexpr Id PitchNames[] = {Id::Card_Pitch_1,  Id::Card_Pitch_1, Id::Card_Pitch_2,  Id::Card_Pitch_3,
                             Id::Card_Pitch_4,  Id::Card_Pitch_5, Id::Card_Pitch_6,  Id::Card_Pitch_7,
                             Id::Card_Pitch_8,  Id::Card_Pitch_9, Id::Card_Pitch_10, Id::Card_Pitch_11,
                             Id::Card_Pitch_12, Id::Card_Pitch_13};

// The sign is tested before the cast to size_t, so callers may pass a negative place to get the
// fallback.
std::string TextAt(std::span<const Id> ids, int place, Id otherwise) {
  return TextOf(place >= 0 && size_t(place) < ids.size() ? ids[place] : otherwise);
}

// Style 3 with "Card_Batter_Type_{0}" gives "Card_Batter_Type_3", which is then parsed as an
// enumerator's name. Renaming those enumerators would therefore break the look-up at run time, not
// in the build.
std::string StyleName(std::string_view pattern, int style, Id otherwise) {
  const std::string name = Format(pattern, style);
  Id id = otherwise;
  if (!FromText(name, id)) Log::Error("Enum Parse Fail " + name);
  return TextOf(id);
}

// A span's largest unit of days, hours and minutes, and the one below it.
struct TwoUnits {
  // The smaller number is padded to two digits: 2 days and 5 hours give "2d 05h".
  std::string Both() const { return Format("{0}{1} {2:D2}{3}", large, TextOf(largeUnit), small, TextOf(smallUnit)); }
  std::string WithoutZero() const { return small >= 1 ? Both() : Format("{0}{1}", large, TextOf(largeUnit)); }
  bool IsBelowAnHour() const { return largeUnit == Id::Common_Time_M; }

  // UnitsOf fills these by position, so their order matters.
  int64_t large;
  Id largeUnit;
  int small;
  Id smallUnit;
};

// Tests the units from the largest down. 2 days, 5 hours and 40 minutes become 2 and 5: the
// minutes are dropped, not rounded. Under a minute the larger number is 0 and its unit is still
// minutes.
TwoUnits UnitsOf(TimeSpan span) {
  if (span.Days() >= 1) return {span.Days(), Id::Common_Time_D, span.Hours(), Id::Common_Time_H};
  if (span.Hours() >= 1) return {span.Hours(), Id::Common_Time_H, span.Minutes(), Id::Common_Time_M};
  return {span.Minutes(), Id::Common_Time_M, span.Seconds(), Id::Common_Time_S};
}

// What stands before and after a rank's number. 21st, but 11th.
std::pair<std::string, std::string> OrdinalOf(int rank) {
  constexpr Id FirstThree[] = {Id::Userprofile_1St, Id::Userprofile_2nd, Id::Userprofile_3rd};
  constexpr std::string_view Number = "{0}";
  // The tens digit decides, so 111 is a teen as well: 111 / 10 is 11, and 11 % 10 is 1.
  const bool isTeen = rank / 10 % 10 == 1;
  // 21 gives place 0, the pattern for 1st. 4 gives place 3, past the list, and 20 gives -1; both
  // fall back to the general pattern, as teens do.
  const std::string pattern = TextAt(FirstThree, isTeen ? -1 : rank % 10 - 1, Id::Userprofile_th);
  const size_t at = pattern.find(Number);
  // A pattern without the placeholder counts wholly as a label after the number.
  if (at == pattern.npos) return {"", pattern};
  return {pattern.substr(0, at), pattern.substr(at + Number.size())};
}

}  // namespace

std::string GetDefencePositionPlayer(DefencePosition position) {
  return TextAt(PositionNames, +position, Id::Card_Position);
}

std::string GetDefencePosition(DefencePosition position) {
  return TextAt(ShortPositionNames, +position, Id::Card_Position);
}

std::string GetCardPositionPlayer(PositionType position) {
  switch (position) {
    // P must be caught here, since the default would give it the pitcher's entry in PositionNames.
    case PositionType::P: return TextOf(Id::Card_Position);
    case PositionType::DH: return TextOf(Id::Card_Position_DH);
    case PositionType::SP: return TextOf(Id::Card_Position_SP);
    case PositionType::RP: return TextOf(Id::Card_Position_RP);
    // Needs PositionType and DefencePosition to share their numbers from C to RF.
    default: return GetDefencePositionPlayer(DefencePosition(position));
  }
}

std::string GetCardDefence(E_CARDSORTPOSITION position) {
  // From C on, the sort positions are numbered one higher than PositionType, hence the minus one.
  // RP and SP must lie below C, or this test would take them first.
  if (position >= E_CARDSORTPOSITION::C) return GetCardPositionPlayer(PositionType(+position - 1));
  if (position == E_CARDSORTPOSITION::RP) return TextOf(Id::Card_Position_RP);
  if (position == E_CARDSORTPOSITION::SP) return TextOf(Id::Card_Position_SP);
  Log::Error(Format("Invalid Defence {0}", position));
  return "";
}

std::string GetHandForm(ThrowHand throws) {
  return TextOf(throws == ThrowHand::Right ? Id::Card_PitcherArm_RightHandThrow : Id::Card_PitcherArm_LeftHandThrow);
}

std::string GetHandForm(ThrowHand throws, HitterPosition bats) {
  // Only Left is tested; every other batting side uses the second pair of texts.
  if (bats == HitterPosition::Left) return TextOf(throws == ThrowHand::Right ? Id::Card_UseArm_1 : Id::Card_UseArm_2);
  return TextOf(throws == ThrowHand::Right ? Id::Card_UseArm_3 : Id::Card_UseArm_4);
}

// Needs the Grade ids to follow each other in the order of Rarity: a rarity two above Normal takes
// the id two above Grade_Normal. The range is not checked.
std::string GetRarity(Rarity rarity) { return TextOf(Id::Grade_Normal + (+rarity - +Rarity::Normal)); }
std::string GetBatterStatusType(int style) { return StyleName("Card_Batter_Type_{0}", style, Id::Card_Batter_Type_1); }
std::string GetPitcherStatusType(int style) {
  return StyleName("Card_Pitcher_Type_{0}", style, Id::Card_Pitcher_Type_1);
}
std::string GetStatName(StatusType stat) { return TextAt(StatNames, +stat, Id::Card_Status_Batter_1); }
std::string GetBallTypeName(PitchingBallType type) { return GetBallTypeName(+type); }
std::string GetBallTypeName(int type) { return TextAt(PitchNames, type, Id::Card_Pitch_1); }

std::string GetBallTypeName(const Row<QuintaroTable::PitchingBall>& pitch) { return TextOf(Id(pitch->BallNameId)); }

std::string GetClass(int classId) {
  Row<QuintaroTable::Class> row = TableManager::Instance()->classTable.Get(classId);
  return TextOf(row ? Id(row->ClassNameId) : Id::Common_Unknown);
}

// Slot 0 has its own text; every other slot shares the second one.
std::string GetSkillTypeString(PlayerType playerType, int slot) {
  if (playerType == PlayerType::Batter) {
    return TextOf(slot == 0 ? Id::Card_Skill_SlotOffence : Id::Card_Skill_SlotDefenceAndRun);
  }
  return TextOf(slot == 0 ? Id::Card_Skill_SlotPitching : Id::Card_Skill_SlotBallControil);
}

std::string GetRemainTimeStr(TimeSpan span) {
  const TwoUnits units = UnitsOf(span);
  // From an hour up a zero smaller unit is left out, as in "3h"; below an hour it stays, as in "5m
  // 00s".
  return units.IsBelowAnHour() ? units.Both() : units.WithoutZero();
}

std::string GetRemainTimeStr(const Ref<RemainTime>& countdown) {
  return countdown ? GetRemainTimeStr(countdown->Time()) : "";
}

std::string GetShortTimeStr(TimeSpan span) {
  const TwoUnits units = UnitsOf(span);
  // The larger number is 0 only below a minute, where the seconds stand alone; an empty span gives
  // 0 seconds.
  return units.large >= 1 ? units.WithoutZero() : Format("{0}{1}", units.small, TextOf(units.smallUnit));
}

std::string GetSimpleTimeStr(TimeSpan span) {
  const TwoUnits units = UnitsOf(span);
  // The units are not told apart in the result: 2 hours 5 minutes and 2 minutes 5 seconds both
  // give "02:05".
  const int64_t large = units.IsBelowAnHour() ? span.ticks / TimeSpan::TicksPerMinute : units.large;
  return Format("{0:D2}:{1:D2}", large, units.small);
}

std::string GetLevel(int level) { return TextOf(Id::Common_LvDot) + ToText(level); }

std::string GetRanking(int rank) {
  // The number's part already holds whatever the pattern puts before it, so joining the two parts
  // restores the whole: "21" and "st". Below 1 the number is left out.
  return rank >= 1 ? GetRankingNumber(rank) + GetRankingLabel(rank) : GetRankingLabel(rank);
}

std::string GetRankingNumber(int rank) { return OrdinalOf(rank).first + ToText(rank); }
// Rank 0 is caught first because OrdinalOf would give it the general ending.
std::string GetRankingLabel(int rank) { return rank == 0 ? "-" : OrdinalOf(rank).second; }

}  // namespace SysMessageTableHelper

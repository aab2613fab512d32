/*
 * Builds a pitcher's card from a record and answers for its stats, its level and its pitches. The
 * constructor sets basicId, lets SetLevel pick the level's row, then fills the rest from the basic
 * row and the record. GetStat in the base class adds up the sources and calls back here for the
 * default, bot and bonus parts. A pitch id is traced to its slot, rated from velocity and angle,
 * and that rating decides which level of the pitch the card has reached.
 */
#include "model/cards/UserPitcherData.h"

#include "engine/base/Format.h"
#include "protocol/records/Player.h"
#include "tables/SysMessageTable.h"
#include "tables/TableManager.h"
#include "tables/cards/CardTables.h"
#include "tables/cards/PitchTables.h"
#include "tables/cards/Rating.h"
#include "tables/cards/StatusTables.h"
#include "tables/match/GameModifierTables.h"

namespace {

constexpr int FastballGroup = 1;

// A level's row and a bonus name them alike.
std::optional<int> PitcherStatOf(const auto& stats, StatusType stat) {
  // An empty result leaves the answer to the caller: GetDefaultStat and GetBotStat turn it into
  // 50, GetBonusStat into 0 with an error logged.
  switch (stat) {
    case StatusType::Control: return stats.Control;
    case StatusType::BallPower: return stats.BallPower;
    case StatusType::BallVelocity: return stats.BallVelocity;
    case StatusType::BallAngle: return stats.BallAngle;
    case StatusType::PitcherDefence: return stats.Defence;
    default: return std::nullopt;
  }
}

}  // namespace

UserPitcherData::UserPitcherData(const Zez::Pitcher& record) : basic(Tables().pitcherBasicTable[record.BasicId]) {
  basicId = record.BasicId;
  // Needs basicId, by which it finds the level's row, so the line above must come first.
  SetLevel(record.Level);
  TakeLooks(*basic);
  tableName = TextOf(basic->PitcherNameId);
  cardPosition = DefencePosition::P;
  positionType = PositionType(basic->PositionType);
  pitchingStyle = basic->PitchingStyle;
  TakeGrowth(record);
  // A record without a status gets a fresh one, so a new card has a bonus object to read.
  bonusStats = record.Status ? record.Status : New<Zez::PitcherStatus>();
  pitchAbleCount = record.PitchingCount;
}

UserPitcherData::UserPitcherData(const Zez::UserAndPitcher& offered)
    : UserPitcherData(static_cast<const Zez::Pitcher&>(offered)) {
  TakeOwner(offered);
}

Ref<UserPitcherData> UserPitcherData::PitcherDataCreate(const Zez::Pitcher& record) {
  const auto card = New<UserPitcherData>(record);
  card->botStatID = record.BotStatusId;
  return card;
}

void UserPitcherData::SetLevel(int newLevel) {
  // Level 0 reads the row of level 1, yet `level` keeps the 0, so the card has stats but IsOwn
  // stays false. The fields change only once the row is found.
  const auto row = Tables().pitcherTable.GetPitcher(basicId, std::max(newLevel, 1));
  if (!row) Fail(Format("Data is Null PitcherID : {0}", basicId));
  pitcher = row;
  id = row->PitcherId;
  level = newLevel;
}

Ref<UserPlayerData> UserPitcherData::Clone() const {
  const auto copy = New<UserPitcherData>(*this);
  copy->ForgetMatchAndOwner();
  copy->record = {};
  // The copied card would otherwise share its bonus object with the original, and a change to one
  // would show on both.
  copy->bonusStats = bonusStats ? New<Zez::PitcherStatus>(*bonusStats) : New<Zez::PitcherStatus>();
  return copy;
}

int UserPitcherData::GetBaseCostume() const { return basic->CostumeBasicId; }
int UserPitcherData::GetBallCountMax() const { return basic->BallCount; }

// Stats.

float UserPitcherData::ExactOvr() const {
  using enum StatusType;
  // RATED is 104, that is DEFAULT 64, BONUS 32 and EQUIP 8, so skills and match rules leave the
  // rating alone.
  auto rated = [this](StatusType stat) { return GetStat(stat, E_STATFLAG::RATED); };
  return RatingOf(
      Zez::PitcherStatus(rated(Control), rated(BallPower), rated(BallVelocity), rated(BallAngle), rated(Defence)));
}

bool UserPitcherData::IsPlayerTypeStat(StatusType stat) const {
  if (stat == StatusType::Defence) stat = StatusType::PitcherDefence;
  return Tables().pitcherBonusStatusSelectTable.IsStatusType(basic->PitcherStatusType, stat);
}

void UserPitcherData::SetBonusStatus(const Ref<Zez::PlayerStatus>& status) {
  bonusStats = status.As<Zez::PitcherStatus>();
}
Ref<Zez::PlayerStatus> UserPitcherData::GetBonusStatus() const { return bonusStats; }

int UserPitcherData::GetDefaultStat(StatusType stat) const {
  if (stat == StatusType::Throwing) return pitcher->Throwing;
  if (stat == StatusType::Agility) return pitcher->Agility;
  return PitcherStatOf(*pitcher, stat).value_or(ForeignStat);
}

int UserPitcherData::GetBotStat(StatusType stat, const BotStats& stats) const {
  const auto [control, power, velocity, angle, defence] = stats;
  // A bot row has five values and none for these two stats, so throwing borrows velocity and
  // agility borrows defence.
  if (stat == StatusType::Throwing) return velocity;
  if (stat == StatusType::Agility) return defence;
  return PitcherStatOf(Zez::PitcherStatus(control, power, velocity, angle, defence), stat).value_or(ForeignStat);
}

int UserPitcherData::GetBonusStat(StatusType stat) const {
  // Pitchers get no bonus to these two, and GetStat asks for them too, so they return 0 before the
  // error below.
  if (!bonusStats || stat == StatusType::Throwing || stat == StatusType::Agility) return 0;
  const std::optional<int> bonus = PitcherStatOf(*bonusStats, stat);
  if (!bonus) Log::Error(Format("Invalid Pitcher Stat Type {0}", stat));
  return bonus.value_or(0);
}

std::optional<UserPlayerData::LevelPrice> UserPitcherData::NextLevelPrice() const {
  // The price stands in the row of the level to be reached. With no such row the card is at its
  // highest level, which is how IsMaxLv knows.
  const auto next = Tables().pitcherTable.GetNextLevelData(id);
  if (!next) return std::nullopt;
  return LevelPrice{next->LvUpCardCount, next->LvUpGold};
}

// Pitches.

int UserPitcherData::GetBallTypeIDFromIndex(int index, bool origin) const {
  const auto slots = PitchSlotsOf(*basic);
  // An index outside the slots reads the last slot.
  const int slotId = index >= 0 && index < std::ssize(slots) ? slots[index] : slots.back();
  if (slotId < 1) return 0;
  return origin ? slotId : LevelReached(slotId);
}

int UserPitcherData::GetBallTypeIDFromOrder(int order, bool origin) const {
  int filled = 0;
  for (int slotId : PitchSlotsOf(*basic)) {
    // Empty slots are skipped without being counted: with slots 101, 0, 205, order 1 gives 205,
    // while index 1 gives 0.
    if (slotId > 0 && filled++ == order) return origin ? slotId : LevelReached(slotId);
  }
  Log::Warning(Format("NotFound BallData. PitcherID:{0} order{1}", basicId, order));
  return 0;
}

int UserPitcherData::LevelReached(int slotId) const {
  // NOSKILL leaves out skills and match rules, so a skill applied during a match can't change
  // which level of the pitch is thrown.
  const int stat = GetBallStatFromID(slotId, E_STATFLAG::NOSKILL);
  return Tables().pitchingBallTable.GetBallDataFromStat(slotId, stat)->PitchingBallId;
}

int UserPitcherData::GetPitchingBallTypeCount() const {
  return static_cast<int>(std::ranges::count_if(PitchSlotsOf(*basic), [](int slotId) { return slotId > 0; }));
}

int UserPitcherData::FindOriginBallType(const Row<QuintaroTable::PitchingBall>& ball) const {
  // Levels of one pitch share a type, which leads from any level back to the slot's id. A pitch
  // that the pitcher doesn't throw gives 0.
  for (int slotId : PitchSlotsOf(*basic)) {
    if (slotId > 0 && Tables().pitchingBallTable[slotId]->PitchingBallType == ball->PitchingBallType) return slotId;
  }
  return 0;
}

int UserPitcherData::BadBallId() const { return basic->PitchingBallId0; }

int UserPitcherData::GetBallStatFromID(int ballID, E_STATFLAG flag) const {
  // Rates the slot's pitch even when given a higher level's id, so the basic status added is the
  // first level's. GetBallStatFromIDInGame skips this step and uses the row of the id it is given.
  return ballID < 1 ? 0 : GetBallStat(FindOriginBallType(Tables().pitchingBallTable[ballID]), flag);
}

int UserPitcherData::GetBallStatFromIndex(int index) const {
  return GetBallStatFromID(GetBallTypeIDFromIndex(index, true), E_STATFLAG::ALL);
}

int UserPitcherData::GetBallStatFromIndexInGame(int index) const {
  return GetBallStatFromIDInGame(GetBallTypeIDFromIndex(index, false));
}

// A fastball lives on velocity, every other pitch on its break.
int UserPitcherData::GetBallStat(int ballID, E_STATFLAG flag) const {
  if (ballID < 1) return 0;
  using GameModifierHelper::GetFloat;
  const auto ball = Tables().pitchingBallTable[ballID];
  float velocityWeight = GetFloat(GMPitching::PitchingBallStatusMuchRatio);
  float angleWeight = GetFloat(GMPitching::PitchingBallStatusSmalllRatio);
  // With weights of 0.7 and 0.3, velocity 80 and angle 60, a fastball weighs 56 + 18 = 74 and
  // another pitch 24 + 42 = 66.
  if (ball->PitchingBallGroupType != FastballGroup) std::swap(velocityWeight, angleWeight);

  const float weighted = velocityWeight * float(GetStat(StatusType::BallVelocity, flag)) +
                         angleWeight * float(GetStat(StatusType::BallAngle, flag));
  return Trunc(weighted * GetFloat(GMPitching::PitchingBallStatusCon) - GetFloat(GMPitching::PitchingBallStatusRev) +
               float(ball->PitchingBallBasicStatus));
}

float UserPitcherData::GetBadStepFromID(int ballID) const {
  if (ballID < 1) return 0;
  using GameModifierHelper::GetFloat;
  const float stat = float(GetBallStatFromID(ballID, E_STATFLAG::ALL));
  const float sine = Sin(GetFloat(GMPitching::PitchingBallTimingBar_BadStepCon1) * stat * DegreesToRadians);
  // Cuts the scaled sine to thousandths before the last constant comes off: 0.1234 becomes 123,
  // then 0.123. A pitch that isn't in a slot has stat 0 and sine 0, which leaves just minus that
  // constant.
  const int thousandths = Trunc(sine * GetFloat(GMPitching::PitchingBallTimingBar_BadStepCon2) * 1000);
  return float(thousandths) * 0.001f - GetFloat(GMPitching::PitchingBallTimingBar_BadStepCon3);
}

float UserPitcherData::GetBadStepFromIndex(int index) const {
  return GetBadStepFromID(GetBallTypeIDFromIndex(index, false));
}

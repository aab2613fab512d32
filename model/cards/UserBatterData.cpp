/*
 * Builds a batter's card from its record and two table rows: the basic row, which stays, and the
 * level's row, which SetLevel replaces. Level stats, bot stats and bonuses are read through one
 * mapping from StatusType to field. It returns nothing for a stat that batters do not have, and
 * each caller chooses its own substitute.
 */
#include "model/cards/UserBatterData.h"

#include "engine/base/Format.h"
#include "protocol/records/Player.h"
#include "tables/SysMessageTable.h"
#include "tables/TableManager.h"
#include "tables/cards/CardTables.h"
#include "tables/cards/Rating.h"
#include "tables/cards/StatusTables.h"
#include "tables/match/GameModifierTables.h"

namespace {

// A level's row and a bonus name them alike.
std::optional<int> BatterStatOf(const auto& stats, StatusType stat) {
  switch (stat) {
    case StatusType::Power: return stats.Power;
    case StatusType::Contact: return stats.Contact;
    case StatusType::BatterDefence: return stats.Defence;
    case StatusType::Throwing: return stats.Throwing;
    case StatusType::Agility: return stats.Agility;
    default: return std::nullopt;
  }
}

}  // namespace

UserBatterData::UserBatterData(const Zez::Batter& record) : basic(Tables().batterBasicTable[record.BasicId]) {
  basicId = record.BasicId;
  // SetLevel searches by basicId, so that must be set first.
  SetLevel(record.Level);
  TakeLooks(*basic);
  tableName = TextOf(basic->BatterNameId);
  cardPosition = DefencePosition(basic->DefencePosition);
  positionType = PositionType(basic->DefencePosition);
  hitterPos = basic->HitHand == 1 ? HitterPosition::Right : HitterPosition::Left;
  hittingStance = basic->HittingStance;
  TakeGrowth(record);
  bonusStats = record.Status ? record.Status : New<Zez::BatterStatus>();
}

UserBatterData::UserBatterData(const Zez::UserAndBatter& offered)
    : UserBatterData(static_cast<const Zez::Batter&>(offered)) {
  TakeOwner(offered);
}

Ref<UserBatterData> UserBatterData::BatterDataCreate(const Zez::Batter& record) {
  const auto card = New<UserBatterData>(record);
  card->botStatID = record.BotStatusId;
  return card;
}

void UserBatterData::SetLevel(int newLevel) {
  // A card at level 0 reads the row of level 1, while its level stays 0.
  const auto row = Tables().batterTable.GetBatter(basicId, std::max(newLevel, 1));
  // This comes before the assignments, so a failed look-up leaves the card's row, id and level
  // unchanged.
  if (!row) Fail(Format("Data is Null BatterID : {0}", basicId));
  batter = row;
  id = row->BatterId;
  level = newLevel;
}

Ref<UserPlayerData> UserBatterData::Clone() const {
  const auto copy = New<UserBatterData>(*this);
  copy->ForgetMatchAndOwner();
  copy->record = {};
  copy->baseOn = {};
  copy->baseOnFlag = false;
  // The copy gets its own bonuses; sharing them would let a change to one card show on the other.
  copy->bonusStats = bonusStats ? New<Zez::BatterStatus>(*bonusStats) : New<Zez::BatterStatus>();
  return copy;
}

int UserBatterData::GetBaseCostume() const { return basic->CostumeBasicId; }

float UserBatterData::ExactOvr() const {
  using enum StatusType;
  auto rated = [this](StatusType stat) { return GetStat(stat, E_STATFLAG::RATED); };
  return RatingOf(Zez::BatterStatus(rated(Power), rated(Contact), rated(Agility), rated(Defence), rated(Throwing)));
}

bool UserBatterData::IsPlayerTypeStat(StatusType stat) const {
  // The table is asked for the batter's own kind of defence, so the general one is translated
  // first.
  if (stat == StatusType::Defence) stat = StatusType::BatterDefence;
  return Tables().batterBonusStatusSelectTable.IsStatusType(basic->BatterStatusType, stat);
}

void UserBatterData::SetBonusStatus(const Ref<Zez::PlayerStatus>& status) {
  // A status of another kind becomes null here, which GetBonusStat reads as no bonus.
  bonusStats = status.As<Zez::BatterStatus>();
}
Ref<Zez::PlayerStatus> UserBatterData::GetBonusStatus() const { return bonusStats; }

float UserBatterData::Tuning(GMHit forNormal) const {
  if (rarity < Rarity::Normal || rarity > Rarity::Legend) return 0;
  // The entries of a family must follow one another in the order of Rarity: Normal reads forNormal
  // itself, the next rarity the entry after it.
  return GameModifierHelper::GetFloat(forNormal + (+rarity - +Rarity::Normal));
}

int UserBatterData::GetDefaultStat(StatusType stat) const { return BatterStatOf(*batter, stat).value_or(ForeignStat); }

int UserBatterData::GetBotStat(StatusType stat, const BotStats& stats) const {
  // The two orders differ: BotStats has agility last, BatterStatus has it third. Mixing them up
  // would swap stats without any error.
  const auto [power, contact, defence, throwing, agility] = stats;
  return BatterStatOf(Zez::BatterStatus(power, contact, agility, defence, throwing), stat).value_or(ForeignStat);
}

int UserBatterData::GetBonusStat(StatusType stat) const {
  // A card without bonuses gives a silent 0, whereas a stat foreign to batters gives nothing, is
  // logged and then also counts as 0.
  const std::optional<int> bonus = bonusStats ? BatterStatOf(*bonusStats, stat) : 0;
  if (!bonus) Log::Error(Format("Invalid Batter Stat Type {0}", stat));
  return bonus.value_or(0);
}

std::optional<UserPlayerData::LevelPrice> UserBatterData::NextLevelPrice() const {
  // Here id is the row of the current level, as SetLevel left it. No row after it means that the
  // card cannot rise further.
  const auto next = Tables().batterTable.GetNextLevelData(id);
  if (!next) return std::nullopt;
  return LevelPrice{next->LvUpCardCount, next->LvUpGold};
}

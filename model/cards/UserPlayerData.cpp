/*
 * Holds what batters and pitchers have in common: identity, looks, skills, growth and the summing
 * of stats. A subclass constructor fills the card through TakeLooks, TakeGrowth and, for a card
 * offered by a club member, TakeOwner. GetStat then adds the sources that its flag asks for,
 * taking some from the subclass and the rest from the applied skills, the team's equipment and the
 * costume. A match leaves its traces in applySkill, ShiftStat and RuleStat, which
 * ForgetMatchAndOwner wipes from a clone. The growth checks combine the card's own counters with
 * table rows and, for promotion, the user's inventory.
 */
#include "model/cards/UserPlayerData.h"

#include "core/CommonDefine.h"
#include "engine/base/Format.h"
#include "model/account/UserData.h"
#include "model/cards/ContentsOpenChecker.h"
#include "model/team/ConfrontationTeamManager.h"
#include "model/team/UserTeamData.h"
#include "model/team/WorldLeagueData.h"
#include "protocol/records/Player.h"
#include "tables/TableManager.h"
#include "tables/cards/GrowthTables.h"
#include "tables/cards/SkillTables.h"
#include "tables/economy/UniformTables.h"
#include "tables/match/BotRosterTables.h"

namespace {

constexpr int SkillSlots = 2;
// Any slot past the first two needs this level, whatever the card.
constexpr int LevelOfFurtherSlots = 99;

struct StatEffects {
  StatusType stat;
  SkillEffectType plus, minus;
};

// Either kind of defence takes the effects of both.
constexpr auto EffectsOnStats = [] {
  using enum SkillEffectType;
  return std::to_array<StatEffects>({
      {StatusType::Power, SkEfBatter_StatusPlus_Power_Num, SkEfBatter_StatusMinus_Power_Num},
      {StatusType::Contact, SkEfBatter_StatusPlus_Contact_Num, SkEfBatter_StatusMinus_Contact_Num},
      {StatusType::Agility, SkEfBatter_StatusPlus_Agility_Num, SkEfBatter_StatusMinus_Agility_Num},
      {StatusType::Throwing, SkEfBatter_StatusPlus_Throwing_Num, SkEfBatter_StatusMinus_Throwing_Num},
      {StatusType::Control, SkEfPitcher_StatusPlus_Control_Num, SkEfPitcher_StatusMinus_Control_Num},
      {StatusType::BallPower, SkEfPitcher_StatusPlus_BallPower_Num, SkEfPitcher_StatusMinus_BallPower_Num},
      {StatusType::BallVelocity, SkEfPitcher_StatusPlus_BallVelocity_Num, SkEfPitcher_StatusMinus_BallVelocity_Num},
      {StatusType::BallAngle, SkEfPitcher_StatusPlus_BallAngle_Num, SkEfPitcher_StatusMinus_BallAngle_Num},
      {StatusType::Defence, SkEfPitcher_StatusPlus_Defence_Num, SkEfPitcher_StatusMinus_Defence_Num},
      {StatusType::Defence, SkEfBatter_StatusPlus_Defence_Num, SkEfBatter_StatusMinus_Defence_Num},
  });
}();

// An id of 0 or less means no skill and never reaches the table, so callers can pass an empty slot
// or a missing link as it is.
UserPlayerData::SkillRow SkillOf(int skillId) { return skillId > 0 ? Tables().skillTable[skillId] : nullptr; }

template <class Card, class Record>
Ref<UserPlayerData> PlainCard(int basicId, int level) {
  // Filling just these two fields sends the card through the same constructor as a real record,
  // with everything else at the record's defaults.
  Record record;
  record.BasicId = basicId;
  record.Level = level;
  return New<Card>(record);
}

}  // namespace

void StatValues::Set(StatusType stat, int value) {
  // Keeps the write inside the array. A stat out of range is logged and changes nothing.
  if (!Has(stat)) return Log::Error(Format("{0} is no stat that can have a bonus", stat));
  cells[+stat] = value;
}

Ref<UserPlayerData> UserPlayerData::Of(PlayerType type, int basicId, int level) {
  return type == PlayerType::Pitcher ? PlainCard<UserPitcherData, Zez::Pitcher>(basicId, level)
                                     : PlainCard<UserBatterData, Zez::Batter>(basicId, level);
}

void UserPlayerData::TakeGrowth(const Zez::Player& record) {
  count = record.Count;
  upgrade = record.Upgrade;
  star = record.StarGrade;
  xp = record.Xp;
  // Whoever wears one that has been taken out of the tables is in uniform.
  equippedCostume = Tables().costumeBasicTable.GetData(record.EquippedCostume) ? record.EquippedCostume : 0;
  uniqueSkillID = record.UniqueSkillId;
  UniqueSkillActive = record.IsUniqueSkillActived;
  MissionProgress = record.MissionProgress;
  // A record without a list gives two empty slots, so the slots exist even for a card that never
  // had a skill.
  playerSkillList = record.PlayerSkillIds.IsAbsent() ? std::vector(SkillSlots, 0) : record.PlayerSkillIds.ToVector();
  PlayerOpenSkills = record.PlayerOpenSkills.IsAbsent() ? PlayerOpenSkills.Empty() : record.PlayerOpenSkills;
  nickName = record.Nickname;
}

void UserPlayerData::TakeOwner(const Zez::CardOwner& owner) {
  isConfrontation = true;
  suid = owner.Suid;
  clubPositionType = owner.ClubPositionType;
  userNickname = owner.UserNickname;
  // GetEquipStat reads this team, so an offered card gets the equipment bonus of the confrontation
  // team.
  currentTeam = ConfrontationTeamManager::UserTeam();
}

// Leaves currentTeam alone, so a clone still counts its team's equipment.
void UserPlayerData::ForgetMatchAndOwner() {
  ShiftStat = RuleStat = {};
  applySkill.clear();
  isConfrontation = false;
  suid = 0;
  clubPositionType = {};
  userNickname.clear();
}

E_CARDSORTPOSITION UserPlayerData::GetCardPosition() const {
  // The sort positions of fielders run one above the defence positions. Pitchers share a single
  // defence position, so theirs comes from positionType instead.
  if (!IsPitcher()) return E_CARDSORTPOSITION(+cardPosition + 1);
  if (positionType == PositionType::SP) return E_CARDSORTPOSITION::SP;
  if (positionType == PositionType::RP) return E_CARDSORTPOSITION::RP;
  Log::Error(Format("Invalid Defence {0}", cardPosition));
  return E_CARDSORTPOSITION::MAX;
}

bool UserPlayerData::IsDispatching() const {
  // Compares basicId and not the object, so a clone of a card that is away counts as away too.
  return std::ranges::any_of(UserData::Instance()->worldLeagueList,
                             [this](const Ref<WorldLeagueData>& league) { return league->Holds(basicId); });
}

Ref<UserPlayerData> UserPlayerData::CloneInBaseCostume() const {
  const Ref<UserPlayerData> copy = Clone();
  // Changes the copy's stats as well as its looks, because GetEquipStat reads the costume.
  copy->equippedCostume = GetBaseCostume();
  return copy;
}

std::string UserPlayerData::bodyModel() const {
  if (!hasOnePieceBody) return firstBodyModel;
  if (WearsPlainBody()) return secondBodyModel;
  const auto costume = Tables().costumeBasicTable.GetData(equippedCostume);
  // A costume that the table doesn't have falls back to the first body, not to the plain one.
  return costume ? std::string(costume->CostumeResource) : firstBodyModel;
}

// Stats.

int UserPlayerData::GetStat(StatusType stat, E_STATFLAG flag) const {
  // Comes before any source is read, because RuleStat, the costume rows and the subclasses know
  // only the two specific kinds of defence.
  if (stat == StatusType::Defence) stat = IsPitcher() ? StatusType::PitcherDefence : StatusType::BatterDefence;
  auto counts = [flag](E_STATFLAG source) { return (+flag & +source) != 0; };

  // Added before the bot branch, so skills and match rules count for a computer's card too.
  int sum = counts(E_STATFLAG::SKILL) ? GetSkillStat(stat) + RuleStat[stat] : 0;
  if (botStatID > 0) {
    const auto row = Tables().botStatusTable[botStatID];
    // A bot row that can't be found gives five zeros.
    const BotStats stats =
        row ? BotStats{row->Status16, row->Status27, row->Status38, row->Status49, row->Status510} : BotStats{};
    // Returns here, so equipment, costume and bonus never reach a computer's card.
    return sum + (counts(E_STATFLAG::DEFAULT) ? GetBotStat(stat, stats) : 0);
  }
  if (counts(E_STATFLAG::DEFAULT)) sum += GetDefaultStat(stat);
  if (counts(E_STATFLAG::EQUIP)) sum += GetEquipStat(stat);
  if (counts(E_STATFLAG::BONUS)) sum += GetBonusStat(stat);
  return sum;
}

int UserPlayerData::GetSkillStat(StatusType stat) const {
  // Undoes what GetStat did, since the effects are listed under plain Defence.
  if (stat == StatusType::BatterDefence || stat == StatusType::PitcherDefence) stat = StatusType::Defence;
  float sum = 0;
  for (const StatEffects& effects : EffectsOnStats) {
    // Goes through the whole list, because Defence stands in it twice. Fractions are kept until
    // the end: 2.5 from one row and 1.5 from the other make 4, where cutting each first would give
    // 3.
    if (effects.stat == stat) sum = sum + GetSkillStat(effects.plus) - GetSkillStat(effects.minus);
  }
  return Trunc(sum);
}

float UserPlayerData::GetSkillStat(SkillEffectType effect) const {
  float sum = 0;
  // A skill that is in the list twice counts twice.
  for (const Ref<InGameSkill>& applied : applySkill) {
    for (const auto& row : Tables().skillEffectTable.GetSkillEffects(applied->skill->SkillEffectId)) {
      if (row->SkillEffectTypeEnumId == effect) sum += row->Value;
    }
  }
  return sum;
}

int UserPlayerData::GetEquipStat(StatusType stat) const {
  // The team is held weakly, and without one the equipment adds 0.
  int sum = currentTeam ? currentTeam->GetEquipmentStat(stat) : 0;
  const auto costume = equippedCostume != 0 ? Tables().costumeBasicTable.GetData(equippedCostume) : nullptr;
  if (!costume) return sum;
  for (const auto& row : Tables().costumeStatusTable.GetData(costume->CostumeStatusId)) {
    if (row->StatusType == +stat) sum += row->Value;
  }
  return sum;
}

// Skills.

UserPlayerData::SkillRow UserPlayerData::GetUniqueSkill() const {
  // An id alone isn't enough: a unique skill that hasn't been activated reads as absent.
  return UniqueSkillActive ? SkillOf(uniqueSkillID) : nullptr;
}

UserPlayerData::SkillRow UserPlayerData::GetActiveSkillFromSlot(int slotIdx) const {
  return slotIdx >= 0 && slotIdx < std::ssize(playerSkillList) ? SkillOf(playerSkillList[slotIdx]) : nullptr;
}

std::vector<UserPlayerData::SkillRow> UserPlayerData::GetActiveSkillList() const {
  std::vector<SkillRow> skills;
  for (int skillId : playerSkillList) {
    // Empty slots drop out, so a place in the result is no slot number: slots 0 and 7 give one
    // skill, at place 0. Use GetActiveSkillFromSlot to ask by slot.
    if (SkillRow skill = SkillOf(skillId)) skills.push_back(skill);
  }
  return skills;
}

std::vector<UserPlayerData::SkillRow> UserPlayerData::GetAllSkillList() const {
  std::vector<SkillRow> skills = GetActiveSkillList();
  if (SkillRow unique = GetUniqueSkill()) skills.insert(skills.begin(), unique);
  return skills;
}

bool UserPlayerData::IsUniqueSkillOpenAbleLv() const {
  return level >= ContentsOpenChecker::GetContentsOpenLv(E_CONTENTS_OPEN_TYPE::ABILITYSKILL, *this);
}

UserPlayerData::SkillRow UserPlayerData::GetNextUniqueSkill() const {
  const SkillRow unique = GetUniqueSkill();
  // The last level has no link to follow, and SkillOf turns that into an absent row.
  return unique ? SkillOf(unique->AbilityLevelUpLink) : nullptr;
}

bool UserPlayerData::AbilityLvUpAble() const {
  const SkillRow next = GetNextUniqueSkill();
  // The mission count comes from the next level's row, not from the current one.
  return next && MissionProgress >= next->AbilityLevelUpMissionCount;
}

bool UserPlayerData::SkillSlotActiveCheck(int slotIdx) const {
  const bool isUsual = slotIdx >= 0 && slotIdx < SkillSlots;
  if (level < (isUsual ? ContentsOpenChecker::GetActiveSkillSlotOpenLevel(*this, slotIdx) : LevelOfFurtherSlots)) {
    return false;
  }
  // A slot beyond the end of the list counts as empty: with two entries, slot 2 passes at level
  // 99.
  return slotIdx >= std::ssize(playerSkillList) || playerSkillList.at(slotIdx) < 1;
}

bool UserPlayerData::IsSkillDirectOpen(int slotIdx, int skillOpenCount) const {
  return std::ranges::any_of(PlayerOpenSkills, [=](const Ref<Zez::PlayerSkillOpen>& open) {
    return open->SlotIdx == slotIdx && open->SkillOpenCount == skillOpenCount;
  });
}

void UserPlayerData::RemoveSkills() {
  // GetUniqueSkill finds nothing for id 0, even while UniqueSkillActive stays true.
  uniqueSkillID = 0;
  playerSkillList.assign(SkillSlots, 0);
}

// Growth.

bool UserPlayerData::IsUpgradeStat(int upgrade, int level) {
  // `upgrade` picks the level at which the next upgrade is due. If entry 1 were 20, a card with
  // upgrade 1 would be held at level 20 but not at 19. Past the last entry nothing is due.
  return upgrade < std::ssize(CommonDefine::TrascendLv) && level >= CommonDefine::TrascendLv.at(upgrade);
}

bool UserPlayerData::NextLevelUpCardAble() const {
  // IsMaxLv must be asked before the price, since NextLevelUpNeedCard throws when there is no next
  // level. Gold isn't checked here, only copies.
  return IsOwn() && !IsMaxLv() && !IsUpgradeStat() && count >= NextLevelUpNeedCard();
}

bool UserPlayerData::PromoteAbleCheck(bool countCheck) const {
  if (!IsOwn() || upgrade < Tables().contentsOpenTable.GetContentsOpenUpgrade(E_CONTENTS_OPEN_TYPE::PROMOTE, rarity)) {
    return false;
  }
  const auto promotion = Tables().promoteTable.GetData(+rarity, star + 1);
  // Without countCheck it is enough that a row for the next star exists. The star piece is looked
  // up only after that row is found.
  if (!promotion || !countCheck) return bool(promotion);
  const auto piece = Tables().starPieceTable.GetStarPiece(positionType, star + 1);
  return UserData::Instance()->GetInventoryItemCount(Zez::ItemType::StarPiece, piece->BasicId) >= promotion->PieceCount;
}

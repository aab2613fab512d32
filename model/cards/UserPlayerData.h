// Not called by the game: IsSkillDirectOpen.
// A player card: one batter or pitcher of a team, with how far it has grown, its skills and its stats.
#pragma once

#include <array>
#include <string>
#include <vector>

#include "model/cards/InGameSkill.h"
#include "protocol/core/ClubEnums.h"
#include "tables/CardEnums.h"

class UserTeamData;

namespace Zez {
struct CardOwner;
struct Player;
struct PlayerSkillOpen;
struct PlayerStatus;
}  // namespace Zez

// The sources that a stat is summed from. SHIFT and SYNERGY add nothing. Ratings and card screens read RATED, the match
// reads ALL.
ENUM(E_STATFLAG, int32_t, NONE = 0, SKILL = 2, SHIFT = 4, EQUIP = 8, SYNERGY = 16, BONUS = 32, DEFAULT = 64, BASE = 96,
     RATED = 104, NOSKILL = 124, ALL = 126)

// A number for each kind of stat. `Defence` is no kind of its own: it reads 0 and takes nothing.
class StatValues {
 public:
  int operator[](StatusType stat) const { return Has(stat) ? cells[+stat] : 0; }
  void Set(StatusType stat, int value);

 private:
  static bool Has(StatusType stat) { return stat >= StatusType::None && stat < StatusType::Max; }

  std::array<int, static_cast<size_t>(StatusType::Max)> cells{};
};

class UserPlayerData : public Object {
 public:
  using SkillRow = Row<QuintaroTable::Skill>;

  // With nothing but its level: no copies, skills, bonus, costume, team or stamina.
  static Ref<UserPlayerData> Of(PlayerType type, int basicId, int level = 1);

  // Who it is.
  const std::string& name() const { return nickName.empty() ? tableName : nickName; }
  PlayerType GetPlayerType() const { return IsPitcher() ? PlayerType::Pitcher : PlayerType::Batter; }
  bool IsPitcher() const { return cardPosition == DefencePosition::P; }
  E_CARDSORTPOSITION GetCardPosition() const;
  virtual bool NoneMatchPosion(DefencePosition deckPos) const { return false; }
  bool IsOwn() const { return level > 0; }
  // Away in a world league, or back from it and not yet collected.
  bool IsDispatching() const;

  // What its figure is made of. A one-piece player has a second, plain body for when no costume is worn.
  const std::string& bodyType() const { return WearsPlainBody() ? secondBodyType : firstBodyType; }
  std::string bodyModel() const;
  bool oneBody() const { return hasOnePieceBody && equippedCostume != 0; }
  std::string head() const { return WearsPlainBody() ? headResource + "_Uniform" : headResource; }
  virtual int GetBaseCostume() const = 0;

  // Stats. `Defence` stands for the card's own kind of defence.
  int GetStat(StatusType stat, E_STATFLAG flag = E_STATFLAG::ALL) const;
  int OVR() const { return Trunc(ExactOvr()); }
  // As teams add it up.
  virtual float ExactOvr() const = 0;
  virtual bool IsPlayerTypeStat(StatusType stat) const = 0;
  // One of the other kind of player leaves the card without a bonus.
  virtual void SetBonusStatus(const Ref<Zez::PlayerStatus>& status) = 0;
  virtual Ref<Zez::PlayerStatus> GetBonusStatus() const = 0;

  // Skills. What is not there is absent, or left out of the list.
  SkillRow GetUniqueSkill() const;
  SkillRow GetActiveSkillFromSlot(int slotIdx) const;
  std::vector<SkillRow> GetActiveSkillList() const;
  std::vector<SkillRow> GetAllSkillList() const;  // The unique skill first.
  bool IsUniqueSkillOpenAbleLv() const;
  bool IsAbilityActiveAble() const { return !UniqueSkillActive && IsUniqueSkillOpenAbleLv(); }
  // The row of the unique skill's next level, which also names the mission that leads there.
  SkillRow GetNextUniqueSkill() const;
  bool AbilityLvUpAble() const;
  // The slot is open and empty.
  bool SkillSlotActiveCheck(int slotIdx) const;
  bool IsSkillDirectOpen(int slotIdx, int skillOpenCount) const;
  void RemoveSkills();
  // The sum of that effect over the applied skills.
  float GetSkillStat(SkillEffectType effect) const;

  // Growth. A card below level 1 is not owned, and shows the stats of level 1.
  virtual void SetLevel(int newLevel) = 0;
  bool IsMaxLv() const { return !NextLevelPrice(); }
  // At that level the next upgrade is due, and must come before another level.
  static bool IsUpgradeStat(int upgrade, int level);
  bool IsUpgradeStat() const { return IsUpgradeStat(upgrade, level); }
  int NextLevelUpNeedCard() const { return NextLevelPrice().value().cards; }
  int NextLevelUpNeedMoney() const { return NextLevelPrice().value().gold; }
  bool NextLevelUpCardAble() const;
  bool PromoteAbleCheck(bool countCheck) const;

  // Without what a match has left on it, and without its owner in a club. It shares PlayerOpenSkills.
  virtual Ref<UserPlayerData> Clone() const = 0;
  Ref<UserPlayerData> CloneInBaseCostume() const;

  // From the tables.
  int basicId = 0;
  int id = 0;  // Of its level's row.
  std::string tableName, playerTexture, skin;
  Rarity rarity = Rarity::Normal;
  ThrowHand throwHand{};
  DefencePosition cardPosition{};  // P for every pitcher,
  PositionType positionType{};     // who is SP or RP here.
  int backNumber = 0, getClass = 0, hittingStance = 0, pitchingStyle = 0;

  // From the server.
  int level = 0;  // Changed by SetLevel.
  int count = 0;  // The copies that are left for levels.
  int upgrade = 0, star = 0, xp = 0, equippedCostume = 0;
  int uniqueSkillID = 0, MissionProgress = 0;
  bool UniqueSkillActive = false;
  std::vector<int> playerSkillList;  // By slot; 0 is empty.
  List<Ref<Zez::PlayerSkillOpen>> PlayerOpenSkills;
  std::string nickName;
  int botStatID = 0;  // A computer's card takes its stats from that row of BotStatus, and from skills.

  // Of a card that a member offers to the club league.
  bool isConfrontation = false;
  int64_t suid = 0;
  Zez::ClubPositionType clubPositionType{};
  std::string userNickname;

  Weak<UserTeamData> currentTeam;  // Whose uniform it wears.

  // Of one match.
  StatValues ShiftStat;
  StatValues RuleStat;  // What the match's rules add. It counts as a skill does.
  std::vector<Ref<InGameSkill>> applySkill;

 protected:
  static constexpr int ForeignStat = 50;  // A batter's control, a pitcher's power.
  using BotStats = std::array<int, 5>;

  struct LevelPrice {
    int cards, gold;
  };

  // Those columns are named alike for batters and pitchers.
  template <class Basic>
  void TakeLooks(const Basic& basic);
  void TakeGrowth(const Zez::Player& record);
  void TakeOwner(const Zez::CardOwner& owner);
  void ForgetMatchAndOwner();

  virtual int GetDefaultStat(StatusType stat) const = 0;
  virtual int GetBotStat(StatusType stat, const BotStats& stats) const = 0;
  virtual int GetBonusStat(StatusType stat) const = 0;
  virtual std::optional<LevelPrice> NextLevelPrice() const = 0;

 private:
  bool WearsPlainBody() const { return hasOnePieceBody && equippedCostume == 0; }
  int GetSkillStat(StatusType stat) const;
  int GetEquipStat(StatusType stat) const;

  std::string firstBodyType, firstBodyModel, secondBodyType, secondBodyModel, headResource;
  bool hasOnePieceBody = false;
};

template <class Basic>
void UserPlayerData::TakeLooks(const Basic& basic) {
  rarity = Rarity(basic.Rarity);
  throwHand = ThrowHand(basic.ThrowHand);
  backNumber = basic.BackNumer;
  getClass = basic.GetClass;
  playerTexture = basic.ResourceCardThumbnail;
  skin = basic.ResourceSkinColor;
  headResource = basic.ResourceHead;
  hasOnePieceBody = basic.OneBody;
  firstBodyType = basic.BodyType;
  firstBodyModel = basic.BodyModelType;
  secondBodyType = basic.BodyType2Nd;
  secondBodyModel = basic.BodyModelType2Nd;
}

// The cards: who each batter and pitcher is, and their stats at every level.
#pragma once

#include <array>

#include "core/CommonDefine.h"
#include "tables/Table.h"

namespace QuintaroTable {

struct BatterBasic {
  int32_t BatterBasicId{};
  int32_t BatterNameId{};
  int8_t Rarity{};
  int8_t BatterStatusType{};  // the style, which has a row in BatterBonusStatusSelect
  int8_t HitHand{};           // 1 stands on the first-base side of the plate: a left-handed batter
  int8_t HittingStance{};     // 0 to 2
  int8_t ThrowHand{};
  int8_t PositionType{};  // unread
  int8_t DefencePosition{};
  bool OneBody{};  // out of costume, it has the second body and the head ResourceHead + "_Uniform"
  Text BodyType;
  Text BodyModelType;
  Text BodyType2Nd;
  Text BodyModelType2Nd;
  Text ResourceHead;
  Text ResourceSkinColor;
  bool ResourceArmGuard{};
  bool ResourceFootGuard{};
  Text ResourceCardThumbnail;  // under Texture/CardThumbnail/
  int32_t AbilitySkillDrawGroupId{};
  int8_t BatterPlayerSkillOffenseGroupId{};
  int8_t BatterPlyerSkillUtilityGroupId{};
  int8_t BackNumer{};
  int32_t GetClass{};    // the trophy class from which the card can be won
  int16_t UiPosition{};  // unread
  int32_t Story{};
  int32_t CostumeBasicId{};
  bool Enable{};  // listed in the collection of those who don't own it
  FIELDS(BatterBasicId, BatterNameId, Rarity, BatterStatusType, HitHand, HittingStance, ThrowHand, PositionType,
         DefencePosition, OneBody, BodyType, BodyModelType, BodyType2Nd, BodyModelType2Nd, ResourceHead,
         ResourceSkinColor, ResourceArmGuard, ResourceFootGuard, ResourceCardThumbnail, AbilitySkillDrawGroupId,
         BatterPlayerSkillOffenseGroupId, BatterPlyerSkillUtilityGroupId, BackNumer, GetClass, UiPosition, Story,
         CostumeBasicId, Enable)
};

struct PitcherBasic {
  int32_t PitcherBasicId{};
  int32_t PitcherNameId{};
  int8_t Rarity{};
  int8_t PitcherStatusType{};  // the style, which has a row in PitcherBonusStatusSelect
  int8_t ThrowHand{};
  int8_t PitchingStyle{};  // the motion, 0 to 3
  int32_t PitchingStyleTxtId{};
  int8_t PositionType{};  // SP or RP
  int16_t BallCount{};    // stamina, in pitches
  bool OneBody{};
  Text BodyType;
  Text BodyModelType;
  Text BodyType2Nd;
  Text BodyModelType2Nd;
  Text ResourceHead;
  Text ResourceSkinColor;
  Text ResourceCardThumbnail;
  int32_t PitchingBallId0{};  // what slips out when the timing is missed
  int32_t PitchingBallId1{};
  int32_t PitchingBallId2{};
  int32_t PitchingBallId3{};
  int32_t PitchingBallId4{};
  int32_t PitchingBallId5{};
  int32_t PitchingBallId6{};
  int32_t AbilitySkillDrawGroupId{};
  int8_t PitcherPlayerSkillPitchingGroupId{};
  int8_t PitcherPlayerSkillBallGroupId{};
  int8_t BackNumer{};
  int32_t GetClass{};
  int16_t UiPosition{};
  int32_t Story{};
  int32_t CostumeBasicId{};
  bool Enable{};
  FIELDS(PitcherBasicId, PitcherNameId, Rarity, PitcherStatusType, ThrowHand, PitchingStyle, PitchingStyleTxtId,
         PositionType, BallCount, OneBody, BodyType, BodyModelType, BodyType2Nd, BodyModelType2Nd, ResourceHead,
         ResourceSkinColor, ResourceCardThumbnail, PitchingBallId0, PitchingBallId1, PitchingBallId2, PitchingBallId3,
         PitchingBallId4, PitchingBallId5, PitchingBallId6, AbilitySkillDrawGroupId, PitcherPlayerSkillPitchingGroupId,
         PitcherPlayerSkillBallGroupId, BackNumer, GetClass, UiPosition, Story, CostumeBasicId, Enable)
};

// A batter at one level. The bonus points are running totals; the costs are those of reaching this level.
struct Batter {
  int32_t BatterId{};
  int32_t BatterBasicId{};
  int8_t BatterLv{};
  int32_t Power{};
  int32_t Contact{};
  int32_t Agility{};
  int32_t Defence{};
  int32_t Throwing{};
  int16_t BonusStatusLvUp{};
  int16_t BonusStatusUpgrade{};
  int32_t LvUpCardCount{};
  int32_t LvUpGold{};
  FIELDS(BatterId, BatterBasicId, BatterLv, Power, Contact, Agility, Defence, Throwing, BonusStatusLvUp,
         BonusStatusUpgrade, LvUpCardCount, LvUpGold)
};

// The same for a pitcher.
struct Pitcher {
  int32_t PitcherId{};
  int32_t PitcherBasicId{};
  int8_t PitcherLv{};
  int32_t Control{};
  int32_t BallPower{};
  int32_t BallVelocity{};
  int32_t BallAngle{};
  int32_t Defence{};
  int32_t Throwing{};
  int32_t Agility{};
  int16_t BonusStatusLvUp{};
  int16_t BonusStatusUpgrade{};
  int32_t LvUpCardCount{};
  int32_t LvUpGold{};
  FIELDS(PitcherId, PitcherBasicId, PitcherLv, Control, BallPower, BallVelocity, BallAngle, Defence, Throwing, Agility,
         BonusStatusLvUp, BonusStatusUpgrade, LvUpCardCount, LvUpGold)
};

}  // namespace QuintaroTable

// A pitcher's slots, from 0; an empty one holds 0.
inline std::array<int, CommonDefine::OWNMAXBALLTYPE> PitchSlotsOf(const QuintaroTable::PitcherBasic& card) {
  return {card.PitchingBallId1, card.PitchingBallId2, card.PitchingBallId3,
          card.PitchingBallId4, card.PitchingBallId5, card.PitchingBallId6};
}

// The level rows of all cards of a kind. `id` is that of a level row, never a basic id.
template <class T, int32_t T::*BasicId, int8_t T::*Level>
class CardLevelTable : public DictionaryDataBase<T, int32_t> {
 public:
  Row<T> GetLevel(int basicId, int level) const { return this->First(BasicId, basicId, Level, level); }

  // Absent beyond the card's last and first level.
  Row<T> GetNextLevelData(int id) const { return Neighbour(id, 1); }
  Row<T> GetBeforeLevelData(int id) const { return Neighbour(id, -1); }

  // There must be a next level.
  int GetNextLevelNeedGold(int id) const { return GetNextLevelData(id)->LvUpGold; }
  int GetNextLevelNeedCard(int id) const { return GetNextLevelData(id)->LvUpCardCount; }

 private:
  Row<T> Neighbour(int id, int step) const {
    const Row<T> row = (*this)[id];
    return row ? GetLevel((*row).*BasicId, (*row).*Level + step) : nullptr;
  }
};

class BatterTable : public CardLevelTable<QuintaroTable::Batter, &QuintaroTable::Batter::BatterBasicId,
                                          &QuintaroTable::Batter::BatterLv> {
 public:
  Row<Record> GetBatter(int basicId, int level) const { return GetLevel(basicId, level); }
};

class PitcherTable : public CardLevelTable<QuintaroTable::Pitcher, &QuintaroTable::Pitcher::PitcherBasicId,
                                           &QuintaroTable::Pitcher::PitcherLv> {
 public:
  Row<Record> GetPitcher(int basicId, int level) const { return GetLevel(basicId, level); }
};

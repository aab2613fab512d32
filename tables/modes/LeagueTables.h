// The grades of the weekly league, the bands of the global and national rankings, and their rewards.
#pragma once

#include "protocol/core/ItemEnums.h"
#include "protocol/core/LeagueEnums.h"
#include "tables/Table.h"

namespace QuintaroTable {

struct MyLeagueGrade {
  Zez::LeagueGrade MyLeagueGradeId{};
  int32_t GradeNameId{};
  Text GradeEmblemResource;  // in Texture/RankEmblem/
  int32_t RankingRewardId1St{};
  int32_t RankingRewardId2Nd{};
  int32_t RankingRewardId3Rd{};
  int32_t RankingRewardIdTop10Per{};
  int32_t RankingRewardIdTop50Per{};
  int32_t RankingRewardIdTop100Per{};
  FIELDS(MyLeagueGradeId, GradeNameId, GradeEmblemResource, RankingRewardId1St, RankingRewardId2Nd, RankingRewardId3Rd,
         RankingRewardIdTop10Per, RankingRewardIdTop50Per, RankingRewardIdTop100Per)
};

// A grade's first row is its bonus on the gold of a match.
struct MyLeagueGradeBonus {
  int32_t MyLeagueGradeBonusId{};
  Zez::LeagueGrade MyLeagueGradeId{};
  int8_t BonusType{};        // 1 to 7, as in the texts Ranking_TierInfo_Bonus_N
  float BonusRatio{};        // percent
  int8_t BonusRatioRound{};  // decimals shown
  FIELDS(MyLeagueGradeBonusId, MyLeagueGradeId, BonusType, BonusRatio, BonusRatioRound)
};

struct MyLeagueChannel {
  Zez::LeagueGrade MyLeagueGradeId{};
  FIELDS(MyLeagueGradeId)
};

struct GlobalRanking {
  int16_t Ranking{};          // the last rank of the band
  Text GlobalEmblemResource;  // in Texture/GlobalEmblem/
  int32_t RankingRewardId{};
  FIELDS(Ranking, GlobalEmblemResource, RankingRewardId)
};

struct RankingReward {
  int32_t RankingRewardId{};
  ::Zez::ItemType ItemType{};
  int32_t BasicId{};
  int32_t Count{};
  FIELDS(RankingRewardId, ItemType, BasicId, Count)
};

struct WorldRanking {
  int16_t Ranking{};
  int32_t RankingRewardId{};
  FIELDS(Ranking, RankingRewardId)
};

}  // namespace QuintaroTable

class MyLeagueGradeTable : public ListDataBase<QuintaroTable::MyLeagueGrade> {
 public:
  Row<Record> GetLeagueGradeData(int grade) const { return First(&Record::MyLeagueGradeId, grade); }
};

class MyLeagueGradeBonusTable : public ListDataBase<QuintaroTable::MyLeagueGradeBonus> {
 public:
  List<Row<Record>> GetLeagueBonus(int grade) const { return All(&Record::MyLeagueGradeId, grade); }
  Row<Record> GetLeagueBonus(int grade, int type) const {
    return First(&Record::MyLeagueGradeId, grade, &Record::BonusType, type);
  }
};

class GlobalRankingTable : public ListDataBase<QuintaroTable::GlobalRanking> {
 public:
  // The first band that reaches this rank; absent for 0, which means unranked.
  Row<Record> FindData(int ranking) const;
};

class RankingRewardTable : public ListDataBase<QuintaroTable::RankingReward> {
 public:
  Row<Record> GetRewardFromID(int rewardId) const { return First(&Record::RankingRewardId, rewardId); }
};

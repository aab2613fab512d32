// The piece of memory: chapters of seven ninth innings, each with three missions and an article.
#pragma once

#include "protocol/core/PlayerEnums.h"
#include "tables/Table.h"

// The user bats in the bottom of the ninth, bats in its top, or fields its top and then bats.
ENUM(E_ROLE, int8_t, LASTATTACK = 1, FIRSTATTACK, LASTALL = 11)

// The numbers stand in the names of the texts StageMode_Misson_N.
ENUM(E_MISSION_TYPE, int8_t, SCOREGET = 1, FIRSTHITTER, CONTONUOUSHITS, BUNTRUN, POWERHIT, HR, TWOBASEOVERHIT,
     NOSTRIKEOUT, BREAKINGBALLHIT, FASTBALLHIT, MAXSCORE, WIN = 99)

// What fills a stage's report; 0 for nothing.
ENUM(E_REPORTVALUE, int8_t, PLAYER = 1, LEAGUE, MISSION1_SCORE = 9, SCOREAWAY, BATTER_ORDER)

// How the last stage went: without or with a home run, without or with a reliever.
ENUM(E_FINAL_ART, int8_t, NOHR = 1, HR, STARTING, RELAY, MAX)

// What fills a sentence of the final article; 0 for nothing.
ENUM(E_ARTICLE_VALUE, int8_t, PLAYER = 1, LEAGUE, FIRST_SCORE_HITTER, FIRST_HR_HITTER, STARTINGPITCHER, LAST_RELAY, MAX)

namespace QuintaroTable {

struct StageMode {
  int32_t StageModeId{};  // chapter c has 7c - 6 to 7c
  int32_t StageModeBasicId{};
  Text LogoResource;
  int32_t UniformBasicId{};
  ::Zez::BotDifficulty BotDifficulty{};
  int16_t StadiumResourceId{};
  E_ROLE UserRole{};
  int32_t StageReport{};
  E_REPORTVALUE StageReportValue{};
  int8_t BatterOrder{};  // who is at the plate, 1 to 9
  int8_t ScoreAway{};
  int8_t ScoreHome{};
  int8_t OutCount{};
  bool Runner1B{};
  bool Runner2B{};
  bool Runner3B{};
  E_MISSION_TYPE Mission1{};  // clears the stage, and the others count only with it
  int8_t Mission1Value{};
  E_MISSION_TYPE Mission2{};
  int8_t Mission2Value{};
  E_MISSION_TYPE Mission3{};
  int8_t Mission3Value{};
  int32_t StageArticleId{};
  int16_t RewardId1Star{};  // names one of the server's star rewards
  int16_t RewardId2Star{};
  int16_t RewardId3Star{};
  FIELDS(StageModeId, StageModeBasicId, LogoResource, UniformBasicId, BotDifficulty, StadiumResourceId, UserRole,
         StageReport, StageReportValue, BatterOrder, ScoreAway, ScoreHome, OutCount, Runner1B, Runner2B, Runner3B,
         Mission1, Mission1Value, Mission2, Mission2Value, Mission3, Mission3Value, StageArticleId, RewardId1Star,
         RewardId2Star, RewardId3Star)
};

// One chapter.
struct StageModeBasic {
  int32_t StageModeBasicId{};       // from 1
  int32_t StageModeChapterTitle{};  // what the chapter is played for
  int32_t StageModeChapterName{};
  int32_t StageModeChapterDesc{};
  Text Nation;
  Text StageModeBg;  // these two are unread
  Text StageModeStructure;
  int8_t OpenStar{};  // counted over all chapters
  int16_t RewardId7Star{};
  int16_t RewardId14Star{};
  int16_t RewardId21Star{};
  bool Enable{};
  FIELDS(StageModeBasicId, StageModeChapterTitle, StageModeChapterName, StageModeChapterDesc, Nation, StageModeBg,
         StageModeStructure, OpenStar, RewardId7Star, RewardId14Star, RewardId21Star, Enable)
};

struct StageArticleTitle {
  int32_t StageArticleId{};
  int32_t ArticleTitleDefault{};  // also the name of the computer's team
  Text ArticlePicDefault;         // in Texture/MemoryPic/
  int32_t ArticleTitleWin{};
  Text ArticlePicWin;
  FIELDS(StageArticleId, ArticleTitleDefault, ArticlePicDefault, ArticleTitleWin, ArticlePicWin)
};

// One way to word a sentence in the article of a chapter's last stage.
struct StageArticleFinal {
  int32_t StageArticleId{};
  bool StageState{};          // for the cleared stage
  int8_t ArticleSentence{};   // 1 to 3
  E_FINAL_ART ArticleType{};  // tells the rows of one sentence apart
  int32_t ArticleFinal{};
  E_ARTICLE_VALUE ArticleValue1{};
  E_ARTICLE_VALUE ArticleValue2{};
  FIELDS(StageArticleId, StageState, ArticleSentence, ArticleType, ArticleFinal, ArticleValue1, ArticleValue2)
};

}  // namespace QuintaroTable

class StageModeTable : public DictionaryDataBase<QuintaroTable::StageMode, int32_t> {
 public:
  List<Row<Record>> GetChapterStageList(int basicId) const { return All(&Record::StageModeBasicId, basicId); }
};

class StageArticleFinalTable : public ListDataBase<QuintaroTable::StageArticleFinal> {
 public:
  List<Row<Record>> GetArticleList(int articleId) const { return All(&Record::StageArticleId, articleId); }
};

// One slip in the tables of the economy or the modes must not get past the checker.
#include "tables/check/Checker.h"
#include "tests/support/GameTest.h"

namespace {

// One bad table and the words the checker should find for it. A further case needs only another
// entry in Slips.
struct Slip {
  // Becomes part of the test's name, so GoogleTest needs it to be unique and made of letters,
  // digits and underscores.
  const char* name;
  const char* table;
  // Stands in for the table's rows: only what is needed to get as far as the slip.
  std::string source;
  // Only a part of the complaint, enough to tell it from the others.
  const char* complaint;
};

// A sound stage, up to its role, score and missions.
const std::string Stage =
    "StageModeId,StageModeBasicId,StageArticleId,StadiumResourceId,UniformBasicId,BotDifficulty,StageReport,"
    "BatterOrder,RewardId1Star,RewardId2Star,RewardId3Star,UserRole,ScoreAway,ScoreHome,Mission1,Mission1Value,"
    "Mission2,Mission2Value,Mission3,Mission3Value\n1,1,1,1,1,Easy,Common_Yes,1,1,2,3,";
// A sound article, but for the second row of its second sentence.
const std::string Article =
    "StageArticleId,StageState,ArticleSentence,ArticleType,ArticleFinal,ArticleValue1\n"
    "7,false,1,,Common_Yes,\n7,false,2,,Common_Yes,\n7,false,3,,Common_Yes,\n7,true,1,,Common_Yes,\n"
    "7,true,3,,Common_Yes,\n7,true,2,NOHR,StageMode_ArticleDesc_Win_2,FIRST_SCORE_HITTER\n";

// Stage and Article have to stay above this array, since they are built in the order of definition
// and copied into the entries. Stage breaks off before UserRole, so an entry goes on with the
// role, the two scores and the missions with their values. In RunsThatOnlyTie the home side is
// behind 1 to 3, and 2 runs make it 3 to 3, no win. In GoalThatLosesTheGame the lead is 3 - 2 = 1,
// which is not more than the value 1.
const Slip Slips[] = {
    {"WinAsTheAwaySide", "StageMode", Stage + "FIRSTATTACK,1,2,WIN,0,HR,1,NOSTRIKEOUT,0", "WIN is never met"},
    {"RunsThatOnlyTie", "StageMode", Stage + "LASTATTACK,3,1,SCOREGET,2,HR,1,NOSTRIKEOUT,0", "the runs to score is 2"},
    {"FinalScoreBelowTheGoal", "StageMode", Stage + "LASTATTACK,3,1,SCOREGET,3,MAXSCORE,3,HR,1",
     "the final score is 3"},
    {"TwinMissions", "StageMode", Stage + "LASTATTACK,1,1,WIN,0,HR,1,HR,2", "two missions are of one kind"},
    {"SentenceWithoutAPair", "StageArticleFinal", Article + "7,true,2,RELAY,StageMode_ArticleDesc_Win_5,LAST_RELAY",
     "neither NOHR and HR"},
    {"SentenceWithAGap", "StageArticleFinal", Article + "7,true,2,HR,StageMode_ArticleDesc_Win_1,FIRST_HR_HITTER",
     "does not take 1 values"},
    {"GoalThatLosesTheGame", "SituationTrainingBasic",
     "SituationTrainingBasicId,SituationTrainingName,SituationTrainingDesc,RewardType,StadiumResourceId,UserRole,"
     "ScoreAway,ScoreHome,ClearType,ClearTypeValue\n1,Common_Yes,Common_Yes,1,1,true,3,2,ClearType_ScoreDefence,1",
     "leadOfAway > value"},
    {"LevelSkipped", "Achievement", "AchievementId,AchievementBasicId,AchievementLv,AchievementCount\n1,1,1,5\n2,1,3,9",
     "level 2 is missing"},
    {"RewardOfNoBox", "RankingReward", "RankingRewardId,ItemType,BasicId,Count\n11,RewardBox,9999,1",
     "there is no item RewardBox 9999"},
    {"ShrinkingClub", "ClubExtend", "ClubExtendId,ClubGradeId,ClubMemberMaxCount\n1,1,30\n2,1,25",
     "the member limit does not rise"},
    {"TicketWithoutAPicture", "ItemManageList", "ItemType,NameId\nPOMTicket,Common_Yes", "there is no picture"},
    {"MisspeltPicture", "ItemManageList", "ItemType,NameId,Resource\nPOMTicket,Common_Yes,Ticket_Scrapbok",
     "no picture \"Texture/CardThumbnail/Ticket_Scrapbok"},
    {"BattingWithoutPitches", "OpeningMissionPitchingBall", "OpeningMissionPitchingBallId\n", "GetMissionBallDatas"},
};

// GoogleTest finds this through the namespace of Slip, so it has to stay beside the type. Failures
// then show the name instead of raw bytes.
void PrintTo(const Slip& slip, std::ostream* out) { *out << slip.name; }

// GameTest already brings in testing::Test, so only the interface for parameters is added;
// TestWithParam would bring in a second one.
class SeasonChecksTest : public GameTest, public testing::WithParamInterface<Slip> {};

}  // namespace

TEST_P(SeasonChecksTest, Refuses) {
  GivenTable(GetParam().table, GetParam().source);
  // So few rows can draw other complaints as well, and it is enough that one of them holds the
  // expected words.
  EXPECT_THAT(Checker::RunAll(), testing::Contains(testing::HasSubstr(GetParam().complaint)));
}

// Names each test after its slip, where GoogleTest would otherwise just number them.
INSTANTIATE_TEST_SUITE_P(Slip, SeasonChecksTest, testing::ValuesIn(Slips),
                         [](const auto& slip) { return slip.param.name; });

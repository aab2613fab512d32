// The piece of memory: every stage can be won with three stars, and its article can be written.
#include "tables/AllTables.h"
#include "tables/check/Items.h"

using QuintaroTable::StageArticleFinal;
using QuintaroTable::StageArticleTitle;
using QuintaroTable::StageMode;
using QuintaroTable::StageModeBasic;

namespace {

constexpr int StagesInChapter = 7;
constexpr int StarsInChapter = 3 * StagesInChapter;
constexpr int Sentences = 3;
// A stage's result keeps this many article types, and as many players.
constexpr int StoredChoices = 2;

// Pairs a kind with its number, so that the second and third missions of a stage pass through the
// same check; the first goes to CheckMainMission.
struct Mission {
  E_MISSION_TYPE type;
  int value;
};

int RunsOfUser(const StageMode& stage) {
  return stage.UserRole == E_ROLE::FIRSTATTACK ? stage.ScoreAway : stage.ScoreHome;
}

// The opponent's runs minus the user's: at 3 to 5 with the user first at bat, 8 - 6 gives 2. A
// negative result means that the user leads.
int DeficitOf(const StageMode& stage) { return stage.ScoreAway + stage.ScoreHome - 2 * RunsOfUser(stage); }

int ScoreCap() { return int(GameModifierHelper::GetFloat(GMType::MaxScore_Basic)); }

// The server hears of a clear only if the user is ahead, so the main mission must imply the lead.
void CheckMainMission(Checker& check, const StageMode& stage) {
  const int deficit = DeficitOf(stage);
  // A home side that leads after the top of the ninth would not bat.
  REQUIRE(deficit >= 0);
  // The sum is the opponent's score. It must stay under the cap, or the user could not get ahead;
  // this also leaves the range for SCOREGET at least one value.
  REQUIRE(RunsOfUser(stage) + deficit < ScoreCap());
  if (stage.Mission1 == E_MISSION_TYPE::WIN) {
    return check.That(stage.UserRole != E_ROLE::FIRSTATTACK, "its mission decides who wins, so WIN is never met");
  }
  REQUIRE(stage.Mission1 == E_MISSION_TYPE::SCOREGET);
  check.That(stage.UserRole != E_ROLE::LASTALL, "the deficit can grow, so only WIN implies the lead");
  // With the user at 3, the opponent at 5 and a cap of 10, the goal may lie from 3 to 7: fewer
  // runs would not take the lead, more would pass the cap.
  check.InRange("the runs to score", stage.Mission1Value, deficit + 1, ScoreCap() - RunsOfUser(stage));
}

void CheckMission(Checker& check, const StageMode& stage, Mission mission) {
  SysMessageType text = SysMessageType::None;
  // The text is found by the name of its enum member, built from the mission's number, so the
  // spelling Misson has to match the member.
  check.That(FromText(Format("StageMode_Misson_{0}", +mission.type), text), Format("{0} is no mission", mission.type));
  switch (mission.type) {
    case E_MISSION_TYPE::WIN:
    case E_MISSION_TYPE::NOSTRIKEOUT: return;
    // Their texts have no number.
    case E_MISSION_TYPE::FIRSTHITTER:
    case E_MISSION_TYPE::CONTONUOUSHITS: return REQUIRE(mission.value == 1);
    case E_MISSION_TYPE::MAXSCORE: {
      // The runs that the main mission already demands. At 3 to 5, WIN needs 3 more, which puts
      // the lowest allowed final score at 6.
      const int needed = stage.Mission1 == E_MISSION_TYPE::WIN ? DeficitOf(stage) + 1 : stage.Mission1Value;
      return check.InRange("the final score", mission.value, RunsOfUser(stage) + needed, ScoreCap());
    }
    default: return REQUIRE(mission.value > 0);
  }
}

int ValuesIn(const StageArticleFinal& row) { return (+row.ArticleValue1 > 0) + (+row.ArticleValue2 > 0); }

// The one that a row of this type may name; the result stores one player with each type.
E_ARTICLE_VALUE PlayerOf(E_FINAL_ART type) {
  switch (type) {
    case E_FINAL_ART::NOHR: return E_ARTICLE_VALUE::FIRST_SCORE_HITTER;
    case E_FINAL_ART::HR: return E_ARTICLE_VALUE::FIRST_HR_HITTER;
    case E_FINAL_ART::STARTING: return E_ARTICLE_VALUE::STARTINGPITCHER;
    case E_FINAL_ART::RELAY: return E_ARTICLE_VALUE::LAST_RELAY;
    // Other types get the zero value, which ValuesIn counts as unset.
    default: return {};
  }
}

// Relies on the order of the enum: the values after LEAGUE are taken as players, so a new player
// belongs there.
List<E_ARTICLE_VALUE> PlayersIn(const StageArticleFinal& row) {
  return List<E_ARTICLE_VALUE>{row.ArticleValue1, row.ArticleValue2}.FindAll(
      [](E_ARTICLE_VALUE value) { return value > E_ARTICLE_VALUE::LEAGUE; });
}

// The writer stores a type and a player for each sentence with a choice, and the reader takes them in turn: a row that
// names more or fewer players would shift the names of the sentences after it.
void CheckSentence(Checker& check, const List<Row<StageArticleFinal>>& rows) {
  if (rows.empty()) return check.That(false, "has no row");
  // One row means no choice, so no player is stored for the sentence and the row must not name
  // one.
  if (rows.Count() == 1) return REQUIRE(PlayersIn(*rows[0]).empty());

  std::set<E_FINAL_ART> types;
  for (const Row<StageArticleFinal>& row : rows) {
    types.insert(row->ArticleType);
    // A choice is allowed only in the article after the clear.
    REQUIRE(row->StageState);
    REQUIRE(PlayersIn(*row).ToVector() == std::vector{PlayerOf(row->ArticleType)});
  }
  // The set forgets duplicates, so the number of rows is tested too: NOHR, NOHR and HR would
  // otherwise pass as a pair.
  const bool isPair = types == std::set{E_FINAL_ART::NOHR, E_FINAL_ART::HR} ||
                      types == std::set{E_FINAL_ART::STARTING, E_FINAL_ART::RELAY};
  check.That(rows.Count() == 2 && isPair, "its rows are neither NOHR and HR nor STARTING and RELAY");
}

void CheckFinalArticle(Checker& check, const List<Row<StageArticleFinal>>& article, bool isCleared) {
  int choices = 0;
  for (int sentence = 1; sentence <= Sentences; ++sentence) {
    const auto rows = article.FindAll([&](const Row<StageArticleFinal>& row) {
      return row->StageState == isCleared && row->ArticleSentence == sentence;
    });
    // The comparison adds 1 or 0, so this counts the sentences that offer a choice.
    choices += rows.Count() > 1;
    check.At(Format("sentence {0} {1} the clear", sentence, isCleared ? "after" : "before"),
             [&] { CheckSentence(check, rows); });
  }
  // At least one of the three sentences must therefore have a single row.
  REQUIRE(choices <= StoredChoices);
}

}  // namespace

TABLE_CHECK(Chapters) {
  check.Numbered(tables.stageModeBasicTable, &StageModeBasic::StageModeBasicId);
  check.Each(tables.stageModeBasicTable, [&](const StageModeBasic& chapter) {
    const int id = chapter.StageModeBasicId;
    // The list takes its n-th entry for chapter n.
    REQUIRE(!chapter.Enable || id == 1 || tables.stageModeBasicTable[id - 1]->Enable);
    // Asks for no more stars than the earlier chapters can give: 0 for chapter 1, at most 42 for
    // chapter 3.
    check.InRange("OpenStar", chapter.OpenStar, 0, StarsInChapter * (id - 1));
    for (int text : {chapter.StageModeChapterTitle, chapter.StageModeChapterName, chapter.StageModeChapterDesc}) {
      check.HasText(text);
    }
    check.HasPicture("Texture/WorldLeague/Memory", Format("{0:D2}", id));
    check.HasPicture("Texture/WorldLeague/TitleBar_WorldLeague", Format("{0:D2}", id));
    REQUIRE(chapter.RewardId7Star > 0 && chapter.RewardId14Star > 0 && chapter.RewardId21Star > 0);

    const List<Row<StageMode>> stages = tables.stageModeTable.GetChapterStageList(id);
    // Chapter 2 must end with stage 14. The last stage matters twice, as its article is the one
    // whose final sentences are tested below.
    REQUIRE(stages.Count() == StagesInChapter && stages.Last()->StageModeId == StagesInChapter * id);
    const auto article = tables.stageArticleFinalTable.GetArticleList(stages.Last()->StageArticleId);
    for (bool isCleared : {false, true}) CheckFinalArticle(check, article, isCleared);
  });
}

TABLE_CHECK(Stages) {
  check.Numbered(tables.stageModeTable, &StageMode::StageModeId);
  check.Each(tables.stageModeTable, [&](const StageMode& stage) {
    // Integer division puts stages 1 to 7 in chapter 1 and stage 8 in chapter 2.
    REQUIRE(stage.StageModeBasicId == (stage.StageModeId - 1) / StagesInChapter + 1);
    REQUIRE(tables.stageModeBasicTable[stage.StageModeBasicId] && tables.stageArticleTitleTable[stage.StageArticleId]);
    REQUIRE(tables.stadiumResourceTable.GetBasic(stage.StadiumResourceId));
    CheckOpponent(check, stage.UniformBasicId, stage.BotDifficulty);
    // The report's text must take one value if the row supplies one above 0, and none otherwise.
    check.HasTextTaking(stage.StageReport, +stage.StageReportValue > 0);
    REQUIRE(stage.UserRole == E_ROLE::LASTATTACK || stage.UserRole == E_ROLE::FIRSTATTACK ||
            stage.UserRole == E_ROLE::LASTALL);
    check.InRange("BatterOrder", stage.BatterOrder, 1, 9);
    check.InRange("OutCount", stage.OutCount, 0, 2);
    REQUIRE(stage.RewardId1Star > 0 && stage.RewardId2Star > 0 && stage.RewardId3Star > 0);

    check.That(std::set{stage.Mission1, stage.Mission2, stage.Mission3}.size() == 3, "two missions are of one kind");
    CheckMainMission(check, stage);
    CheckMission(check, stage, {stage.Mission2, stage.Mission2Value});
    CheckMission(check, stage, {stage.Mission3, stage.Mission3Value});
  });
}

TABLE_CHECK(StageArticles) {
  check.Each(tables.stageArticleTitleTable, [&](const StageArticleTitle& article) {
    check.HasTextTaking(article.ArticleTitleDefault, 0);
    check.HasTextTaking(article.ArticleTitleWin, 0);
    check.HasPicture("Texture/MemoryPic/", article.ArticlePicDefault);
    check.HasPicture("Texture/MemoryPic/", article.ArticlePicWin);
  });
  check.Each(tables.stageArticleFinalTable, [&](const StageArticleFinal& row) {
    check.InRange("ArticleSentence", row.ArticleSentence, 1, Sentences);
    // The text must take as many values as the row sets: 0, 1 or 2.
    check.HasTextTaking(row.ArticleFinal, ValuesIn(row));
  });
}

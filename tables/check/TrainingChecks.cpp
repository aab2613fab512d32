// Situation training, lessons and the opening missions.
#include "tables/AllTables.h"
#include "tables/check/Items.h"

using QuintaroTable::LessonBasic;
using QuintaroTable::LessonTeam;
using QuintaroTable::OpeningMission;
using QuintaroTable::OpeningMissionPitchingBall;
using QuintaroTable::SituationTraining;
using QuintaroTable::SituationTrainingBasic;
using QuintaroTable::StartingUniform;
using Zez::OpeningMissionType;

namespace {

constexpr int DaysInWeek = 7;
constexpr int Difficulties = 4;
constexpr int OutsInInning = 3;

// Meeting the goal must win the match as well.
void CheckGoal(Checker& check, const SituationTrainingBasic& situation) {
  const ClearType goal = ClearType(situation.ClearType);
  const int value = situation.ClearTypeValue;
  // Positive when the visitors lead. The user bats as the home side or defends as the visitors, so
  // this is the gap to close in the one case and the lead to keep in the other.
  const int leadOfAway = situation.ScoreAway - situation.ScoreHome;
  check.That(situation.UserRole == (goal != ClearType::ClearType_GetScore),
             "the user is on the wrong side for the goal");
  // One below the cap, so that the home side can still reach the winning run: with a cap of 10 the
  // visitors may have 9.
  check.InRange("ScoreAway", situation.ScoreAway, 0, GameModifierHelper::GetFloat(GMType::MaxScore_Basic) - 1);
  switch (goal) {
    // At 5 to 3 the goal must be exactly 3 runs: two to tie and one to win.
    case ClearType::ClearType_GetScore: return REQUIRE(leadOfAway >= 0 && value == leadOfAway + 1);
    case ClearType::ClearType_GetStrikeOut:
      // With 1 out, 2 strikeouts are the most that the inning still allows.
      return REQUIRE(leadOfAway > 0 && value > 0 && value <= OutsInInning - situation.OutCount);
    case ClearType::ClearType_ScoreDefence_Zero: return REQUIRE(leadOfAway > 0 && value == 0);
    // The lead must outlast the runs in the goal: a lead of 3 permits a goal of 1 or 2.
    case ClearType::ClearType_ScoreDefence: return REQUIRE(value > 0 && leadOfAway > value);
    default: return check.That(false, Format("{0} is no goal", goal));
  }
}

// Proves that the name exists and no more; the text itself is covered by EveryTextIsWritten.
void CheckTextNamed(Checker& check, const std::string& name) {
  SysMessageType text = SysMessageType::None;
  check.That(FromText(name, text), "there is no text " + name);
}

// Tests a mission that is played; the caller keeps AllClear rows out. The pitching branch returns
// early, so the lines after it hold for batting alone.
void CheckTask(Checker& check, const TableManager& tables, const OpeningMission& mission) {
  const auto type = OpeningMissionType(mission.OpeningMissionType);
  check.HasTextTaking(mission.StepTextId, 1);
  CheckTextNamed(check, Format("OpeningMission_Title{0}", mission.OpeningMissionId));
  CheckTextNamed(check, Format("OpeningMission_Explain{0}", mission.OpeningMissionId));
  REQUIRE(tables.stadiumResourceTable.Get(mission.StadiumResourceId));
  CheckItem(check, Zez::ItemType::Batter, mission.BatterBasicId);
  CheckItem(check, Zez::ItemType::Pitcher, mission.PitcherBasicId);
  check.InRange("GoalValue", mission.GoalValue, 1, 5);
  if (mission.OpeningMissionGroup == OpeningMissionGroup::Pitching) {
    REQUIRE(mission.UserRole);
    // Depends on the order of the enum: the kinds of throw must be declared between these two.
    return REQUIRE(type >= OpeningMissionType::ThrowStrike && type <= OpeningMissionType::ThrowPerfectOrCritical);
  }
  // A group other than Pitching has to be Batting here, with the role flag the other way round.
  REQUIRE(mission.OpeningMissionGroup == OpeningMissionGroup::Batting && !mission.UserRole);
  // Without a ball in its list the mission would have nothing to throw to the batter.
  REQUIRE(!tables.openingMissionPitchingBallTable.GetMissionBallDatas(mission.OpeningMissionPitchingBallId).empty());
}

}  // namespace

TABLE_CHECK(Situations) {
  const auto& situations = tables.situationTrainingBasicTable;
  REQUIRE(situations.Count() == DaysInWeek);
  check.Numbered(situations, &SituationTrainingBasic::SituationTrainingBasicId);
  check.Each(situations, [&](const SituationTrainingBasic& situation) {
    check.HasText(situation.SituationTrainingName);
    check.HasText(situation.SituationTrainingDesc);
    // Leaves out 0 and the End marker.
    check.InRange("RewardType", situation.RewardType, 1, +SituationTrainingRewardType::End - 1);
    REQUIRE(tables.stadiumResourceTable.Get(situation.StadiumResourceId));
    check.InRange("OutCount", situation.OutCount, 0, OutsInInning - 1);
    CheckGoal(check, situation);

    const auto teams = tables.situationTrainingTable.All(&SituationTraining::SituationTrainingBasicId,
                                                         situation.SituationTrainingBasicId);
    REQUIRE(teams.Count() == Difficulties);
    for (int i = 0; i < teams.Count(); ++i) {
      // The rows must already lie in order of difficulty, 1 to 4, since each is compared with the
      // one before it.
      REQUIRE(teams[i]->Difficulty == i + 1);
      if (i == 0) continue;
      // The rating must climb at each step, while the bot's difficulty may stay level.
      REQUIRE(teams[i]->TeamOvr > teams[i - 1]->TeamOvr && teams[i]->BotDifficulty >= teams[i - 1]->BotDifficulty);
      // Only neighbours are compared, so the first and the third may share a uniform.
      REQUIRE(teams[i]->UniformBasicId != teams[i - 1]->UniformBasicId);
    }
  });
  check.Unique(tables.situationTrainingTable, &SituationTraining::SituationTrainingId);
  check.Each(tables.situationTrainingTable, [&](const SituationTraining& team) {
    // Catches a team that belongs to no situation, which the loop above would not meet.
    REQUIRE(situations.GetData(team.SituationTrainingBasicId));
    CheckOpponent(check, team.UniformBasicId, team.BotDifficulty);
    check.That(!tables.startingUniformTable.First(&StartingUniform::UniformBasicId, team.UniformBasicId),
               "it may wear what the player wears");
  });
}

TABLE_CHECK(Lessons) {
  const auto& lessons = tables.lessonBasicTable;
  const auto& teams = tables.lessonTeamTable;
  check.Numbered(lessons, &LessonBasic::LessonBasicId);
  check.Rising(lessons, &LessonBasic::ClassIdLessonOpen, "ClassIdLessonOpen");
  REQUIRE(lessons[0]->ClassIdLessonOpen == 1);
  check.Each(lessons, [&](const LessonBasic& lesson) {
    REQUIRE(tables.classTable.Get(lesson.ClassIdLessonOpen));
    REQUIRE(tables.stadiumBasicTable.GetDataFromBasicID(lesson.StadiumBasicId));
    REQUIRE(tables.stadiumResourceTable.GetFromBasicID(lesson.StadiumBasicId));
    // A loss may pay no gold, but a win must pay more than a loss.
    REQUIRE(lesson.GetXpMin > 0 && lesson.GetGoldWin > lesson.GetGoldLoss && lesson.GetGoldLoss >= 0);
    const int own = teams.All(&LessonTeam::LessonBasicId, lesson.LessonBasicId).Count();
    // Ten lessons with 50 teams need 5 each. As the equal shares must fill the whole table, a team
    // of an unknown lesson fails here too.
    check.That(own > 0 && own * lessons.Count() == teams.Count(), "the lessons differ in their number of teams");
  });
  check.Unique(teams, &LessonTeam::LessonTeamId);
  check.Each(teams, [&](const LessonTeam& team) {
    // 0 means that no team has been cleared.
    REQUIRE(team.LessonTeamId > 0 && team.BotOvr > 0);
    check.HasText(team.NameId);
    CheckOpponent(check, team.UniformBasicId, team.BotDifficulty);
    check.HasPicture("Texture/WorldFlags/", team.Nation);
    REQUIRE(tables.profilePictureTable.Get(team.ProfilePictureId));
  });
}

TABLE_CHECK(OpeningMissions) {
  const auto& missions = tables.openingMissionTable;
  check.Unique(missions, &OpeningMission::OpeningMissionId);
  REQUIRE(missions.First(&OpeningMission::OpeningMissionGroup, OpeningMissionGroup::Batting));
  REQUIRE(missions.First(&OpeningMission::OpeningMissionGroup, OpeningMissionGroup::Pitching));
  // Batting and pitching need at least one mission each, this group exactly one.
  REQUIRE(missions.All(&OpeningMission::OpeningMissionGroup, OpeningMissionGroup::AllClear).Count() == 1);
  check.Each(missions, [&](const OpeningMission& mission) {
    check.HasText(mission.TitleTextId);
    // An AllClear row needs its title but has no task to test.
    if (mission.OpeningMissionGroup != OpeningMissionGroup::AllClear) CheckTask(check, tables, mission);
  });
  check.Each(tables.openingMissionPitchingBallTable, [&](const OpeningMissionPitchingBall& pitch) {
    check.InRange("StrikeZone", pitch.StrikeZone, 1, 9);
    // A beginner gets nothing faster than the real pitch.
    check.InRange("BallSpeed", pitch.BallSpeed, 80, tables.pitchingBallTable[pitch.PitchingBallId]->BallSpeed);
  });
}

#include "match/cameras/MainCamera.h"
#include "match/field/Ball.h"
#include "match/hud/UIInGame.h"
#include "match/pitch/BtnPitcher.h"
#include "match/play/DefenceManager.h"
#include "match/running/Runner.h"
#include "match/skills/InGameSkillManager.h"
#include "model/cards/UserBatterData.h"
#include "model/cards/UserPitcherData.h"
#include "model/team/BattleTeamData.h"
#include "tables/cards/SkillTables.h"
#include "tests/support/MatchTest.h"

namespace {

namespace Skills = InGameSkillManager;
using enum ApplyTimingType;
using Role = Skills::PlayerType;

// Each is of the kind with its number. When one shows, the camera cuts to shot 30.
enum TestSkill {
  ForHimself = 1,
  ForTheBattery,
  AgainstTheBatter,
  EvenChance,
  AllMatchLong,
  Secret,
  OnTheBases,
  AgainstTheirCatcher
};

class SkillsTest : public MatchTest {
 protected:
  // The user's side bats. Nobody has a skill yet.
  void Begin(const Stage::MatchSetUp& setUp = {}) {
    Enter(setUp);
    for (HomeAway side : BothSides) {
      for (const Ref<UserPlayerData>& card : Game().GetTeam(side)->AllPlayers()) {
        card->UniqueSkillActive = false;
        card->playerSkillList.clear();
        card->applySkill.clear();
      }
    }
    GivenTable("SkillBasic", R"(
SkillBasicId,SkillType,CheckTimingEnumId:ApplyTimingType,AppearConditionEnumId:AppearConditionType,AppearTimingEnumId:AppearTimingType,TargetEnumId:TargetType,TargetPositionType:PositionType,OpponentVisible,CameraId
1,ST_Batting,AT_BatterTurn,AppearC_Batter,Appear_Turn_Start,Target_Self,None,false,30
2,ST_Defense,AT_PitcherTurn,AppearC_Defender,Appear_Turn_Start,Target_OurTeam,BATTERY,true,30
3,ST_Pitching,AT_PitcherTurn,AppearC_Pitcher,Appear_PitcherWindUp,Target_OpponentTeam,CURRENTBATTER,true,30
4,ST_Defense,AT_DefenceRunningTurn,AppearC_Defender,Appear_DefenceTurn_Move,Target_Self,None,true,30
5,ST_Defense,AT_IngameStart,AppearC_Defender,Appear_DefenceTurn_Move,Target_OurTeam,OF,true,30
6,ST_Pitching,AT_PitcherTurn,AppearC_Pitcher,Appear_Turn_Start,Target_Self,None,false,30
7,ST_BaseRunning,AT_BatterTurn,AppearC_Batter,Appear_DefenceTurn_BaseRun,Target_Self,None,true,30
8,ST_Batting,AT_BatterTurn,AppearC_Batter,Appear_Turn_Start,Target_OpponentTeam,C,true,30
)");
    GivenTable("Skill",
               "SkillId,SkillBasicId,OperationProbability\n1,1,0\n2,2,0\n3,3,0\n4,4,50\n5,5,0\n6,6,0\n7,7,0\n8,8,0\n");
  }

  static std::vector<int> AppliedTo(const Ref<UserPlayerData>& card) {
    std::vector<int> ids;
    for (const Ref<InGameSkill>& applied : card->applySkill) ids.push_back(applied->skill->SkillId);
    return ids;
  }

  static bool Shows(AppearTimingType timing) {
    Cameras().CameraSet(VirCamType::Hitter_Stand);
    Skills::SkillDisplay(timing);
    return Cameras().CurrentVirtualCamId == VirCamType(30);
  }

  static Ref<UserPlayerData> At(DefencePosition position) { return Game().GetFielder(position); }
};

using testing::ElementsAre;
using testing::IsEmpty;
using Passed = ZezBattleCommon::ApplySkill;

TEST_F(SkillsTest, ATurnsSkillsLieOnTheirTargetsUntilThatTurnEnds) {
  Begin();
  Game().GetNowHitter()->playerSkillList = {ForHimself, AgainstTheBatter, AgainstTheirCatcher};
  Game().GetNowPitcher()->playerSkillList = {AgainstTheBatter};
  At(DefencePosition::C)->playerSkillList = {ForTheBattery};

  EXPECT_THAT(Skills::CheckSkill(AT_PitcherTurn, false),
              ElementsAre(Passed{ForTheBattery, +Role::C}, Passed{AgainstTheBatter, +Role::Pitcher}));
  EXPECT_THAT(AppliedTo(Game().GetNowHitter()), IsEmpty());

  Skills::CheckSkill(AT_BatterTurn, true);
  Skills::CheckSkill(AT_PitcherTurn, true);
  EXPECT_THAT(AppliedTo(Game().GetNowHitter()), ElementsAre(ForHimself, AgainstTheBatter));
  EXPECT_THAT(AppliedTo(Game().GetNowPitcher()), ElementsAre(ForTheBattery));
  EXPECT_THAT(AppliedTo(At(DefencePosition::C)), ElementsAre(AgainstTheirCatcher, ForTheBattery));

  Skills::InitSkill(AT_PitcherTurn);
  EXPECT_THAT(AppliedTo(Game().GetNowHitter()), ElementsAre(ForHimself));
  EXPECT_THAT(AppliedTo(Game().GetNowPitcher()), IsEmpty());

  Game().GameMode = GameMode::TutorialMode;
  EXPECT_THAT(Skills::CheckSkill(AT_PitcherTurn, true), IsEmpty());
}

TEST_F(SkillsTest, ThoseOfTheWholeMatchAreAppliedOnceInTheirOwnersRole) {
  Begin();
  At(DefencePosition::SS)->playerSkillList = {AllMatchLong};
  Skills::CheckSkill(AT_IngameStart, true);
  Skills::CheckSkill(AT_IngameStart, true);
  EXPECT_THAT(AppliedTo(At(DefencePosition::SS)), IsEmpty());
  ASSERT_THAT(AppliedTo(At(DefencePosition::RF)), ElementsAre(AllMatchLong));
  EXPECT_EQ(At(DefencePosition::RF)->applySkill[0]->masterType, Role::SS);
}

TEST_F(SkillsTest, ChancesInTheFieldAreDrawnFromTheSharedListInTheFieldersOrder) {
  Begin();
  for (auto position : {DefencePosition::B2, DefencePosition::B3, DefencePosition::CF})
    At(position)->playerSkillList = {EvenChance};
  Game().InitRandomValue({INT32_MAX - 9, 0, 0, 0});
  EXPECT_THAT(Skills::CheckSkill(AT_DefenceRunningTurn, true),
              ElementsAre(Passed{EvenChance, +Role::B2}, Passed{EvenChance, +Role::CF}));
  EXPECT_EQ(Count().m_RandomValueCnt, 3u);
}

TEST_F(SkillsTest, OneShowsAtItsMomentUnlessItIsTheOtherSidesSecret) {
  using enum AppearTimingType;
  Begin();
  Game().GetNowPitcher()->playerSkillList = {Secret, AgainstTheBatter};
  Skills::CheckSkill(AT_PitcherTurn, true);
  EXPECT_FALSE(Shows(Appear_Turn_Start));
  EXPECT_TRUE(Shows(Appear_PitcherWindUp));

  Game().GetNowHitter()->playerSkillList = {ForHimself, OnTheBases};
  Skills::CheckSkill(AT_BatterTurn, true);
  EXPECT_TRUE(Shows(Appear_Turn_Start));
  EXPECT_TRUE(Shows(Appear_DefenceTurn_BaseRun));
  Defence().m_status = DefenceManager::Status::Steal;
  EXPECT_FALSE(Shows(Appear_DefenceTurn_BaseRun));
}

TEST_F(SkillsTest, CloseUpsOfAbilitiesAreOverBeforeAPitchMayCome) {
  constexpr int ArenaRoar = 11551, CrowdFavorite = 16251;  // Both with a runner on base.
  const auto isClose = [] { return Cameras().CurrentVirtualCamId > VirCamType::Effect_Simulation; };
  for (const HomeAway side : BothSides) {
    Stage::EnterMatch({.mySide = side, .first = true, .prepare = [](BattleTeamData& mine, BattleTeamData& other) {
                         for (BattleTeamData* team : {&mine, &other}) {
                           for (const Ref<UserPlayerData>& card : team->AllPlayers()) {
                             card->uniqueSkillID = card->IsPitcher() ? CrowdFavorite : ArenaRoar;
                             card->UniqueSkillActive = true;
                           }
                         }
                       }});
    Stage::RunUntil("the close-up", isClose);
    Stage::RunUntil("its end", [&] { return !isClose(); });
    EXPECT_TRUE(Stage::IsTurnOpen());
    EXPECT_FALSE(Hud().btnPitcher->object->IsShown());
    EXPECT_EQ(Cameras().CurrentVirtualCamId,
              side == HomeAway::Away ? VirCamType::Hitter_Stand : VirCamType::Pitcher_Base_Right);
    for (int frame = 0; frame < 100; ++frame, RunFrames()) ASSERT_FALSE(isClose());
  }
}

TEST_F(SkillsTest, ConditionsAreSeenFromTheOwnersSide) {
  using enum ApplyConditionType;
  Begin({.first = true, .third = true, .outs = 1});
  Count().m_strikeCount = 2;
  Count().m_ballCount = 1;
  Game().AddScore(2);
  Game().GetNowHitter()->hitterPos = HitterPosition::Right;
  BallInPlay().SetBall({BallLaunch::Kind::Batted, 90, 27, 30, {0, 1, 0}});
  const Skills::SkillOwner batter{Game().GetNowHitter(), HomeAway::Away, Role::Batter};
  const Skills::SkillOwner pitcher{Game().GetNowPitcher(), HomeAway::Home, Role::Pitcher};
  const Skills::SkillOwner onFirst{Runners().Last().batter, HomeAway::Away, Role::Runner};
  const struct {
    const Skills::SkillOwner& owner;
    ApplyConditionType condition;
    int value;
    bool holds;
  } cases[] = {{batter, AC_nStrike_From, 2, true},       {batter, AC_nStrike_Until, 1, false},
               {batter, AC_FullCount, 0, false},         {batter, AC_nPointOverWinning, 2, true},
               {batter, AC_nPointOverWinning, 3, false}, {pitcher, AC_nPointOverLosing, 2, true},
               {batter, AC_NoLosePoint, 0, true},        {pitcher, AC_NoLosePoint, 0, false},
               {pitcher, AC_LeftBatter, 0, true},        {pitcher, AC_nBaseSetRunner, 3, true},
               {pitcher, AC_nBaseSetRunner, 2, false},   {onFirst, AC_nBaseRunner, 1, true},
               {onFirst, AC_nBaseRunner, 3, false},      {batter, AC_HitRunner, 0, true},
               {onFirst, AC_HitRunner, 0, false},        {onFirst, AC_HitRunner_Not, 0, true},
               {pitcher, AC_ThrowingBall, 0, false},     {pitcher, AC_DefenceFlyBall, 0, true},
               {batter, AC_OutfieldHit, 0, false},       {batter, End, 0, false}};
  for (const auto& test : cases)
    EXPECT_EQ(Skills::CheckCondition(test.owner, test.condition, test.value), test.holds)
        << ToText(test.condition) << " " << test.value;
}

}  // namespace

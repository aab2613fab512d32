/*
 * Tests the choices of the computer opponent: its pitches, swings, hits, steals and pick-offs.
 * Most of these are drawn by chance, so a test repeats one decision many times within a turn and
 * compares shares, with margins for luck. Enter sets the stage, PlayAs changes the level, and
 * NewPitch or GivenPitch provides the ball to judge. The computer remembers pitches it has seen,
 * so the order of calls matters when its swings are measured.
 */
#include <set>

#include "engine/base/Format.h"
#include "match/actors/Batter.h"
#include "match/ai/InGameAIManager.h"
#include "match/batting/HitCursor.h"
#include "match/pitch/Pitcher.h"
#include "match/pitch/StrikeZone.h"
#include "match/play/DefenceManager.h"
#include "model/account/UserData.h"
#include "model/cards/UserBatterData.h"
#include "tests/support/MatchTest.h"

namespace {

using Hitting::Outcome;

// Asks the computer many times within one turn.
class ComputerTest : public MatchTest {
 protected:
  static InGameAIManager& Ai() { return *InGame().AIManager; }
  static void PlayAs(BotDifficulty level) {
    // The level is set before Init, so that the computer is set up with it.
    Game().difficulty_AI = level;
    Ai().Init();
  }
  // Adds up what the call returns, so a yes or no gives a share and a number such as the speed
  // gives its mean. With 2000 tries a share near one half is typically off by about 0.011.
  static float ShareOf(auto happens) {
    constexpr int Tries = 2000;
    int count = 0;
    for (int i = 0; i < Tries; ++i) count += happens();
    return float(count) / Tries;
  }
  static void NewPitch() {
    InGame().BattingReady();
    Ai().AIPitchingSet();
  }
  // The user's.
  static void GivenPitch(float offCentre, PitchingTiming grade = PitchingTiming::Pitching) {
    // A whole pitch is made first, and then its place and timing are overwritten. In the other
    // order the new pitch could replace them.
    InGame().Bot_Pitching();
    ThePitch().pitchingArrive.arrivePos.x = offCentre;
    ThePitch().PitchTiming = grade;
  }
  static bool Connects() { return Ai().AIHittingSet().timing != SwingTiming::Miss; }
  static bool HitsHard() {
    const HitSpot grade = Ai().AIHittingSet().hitSpot;
    return grade == HitSpot::Perfect || grade == HitSpot::Critical;
  }
};

TEST_F(ComputerTest, OnlyTheOpponentPlaysAtTheChosenLevel) {
  Enter({.difficulty = BotDifficulty::VeryHard});
  EXPECT_EQ(Ai().GetAiDifficulty(false), BotDifficulty::VeryHard);
  // The user's own side plays at Normal whatever the opponent's level.
  EXPECT_EQ(Ai().GetAiDifficulty(true), BotDifficulty::Normal);
  // Values that name no level count as Normal, even one far outside the enum.
  for (const BotDifficulty none : {BotDifficulty::None, BotDifficulty::End, BotDifficulty(-128)}) {
    PlayAs(none);
    EXPECT_EQ(Ai().GetAiDifficulty(false), BotDifficulty::Normal);
  }
}

TEST_F(ComputerTest, ItMixesItsPitchesAndMostlyThrowsStrikes) {
  Enter();
  int last = 0;
  const float repeats = ShareOf([&] {
    // Pitches that went wrong are thrown again, so only intended choices are compared.
    do NewPitch();
    while (ThePitch().IsBadBall);
    // The exchange stores the new pitch and returns the one before, so this is true when the same
    // kind comes twice running.
    return std::exchange(last, ThePitch().ballData->PitchingBallId) == ThePitch().ballData->PitchingBallId;
  });
  EXPECT_NEAR(repeats, Tuning(GMAi::AiPitchingReselectBallKind), 0.05f);

  const float strikes = ShareOf([] { return NewPitch(), InGame().strikeZone->CheckStrikeZone(); });
  EXPECT_GT(strikes, 0.5f);
  EXPECT_LT(strikes, 0.95f);
}

TEST_F(ComputerTest, AHarderOpponentPitchesBetterAndFaster) {
  Enter();
  const auto wellThrown = [] { return NewPitch(), ThePitch().IsWellThrown(); };
  const auto lost = [] { return NewPitch(), ThePitch().IsBadBall; };
  const auto speed = [] { return NewPitch(), InGame().pitcher->BallSpeed; };
  PlayAs(BotDifficulty::VeryEasy);
  // Measured before the level changes, and read from the array afterwards: well thrown, lost,
  // speed.
  const float easy[] = {ShareOf(wellThrown), ShareOf(lost), ShareOf(speed)};
  PlayAs(BotDifficulty::VeryHard);
  EXPECT_GT(ShareOf(wellThrown), easy[0]);
  EXPECT_LT(ShareOf(lost), easy[1]);
  EXPECT_GT(ShareOf(speed), easy[2] + 3);
}

TEST_F(ComputerTest, AWellThrownFastballIsFasterIfItsGaugeStoppedForSpeed) {
  Enter();
  // Throws until the next fastball with nearly full timing that is well thrown or not, as asked.
  // Kind and timing are thus alike in both cases, and what remains is the effect on speed.
  const auto speedOfNext = [](bool wellThrown) {
    const auto fastball = InGame().pitcher->GetBallData(0);
    do NewPitch();
    while (ThePitch().ballData != fastball || ThePitch().timingRate < 0.9f || ThePitch().IsWellThrown() != wellThrown);
    return InGame().pitcher->BallSpeed;
  };
  EXPECT_GT(speedOfNext(true), speedOfNext(false));
}

TEST_F(ComputerTest, ItSwingsAtStrikesAndGetsUsedToTheSamePitch) {
  Enter({.mySide = HomeAway::Home});
  // Forgets the pitches seen so far, so each try is a first look.
  const auto atFirstSight = [] { return Ai().RepeatInit(), Ai().AISwingSet(); };
  GivenPitch(0.45f);
  const float chases = ShareOf(atFirstSight);
  GivenPitch(0.25f);
  // The order counts: contact is measured when the computer has just decided on this pitch once
  // since it last forgot.
  const float swings = ShareOf(atFirstSight), contact = ShareOf(Connects);
  EXPECT_GT(swings, chases + 0.15f);
  // Here each try decides three times on the same pitch, and the third answer counts. The last try
  // leaves all three in its memory, which the next line needs to show better contact than after
  // one.
  EXPECT_GT(ShareOf([&] { return atFirstSight(), Ai().AISwingSet(), Ai().AISwingSet(); }), swings + 0.03f);
  EXPECT_GT(ShareOf(Connects), contact + 0.03f);

  // The memory is wiped, so the better timing of the pitch is not made up for by habit.
  Ai().RepeatInit();
  GivenPitch(0.25f, PitchingTiming::Critical);
  EXPECT_LT(ShareOf(Connects), contact - 0.05f);
}

TEST_F(ComputerTest, ItsHitsGoWhereTheirTimingSays) {
  Enter({.mySide = HomeAway::Home});
  GivenPitch(0);
  for (bool rightHand : {true, false}) {
    InGame().batter->RightHand = rightHand;
    const float fouls = ShareOf([=] {
      const Outcome hit = Ai().AIHittingSet();
      if (hit.timing == SwingTiming::Miss) return false;
      // An angle of 90 is straight ahead. The sign is turned for left-handers, so a positive
      // number means the pull side for both: 110 for a right-hander and 70 for a left-hander are
      // both 20.
      const int pulled = rightHand ? hit.launch.angleX - 90 : 90 - hit.launch.angleX;
      const SwingTiming byGauge = hit.timingInt < -15  ? SwingTiming::Fast
                                  : hit.timingInt > 15 ? SwingTiming::Slow
                                                       : SwingTiming::Good;
      EXPECT_EQ(hit.timing, byGauge);
      // Exactly 15 is the border between two timings and may fall to either.
      if (std::abs(pulled) != 15) EXPECT_EQ(pulled > 15, hit.timing == SwingTiming::Fast);
      EXPECT_GT(hit.launch.speed, 10);
      // Beyond 45 degrees from the middle the ball is foul.
      return std::abs(pulled) > 45;
    });
    EXPECT_GT(fouls, 0.05f);
  }
}

TEST_F(ComputerTest, ItLiftsHighPitchesAndBeatsLowOnesDown) {
  Enter({.mySide = HomeAway::Home});
  GivenPitch(0);
  const Zone zone = InGame().strikeZone->Pitches();
  // The shares are for high, middle and low hits, in that order. A middle pitch follows them
  // strictly; one cell higher adds flies to the liners, and one cell lower adds grounders.
  const struct {
    const char* shares;
    int cellsUp;
    const char* hits;  // Flies, grounders and liners.
  } cases[] = {{"1,0,0", 0, "F"}, {"0,1,0", 0, "L"}, {"0,0,1", 0, "G"}, {"0,1,0", 1, "FL"}, {"0,1,0", -1, "GL"}};
  for (const auto& [shares, cellsUp, hits] : cases) {
    SCOPED_TRACE(hits);
    GivenTable("BotBattingAngleY",
               Format("DifficultyType:BotDifficulty,HighAngleYrate,MidAngleYrate,LowAngleYrate\nNormal,{0}\n", shares));
    ThePitch().pitchingArrive.arrivePos.y = zone.centre.y + float(cellsUp) * zone.CellSize().y;
    std::set<char> seen;
    for (int i = 0; i < 500; ++i) {
      const Outcome hit = Ai().AIHittingSet();
      // Other grades and foul balls are left out, since their rise may follow other rules.
      if (hit.hitSpot != HitSpot::Good || std::abs(hit.launch.angleX - 90) > 45) continue;
      const int rise = hit.launch.angleY;  // Where one kind ends and the next begins depends on the batter.
      if (rise < 5) seen.insert('G');
      if (rise > 10 && rise < 20) seen.insert('L');
      if (rise > 26) seen.insert('F');
    }
    // The set is sorted, so the expected letters stand in alphabetical order.
    EXPECT_EQ(std::string(seen.begin(), seen.end()), hits);
  }
}

TEST_F(ComputerTest, ANewcomerToTheLeagueIsSparedHardContact) {
  Enter({.mySide = HomeAway::Home, .difficulty = BotDifficulty::VeryHard});
  GivenPitch(0);
  // One trophy short of the limit makes the user a newcomer. Outside PVP that changes nothing, so
  // hard hits still occur until the mode is switched.
  UserData::Instance()->EasyBotTrophy = UserData::Instance()->CurrentTrophy + 1;
  EXPECT_GT(ShareOf(HitsHard), 0.02f);
  Game().GameMode = GameMode::PVP;
  EXPECT_EQ(ShareOf(HitsHard), 0);
}

TEST_F(ComputerTest, ItStealsSecondNowAndThenIfThatIsFree) {
  // The flag has to be settled anew on each call. If it stayed up after one steal, the share would
  // run towards 1.
  const auto steals = [] { return Ai().CheckAISteal(), Runners().Last().stealFlag; };
  Enter({.mySide = HomeAway::Home, .first = true, .third = true});
  const float share = ShareOf(steals);
  EXPECT_GT(share, 0.02f);
  EXPECT_LT(share, 0.12f);

  // With second base taken, the man on first has nowhere to go.
  Enter({.mySide = HomeAway::Home, .first = true, .second = true});
  EXPECT_EQ(ShareOf(steals), 0);
  Enter({.first = true});
  EXPECT_EQ(ShareOf(steals), 0) << "not for the user";

  Enter({.mySide = HomeAway::Home, .first = true});
  Game().GameMode = GameMode::ClubCooperation;
  Game().clubCooperationInGame.noRule = {ClubCooperationNoRule::StolenBase};
  EXPECT_EQ(ShareOf(steals), 0) << "the week has no steals";
}

TEST_F(ComputerTest, ItKeepsToTheRuleOfAClubMatch) {
  using enum Zez::ConfrontationType;
  Enter({.mySide = HomeAway::Home});
  Game().GameMode = GameMode::PVP;
  Game().PvPMode = E_PVPMODE::CLUB;
  for (auto rule : {None, FourSeamOnly, FourSeamNotAllowed}) {
    Game().ConfrontationType = rule;
    InGame().Bot_Pitching();
    // With no rule set this pitch is a four-seamer as well, so the ban is what makes the
    // difference.
    EXPECT_EQ(ThePitch().ballData->PitchingBallType == +PitchingBallType::FourseamFastball, rule != FourSeamNotAllowed);
  }
  for (auto rule : {PowerHit, None}) {
    Game().ConfrontationType = rule;
    // The rule changes between rounds, so the batter is entered again for the cursor to take it
    // up.
    InGame().hitCursor->EnterBatter();
    EXPECT_EQ(InGame().hitCursor->IsPowerSwingEff(), rule == PowerHit);
  }
}

TEST_F(ComputerTest, ItPicksOffButNotWithTwoOutOrOnAutoPlay) {
  const auto throwsOver = [] { return Ai().CheckAiPickOff(); };
  Enter({.first = true, .outs = 2});
  EXPECT_EQ(ShareOf(throwsOver), 0);
  Enter({.first = true, .autoPlay = true});
  EXPECT_EQ(ShareOf(throwsOver), 0);
  Enter({.first = true});
  // Stops at the first throw, so that the status read next is the one this throw has set. The
  // limit keeps the loop finite if none comes.
  for (int tries = 0; tries < 2000 && !throwsOver();) ++tries;
  EXPECT_EQ(Defence().m_status, DefenceManager::Status::PickOff);
}

}  // namespace

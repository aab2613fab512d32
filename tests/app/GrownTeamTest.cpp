// What was grown in the lobby counts in a league match, in which both sides are as the server describes them.
#include "app/scenes/LoadingManager.h"
#include "localserver/rules/Belongings.h"
#include "match/Match.h"
#include "match/actors/Batter.h"
#include "match/control/InGameController.h"
#include "match/pitch/Pitcher.h"
#include "model/cards/UserBatterData.h"
#include "model/team/UserTeamData.h"
#include "samples/match/MatchStage.h"
#include "samples/match/Onlooker.h"
#include "tests/ui/league/LeagueTest.h"
#include "ui/formations/ShiftSettingUI.h"

namespace {

constexpr int WideCoverage = 20415;  // A tenth more to aim with.

class GrownTeamTest : public LeagueTest {
 protected:
  // Looks the player up anew at each call, because a restart replaces the data it comes from.
  static Ref<UserPlayerData> Leadoff() {
    return User().team->GetPlayerData(User().team->GetCurrentDeck()->battingOrder[0]);
  }

  void GrowTheLeadoff();
  void EquipAFormation();
  void EnterAMatch();
  void LookAtTheBatter();
  void MoveTheFielders();
};

TEST_F(GrownTeamTest, LevelsAndSkillsCountAtBatAndTheFormationInTheField) {
  GrowTheLeadoff();
  EquipAFormation();
  EnterAMatch();
  // One half at bat and one in the field, whichever comes first, so both checks run once.
  for (int half = 0; half < 2; ++half) {
    Stage::RunToNextTurn();
    if (Game().IsMyAttack()) {
      LookAtTheBatter();
    } else {
      MoveTheFielders();
    }
    // With two out, the caught ball that follows ends the half and brings the other side to bat.
    Game().m_data.m_outCount = 2;
    Stage::BatBall(105, 62, 26);  // A pop-up.
  }
}

void GrownTeamTest::GrowTheLeadoff() {
  const int id = Leadoff()->basicId, contact = Leadoff()->GetStat(StatusType::Contact);
  OnServer([&](LocalServer::Call& call) {
    // The card is changed on the server only; the game learns of its level and skill when it is
    // restarted and loads them.
    Zez::Player& card = *call.account->Kept<LocalServer::Collection>()->Find(id);
    card.Level = 20;
    card.PlayerSkillIds[0] = WideCoverage;
  });
  RestartGame();
  EXPECT_GT(Leadoff()->GetStat(StatusType::Contact), contact);
}

void GrownTeamTest::EquipAFormation() {
  Tap("btn_Team");
  Tap("btn_Shift");
  // The second formation in the list, whose name is tapped again in the match by MoveTheFielders.
  Tap(Scenes::Current().FindAll<ShiftItemUI>().at(1));
  TapText("Shift Left");
  Tap("rightInfo/btn_Change");
  player.Back();
  player.Back();
}

void GrownTeamTest::EnterAMatch() {
  // This and the rule tutorial are marked as seen, so that neither stands between the taps and the
  // match.
  UserData::openingMissionPopupOpen.Set(true);
  Store::Current().SetInt("CrestmarkRuleTutorial", 1);
  Tap("btn_Crestmark");
  RunSeconds(1);
  Tap("btnPlayball");
  Onlooker::Attend()->excuses = true;
  // The controller exists before the loading is over, so both have to be waited for.
  Stage::RunUntil("a match", [] { return InGameController::Instance() && !LoadingManager::Instance()->IsLoading(); });
}

void GrownTeamTest::LookAtTheBatter() {
  const UserBatterData& batter = *Game().GetNowHitter();
  EXPECT_EQ(batter.basicId, Leadoff()->basicId);
  // Without skills the batter must have just the grown values from the lobby; what the skill adds
  // is measured separately below.
  for (const StatusType stat : {StatusType::Power, StatusType::Contact, StatusType::Agility, StatusType::Throwing})
    EXPECT_EQ(batter.GetStat(stat, E_STATFLAG::NOSKILL), Leadoff()->GetStat(stat, E_STATFLAG::NOSKILL)) << ToText(stat);
  // The radii are compared once the pitcher is winding up, when the batter is aiming.
  Stage::RunUntil("the wind-up", [] { return InGame().pitcher->IsPitching; });
  // The skill widens one radius and not the other, so a power radius of 10 would go with a hit
  // radius of 11.
  EXPECT_NEAR(InGame().batter->hitRadius / InGame().batter->hitPowerRadius, 1.1f, 0.001f);
}

void GrownTeamTest::MoveTheFielders() {
  const auto placeOf = [](DefencePosition part) { return InGame().GetDefenderObject(part)->position; };
  // Both places are noted before the formation is tapped, since only the distance moved is
  // checked, and an infielder and an outfielder must each move by more than 2.
  const Vec3 shortstop = placeOf(DefencePosition::SS), centre = placeOf(DefencePosition::CF);
  TapText("Shift Left");
  EXPECT_GT(Distance(placeOf(DefencePosition::SS), shortstop), 2);
  EXPECT_GT(Distance(placeOf(DefencePosition::CF), centre), 2);
}

}  // namespace

// The club's team on roster day, and what it plays in: by touches against the local server.
#include "app/lobby/Entries.h"
#include "localserver/features/club/Club.h"
#include "localserver/features/club/LeagueRoster.h"
#include "localserver/rules/Belongings.h"
#include "model/cards/UserPlayerData.h"
#include "model/team/ConfrontationTeamManager.h"
#include "protocol/club/ConfrontationMessages.h"
#include "samples/clubleague/SampleLeague.h"
#include "tests/support/LobbyTest.h"
#include "ui/cards/CardUI.h"
#include "ui/clubleague/ConfrontationUI.h"

using ZezGame::ProtocolId;

namespace {

// Plays roster day as a manager of a club that somebody else owns. The constructor sets up the
// league and the player's position on the server, then opens the confrontation page. From there
// the tests change the team by touches or straight in the shared ConfrontationTeamManager, and
// leave the page to have the changes sent. They compare what the phone shows with what the server
// keeps, and alter the server behind the phone's back to see how a refusal is handled.
class RosterTest : public RichLobbyTest {
 protected:
  // In a club of somebody else's.
  RosterTest() {
    GoToLeagueDay(0, 1);
    RestartGame();
    PlaySampleLeague(*server);
    // The exchange makes the player a manager and hands the position they had to the last mate, so
    // no position is lost or doubled by the swap.
    OnServer([](LocalServer::Call& call) {
      const auto club = LocalServer::ClubOf(call);
      club->Mates.Last()->Position =
          std::exchange(club->Find(call.account->Suid)->Position, Zez::ClubPositionType::Manager);
    });
    Common::EnterClub(ClubEntry::Confrontation);
    RunSeconds(1);
    Settle();
  }

  bool Shows(const char* path) const { return player.Find(path)->IsShown(); }

  static const Zez::ConfrontationDeck& Deck() { return *(*ConfrontationTeamManager::team)->Deck; }

  // Two checks are needed: one for this very card, the other for its basicId, which another card
  // may share with somebody already in the team.
  static bool IsFree(const UserPlayerData& card) {
    return ConfrontationTeamManager::GetAlreadyCaution(card.suid) == PositionType::None &&
           ConfrontationTeamManager::ChcekBasicId(card.basicId) == PositionType::None;
  }

  // Looks through the batting order until somebody else may come in, and gives the place.
  int PutInAnother() {
    for (int order = 0; order < 9; ++order) {
      Tap(Nth("batters", order));
      for (const auto& cell : player.Find("rightListParent")->GetAllBelow<CardUI>(SceneObject::Hidden::Skip)) {
        // A cell counts only if it can be touched right now, so cards scrolled out of reach are
        // passed over even when they are free.
        if (!player.CanTap(cell) || !IsFree(*cell->playerData)) continue;
        Tap(cell->object);
        Tap("rightInfoParent/ChangeBtn");
        return order;
      }
      // Nobody fitted this place, so its choice is closed before the next batter is touched.
      player.Back();
      Settle();
    }
    Fail("nobody may come in");
  }

  // As the phone will have it, whatever the server says.
  void SetTimeLeft(TimeSpan time) {
    // Works on a copy of the page's info in which only the remaining time differs, and hands it to
    // the page as if it were an answer. The server's own schedule is untouched, so the two can be
    // made to disagree.
    const auto page = player.Find<ConfrontationUI>("confrontationUI");
    const auto answer = New<ZezGame::ConfrontationInfoRes>();
    answer->Info = New<Zez::ConfrontationInfo>(page->Info());
    answer->Info->RemainTime = time;
    page->Setting(answer);
  }
};

TEST_F(RosterTest, WhatAManagerChangesIsSentOnTheWayOut) {
  EXPECT_TRUE(player.Sees("Owls Nest"));
  Tap("managementBtn");
  EXPECT_TRUE(player.Sees("Last edited by "));
  const int order = PutInAnother();
  const auto in = ConfrontationTeamManager::GetBatter(order);
  // The mark of a change must be on the place that was filled and on none of the other eight.
  for (int i = 0; i < 9; ++i) {
    const auto parts = Nth("batters", i)->Children();
    const auto effect = std::ranges::find(parts, "changeEffObj", [](const auto& part) { return part->name; });
    EXPECT_EQ((*effect)->IsShown(), i == order) << i;
  }

  Tap("btnLineUp");
  Tap(Nth("changeBatterItems", order));
  // The newcomer moves one place down the order. The remainder wraps the last place round to the
  // first: from order 8 it goes to (8 + 1) % 9 = 0.
  Tap(Nth("changeBatterItems", (order + 1) % 9));
  Tap("LineUpChangePopUpUI/btn_Change");
  // Swapping is still the phone's own affair; the request goes out once, when the player steps
  // back from the management page.
  EXPECT_EQ(TimesHeard(ProtocolId::ConfrontationLineUpChange), 0);
  player.Back();
  Settle();
  EXPECT_EQ(UI().GetPopupCount(), 1);
  EXPECT_EQ(TimesHeard(ProtocolId::ConfrontationLineUpChange), 1);

  const int64_t owner = in->Suid;
  // After a restart nothing of the phone's copy can stand in for the saved team, so the check
  // reads the server's deck.
  RestartGame();
  OnServer([&](LocalServer::Call& call) {
    const auto team = LocalServer::LeagueTeamOf(call, *LocalServer::ClubOf(call));
    EXPECT_EQ(team->Deck->BatterIds[(order + 1) % 9]->Suid, owner);
  });
}

TEST_F(RosterTest, OwnersGoByTheirNamesAsTheyWroteThem) {
  const std::string names[] = {"WWW[b]WWWWWW", "밤하늘야구단우리모두함께", "ナイターズベースボール団",
                               "月光棒球俱樂部永遠第一名"};
  for (int place = 0; place < 4; ++place) ConfrontationTeamManager::GetBatter(place)->UserNickname = names[place];
  const auto standIn = ConfrontationTeamManager::GetBatter(4);
  Deck().BatterIds[4]->Suid = standIn->Suid = 0;
  // The same player stands in the batting order and in the defence, so both entries must change.
  // Defenders are indexed from zero by position: a PositionType of 3 is found at index 2.
  Deck().DefenderIds[+standIn->PositionType - 1]->Suid = 0;
  // The deck was changed directly, so the page has to be drawn again before its names are read.
  player.Find<ConfrontationUI>("confrontationUI")->ResetUI();
  const auto expectNames = [&] {
    for (const auto& name : names) EXPECT_TRUE(player.Sees(name)) << name;
    EXPECT_TRUE(player.Sees("Stand-In"));
  };
  expectNames();
  Tap("managementBtn");
  expectNames();
}

TEST_F(RosterTest, NoPlayerStandsInTwoPlacesOfAGroup) {
  Tap("managementBtn");
  Tap("sp");
  // This place has no others in its group, so nobody is barred on their account.
  EXPECT_TRUE(ConfrontationTeamManager::basicIds->empty());
  player.Back();
  Tap(Nth("rps", 1));
  // What is barred are the players in the group's other places. With place 1 open these are places
  // 0 and 2; the one standing in place 1 is not among them.
  EXPECT_THAT(ConfrontationTeamManager::basicIds->Keys().ToVector(),
              ElementsAre(Deck().RelayPitcherIds[0]->BasicId, Deck().RelayPitcherIds[2]->BasicId));
}

TEST_F(RosterTest, WhoMayNotBuildItIsToldSoAndSeesTheLeagueAsItIs) {
  using enum Zez::ClubPositionType;
  const auto setPosition = [this](Zez::ClubPositionType position) {
    OnServer(
        [=](LocalServer::Call& call) { LocalServer::ClubOf(call)->Find(call.account->Suid)->Position = position; });
  };
  Tap("managementBtn");
  // Only the server knows of the demotion. The phone still shows a manager's page and learns
  // better from the refusal on the way out.
  setPosition(Ace);
  Tap("btnExit");
  EXPECT_TRUE(player.Sees("Only the owner and managers can do that."));
  Agree("OKBtn");
  EXPECT_EQ(UI().GetPopupCount(), 1);
  EXPECT_FALSE(Shows("managementBtn"));
  EXPECT_TRUE(Shows("notiLb"));

  setPosition(Manager);
  // The phone has to ask again, since the restored position is likewise known only to the server.
  player.Find<ConfrontationUI>("confrontationUI")->ConfrontationInfoReq();
  Settle();
  EXPECT_FALSE(Shows("notiLb"));
  // With 48 hours on the phone's clock, a day remains there after 24 have passed, so the page does
  // not close by itself and the server has to say that the phase is over.
  SetTimeLeft(TimeSpan::FromHours(48));
  Tap("managementBtn");
  LetPass(TimeSpan::FromHours(24));
  Tap("btnExit");
  EXPECT_TRUE(player.Sees("The schedule has moved on."));
  Tap("OKBtn");
  EXPECT_FALSE(Shows("rostManagement"));
  EXPECT_TRUE(Shows("confrontationLobby"));
}

TEST_F(RosterTest, ARosterThatBreaksTheRulesClosesEverything) {
  Tap("managementBtn");
  // One relay pitcher now fills two places. The server's answer to that is an error which closes
  // the page as well, not just the roster.
  Deck().RelayPitcherIds[0] = Deck().RelayPitcherIds[1];
  Tap("btnExit");
  EXPECT_TRUE(player.Sees("Something went wrong."));
  Tap("OKBtn");
  EXPECT_EQ(UI().GetPopupCount(), 0);
}

TEST_F(RosterTest, TheNextPhaseIsAskedForOnce) {
  SetTimeLeft(TimeSpan::FromSeconds(10));
  RunSeconds(4);
  // Drawing the page anew in mid-countdown must neither lose the countdown nor start a second one.
  player.Find<ConfrontationUI>("confrontationUI")->ResetUI();
  requests.clear();
  // This makes 4 + 5 = 9 of the 10 seconds, so nothing may be asked yet. Three more pass the end,
  // and one request must be enough.
  RunSeconds(5);
  EXPECT_EQ(TimesHeard(ProtocolId::ConfrontationInfo), 0);
  RunSeconds(3);
  EXPECT_EQ(TimesHeard(ProtocolId::ConfrontationInfo), 1);
}

TEST_F(RosterTest, TheTeamPutsOnAUniformThatItsManagerOwns) {
  Tap("managementBtn");
  Tap("btnUniform");
  // The uniform that the team already wears cannot be applied again, so the button is dimmed at
  // first and once more after the new one is applied.
  EXPECT_TRUE(Shows("ButtonDimObj"));
  TapText("Copper Foxes");
  Tap("btn_Apply");
  EXPECT_TRUE(Shows("ButtonDimObj"));
  EXPECT_EQ(*ConfrontationTeamManager::currentUniformId, 7);
  // The team's uniform is kept apart from the one the player wears, which must stay as it was.
  EXPECT_NE(User().EquippedUniformID, 7);
  player.Back();

  // What it has not seen go it takes for its own.
  Tap("btnUniform");
  // The uniform leaves the locker on the server alone. The phone still offers it, and the server
  // has to refuse.
  OnServer([](LocalServer::Call& call) { call.account->Kept<LocalServer::Locker>()->Uniforms.Remove(3); });
  TapText("Pinewood Badgers");
  Tap("btn_Apply");
  EXPECT_TRUE(player.Sees("Something went wrong."));
  Tap("OKBtn");
  EXPECT_EQ(UI().GetPopupCount(), 0);
  OnServer([](LocalServer::Call& call) {
    // The refused uniform must not replace the one applied before it.
    EXPECT_EQ(LocalServer::LeagueRosterOf(call, *LocalServer::ClubOf(call))->UniformId, 7);
  });
}

TEST_F(RosterTest, WhoGoesShoppingForAUniformLosesNoChangesUnsaid) {
  Tap("managementBtn");
  // A change to the deck that has not been sent yet; the test is about whether it survives the
  // trip to the shop.
  std::swap(Deck().BatterIds[0], Deck().BatterIds[1]);
  const auto leadoff = Deck().BatterIds[0]->BasicId;
  Tap("btnUniform");
  player.Drag("uniformScroll", {0, 250});
  TapText("Glacier Narwhals");
  // A uniform that is not owned can be bought but not applied.
  EXPECT_FALSE(Shows("btn_Apply"));
  const auto setPosition = [this](Zez::ClubPositionType position) {
    OnServer(
        [=](LocalServer::Call& call) { LocalServer::ClubOf(call)->Find(call.account->Suid)->Position = position; });
  };
  // Going to the shop sends the team first. With the position taken away on the server that fails,
  // and the player is told so instead of being led off with the change lost.
  setPosition(Zez::ClubPositionType::Ace);
  Tap("uniformUI/btn_Buy");
  EXPECT_TRUE(player.Sees("Only the owner and managers can do that."));
  player.Back();
  RunSeconds(1);
  setPosition(Zez::ClubPositionType::Manager);
  Tap("btnUniform");
  player.Drag("uniformScroll", {0, 250});
  TapText("Glacier Narwhals");
  Tap("uniformUI/btn_Buy");
  RunSeconds(1);
  EXPECT_EQ(UI().GetPopupCount(), 0);
  OnServer([&](LocalServer::Call& call) {
    const auto team = LocalServer::LeagueTeamOf(call, *LocalServer::ClubOf(call));
    // The second try went through, so the new leadoff batter must have reached the server before
    // the pages closed.
    EXPECT_EQ(team->Deck->BatterIds[0]->BasicId, leadoff);
  });
}

}  // namespace

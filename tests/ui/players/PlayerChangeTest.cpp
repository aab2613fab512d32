// A player's details and the exchange of players, by touches against the local server.
#include "app/common/Grades.h"
#include "core/ui/Open.h"
#include "engine/base/Format.h"
#include "engine/widgets/InputField.h"
#include "engine/widgets/Sprite.h"
#include "engine/widgets/Texture.h"
#include "localserver/rules/Belongings.h"
#include "model/account/MoneyManage.h"
#include "model/team/ConfrontationTeamManager.h"
#include "model/team/UserTeamData.h"
#include "samples/players/SampleRoster.h"
#include "tables/TableManager.h"
#include "tables/cards/SkillTables.h"
#include "tests/support/LobbyTest.h"
#include "ui/cards/CardUI.h"
#include "ui/players/PitcherBallCountUI.h"
#include "ui/players/PlayerChangePop.h"

namespace {

// The helpers ask the user's data again on every call, so after an exchange or a restart they give
// the present line-up. Cards already held in a local variable are not renewed that way.
class PlayerChangeTest : public RichLobbyTest {
 protected:
  static Ref<UserTeamData> Team() { return User().team; }
  static Ref<UserDeckInfo> Deck() { return Team()->GetCurrentDeck(); }
  static Ref<UserPlayerData> Card(int basicId) { return Team()->GetPlayerData(basicId); }

  // Owned, at home, and not in the line-up.
  static Ref<UserPlayerData> OnTheBench(auto isWanted) {
    // Takes the first card that fits. Being in the line-up is asked together with the player type,
    // as batters and pitchers are kept apart there. If nobody fits, the test fails here and not
    // later on a null card.
    for (const auto& card : Team()->AllPlayers()) {
      const bool isThere = card->IsOwn() && !Deck()->IsEquippedPlayer(card->basicId, card->GetPlayerType());
      if (isThere && isWanted(*card)) return card;
    }
    Fail("nobody like that sits on the bench");
  }
  // Someone of the same position type who can step in, which the exchange requires.
  static Ref<UserPlayerData> Substitute(const UserPlayerData& player) {
    return OnTheBench([&](const UserPlayerData& card) { return card.positionType == player.positionType; });
  }

  // The same on both sides.
  void Change(int basicId, const std::function<void(Zez::Player&)>& onServer,
              const std::function<void(UserPlayerData&)>& here) {
    // No request carries this change, so the server's collection and the client's card are altered
    // separately. Both callbacks must set the same values, or the next request or restart would
    // bring out the difference.
    OnServer([&](LocalServer::Call& call) { onServer(*call.account->Kept<LocalServer::Collection>()->Find(basicId)); });
    here(*Card(basicId));
  }

  // Finds the card's cell by its basic id and taps it. The assertion leaves this method alone, so
  // the calling test goes on after a failure and reports its own as well.
  void Pick(const UserPlayerData& card) {
    const auto cells = Scenes::Current().FindAll<CardUI>();
    const auto found =
        std::ranges::find(cells, card.basicId, [](const auto& cell) { return cell->playerData->basicId; });
    ASSERT_NE(found, cells.end());
    Tap((*found)->object);
  }
  bool Offers(const char* button) const { return player.Find(button)->IsShown(); }
};

TEST_F(PlayerChangeTest, ABatterIsExchangedAtBatAndInTheField) {
  const auto out = Team()->GetHitterData(3);
  const auto in = Substitute(*out);
  // Noted before the exchange, because the player who goes out has no place in the field
  // afterwards.
  const DefencePosition place = Deck()->GetDefenceFromHitterID(out->basicId);
  Open<PlayerChangePop>()->SetPopList(out);
  Settle();
  EXPECT_TRUE(player.Sees(out->name()));
  EXPECT_FALSE(Offers("leftInfoParent/ChangeBtn"));

  Pick(*in);
  EXPECT_TRUE(player.Sees(in->name()));
  // Closing the right-hand card drops the choice and returns to the list, so the same player has
  // to be picked once more.
  Tap("rightInfoParent/btn_Close");
  EXPECT_TRUE(player.Sees("Swap Players"));
  Pick(*in);
  Tap("rightInfoParent/ChangeBtn");
  EXPECT_EQ(UI().GetPopupCount(), 0);

  // The newcomer takes over both places of the one who left: number 3 in the batting order,
  // counted from 0, and the position in the field.
  EXPECT_EQ(Deck()->GetHitterOrderFromID(in->basicId), 3);
  EXPECT_EQ(Deck()->GetHitterIDFromDefence(place), in->basicId);
}

TEST_F(PlayerChangeTest, TheMainStatsOfAStyleAreGolden) {
  const auto completeHitter = Card(100051);
  Open<PlayerChangePop>()->SetPopList(completeHitter);
  Settle();
  std::vector<bool> golden;
  for (const auto& sprite : player.Find("leftInfoParent/batterInfo")->GetAllBelow<Sprite>()) {
    // The block contains other sprites too; those named Icon are the stat marks, five of them, and
    // their order in the list is the order on the card.
    if (sprite->object->name == "Icon") golden.push_back(sprite->color == Common::statColor);
  }
  EXPECT_THAT(golden, testing::ElementsAre(true, true, false, false, false));
}

// The popup first sets the card against the man at its own position, LF. Tapping DH changes the
// opponent, and the exchange must then go to that place and not to LF.
TEST_F(PlayerChangeTest, OneFromTheBenchMayReplaceTheDesignatedHitter) {
  const auto in = OnTheBench([](const UserPlayerData& card) { return card.cardPosition == DefencePosition::LF; });
  Open<PlayerChangePop>()->SetPopTarget(in);
  Settle();
  EXPECT_TRUE(player.Sees(Team()->CurrentHitterDefence(DefencePosition::LF)->name()));
  player.TapText("DH");
  EXPECT_TRUE(player.Sees(Team()->CurrentHitterDefence(DefencePosition::DH)->name()));
  Tap("rightInfoParent/ChangeBtn");
  EXPECT_EQ(Deck()->GetHitterIDFromDefence(DefencePosition::DH), in->basicId);
}

TEST_F(PlayerChangeTest, ATiredPitcherDoesNotStartTheNextGame) {
  const auto next = Team()->GetCurrentStartPitcher();
  const auto tired = Substitute(*next).As<UserPitcherData>();
  // One pitch short of the full count is already too tired to start, so this is the closest case
  // to the limit.
  tired->pitchAbleCount = tired->GetBallCountMax() - 1;
  Open<PlayerChangePop>()->SetPopTarget(tired);
  Settle();
  // The index counts from 0 and the labels from 1, so this picks the place of the next starter.
  player.TapText(ToText(1 + Deck()->pitcherIndex));
  Tap("rightInfoParent/ChangeBtn");
  EXPECT_TRUE(player.Sees("too tired"));
  // The refusal comes from the client: nothing is sent, and the starter remains the same.
  EXPECT_EQ(TimesHeard(ZezGame::ProtocolId::PitcherLineUpChange), 0);
  EXPECT_EQ(Team()->GetCurrentStartPitcher(), next);
}

TEST_F(PlayerChangeTest, AnyoneOfTheLineUpCanBeCaptain) {
  // Takes batter 4, or batter 5 if 4 is captain already, so that there is something to change.
  const auto chosen = Team()->GetHitterData(Deck()->GetHitterOrderFromID(Deck()->CaptainPlayerBasicID) == 4 ? 5 : 4);
  Open<PlayerChangePop>()->SetPopList(chosen);
  Settle();
  EXPECT_TRUE(Offers("captainOff"));
  Tap("captainBtn");
  EXPECT_TRUE(player.Sees(chosen->name() + " is your new captain!"));
  Tap("OKBtn");
  EXPECT_TRUE(Offers("captainOn"));
  Tap("captainBtn");
  // The second tap finds him captain and must not ask the server again.
  EXPECT_EQ(TimesHeard(ZezGame::ProtocolId::CaptainChange), 1) << "he is it already";

  RestartGame();
  EXPECT_EQ(Deck()->CaptainPlayerBasicID, chosen->basicId);
}

TEST_F(PlayerChangeTest, ACaptainWhoIsReplacedHandsOver) {
  const auto captain = Card(Deck()->CaptainPlayerBasicID);
  Open<PlayerChangePop>()->SetPopList(captain);
  Settle();
  // Candidates come from the same user data the popup works with; the last one is taken.
  Pick(*User().GetChangeAblePlayers(*captain, *Deck(), true).back());
  Tap("rightInfoParent/ChangeBtn");
  // The new captain need not be the player who came in. What must hold is that he belongs to the
  // line-up and is the one announced.
  const auto next = Card(Deck()->CaptainPlayerBasicID);
  EXPECT_TRUE(Deck()->IsEquippedPlayer(next->basicId, next->GetPlayerType()));
  EXPECT_TRUE(player.Sees(next->name() + " is your new captain!"));
  Tap("OKBtn");
  EXPECT_EQ(UI().GetPopupCount(), 0);
}

TEST_F(PlayerChangeTest, TheButtonsFitTheCard) {
  struct Case {
    const char* what;
    Rarity rarity;
    bool isOwned, growth, costume;
  };
  // Growth stands for the upgrade and the exchange button together, since both need an owned card.
  // The costume button depends on the rarity as well.
  const Case cases[] = {{"an ordinary card", Rarity::Major, true, true, false},
                        {"one with costumes", Rarity::AllStar, true, true, true},
                        {"one that is not owned", Rarity::Major, false, false, false}};
  for (const Case& one : cases) {
    SCOPED_TRACE(one.what);
    const auto all = Team()->AllPlayers();
    // Batters outside the line-up, so that a card already in use does not change which buttons are
    // offered.
    const auto card = *std::ranges::find_if(all, [&](const auto& card) {
      return card->rarity == one.rarity && !card->IsPitcher() && card->IsOwn() == one.isOwned &&
             !Deck()->IsEquippedPlayer(card->basicId, PlayerType::Batter);
    });
    const auto popup = Open<PlayerChangePop>();
    popup->SetPopTarget(card);
    RunFrames();
    EXPECT_EQ(Offers("rightInfoParent/UpBtn"), one.growth);
    EXPECT_EQ(Offers("rightInfoParent/ChangeBtn"), one.growth);
    EXPECT_EQ(Offers("rightInfoParent/CostumeBtn"), one.costume);
    // The popup must be gone before the next case, because the buttons are looked up by path and
    // would otherwise be found in the old one.
    popup->object->Destroy();
    RunFrames();
  }
}

// The next one to be shown has more buttons than the last.
TEST_F(PlayerChangeTest, EachPitcherOfTheStaffHasRoomForHisButtons) {
  const auto star = OnTheBench([](const UserPlayerData& card) {
    return card.positionType == PositionType::SP && card.rarity >= Rarity::AllStar;
  });
  // Puts the star second in the rotation, index 1, which is the place behind the label "2".
  Deck()->pitcherOrderID[1] = star->basicId;
  Open<PlayerChangePop>()->SetPopTarget(Substitute(*star));
  Settle();
  EXPECT_FALSE(Offers("leftInfoParent/CostumeBtn"));
  player.TapText("2");
  EXPECT_TRUE(player.Sees(star->name()));
  // Being shown is not enough here: the buttons must also be reachable by touch after the change
  // from a card that had fewer.
  EXPECT_TRUE(player.CanTap("leftInfoParent/CostumeBtn"));
  EXPECT_TRUE(player.CanTap("leftInfoParent/captainBtn"));
}

TEST_F(PlayerChangeTest, WhatChangesTheCardShowsAtOnce) {
  const auto card = OnTheBench([](const UserPlayerData& card) { return card.rarity >= Rarity::AllStar; });
  Open<PlayerChangePop>()->SetPopTarget(card);
  Settle();
  // Both buttons open a second popup above this one, and Back has to return to the card, ready for
  // the next button.
  for (const char* button : {"rightInfoParent/UpBtn", "rightInfoParent/CostumeBtn"}) {
    Tap(button);
    EXPECT_EQ(UI().GetPopupCount(), 2) << button;
    player.Back();
    Settle();
  }
  Tap("rightInfoParent/nickEdit/activeObjs");
  player.Find<InputField>("inputField")->SetText("Big Bopper");
  Tap("btn_PlayerNickConfirm");
  // Confirming closes the name dialog and leaves the card open, already with the new name.
  EXPECT_EQ(UI().GetPopupCount(), 1);
  EXPECT_TRUE(player.Sees("Big Bopper"));
}

TEST_F(PlayerChangeTest, TheLobbyGetsItsPanelsBackHoweverThePopupCloses) {
  const auto card = Team()->GetHitterData(0);
  // The second round opens the same popup after it was closed by the back key, which shows that
  // the first closing left the lobby in order.
  for (int times = 0; times < 2; ++times) {
    Open<PlayerChangePop>()->SetPopList(card);
    Settle();
    EXPECT_TRUE(player.Sees(card->name()));
    player.Back();
    EXPECT_EQ(UI().GetPopupCount(), 0);
    EXPECT_FALSE(player.Sees(card->name()));
  }
}

TEST_F(PlayerChangeTest, AnAbilityIsActivatedOnceAndThenRisesByItsMissionAndGold) {
  const int id = Team()->GetHitterData(2)->basicId;
  // Goes from the card's skill to its group and takes the first entry, the lowest level, so the
  // test does not depend on the level the sample card has.
  const int firstLevel =
      Tables().skillTable.GetAllLvSkill(Tables().skillTable[Card(id)->uniqueSkillID]->SkillDrawGroupId)[0]->SkillId;
  // The link of the first level names the skill that follows it; its row holds the mission count
  // and the gold for the step up.
  const auto next = Tables().skillTable[Tables().skillTable[firstLevel]->AbilityLevelUpLink];
  // Level 20 with the ability still asleep, set on both sides, so that the server accepts the
  // activation that the popup offers.
  Change(
      id,
      [&](Zez::Player& card) {
        card.Level = 20;
        card.IsUniqueSkillActived = false;
        card.UniqueSkillId = firstLevel;
      },
      [&](UserPlayerData& card) {
        card.SetLevel(20);
        card.UniqueSkillActive = false;
        card.uniqueSkillID = firstLevel;
      });
  Open<PlayerChangePop>()->SetPopList(Card(id));
  Settle();
  Tap("btn_Ability");
  Tap("btn_Active");
  EXPECT_TRUE(Card(id)->UniqueSkillActive);
  EXPECT_TRUE(player.Sees(Format("0/{0}", next->AbilityLevelUpMissionCount)));
  const auto better = Tables().skillEffectTable.GetSkillEffects(next->SkillEffectId)[0];
  EXPECT_TRUE(player.Sees(SkillEffectTable::GetSkillEffectValueString(better)));
  // The mission stands at 0, so this tap must be stopped before a request is made.
  Tap("btn_LevelUp");
  EXPECT_EQ(TimesHeard(ZezGame::ProtocolId::UniqueSkillLevelUp), 0) << "the mission is not done";

  const int done = next->AbilityLevelUpMissionCount;
  // Fulfils the mission exactly, without anything to spare, again on both sides.
  Change(
      id, [&](Zez::Player& card) { card.MissionProgress = done; },
      [&](UserPlayerData& card) { card.MissionProgress = done; });
  // The card was changed behind the popup's back, so it has to be told before the next tap.
  Lobby().skillUpdate.Notify(id);
  const int64_t gold = User().money->GetTotalGold();
  Tap("btn_LevelUp");
  EXPECT_EQ(Card(id)->uniqueSkillID, next->SkillId);
  EXPECT_EQ(User().money->GetTotalGold(), gold - next->AbilityLevelUpGold);
  EXPECT_TRUE(player.Sees(Format("{0} Level", next->Level)));
  Tap("btn_Levels");
  EXPECT_THAT(player.Texts("TooltipR"), testing::Contains("5"));

  RestartGame();
  EXPECT_TRUE(Card(id)->UniqueSkillActive);
  EXPECT_EQ(Card(id)->uniqueSkillID, next->SkillId);
  // Rising uses up the mission, and the count for the following level begins at 0.
  EXPECT_EQ(Card(id)->MissionProgress, 0);
}

TEST_F(PlayerChangeTest, APitchOpensItsNoteOnTheOtherSide) {
  const auto pitcher = Substitute(*Team()->GetCurrentStartPitcher()).As<UserPitcherData>();
  // Set before the popup opens, since the hand decides on which side the note appears and whether
  // the picture of the pitch is mirrored.
  pitcher->throwHand = ThrowHand::Left;
  Open<PlayerChangePop>()->SetPopTarget(pitcher);
  Settle();
  Tap("rightInfoParent/pageTabs/Label");
  player.TapText("Pitches");
  Tap("rightInfoParent/ballRows");
  EXPECT_TRUE(Offers("rightInfoParent/PitchNoteL"));
  EXPECT_FALSE(Offers("rightInfoParent/PitchNoteR"));
  EXPECT_TRUE(player.Find<Texture>("PitchNoteL/tx_BallType")->mirror);
  player.Tap("rightInfoParent/lb_Position");
  EXPECT_FALSE(Offers("rightInfoParent/PitchNoteL")) << "the next touch closes it";
}

// A club's roster is edited through ConfrontationTeamManager and not through the user's deck. The
// popup reports its closing by the callback, and the empty request list at the end shows that the
// exchange stayed on the client.
TEST_F(PlayerChangeTest, TheClubsRosterChangesWithoutARequest) {
  SampleRoster();
  const auto lineUp = ConfrontationTeamManager::LineUpOf(**ConfrontationTeamManager::team);
  const auto out = lineUp[4];
  const auto in = ConfrontationTeamManager::GetChangeAblePlayers(*out).at(0);
  bool closed = false;
  const auto open = [&] {
    Open<PlayerChangePop>()->SetPopListConfrontation(out, {Nobody, [&] { closed = true; }});
    Settle();
  };
  open();
  EXPECT_TRUE(player.Sees(out->userNickname));
  EXPECT_FALSE(Offers("leftInfoParent/UpBtn"));

  // Who has a card in the roster offers no other.
  const int64_t owner =
      std::exchange(ConfrontationTeamManager::GetBatter({in->suid, in->basicId, 0})->Suid, lineUp[1]->suid);
  // Closed and opened again so that the popup works with the card's changed owner.
  player.Back();
  open();
  // The candidates are asked for anew because the borrowed card now goes by another suid; its
  // basic id is unchanged and serves to find it.
  for (const auto& card : ConfrontationTeamManager::GetChangeAblePlayers(*out)) {
    if (card->basicId == in->basicId) Pick(*card);
  }
  EXPECT_TRUE(player.Sees("already has a player on the roster"));
  EXPECT_FALSE(Offers("rightInfoParent/ChangeBtn"));
  // Gives the card back to its owner. It has to be looked up under the borrowed suid, as that is
  // the one it carries at this point.
  ConfrontationTeamManager::GetBatter({lineUp[1]->suid, in->basicId, 0})->Suid = owner;
  player.Back();

  open();
  Pick(*in);
  Tap("rightInfoParent/ChangeBtn");
  EXPECT_TRUE(closed);
  // The suid is part of the question, because members of a club may own cards with the same basic
  // id.
  EXPECT_TRUE(ConfrontationTeamManager::IsEquippedPlayer(in->suid, in->basicId));
  EXPECT_FALSE(ConfrontationTeamManager::IsEquippedPlayer(out->suid, out->basicId));
  EXPECT_TRUE(requests.empty());
}

TEST_F(PlayerChangeTest, NobodyPaysForTheRestOfAClubsPitcher) {
  SampleRoster();
  const auto roster = ConfrontationTeamManager::LineUpOf(**ConfrontationTeamManager::team);
  const auto pitcher = *std::ranges::find_if(roster, [](const auto& card) { return card->IsPitcher(); });
  // Nearly exhausted, the state in which a rest would be worth offering. The count is shown for a
  // club's pitcher, but the button to recover is not.
  pitcher.As<UserPitcherData>()->pitchAbleCount = 1;
  Open<PlayerChangePop>()->SetPopListConfrontation(pitcher, {});
  Settle();
  EXPECT_TRUE(Offers("leftInfoParent/ballCount"));
  EXPECT_FALSE(Offers("leftInfoParent/btn_Recover"));
}

// The colour has three bands, here out of 100: from 70 up, from 30 to 69, and below 30. It changes
// at the limits alone, and green drops each time, so 70 is greener than 69 and 30 greener than 29.
TEST_F(PlayerChangeTest, StaminaReddensAsItRunsOut) {
  const auto colorAt = [](int left) { return PitcherBallCountUI::GetLabelColorFromBallCnt(left, 100); };
  EXPECT_EQ(colorAt(99), colorAt(70));
  EXPECT_EQ(colorAt(69), colorAt(30));
  EXPECT_EQ(colorAt(29), colorAt(0));
  EXPECT_GT(colorAt(70).g, colorAt(69).g);
  EXPECT_GT(colorAt(30).g, colorAt(29).g);
  // A maximum of 0 has no proportion to work out and must count as empty.
  EXPECT_EQ(PitcherBallCountUI::GetLabelColorFromBallCnt(0, 0), colorAt(0));
}

}  // namespace

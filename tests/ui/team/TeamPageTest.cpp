// The page itself, and its list of all players.
#include "engine/base/Format.h"
#include "engine/widgets/Label.h"
#include "tests/ui/team/TeamTest.h"
#include "ui/cards/CardUI.h"

namespace {

TEST_F(TeamPageTest, WhatIsNewIsMarkedUntilThePageCloses) {
  // Both lists are filled on the client by hand, so that the marks have something to show. Opening
  // a tab puts out that tab's own mark; the lists have to be empty once the page is closed.
  User().newPlayerList = {100012};
  User().getUniformList = {7};
  OpenTeam();
  EXPECT_TRUE(
      player.Sees(Format("Players {0}/{1}", User().team->AllMyPlayerCardCnt(), User().team->AllPlayerCardCnt())));
  EXPECT_TRUE(player.Find("sp_PlayerAlert")->IsShown());
  player.TapText("All Players");
  EXPECT_FALSE(player.Find("sp_PlayerAlert")->IsShown());
  // The uniforms' tab wasn't opened, so its mark stays while the players' mark is gone.
  EXPECT_TRUE(player.Find("sp_UniformAlert")->IsShown());
  player.Back();
  EXPECT_THAT(User().newPlayerList, testing::IsEmpty());
  EXPECT_THAT(User().getUniformList, testing::IsEmpty());
}

TEST_F(TeamPageTest, ATapOnACardOffersTheExchangeOfThatPlayer) {
  // Opens a card, checks whose it is and goes back, so that the next one can be tapped. Cards to
  // exchange with are listed on the right for a player in the line-up; one from the bench gets an
  // empty list.
  auto opens = [&](const Ref<SceneObject>& card, const UserPlayerData& who, bool isInLineUp) {
    Tap(card);
    EXPECT_TRUE(player.Find("leftInfoParent")->IsShown());
    EXPECT_TRUE(player.Sees(who.name()));
    EXPECT_EQ(player.Find("rightListParent")->GetAllBelow<CardUI>(SceneObject::Hidden::Skip).empty(), !isInLineUp);
    player.Back();
  };
  OpenTeam();
  opens(Nth("batterLineUpCards", 8), *User().team->GetHitterData(8), true);
  player.TapText("Pitchers");
  // The three starters come first, so card 4 is the reliever with index 1: 4 - 3.
  opens(Nth("pitcherCards", 4), *User().team->CurrentRelayPitcherFromOrder(1), true);
  player.TapText("All Players");
  const auto cards = player.Find("AllPlayers")->GetAllBelow<CardUI>(SceneObject::Hidden::Skip);
  // Belongs to the player but has no place in the current deck. The type is asked along with the
  // id, as the deck needs both to find a card.
  const auto onTheBench = std::ranges::find_if(cards, [](const auto& cell) {
    const UserPlayerData& card = *cell->playerData;
    return card.IsOwn() && !Deck()->IsEquippedPlayer(card.basicId, card.GetPlayerType());
  });
  // Has to stop the test here, because the iterator is dereferenced next.
  ASSERT_NE(onTheBench, cards.end());
  opens((*onTheBench)->object, *(*onTheBench)->playerData, false);
}

// Reads the list as a player sees it. The order in which the objects are found says nothing about
// the screen, so titles and cards are sorted by where they stand.
class AllPlayersTest : public TeamPageTest {
 protected:
  // The titles and cards on the screen, from the top left on.
  std::vector<std::string> Titles() const { return TextsOf("lb_Category"); }
  std::vector<Ref<UserPlayerData>> Cards() const {
    std::vector<std::pair<Vec2, Ref<UserPlayerData>>> placed;
    for (const auto& card : player.Find("AllPlayers")->GetAllBelow<CardUI>(SceneObject::Hidden::Skip)) {
      const Vec3 at = card->object->Parent()->position;
      // Height grows upwards, so it is negated to put the top row first; within a row x decides. A
      // card at x 100, y 0 comes before one at x 0, y -200, since 0 is less than 200.
      placed.push_back({{-at.y, at.x}, card->playerData});
    }
    // Compares the places alone, because the cards have no order of their own.
    std::ranges::sort(placed, {}, [](const auto& card) { return std::pair(card.first.x, card.first.y); });
    std::vector<Ref<UserPlayerData>> cards;
    for (const auto& [place, card] : placed) cards.push_back(card);
    return cards;
  }

 private:
  std::vector<std::string> TextsOf(std::string_view name) const {
    std::vector<std::pair<float, std::string>> placed;
    for (const auto& label : player.Find("AllPlayers")->GetAllBelow<Label>(SceneObject::Hidden::Skip)) {
      // The list has other labels too, so the name picks out the titles; the negated height sorts
      // them from the top down.
      if (label->object->name == name) placed.emplace_back(-label->object->Parent()->position.y, label->text);
    }
    std::ranges::sort(placed);
    std::vector<std::string> texts;
    for (const auto& [place, text] : placed) texts.push_back(text);
    return texts;
  }
};

TEST_F(AllPlayersTest, GroupsFollowTheChosenOrderWhichThePhoneRemembers) {
  OpenTeam("All Players");
  EXPECT_EQ(Titles().at(0), "Backyard");
  player.TapText("Position");
  EXPECT_EQ(Titles().at(0), "Starter");
  EXPECT_TRUE(Cards().at(0)->IsOwn());
  // A tap on the direction's caption turns it round, so the last position comes first. The
  // direction then holds for the next groupings, which is why Legend leads below.
  player.TapText("Ascending");
  EXPECT_EQ(Titles().at(0), "Right Field");

  player.TapText("Rarity");
  EXPECT_EQ(Titles().at(0), "Legend");
  player.TapText("OVR");
  EXPECT_THAT(Titles(), testing::ElementsAre("OVR"));
  EXPECT_GE(Cards().at(0)->OVR(), Cards().at(1)->OVR());
  RestartGame();
  OpenTeam("All Players");
  // The grouping survives the restart but the direction doesn't: the list is ascending again, so
  // the weaker card comes first.
  EXPECT_THAT(Titles(), testing::ElementsAre("OVR"));
  EXPECT_LE(Cards().at(0)->OVR(), Cards().at(1)->OVR()) << "ascending again";
}

}  // namespace

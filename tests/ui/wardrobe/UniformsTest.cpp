// The team page's tab of uniforms, played by touches.
#include "core/ui/Open.h"
#include "engine/world/Figure.h"
#include "localserver/rules/Belongings.h"
#include "match/character/CharacterManager.h"
#include "tests/support/LobbyTest.h"
#include "ui/cards/UIModelView.h"
#include "ui/team/LobbyManageUI.h"
#include "ui/wardrobe/UniformListUI.h"

namespace {

// Works on the wardrobe tab and compares three things: what the model in the tab wears, what the
// account has equipped and what the home page's figure shows.
class UniformsTest : public RichLobbyTest {
 protected:
  void OpenWardrobe() {
    Open<LobbyManageUI>();
    TapText("My Uniforms");
  }
  bool Shows(const char* path) const { return player.Find(path)->IsShown(); }

  std::vector<std::string> Names() const {
    std::vector<std::string> names;
    for (const auto& row : Scenes::Current().FindAll<UniformListUI>()) {
      names.push_back(row->object->FindBelow("lb_UniformName")->Get<Label>()->text);
    }
    return names;
  }
  // Read from the figure itself, so it also tells of a uniform that is tried on but not yet
  // applied.
  Dress TriedOn() const { return player.Find<UIModelView>("modelUI")->GetModelObj()->Get<Figure>()->Worn(); }
};

TEST_F(UniformsTest, AUniformIsTriedOnWornAndKept) {
  OpenWardrobe();
  const std::vector<std::string> names = Names();
  // Compares the first seven rows; the list has to hold at least that many.
  EXPECT_THAT(std::vector(names.begin(), names.begin() + 7),
              ElementsAre("Harbor Herons", "Pinewood Badgers", "Midnight Owls", "Copper Foxes", "Ironworks Anvils",
                          "Ember Salamanders", "Redrock Bighorns"));
  EXPECT_EQ(TriedOn().uniform, "Badgers");
  // The uniform shown at first is the one already worn, so there is nothing to apply.
  EXPECT_TRUE(Shows("ButtonDimObj"));
  EXPECT_FALSE(Shows("uniformStatObj"));

  TapText("Copper Foxes");
  EXPECT_THAT(player.Texts("uniformStatObj"), ElementsAre("Speed+3", "Contact+2"));
  TapText("Away");
  EXPECT_TRUE(TriedOn().away);
  Tap("btn_Apply");
  EXPECT_TRUE(Shows("ButtonDimObj"));
  // Touches the place of the dimmed button. The count of 1 below shows that no second request went
  // out.
  player.TapOver("btn_Apply");
  Settle();
  EXPECT_EQ(TimesHeard(ZezGame::ProtocolId::UniformEquip), 1);

  RestartGame();
  EXPECT_EQ(User().EquippedUniformID, 7);
}

TEST_F(UniformsTest, OneThatIsMissingIsBoughtAndWornAndDressesTheHomePagesFigure) {
  OpenWardrobe();
  // The row lies further down, so the list is moved before it can be tapped.
  player.Drag("uniformScroll", {0, 250});
  TapText("Glacier Narwhals");
  EXPECT_FALSE(Shows("btn_Apply"));
  Tap("Uniforms/btn_Buy");
  RunSeconds(1);
  // The purchase leads to the shop, where the same uniform is tapped once more to open its popup.
  TapText("Glacier Narwhals");
  Tap("ShopItemPopUpUI/dcButton");
  Tap("btn_OK");
  Lobby().ChangePage(LobbyController::Page::Home);
  RunSeconds(1);

  OpenWardrobe();
  TapText("Glacier Narwhals");
  Tap("btn_Apply");
  player.Back();
  EXPECT_EQ(Scenes::Current().FindAll<CharacterManager>().at(0)->object->Get<Figure>()->Worn().uniform, "Narwhals");
}

TEST_F(UniformsTest, ARefusedUniformStaysOnTheHanger) {
  OpenWardrobe();
  // Taken away after the wardrobe was opened, so the client still offers the uniform and the
  // refusal comes from the server.
  OnServer([](LocalServer::Call& call) { call.account->Kept<LocalServer::Locker>()->Uniforms.Remove(7); });
  TapText("Copper Foxes");
  Tap("btn_Apply");
  Tap("OKBtn");
  EXPECT_EQ(User().EquippedUniformID, 3);
  // The old uniform, 3, stays equipped, so the one on the model can still be applied.
  EXPECT_FALSE(Shows("ButtonDimObj"));
}

}  // namespace

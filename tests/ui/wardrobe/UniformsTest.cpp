// The team page's tab of uniforms, played by touches.
#include "core/ui/Open.h"
#include "engine/world/Figure.h"
#include "localserver/rules/Belongings.h"
#include "match/character/CharacterManager.h"
#include "protocol/player/ProfileMessages.h"
#include "tests/support/LobbyTest.h"
#include "ui/cards/UIModelView.h"
#include "ui/wardrobe/UniformListUI.h"

namespace {

class UniformsTest : public RichLobbyTest {
 protected:
  void OpenWardrobe() {
    Open({.path = "Samples/Uniforms"});
    Settle();
  }
  void Tap(const Player::Target& target) {
    player.Tap(target);
    Settle();
  }
  void TapText(std::string_view text) {
    player.TapText(text);
    Settle();
  }
  bool Shows(const char* path) const { return player.Find(path)->IsShown(); }

  std::vector<std::string> Names() const {
    std::vector<std::string> names;
    for (const auto& row : Scenes::Current().FindAll<UniformListUI>()) {
      names.push_back(row->object->FindBelow("lb_UniformName")->Get<Label>()->text);
    }
    return names;
  }
  Dress TriedOn() const { return player.Find<UIModelView>("modelUI")->GetModelObj()->Get<Figure>()->Worn(); }
};

TEST_F(UniformsTest, AUniformIsTriedOnWornAndKept) {
  OpenWardrobe();
  const std::vector<std::string> names = Names();
  EXPECT_THAT(std::vector(names.begin(), names.begin() + 7),
              ElementsAre("Harbor Herons", "Pinewood Badgers", "Midnight Owls", "Copper Foxes", "Ironworks Anvils",
                          "Ember Salamanders", "Redrock Bighorns"));
  EXPECT_EQ(TriedOn().uniform, "Badgers");
  EXPECT_TRUE(Shows("ButtonDimObj"));
  EXPECT_FALSE(Shows("uniformStatObj"));

  TapText("Copper Foxes");
  EXPECT_THAT(player.Texts("uniformStatObj"), ElementsAre("Speed+3", "Contact+2"));
  TapText("Away");
  EXPECT_TRUE(TriedOn().away);
  Tap("btn_Apply");
  EXPECT_TRUE(Shows("ButtonDimObj"));
  player.TapOver("btn_Apply");
  Settle();
  EXPECT_EQ(TimesHeard(ZezGame::ProtocolId::UniformEquip), 1);

  RestartGame();
  EXPECT_EQ(User().EquippedUniformID, 7);
}

TEST_F(UniformsTest, OneThatIsMissingLeadsToTheShopAndComesFromThereWithItsMark) {
  OpenWardrobe();
  TapText("Violet Comets");
  EXPECT_TRUE(Shows("btn_Buy"));
  EXPECT_FALSE(Shows("btn_Apply"));

  User().AddItemFromServer(Zez::Item(Zez::ItemType::Uniform, 6, 1), true);
  const Ref<SceneObject> tab = player.Find("UniformManageUI");
  tab->Hide();
  tab->Show();
  Settle();
  EXPECT_EQ(TriedOn().uniform, "Comets");
  EXPECT_TRUE(Shows("btn_Apply"));
}

TEST_F(UniformsTest, ARefusedUniformStaysOnTheHanger) {
  OpenWardrobe();
  OnServer([](LocalServer::Call& call) { call.account->Kept<LocalServer::Locker>()->Uniforms.Remove(7); });
  TapText("Copper Foxes");
  Tap("btn_Apply");
  Tap("OKBtn");
  EXPECT_EQ(User().EquippedUniformID, 3);
  EXPECT_FALSE(Shows("ButtonDimObj"));
}

}  // namespace

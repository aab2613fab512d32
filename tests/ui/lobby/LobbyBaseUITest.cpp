/*
 * Follows one page fading out and the next fading in, linked by hideEnd and showEnd, while the top
 * bar fades along with them and touches are refused.
 */
#include "app/lobby/LobbyController.h"
#include "engine/scene/Template.h"
#include "tests/support/ClientTest.h"
#include "ui/lobby/LobbyBaseUI.h"

namespace {

using LobbyBaseUITest = ClientTest;

TEST_F(LobbyBaseUITest, PagesAndBarsFadeTogetherAndTakeNoTouchesMeanwhile) {
  Scenes::Current().Load("Lobby");
  RunFrames();
  auto make = [](std::string name) {
    return Make<LobbyBaseUI>(
        Template::Parse("<LobbyBaseUI is='panel'><button name='" + name + "' size='100'/></LobbyBaseUI>"),
        UI().defaultTrans);
  };
  Ref<LobbyBaseUI> home = make("Play"), shop = make("Buy"), bar = make("Gold");
  bar->object->position.y = 400;
  LobbyController::Instance()->topUI = bar;
  shop->object->Hide();
  bool shown = false;
  home->hideEnd = {shop, &LobbyBaseUI::Show};
  shop->showEnd = {Nobody, [&] { shown = true; }};

  home->Hide();
  // Each fade takes about 0.2 seconds, so the samples at 0.1 and 0.3 fall in the middle of one,
  // near an alpha of 0.5, and the one at 0.5 comes after both.
  RunSeconds(0.1f);
  EXPECT_NEAR(Widget::AlphaAt(*bar->object), 0.5f, 0.11f);
  EXPECT_FALSE(player.CanTap("Play") || player.CanTap("Gold") || shop->object->IsShown());
  RunSeconds(0.2f);
  EXPECT_NEAR(Widget::AlphaAt(*shop->object), 0.5f, 0.11f);
  EXPECT_FALSE(player.CanTap("Buy") || home->object->IsShown() || shown);
  RunSeconds(0.2f);
  EXPECT_TRUE(player.CanTap("Buy"));
  EXPECT_TRUE(player.CanTap("Gold"));
  EXPECT_TRUE(shown);
  EXPECT_EQ(Widget::AlphaAt(*bar->object), 1);
}

}  // namespace

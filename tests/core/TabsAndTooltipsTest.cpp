/*
 * Drives tabs, a drop-down and tooltips through a simulated player and checks what is visible and
 * which choices are reported. The tab widgets get the same listener through Init, and it gathers
 * the chosen indices in a list. Tooltips are looked up as popups of the UI, so the popup count
 * tells whether one is open.
 */
#include "core/widgets/CustomToggleTap.h"
#include "core/widgets/tooltips/TooltipButton.h"
#include "engine/widgets/Sprite.h"
#include "tests/core/CommonWidgetTest.h"

using E_DIR = SimpleTooltipUI::E_DIR;

class TabsAndTooltips : public CommonWidgetTest {
 protected:
  std::vector<int> chosen;
  Action<int> listen{Nobody, [this](int index) { chosen.push_back(index); }};
};

TEST_F(TabsAndTooltips, ATabShowsItsPageAndIsHeardOnlyWhenItIsNew) {
  auto tabs = Show<CustomToggleTap>(R"(<object>
    <CustomToggleTap>
      <button name="enableToggles" style="TapTab" caption="Batters" onObj="On Bats Both"/>
      <button name="enableToggles" style="TapTab" caption="Pitchers" onObj="On Arms Both" at="300 0"/>
    </CustomToggleTap>
    <object name="Pages"><label name="Bats" text="bats" at="0 90"/><label name="Arms" text="arms" at="0 90"/><label name="Both" text="both" at="0 150"/></object>
  </object>)");
  tabs->Init(listen);
  // Choosing with false shows the page without telling the listener, so 0 is missing from the
  // choices below.
  tabs->SetTap(0, false);
  EXPECT_THAT(player.Texts("Pages"), ElementsAre("bats", "both"));

  player.TapText("Pitchers");
  // A tap on the tab already chosen neither reports nor makes a second sound.
  player.TapText("Pitchers");
  // Both is named by the two tabs, so it has to survive the switch that hides the page of the old
  // one.
  EXPECT_THAT(player.Texts("Pages"), ElementsAre("arms", "both"));
  EXPECT_THAT(player.Texts(tabs), ElementsAre("Batters", "Pitchers"));
  EXPECT_THAT(chosen, ElementsAre(1));
  EXPECT_THAT(heard, ElementsAre("UI_Common_ButtonAll"));
}

TEST_F(TabsAndTooltips, ADropDownClosesOnAnyChoice) {
  auto order = Show<EnableToggleTap>(R"(<EnableToggleTap>
    <button name="btn_Enable" style="DropButton" caption="Sort"/>
    <panel name="orderPanel" at="0 -100"><button name="enableToggles" style="DropTab" caption="Rating"/></panel>
  </EnableToggleTap>)");
  order->Init(listen);
  // The second round picks the entry that is already chosen. The panel must close again, although
  // the listener hears only the first choice.
  for (int i = 0; i < 2; ++i) {
    EXPECT_FALSE(player.Sees("Rating"));
    player.TapText("Sort");
    player.TapText("Rating");
  }
  EXPECT_FALSE(player.Sees("Rating"));
  EXPECT_THAT(chosen, ElementsAre(0));
}

TEST_F(TabsAndTooltips, ATooltipStandsBesideItsButtonUntilTheNextTouchOrTheButtonGoes) {
  Ref<SceneObject> button = Show("<button style='HelpButton' at='100 50' buttonGab='30' typeString='Common_EndInfo'/>");
  player.Tap(button);
  RunSeconds(1);
  EXPECT_TRUE(player.Sees("Leaving the ballpark"));
  // The tooltip stands buttonGab above the button: 50 + 30 = 80.
  EXPECT_THAT(UI().GetCurrentPopup()->WorldPosition().XY(), IsNear(Vec2{100, 80}));
  player.TapAt({5, 5});
  EXPECT_EQ(UI().GetPopupCount(), 0);

  // Press and release within one frame.
  for (auto stage : {Touch::Stage::Began, Touch::Stage::Ended}) {
    // Both stages are reported before a frame runs. The touch that opens the tooltip must not
    // count as the next touch that closes it.
    Input::Current().Report(Touch{0, stage, player.PixelOf(button)});
  }
  RunFrames(2);
  EXPECT_EQ(UI().GetPopupCount(), 1);
  button->Hide();
  RunFrames();
  EXPECT_EQ(UI().GetPopupCount(), 0);
}

TEST_F(TabsAndTooltips, AnUnknownMessageGivesAnEmptyTooltip) {
  // An unknown message leaves the text empty instead of failing the tap.
  player.Tap(Show("<button style='HelpButton' typeString='NoSuchMessage'/>"));
  EXPECT_EQ(UI().GetPopupComponent<SimpleTooltipUI>()->lb_Desc->text, "");
}

TEST_F(TabsAndTooltips, TheBoxKeepsItsCornersAwayFromTheArrow) {
  Ref<SimpleTooltipUI> tooltip = SimpleTooltipUI::SetToolTip({}, E_DIR::NONE, "");
  tooltip->sp_Back->size = {200, 60};
  // The box is 200 by 60. At the top an arrow position of 0.5 shifts it by half its width, to
  // -100. Positions 0 and 1 would put the arrow on a corner, so the shift stops 24 short of it:
  // -24 and -200 + 24 = -176. At the sides the same rule works on the height, as in 60 - 24 = 36.
  // NONE puts the box back at the origin, even after another side was used.
  const struct {
    E_DIR side;
    float arrowPos;
    Vec3 corner;
  } cases[] = {{E_DIR::TOP, 0.5f, {-100, 64}}, {E_DIR::TOP, 0, {-24, 64}},      {E_DIR::BOTTOM, 1, {-176, -4}},
               {E_DIR::RIGHT, 1, {4, 36}},     {E_DIR::LEFT, 0.5f, {-202, 30}}, {E_DIR::NONE, 1, {}}};
  for (const auto& one : cases) {
    tooltip->BackSpriteSetPos(one.side, one.arrowPos);
    EXPECT_EQ(tooltip->sp_Back->object->position, one.corner);
  }
}

/*
 * Parses small XML layouts into screens and checks what ends up in their fields. The macros below
 * list which names a component takes as widgets, rows, settings and events. Making a screen binds
 * those names to objects of the layout, fills in what is missing and reports it, and only then
 * runs OnCreate. Styles and the shared row come from temporary assets that live as long as the
 * fixture.
 */
#include "engine/scene/Screen.h"
#include "engine/scene/Template.h"
#include "tests/support/AppTest.h"

using testing::ThrowsMessage;

namespace {

struct Caption : Component {
  void Fill(Layout&) override;
  std::string text;
  Color color;
  Action<> click;
};
COMPONENT("caption", Caption, Component, SETTINGS(text, color, click))

struct StatRow : Screen {
  void Fill(Layout&) override;
  Ref<Caption> lb_Name;
  int Slot = -1;
};
SCREEN(StatRow, Screen, WIDGETS(lb_Name) SETTINGS(Slot))

struct Tab {
  // Tab is no component, yet it has a Fill of its own, so each object named tabs in a layout
  // becomes one element with its own list.
  void Fill(Layout& layout) { WIDGETS(on) }
  std::vector<Ref<SceneObject>> on;
};

struct PackPop : Screen {
  void Fill(Layout&) override;
  // Records whether binding was finished by the time the hook ran.
  void OnCreate() override { boundAtCreation = bool(lb_Name); }
  void AniEnd() { heard.push_back(0); }
  void Pick(int number) { heard.push_back(number); }
  using Screen::PartAt;

  Ref<Caption> lb_Name, lb_Bonus;
  std::vector<Ref<StatRow>> rows;
  std::vector<Tab> tabs;
  Ref<Template> cell;
  std::vector<int> heard;
  bool boundAtCreation = false;
};
// Rows are filled up to four. A missing optional widget stays empty without a report, and Send
// reaches only the methods listed as events.
SCREEN(PackPop, Screen, WIDGETS(lb_Name, rows, cell) ROWS(rows, 4) OPTIONAL(lb_Bonus, tabs) EVENTS(AniEnd, Pick))
SCREEN_PATH(PackPop, "UI/PackPopUpUI")

struct LayoutTest : AppTest {
  static Ref<PackPop> Open(std::string_view xml) { return Make<PackPop>(Template::Parse(xml)); }

  // The style Row gives words a default, "none", for rows that do not set it. Its caption takes
  // the colour from Loud but overrides the text.
  Assets::Temporary styles{"StylesOfTests.xml", R"(<styles>
    <value name="Alarm" is="#ff0000"/>
    <style name="Loud" color="$Alarm 0.5" text="loud"/>
    <style name="Row" words="none"><caption name="lb_Name" style="Loud" text="$words"/></style>
  </styles>)"};
  Assets::Temporary row{"TestRow.xml", R"(<StatRow Slot="9"><caption name="lb_Name" text="$words"/></StatRow>)"};
};

// In a repeated element # becomes the number of the copy, counted from 1. A dash in a list of
// names leaves an empty place, so "Row1 - Row3" gives three entries with a null in the middle.
constexpr std::string_view Whole = R"(<PackPop>
  <StatRow name="Row#" as="rows" repeat="3" at="0 100" step="0 -40" Slot="#" style="Row"/>
  <use layout="TestRow" as="rows" words="used"/>
  <object hidden="true"><caption name="lb_Name" text="own" click="Pick 7"/></object>
  <object name="tabs" on="Row1 - Row3"/>
  <object name="tabs"><object name="on"/></object>
  <template name="cell" layout="TestRow" words="fresh"/>
</PackPop>)";

TEST_F(LayoutTest, BindsEachNameToTheNearestComponentThatAsksForIt) {
  auto pop = Open(Whole);
  EXPECT_TRUE(pop->boundAtCreation);
  EXPECT_EQ(pop->lb_Name->text, "own");
  EXPECT_FALSE(pop->lb_Bonus || pop->lb_Name->object->IsShown());
  // The captions of the rows have the same name and come earlier in the layout, yet the search
  // gives the screen's own.
  EXPECT_EQ(pop->object->Find("lb_Name"), pop->lb_Name->object);

  ASSERT_EQ(pop->rows.size(), 4u);
  EXPECT_EQ(pop->rows[2]->Slot, 3);
  // The third row lies two steps from the first: 100 - 2 * 40 = 20.
  EXPECT_EQ(pop->rows[2]->object->position, (Vec3{0, 20, 0}));
  EXPECT_EQ(pop->rows[2]->lb_Name->text, "none");
  EXPECT_EQ(pop->rows[2]->lb_Name->color, (Color{1, 0, 0, 0.5f}));
  EXPECT_EQ(pop->rows[3]->lb_Name->text, "used");
  EXPECT_THAT(pop->tabs.at(0).on, ElementsAre(pop->rows[0]->object, nullptr, pop->rows[2]->object));
  EXPECT_EQ(pop->tabs.at(1).on.size(), 1u);
  EXPECT_EQ(Make<StatRow>(pop->cell, pop->object)->lb_Name->text, "fresh");
  EXPECT_FALSE(WasLogged("lacks"));
}

TEST_F(LayoutTest, EventsGoToTheNearestComponentAboveThatListsThem) {
  auto pop = Open(Whole);
  pop->lb_Name->click();
  // StatRow lists no events, so AniEnd climbs past the row to the PackPop, where it adds the 0
  // after the 7 of the click.
  EXPECT_TRUE(pop->rows[0]->lb_Name->object->Send("AniEnd"));
  EXPECT_FALSE(pop->object->Send("Unknown"));
  EXPECT_THAT(pop->heard, ElementsAre(7, 0));
}

// The copy takes the text as it was changed at run time, not as the layout had it, but not the
// hiding. Its lb_Name is bound anew to the caption inside the copy.
TEST_F(LayoutTest, ACopyHasItsOwnWidgetsAndThePresentLooks) {
  auto original = Open(Whole)->rows[1];
  original->lb_Name->text = "changed";
  original->object->Hide();
  auto copy = Copy(original->object, original->object->Parent())->Get<StatRow>();
  EXPECT_TRUE(copy->object->IsShown());
  EXPECT_NE(copy->lb_Name, original->lb_Name);
  EXPECT_EQ(copy->lb_Name->text, "changed");
}

TEST_F(LayoutTest, WhatALayoutForgetsIsMadeAndReported) {
  for (std::string part : {"lb_Name", "rows", "cell", "Root/OK"}) ExpectError("Pop (layout:1) lacks " + part);
  ExpectError("lacks its component");
  auto pop = Open("<PackPop name='Pop'/>");
  EXPECT_FALSE(pop->lb_Bonus);
  EXPECT_NE(pop->lb_Name->object->Parent(), pop->object);
  EXPECT_TRUE(pop->rows.at(3)->lb_Name);
  EXPECT_TRUE(Make<StatRow>(pop->cell, pop->object)->lb_Name);
  // A missing part is made on the first request and found again on the second.
  EXPECT_EQ(pop->PartAt<Caption>("Root/OK"), pop->PartAt<Caption>("Root/OK"));
}

TEST_F(LayoutTest, WithoutALayoutAScreenIsMadeFromItsDeclaration) {
  ExpectError("lacks everything");
  // Here even the optional lb_Bonus is made, since there is no layout that could have left it out
  // on purpose.
  EXPECT_TRUE(Make<PackPop>(Template::Named("UI/PackPopUpUI"))->lb_Bonus);
  EXPECT_THAT(ComponentKinds::PathsOnFallback(), testing::Contains("UI/PackPopUpUI"));
  EXPECT_THROW(Template::Named("UI/Nothing"), Failure);
}

TEST_F(LayoutTest, AFaultyLayoutNamesItsLineAndLeavesNothingBehind) {
  Assets::Temporary circle("Circle.xml", "<object><use layout='Circle'/></object>");
  auto parent = SceneObject::Make();
  // Each pair is a layout and a piece of the message it must fail with. The first has its fault on
  // the second line, hence "layout:2". Circle uses itself and would never end if the ring were not
  // noticed.
  for (auto [xml, why] : {
           std::pair{"<object>\n<caption colour='#ffffff'/></object>",
                     "layout:2: <caption>: nothing here has a setting colour"},
           {"<caption color='red'/>", "color=\"red\""},
           {"<caption color='$Nothing'/>", "$Nothing"},
           {"<caption text='$Alarm $Nothing'/>", "$Nothing"},
           {"<caption color='$tint 0.5'/>", "$tint"},
           {"<object><lable/></object>", "no component lable"},
           {"<caption style='Shy'/>", "no style Shy"},
           {"<StatRow><object name='lb_Name'/></StatRow>", "not the kind"},
           {"<StatRow lb_Name='Elsewhere'/>", "no object Elsewhere"},
           {"<use layout='Circle'/>", "circle"},
       }) {
    auto make = [&, xml = xml] { Make(Template::Parse(xml), parent); };
    EXPECT_THAT(make, ThrowsMessage<Failure>(HasSubstr(why)));
  }
  // Whatever was made under parent before the fault was found has been taken away again.
  EXPECT_EQ(parent->ChildCount(), 0);
}

}  // namespace

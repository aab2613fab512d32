/*
 * A scrolling list that reuses a few cells for many entries is filled, scrolled and refilled, and
 * the visible texts are compared. Opening it builds the layout and registers the source of texts
 * and taps, and only then can entries be given to it. The source reads the prefix each time it is
 * asked, which lets a test change the data behind cells already on screen. Scrolling shows after
 * frames have run.
 */
#include "core/widgets/scroll/ReuseScrollView.h"
#include "engine/widgets/ScrollView.h"
#include "tests/core/CommonWidgetTest.h"

using namespace CustomReuseScroll;

namespace {

class NameCell : public ReuseScrollItem {
  void UpdateItem(int idx, const Ref<ScrollItemLink>& link) override {
    ReuseScrollItem::UpdateItem(idx, link);
    object->Get<Label>()->text = Data<std::string>();
  }
};

KNOWN_TO_LAYOUTS(NameCell)

}  // namespace

// A view of 300 by 300, and cells of 100 by 100.
class ReuseScroll : public CommonWidgetTest {
 protected:
  // The header goes into the layout as the fixed object's text, so a test has to set it before
  // this call.
  void Open(std::string_view moves = "Vertical", std::string_view cell = "is='label NameCell' size='100'") {
    list = Show<ReuseScrollView>(Format(R"(<scroll style="ReuseList" clip="300" at="40 70" moves="{0}">
      <object name="poolDataList" minCnt="2"><template name="poolObj" {1}/></object>
      <label name="fixedDataList" size="100" text="{2}"/>
    </scroll>)",
                                        moves, cell, header));
    Action<int> tap{Nobody, [this](int index) { tapped.push_back(index); }};
    list->SetReuseDataGetter(0,
                             New<ScrollItemLinkData<std::string>>([this](int i) { return prefix + ToText(i); }, tap));
  }

  // Rows start at 100 and go down by 100, so the first three, at 100, 0 and -100, exactly fill the
  // view.
  static std::vector<ReuseBaseData> Column(int count) {
    return ReuseDataGropVertical({0, 100}, {0, -100}, 1, count).GetReuseDataList();
  }
  // Reused cells don't keep the order of their rows, so the texts are sorted. They sort as text,
  // which puts "10" before "9".
  std::vector<std::string> Seen() {
    std::vector<std::string> texts = player.Texts(list);
    std::ranges::sort(texts);
    return texts;
  }
  size_t CellsMade() const { return list->poolDataList[0].itemPool.m_poolList.size(); }

  Ref<ReuseScrollView> list;
  std::string prefix, header;
  std::vector<int> tapped;
};

TEST_F(ReuseScroll, ThousandsOfRowsShareAScreenfulOfCellsAndLeaveNoGap) {
  Open();
  list->Initialize(Column(5000));
  EXPECT_THAT(Seen(), ElementsAre("0", "1", "2"));
  EXPECT_EQ(CellsMade(), 4u);  // The fourth touches the edge.

  player.Flick(list, {0, 400});
  // A gap during the fast scroll might last a single frame, so each frame is checked.
  for (int frame = 0; frame < 150; ++frame, RunFrames()) ASSERT_GE(Seen().size(), 3u);
  EXPECT_LE(CellsMade(), 5u);

  player.TapOver(list);
  ASSERT_EQ(tapped.size(), 1u);
  // The list starts at a height of 70 and moves up by 100 a row. Moved by 600, it has row 6 at the
  // top and row 7 in the middle, where the tap lands.
  EXPECT_EQ(tapped[0], RoundHalfAway((list->object->position.y - 70) / 100) + 1);
  EXPECT_GT(tapped[0], 5);
}

TEST_F(ReuseScroll, AnItemComesToTheMiddleAsFarAsTheEndsAllow) {
  Open();
  list->Initialize(Column(50));
  const std::pair<int, std::vector<std::string>> cases[] = {
      {20, {"19", "20", "21"}}, {49, {"47", "48", "49"}}, {77, {"47", "48", "49"}}, {0, {"0", "1", "2"}}};
  for (const auto& [item, seen] : cases) {
    list->MoveScrollFromIdx(item, false);
    RunFrames();
    EXPECT_EQ(Seen(), seen);
  }

  list->MoveScrollFromIdx(30, true);
  RunFrames(2);
  // The animated way takes time, so after two frames the item must not be in sight yet.
  EXPECT_FALSE(player.Sees("30"));
  RunSeconds(2);
  EXPECT_THAT(Seen(), ElementsAre("29", "30", "31"));
}

TEST_F(ReuseScroll, GoingToAnItemOfAGridMovesOnlyAlongTheList) {
  Open("Horizontal");
  // Each column holds two items, so item 13 is in the column of 12 and 13. With that one in the
  // middle, its neighbours bring in 10, 11, 14 and 15.
  list->Initialize(ReuseDataGropHorizontal({-100, 100}, {100, -200}, 2, 30).GetReuseDataList());
  list->MoveScrollFromIdx(13, false);
  RunFrames();
  EXPECT_THAT(Seen(), ElementsAre("10", "11", "12", "13", "14", "15"));
}

TEST_F(ReuseScroll, ChangedDataShowInPlaceAndNewEntriesLeaveNoStaleCell) {
  Open();
  list->Initialize(Column(50));
  list->MoveScrollFromIdx(20, false);
  RunFrames();
  prefix = "#";
  list->UpdateList(false);
  // No frame runs in between: the update has to change the cells at once and keep the scroll
  // position.
  EXPECT_THAT(Seen(), ElementsAre("#19", "#20", "#21"));

  list->Initialize(Column(1));
  EXPECT_THAT(Seen(), ElementsAre("#0"));
  list->Initialize({});
  EXPECT_THAT(Seen(), ElementsAre());
  // Even without entries the area keeps the size of the view.
  EXPECT_EQ(player.Find<Widget>("areaBox")->size, (Vec2{300, 300}));
}

TEST_F(ReuseScroll, AFixedObjectTakesItsPlaceAndWinsOverACellOfItsIndex) {
  header = "End";
  Open();
  std::vector<ReuseBaseData> entries = Column(8);
  // The fixed object shares index 2 with an ordinary row but lies at -700, right after row 7.
  // Going to index 2 must therefore lead to the end of the list.
  entries.insert(entries.begin(), {ReuseBaseData::E_TYPE::FIXED, 0, 2, {0, -700}});
  list->Initialize(entries);
  list->MoveScrollFromIdx(2, false);
  RunFrames();
  EXPECT_THAT(Seen(), ElementsAre("6", "7", "End"));
}

TEST_F(ReuseScroll, ACellWithoutASizeIsLoggedAndLeavesTheListEmpty) {
  // This cell has neither a label nor a size to lay out rows by.
  Open("Vertical", "is='NameCell'");
  ExpectError("BoxCollider Setting Needs(poolObj)");
  list->Initialize(Column(5));
  EXPECT_THAT(Seen(), ElementsAre());
}

TEST_F(ReuseScroll, AnAnswerThatComesAfterTheScreenHasClosedDoesNoHarm) {
  Open();
  list->Initialize(Column(50));
  // The pin keeps the list itself alive after its object is destroyed, as a late answer would. The
  // calls below must then neither crash nor show anything.
  Pin waitingAnswer(list.GetLife());
  list->object->DestroyNow();

  list->SetReuseDataGetter(0, New<ScrollItemLink>());
  list->UpdateList(true);
  list->MoveScrollFromIdx(20, false);
  list->Initialize(Column(60));
  RunFrames();
  EXPECT_THAT(player.Texts(), ElementsAre());
}

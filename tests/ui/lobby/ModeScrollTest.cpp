/*
 * Checks a row of cards that can be dragged, tapped or moved by arrows, with one card in the
 * middle at a time. A small page of four cards records which cards were opened and which reached
 * the middle. The tests compare these records with the size and light of the cards, and with the
 * sounds heard.
 */
#include "engine/widgets/Grid.h"
#include "engine/widgets/Sprite.h"
#include "engine/world/Animator.h"
#include "tests/core/CommonWidgetTest.h"
#include "ui/lobby/ModeScrollIPageUI.h"
#include "ui/lobby/ModeScrollItem.h"

namespace {

// Four cards, made when it starts; the last is locked.
class FourModes : public ModeScrollIPageUI {
 public:
  using ModeScrollIPageUI::items;
  using ModeScrollIPageUI::leftArrow;
  using ModeScrollIPageUI::rightArrow;

  std::vector<int> opened, centred;

 private:
  void Fill(Layout& layout) override;
  void OnClick(int idx) override { opened.push_back(idx); }
  bool IsLock(int index) override { return index == 3; }

  // The callback is set before the scroll is started and sent to card 1, so that this first
  // centring is recorded too.
  void OnStart() override {
    for (int i = 0; i < 4; ++i) Make<ModeScrollItem>(card, grid->object)->Setting(IsLock(i));
    onCenterCall = {this, [this](int index) { centred.push_back(index); }};
    InitScroll();
    SetAutoScrollIndex(1);
  }

  Ref<Template> card;
};

SCREEN(FourModes, ModeScrollIPageUI, WIDGETS(card))

}  // namespace

class ModeScroll : public CommonWidgetTest {
 protected:
  ModeScroll() { RunSeconds(0.2f); }

  // Its scale and its light.
  Vec2 Looks(int index) const {
    Ref<SceneObject> root = modes->items[index]->Root;
    return {root->scale.x, root->Get<Sprite>()->color.r};
  }

  Ref<FourModes> modes = Show<FourModes>(R"(<FourModes>
    <scroll name="scroll" style="PagedRow" pitch="500"/>
    <template name="card" is="ModeScrollItem" style="PagedCard">
      <sprite name="Root" image="White" size="400"><object name="lockObject" style="SwayingLock"/></sprite>
    </template>
    <panel depth="5">
      <sprite name="leftArrow" image="Arrow_Left" at="-700 350"/><sprite name="rightArrow" image="Arrow_Right" at="700 350"/>
    </panel>
  </FourModes>)");
};

TEST_F(ModeScroll, OpensSilentlyOnTheChosenCard) {
  EXPECT_THAT(modes->centred, ElementsAre(1));
  EXPECT_THAT(heard, ElementsAre());
  EXPECT_THAT(Looks(1), IsNear(Vec2{1, 1}));
  EXPECT_THAT(Looks(2), IsNear(Vec2{0.8f, 0.5f}));
}

TEST_F(ModeScroll, OnlyTheMiddleCardAtRestOpens) {
  // A tap on the side card makes it the current one but does not open it.
  player.Tap(modes->items[2]);
  EXPECT_EQ(modes->currentIndex, 2);
  player.Tap(modes->items[1]);
  EXPECT_THAT(modes->opened, ElementsAre(1));

  player.Tap(modes->rightArrow);
  // Eight frames after the arrow the row is still moving, so a tap on the card opens nothing.
  RunFrames(8);
  player.Tap(modes->items[2]);
  EXPECT_THAT(modes->opened, ElementsAre(1));

  modes->SetAutoScrollIndex(0);
  RunSeconds(0.2f);
  player.Tap(modes->items[0]);
  EXPECT_THAT(modes->opened, ElementsAre(1, 0));
}

TEST_F(ModeScroll, APageThatComesBackOnAnotherCardHearsOfIt) {
  for (auto [asked, centred] : {std::pair{2, 2}, {4, 3}}) {  // One past the end: all cards have been cleared.
    modes->object->Reshow();
    modes->SetAutoScrollIndex(asked);
    RunFrames();
    EXPECT_EQ(modes->centred.back(), centred);
    EXPECT_EQ(modes->currentIndex, centred);
  }
}

TEST_F(ModeScroll, APageThatWasHiddenInMidDragComesBackOnACard) {
  player.Press(modes->items[1]);
  // At most 180 of the 500 between two cards, less than halfway, so card 1 is the one to come back
  // to.
  for (int i = 0; i < 4; ++i) player.MoveBy({-45, 0});
  modes->object->Hide();
  player.Release();
  modes->object->Show();
  RunSeconds(1.5f);
  EXPECT_NEAR(modes->items[1]->object->WorldPosition().x, 0, 0.01f);
}

TEST_F(ModeScroll, CardsGrowAsTheyAreDraggedToTheMiddle) {
  player.Press(modes->items[1]);
  player.MoveBy({-30, 0});
  // Puts card 1 at -250, half the pitch, and card 2 equally far on the other side. Its scale is
  // then midway between 0.8 and 1, and its light midway between 0.5 and 1.
  player.MoveBy({-250 - modes->items[1]->object->WorldPosition().x, 0});
  EXPECT_THAT(Looks(2), IsNear(Vec2{0.9f, 0.75f}));
  // Another 50 leaves card 2 at 200 and card 1 at 300 from the middle, so the nearer card 2 is
  // taken. The pause keeps the release from being a swing.
  player.MoveBy({-50, 0});
  RunSeconds(0.3f);
  player.Release();
  RunSeconds(1.5f);
  EXPECT_THAT(modes->centred, ElementsAre(1, 2));
  EXPECT_THAT(heard, ElementsAre("UI_Common_Sliding"));
}

TEST_F(ModeScroll, TheArrowsLeadToTheEndWhereALockedCardSwaysAndStaysDark) {
  Ref<Animator> lock = modes->items[3]->object->GetBelow<Animator>();
  for (int i = 0; i < 3; ++i) {
    player.TapOver(modes->rightArrow);
    // From card 1 two taps reach the end, and the lock moves with the row. The third has nowhere
    // to go, so no movement starts.
    EXPECT_EQ(RunUntil([&] { return lock->IsIn("Move"); }, 0.5f), i < 2);
    RunSeconds(1.5f);
    EXPECT_TRUE(lock->IsIn("Shake"));
  }
  EXPECT_THAT(modes->centred, ElementsAre(1, 2, 3));
  // In the middle the locked card grows to full size, but its light stays at 0.5.
  EXPECT_THAT(Looks(3), IsNear(Vec2{1, 0.5f}));
  EXPECT_TRUE(modes->leftArrow->IsEnabled());
  EXPECT_FALSE(modes->rightArrow->IsEnabled());
}

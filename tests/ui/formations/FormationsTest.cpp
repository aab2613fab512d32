// The formations at hand, played by touches.
#include "core/ui/Open.h"
#include "protocol/player/LineUpMessages.h"
#include "tests/support/LobbyTest.h"
#include "ui/formations/FormationListUI.h"
#include "ui/formations/ShiftSettingUI.h"

namespace {

// Opens the formation slots and fills or changes them by touch, reading the list from the cells
// that are visible. A choice goes from a slot to the list and from there to the server, whose
// answer decides whether the slot changes. In equipShiftIds the position is the slot, and 0 means
// an empty one.
class FormationsTest : public LobbyTest {
 protected:
  FormationsTest() {
    Open<ShiftSettingUI>();
    Settle();
  }

  static Ref<SceneObject> Slot(int index) { return Scenes::Current().FindAll<ShiftItemUI>().at(index)->object; }
  std::vector<std::string> Listed() const {
    std::vector<std::string> names;
    for (const auto& cell : Scenes::Current().FindAll<FormationListItem>()) {
      if (cell->object->IsShown()) names.push_back(player.Texts(cell).at(0));
    }
    return names;
  }
};

TEST_F(FormationsTest, AnotherFormationTakesASlotForGood) {
  // The first slot is fixed: tapping it opens no list, so the slots' own popup stays the only one.
  Tap(Slot(0));
  EXPECT_EQ(UI().GetPopupCount(), 1);

  Tap(Slot(1));
  EXPECT_THAT(Listed(), ElementsAre("Shift Left", "Shift Right"));
  TapText("Shift Right");
  Tap("rightInfo/btn_Close");
  TapText("Shift Left");
  Tap("rightInfo/btn_Change");
  EXPECT_EQ(UI().GetPopupCount(), 1);
  EXPECT_THAT(player.Texts(Slot(1)), testing::Contains("Shift Left"));

  RestartGame();
  // Shift Left has the id 20 and sits in the second slot, also after the server's data is loaded
  // again.
  EXPECT_THAT(User().equipShiftIds, ElementsAre(1, 20, 3, 0, 0));
}

TEST_F(FormationsTest, AnEmptySlotIsFilledAndTheListLacksWhatIsInUse) {
  Tap(Slot(3));
  EXPECT_FALSE(player.Find("leftInfo")->IsShown());
  EXPECT_THAT(Listed(), ElementsAre("Shift Left", "Shift Right"));
  TapText("Shift Right");
  Tap("rightInfo/btn_Use");
  Tap(Slot(4));
  EXPECT_THAT(Listed(), ElementsAre("Shift Left"));
}

TEST_F(FormationsTest, ARefusalLeavesTheChoiceOpen) {
  // This handler leaves the answer unfilled, which the phone must take as a refusal: the list
  // stays open over the slots and the slot stays at 0.
  server->Instead<ZezGame::EquipShiftReq>([](auto&, const auto&, auto&) {});
  Tap(Slot(3));
  TapText("Shift Right");
  Tap("rightInfo/btn_Use");
  EXPECT_EQ(UI().GetPopupCount(), 2);
  EXPECT_EQ(User().equipShiftIds.at(3), 0);
}

}  // namespace

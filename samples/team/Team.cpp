// The team's page on each of its tabs, the popups that set an order, and two pieces that no screen shows yet.
#include "app/lobby/LobbyController.h"
#include "core/ui/Open.h"
#include "core/widgets/CustomToggleTap.h"
#include "engine/scene/Sample.h"
#include "engine/widgets/TouchArea.h"
#include "model/account/UserData.h"
#include "model/team/UserTeamData.h"
#include "samples/Stage.h"
#include "samples/cards/RenderedLineUp.h"
#include "samples/players/SampleRoster.h"
#include "ui/team/BatOrderLineUpPop.h"
#include "ui/team/BatterBottomSlot.h"
#include "ui/team/LobbyManageUI.h"
#include "ui/team/PitcherLineupRender.h"
#include "ui/team/PitcherOrderLineUpPop.h"

namespace {

// Opens the team's page at a tab. New players, a new uniform and a pitcher's count are set on the
// client first, so that the page finds them when it opens.
void OpenTeamPage(int tab) {
  Stage::StartInLobby();
  UserData& user = *UserData::Instance();
  user.newPlayerList = {100012, 200010};
  user.getUniformList = {7};
  // Index 1 is the second pitcher of the rotation. The result of Find is used unchecked, so the
  // deck's pitcher must be among the team's pitchers.
  user.team->pitchers.Find(user.team->GetCurrentDeck()->pitcherOrderID[1])->pitchAbleCount = 9;
  Open<LobbyManageUI>()->object->GetBelow<CustomToggleTap>()->SetTap(tab);
}

// Returns the popup's object, so that a sample can press what lies below it.
Ref<SceneObject> OpenRotation() {
  Stage::StartInLobby();
  const auto popup = Open<PitcherOrderLineUpPop>();
  popup->Init();
  return popup->object;
}

// A screen made for the sample alone, as the slots need a parent to be seen in. SCREEN below
// supplies the body of Fill for the slots member.
class BatterSlotsSample : public Screen {
 public:
  void Show() {
    // The layout decides how many hitters are shown: slot i gets hitter i, and the team must have
    // one for each slot.
    for (int i = 0; i < std::ssize(slots); ++i) slots[i]->SetSlot(*UserData::Instance()->team->GetHitterData(i));
  }

 private:
  void Fill(Layout& layout) override;

  std::vector<Ref<BatterBottomSlot>> slots;
};

SCREEN(BatterSlotsSample, Screen, WIDGETS(slots))

}  // namespace

SAMPLE(LobbyManageUI) { OpenTeamPage(0); }
SAMPLE(TeamPitchers) { OpenTeamPage(1); }
SAMPLE(AllPlayers) { OpenTeamPage(2); }

SAMPLE(BatOrderLineUpPop) {
  Stage::StartInLobby();
  Open<BatOrderLineUpPop>()->Init(false);
}

SAMPLE(ClubBattingOrder) {
  Stage::StartInLobby();
  // The roster is put in place before Init, which is told by true to show the club's order and not
  // the player's own.
  SampleRoster();
  Open<BatOrderLineUpPop>()->Init(true);
}

SAMPLE(PitcherOrderLineUpPop) { OpenRotation(); }
SAMPLE(RotationStats) { OpenRotation()->FindBelow("btn_InfoType")->Get<TouchArea>()->Tap(); }

SAMPLE(PitcherLineupRender) { ShowRenderedLineUp<PitcherLineupRender>(); }

SAMPLE(BatterBottomSlot) {
  Stage::StartInLobby();
  // Show runs after Open, when the slots have been filled from the layout at this path.
  Open<BatterSlotsSample>({.path = "Samples/BatterSlots"})->Show();
}

// The delivery trucks, on a server that opens their boxes; and the openings, each with a fine prize.
#include "localserver/features/economy/Boxes.h"

#include "app/common/Rewards.h"
#include "core/settings/SaveData.h"
#include "core/ui/Open.h"
#include "engine/device/Display.h"
#include "engine/device/Input.h"
#include "engine/scene/Sample.h"
#include "model/account/UserData.h"
#include "protocol/economy/RewardBoxMessages.h"
#include "samples/Stage.h"
#include "tables/SysMessageTable.h"
#include "tables/TableManager.h"
#include "tables/cards/GrowthTables.h"
#include "ui/boxes/AttendanceCoreBuyPopupUI.h"
#include "ui/boxes/BoxOpenResultUI.h"
#include "ui/boxes/RewardBoxInfoPopupUI.h"
#include "ui/boxes/RewardBoxesPopupUI.h"
#include "ui/boxes/RewardEventInfoPopupUI.h"

namespace {

// The first has arrived, the second is on its way, and the others wait.
void StartWithLoadedTrucks(std::initializer_list<int> basicIds, bool secondTruck = false) {
  // The call that starts the lobby is an argument, so the client is running before the lambda
  // touches the account. Inside, the trucks are loaded first and the client's copy is asked for
  // last.
  Stage::OnServer(Stage::StartInLobby(), [=](LocalServer::Call& call) {
    const auto trucks = call.account->Kept<LocalServer::Trucks>();
    trucks->SecondIsBought = secondTruck;
    for (const int basicId : basicIds) LoadOnATruck(call, basicId);
    // Both entries are written without a check, and each caller passes at least two ids. The
    // second load is due in 135 minutes, two and a quarter hours.
    trucks->Loads[0]->Arrival = call.now;
    trucks->Loads[1]->Arrival = call.now + TimeSpan::FromMinutes(135);
    // The request comes after the loads and arrivals are set, so its answer carries them. Asked
    // earlier, the client would hold trucks as they were before.
    UserData::Instance()->rewardBoxesData =
        New<UserRewardBoxesData>(call.Ask<ZezGame::RewardBoxesInfoGetReq>()->RewardBoxesInfo);
  });
  // The screens are told once the new data is in UserData, since what they read there would
  // otherwise be old.
  Deliveries::TellScreens();
  SaveData::Instance()->SetTutorialBoxQuick(false);
}

// Cards of every rarity, which the rich account has already.
List<Ref<Zez::Item>> TakeFinePrize(bool withCurrencies) {
  using enum Zez::ItemType;
  // Three cards make up the short prize. With currencies the list grows by gold, gems, five more
  // batters and a star piece, eleven items in all.
  List<Ref<Zez::Item>> items = {New<Zez::Item>(Batter, 100001, 12), New<Zez::Item>(Pitcher, 200001, 9),
                                New<Zez::Item>(Batter, 100051, 1, true)};
  if (withCurrencies) {
    items.Add(New<Zez::Item>(Gold, 0, 1200));
    items.Add(New<Zez::Item>(Gem, 0, 15));
    for (const int id : {100004, 100022, 100023, 100041, 100061}) items.Add(New<Zez::Item>(Batter, id, 3));
    // The id comes from the table's first row, so it fits whatever the table holds, but the table
    // must have a row.
    items.Add(New<Zez::Item>(StarPiece, Tables().starPieceTable.All()[0]->BasicId, 1, true));
  }
  // The items go into the client's UserData, so a client must have been started before. Each
  // sample that takes a prize starts the lobby first.
  UserData::Instance()->AddItemFromServer(items, true);
  return items;
}

// Made anew at each call, and not added to the account: it only tells the opening which box to
// show.
Ref<Zez::Item> ChampionBox() { return New<Zez::Item>(Zez::ItemType::RewardBox, 16, 1); }

// Drags a finger across the screen, once the box has landed.
class TapePuller : public Component {
  void OnStart() override { Start(Co_Pull()); }

  Sequence Co_Pull() {
    // The wait runs from this component's start, so the component is added after the opening has
    // begun.
    co_await Seconds(1.5f);
    const Vec2 screen = Display::Current().Size();
    constexpr int Steps = 30;
    // The last step is included, which gives 31 reports: one Began, 29 Moved and one Ended.
    // Without the end the finger would stay down.
    for (int step = 0; step <= Steps; ++step) {
      const auto stage = step == 0 ? Touch::Stage::Began : step < Steps ? Touch::Stage::Moved : Touch::Stage::Ended;
      // The finger moves from 35% to 65% of the width at half the height; step 15 is at the
      // middle. The product is a float before it is divided, so the steps do not round down to
      // zero.
      Input::Current().Report(Touch{0, stage, {screen.x * (0.35f + 0.3f * step / Steps), screen.y / 2}});
      // One report for each frame spreads the drag over time, where a plain loop would begin and
      // end it within a single frame.
      co_await NextFrame();
    }
  }
};

}  // namespace

SAMPLE(RewardBoxLobbyBtn) { StartWithLoadedTrucks({2, 12, 13}); }

SAMPLE(RewardBoxesPopupUI) {
  StartWithLoadedTrucks({2, 12, 23, 15});
  Open<RewardBoxesPopupUI>()->Setting();
}

SAMPLE(TwoTrucks) {
  // The same id may be loaded twice, as 11 is here.
  StartWithLoadedTrucks({11, 16, 13, 14, 35, 42, 11}, true);
  UserRewardBoxesData::SetAttendenceCoreOpen(0);
  Open<RewardBoxesPopupUI>()->Setting();
}

SAMPLE(FirstLookAtTheTrucks) {
  Stage::StartInLobby(Stage::Account::New);
  Open<RewardBoxesPopupUI>()->Setting();
}

SAMPLE(RewardBoxInfoPopupUI) {
  StartWithLoadedTrucks({2, 16});
  // Index 1 needs two normal boxes, hence the two ids. The second load is the one that is still on
  // its way.
  Open<RewardBoxInfoPopupUI>()->Setting(Deliveries::Boxes().NormalBoxes[1], RewardBoxCoreType::Normal, {});
}

SAMPLE(WaitingBox) {
  // The second truck is bought and six boxes are loaded, so that AttendanceBoxes has the first
  // entry that is read below.
  StartWithLoadedTrucks({2, 16, 11, 11, 11, 11}, true);
  Open<RewardBoxInfoPopupUI>()->Setting(Deliveries::Boxes().AttendanceBoxes[0], RewardBoxCoreType::Attendance, {});
}

SAMPLE(AttendanceCoreBuyPopupUI) {
  Stage::StartInLobby();
  Open<AttendanceCoreBuyPopupUI>()->Setting(false);
}

SAMPLE(RewardEventInfoPopupUI) {
  Stage::StartInLobby();
  // The popup is opened without arguments, so the event has to be in the shared box data by then.
  // It has 200 minutes left, or 3 hours 20.
  Deliveries::Boxes().rewardEvent = {
      New<Zez::RewardEventData>(Zez::RewardEventData{.RemainValue = 5,
                                                     .Resource = "Event_Gold",
                                                     .InfoId = +SysMessageType::Event_HotTime_Gold_Desc,
                                                     .EventType = Zez::RewardEventType::Gold,
                                                     .EventValue = 500}),
      New<RemainTime>(TimeSpan::FromMinutes(200))};
  Open<RewardEventInfoPopupUI>();
}

SAMPLE(UnBoxingUI) {
  Stage::StartInLobby();
  Common::CreateGetItemUI(
      {.rootItem = ChampionBox(), .items = TakeFinePrize(true), .boxBonus = BoxBonusData::Of(120, 3)});
}

SAMPLE(BoxOpeningByItself) {
  // The other sample is found by its name, so renaming it there means renaming it here. It starts
  // the lobby and the opening, and the finger joins them.
  Samples::Find("UnBoxingUI")();
  SceneObject::Make("Finger")->Add<TapePuller>();
}

SAMPLE(CardPackOpenUI) {
  Stage::StartInLobby();
  // A pack of cards brings only the three cards, without currencies, and no box bonus is given.
  Common::CreateGetItemUI(
      {.rootItem = New<Zez::Item>(Zez::ItemType::RewardCard, 4, 22), .items = TakeFinePrize(false)});
}

SAMPLE(BoxOpenResultUI) {
  Stage::StartInLobby();
  // The box, prize and bonus are those of UnBoxingUI, but the result is opened directly, without
  // the opening before it.
  Open<BoxOpenResultUI>()->SetResultPop(ChampionBox(), TakeFinePrize(true), BoxBonusData::Of(120, 3), false);
}

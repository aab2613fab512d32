// The delivery trucks and the star box.
#include "localserver/features/economy/Boxes.h"

#include "localserver/battle/MatchBook.h"
#include "localserver/features/economy/Attendance.h"
#include "localserver/features/economy/Events.h"
#include "localserver/features/economy/Pass.h"
#include "localserver/rules/Belongings.h"
#include "localserver/rules/Calendar.h"
#include "localserver/rules/Content.h"
#include "localserver/rules/Grant.h"
#include "localserver/rules/Open.h"
#include "localserver/rules/Pay.h"
#include "protocol/economy/RewardBoxMessages.h"
#include "tables/economy/RewardBoxTables.h"
#include "tables/modes/ClassTables.h"

namespace LocalServer {
namespace {

struct TruckRules {
  static constexpr char File[] = "ServerTrucks";

  int32_t CheckInsForSecondTruck{};
  int32_t AdvertsPerDay{};
  int32_t AdvertsPerBox{};
  int32_t MinutesPerAdvert{};
  // Numbers from 1 to 5, each naming one of the class's RewardBoxBasicId columns. AwardBoxForAWin
  // goes round this list.
  List<int32_t> ColumnsInTurn;
  // The position in this list is the tier, by which a festive box is found to replace a plain one.
  List<int32_t> PlainRewardBoxBasicIds;
  FIELDS(CheckInsForSecondTruck, AdvertsPerDay, AdvertsPerBox, MinutesPerAdvert, ColumnsInTurn, PlainRewardBoxBasicIds)
};

struct StarsHeld {
  static constexpr char KeptAs[] = "StarsOfTheDay";

  int32_t Stars{};
  int32_t BoxesOpened{};  // Today. Their stars are counted until the day is over.
  FIELDS(Stars, BoxesOpened)
};

const Prize ExpressTicket{ItemType::QuickDeliveryTicket};

Row<QuintaroTable::Class> ClassRowOf(Call& call) {
  return Tables().classTable.Get(+call.account->Kept<Career>()->Class);
}

Row<QuintaroTable::RewardBoxBasic> KindOf(const Load& load) {
  return Tables().rewardBoxBasicTable.GetData(load.BasicId);
}

Allowance TruckAdverts() { return {"TruckAdverts", Cycle::Day, Content<TruckRules>().AdvertsPerDay}; }
Allowance TicketsForWins(Call& call) {
  return {"TicketsForWins", Cycle::Day, ClassRowOf(call)->QuickDeliveryTicketDayMax};
}

// Zero means that the second truck is there: bought, part of the premium pass, or earned. With 14
// check-ins wanted and 5 done it is 9. It is worked out at each call, so what came with the pass
// is not stored as bought.
int DaysToSecondTruck(Call& call) {
  if (call.account->Kept<Trucks>()->SecondIsBought || HasPremiumPass(call)) return 0;
  return std::max(0, Content<TruckRules>().CheckInsForSecondTruck - call.account->Kept<CheckIns>()->Count);
}

// A box that has not set out has its whole journey before it; one that arrived long ago has zero
// left, not less.
TimeSpan TimeToGo(const Call& call, const Load& load) {
  if (!load.Arrival) return TimeSpan::FromSeconds(KindOf(load)->OpenCoolTime);
  return std::max(*load.Arrival - call.now, TimeSpan::Zero());
}

RewardBoxState StateOf(const Call& call, const Load& load) {
  if (!load.Arrival) return RewardBoxState::Locked;
  // A box that arrives at this very moment can be opened already.
  return *load.Arrival > call.now ? RewardBoxState::Processing : RewardBoxState::Openable;
}

Ref<RewardBox> SlotRecordOf(Call& call, const Load& load) {
  // The contents go by the class in which the box was won, but by the grade of today.
  const Ref<RewardBox> box = PromiseOfBox(load.BasicId, load.WonIn, call.account->Kept<Career>()->Grade);
  box->Seq = load.Seq;
  box->SlotStep = load.Truck;
  box->SlotIndex = load.Slot;
  box->State = StateOf(call, load);
  box->RemainTime = TimeToGo(call, load);
  box->AdViewableCount = std::max(0, Content<TruckRules>().AdvertsPerBox - load.AdvertsSeen);
  return box;
}

// An empty slot is not listed: the home page counts the entries as boxes.
List<Ref<RewardBox>> SlotRecordsOf(Call& call, RewardBoxSlotStep truck) {
  auto boxes = List<Ref<RewardBox>>::Empty();
  for (const Ref<Load>& load : call.account->Kept<Trucks>()->Loads) {
    if (load->Truck == truck) boxes.Add(SlotRecordOf(call, *load));
  }
  return boxes;
}

Ref<Load> NeedLoad(Call& call, int64_t seq) {
  for (const Ref<Load>& load : call.account->Kept<Trucks>()->Loads) {
    if (load->Seq == seq) return load;
  }
  // Refuse does not return, so callers can use the load without a check.
  Refuse(Result::RewardBoxNotExists);
}

// Takes the box off its truck, and gives what was in it.
template <class Answer>
Ref<RewardData> Unload(Call& call, const Ref<Load>& load, Answer& answer) {
  // The slot is free from here on. The caller's Ref keeps the load alive for the lines below.
  call.account->Kept<Trucks>()->Loads.Remove(load);
  const Opened opened = Open(call, {.Type = ItemType::RewardBox, .BasicId = load->BasicId, .ClassId = load->WonIn});
  answer.BonusGold = opened.bonusGold;
  answer.BonusCard = opened.bonusCards;
  return opened.reward;
}

void TellTrucks(Call& call, const RewardBoxesInfoGetReq&, RewardBoxesInfoGetRes& answer) {
  const TruckRules& rules = Content<TruckRules>();
  const TimeSpan restOfDay = Current(call, Cycle::Day).Left(call.now);
  // CurrentAttendance is the target less the days left, and not the check-ins themselves: it reads
  // as full for a truck that was bought or came with the pass, and does not go past the target.
  answer.RewardBoxesInfo =
      New<RewardBoxesInfo>(RewardBoxesInfo{.NormalBoxes = SlotRecordsOf(call, RewardBoxSlotStep::Normal),
                                           .AttendanceBoxes = SlotRecordsOf(call, RewardBoxSlotStep::Attendance),
                                           .TargetAttendance = rules.CheckInsForSecondTruck,
                                           .CurrentAttendance = rules.CheckInsForSecondTruck - DaysToSecondTruck(call),
                                           .TargetAttendanceRemainTime = restOfDay,
                                           .AdViewableCount = TruckAdverts().Left(call),
                                           .AdRemainTime = restOfDay,
                                           .DefaultAdRemainTime = TimeSpan::FromDays(1),
                                           .DefaultAdViewableTotalCount = rules.AdvertsPerDay,
                                           .DefaultAdViewableEachCount = rules.AdvertsPerBox,
                                           .AdDecreaseMinute = rules.MinutesPerAdvert,
                                           .RewardEventData = RewardEventOf(call),
                                           .QuickDeliveryMax = ClassRowOf(call)->QuickDeliveryTicketMaxHold,
                                           .QuickDeliveryEarnedDay = TicketsForWins(call).Used(call),
                                           .QuickDeliveryMaxDay = TicketsForWins(call).limit});
}

void StartDelivery(Call& call, const RewardBoxUnlockReq& request, RewardBoxUnlockRes&) {
  const Ref<Load> load = NeedLoad(call, request.Seq);
  if (load->Arrival) Refuse(Result::RewardBoxAlreadyUnlocked);
  // One box at a time is on its way on each truck. One that has arrived and waits to be opened
  // does not hold up the next.
  for (const Ref<Load>& other : call.account->Kept<Trucks>()->Loads) {
    if (other->Truck == load->Truck && StateOf(call, *other) == RewardBoxState::Processing)
      Refuse(Result::RewardBoxProcessing);
  }
  // Arrival is still empty while the right side is worked out, so TimeToGo gives the whole
  // journey.
  load->Arrival = call.now + TimeToGo(call, *load);
}

void OpenDelivered(Call& call, const RewardBoxOpenReq& request, RewardBoxOpenRes& answer) {
  const Ref<Load> load = NeedLoad(call, request.Seq);
  if (StateOf(call, *load) != RewardBoxState::Openable) Refuse(Result::RewardBoxLocked);
  answer.Reward = Unload(call, load, answer);
}

// The client's countdown ends a moment after ours, so these two also take a box that has just arrived, for nothing.
void OpenForGems(Call& call, const RewardBoxImmediateOpenReq& request, RewardBoxImmediateOpenRes& answer) {
  const Ref<Load> load = NeedLoad(call, request.Seq);
  // The price follows the time left. A box that never set out can be opened too, at the price of
  // its whole journey.
  Pay(call, Gems(RewardBoxEx::GemsToOpen(*KindOf(*load), TimeToGo(call, *load))),
      Result::RewardBoxOpenInsufficientPayment);
  answer.Reward = Unload(call, load, answer);
}

void OpenForATicket(Call& call, const RewardBoxQuickImmediateOpenReq& request, RewardBoxQuickImmediateOpenRes& answer) {
  const Ref<Load> load = NeedLoad(call, request.Seq);
  if (StateOf(call, *load) != RewardBoxState::Openable)
    Pay(call, ExpressTicket, Result::RewardBoxInsufficientQuickDeliveryTicket);
  answer.RewardData = Unload(call, load, answer);
  // Both names mean one record, so the Count set below is in the answer. It is read after the
  // payment and the unloading, and so is what remains.
  const Ref<Item> left = answer.QuickDeliveryTicket = ExpressTicket.AsItem();
  left->Count = call.account->Kept<Storage>()->CountOf(left->Type, left->BasicId);
}

void HurryForAnAdvert(Call& call, const RewardBoxAdCompleteReq& request, RewardBoxAdCompleteRes& answer) {
  const TruckRules& rules = Content<TruckRules>();
  const Ref<Load> load = NeedLoad(call, request.Seq);
  // This also makes sure that there is an Arrival to move further down.
  if (StateOf(call, *load) != RewardBoxState::Processing) Refuse(Result::RewardBoxNotProcessing);
  // Raised first and then compared: with three adverts for each box, the fourth makes it 4 and is
  // refused. The limit of the day comes on top.
  if (++load->AdvertsSeen > rules.AdvertsPerBox) Refuse(Result::RewardBoxAlreadyAdViewed);
  TruckAdverts().Use(call, Result::RewardBoxAlreadyAdViewed);
  // This may lie in the past: ten minutes to go less thirty is twenty ago. TimeToGo then answers
  // zero, and the box can be opened.
  load->Arrival = *load->Arrival - TimeSpan::FromMinutes(rules.MinutesPerAdvert);
  answer.RemainTime = TimeToGo(call, *load);
}

void BuySecondTruck(Call& call, const AttendanceBoxesSlotOpenReq&, AttendanceBoxesSlotOpenRes& answer) {
  const int days = DaysToSecondTruck(call);
  // Also bars a second purchase, as a truck that was bought has no days left.
  if (days == 0) Refuse(Result::AttendanceSlotOpenConditionError);
  Pay(call, Gems(RewardBoxEx::GemsForSecondRow(days)), Result::RewardBoxSlotInsufficientPayment);
  call.account->Kept<Trucks>()->SecondIsBought = true;
  // The same full count that TellTrucks shows from now on.
  answer.CurrentAttendance = Content<TruckRules>().CheckInsForSecondTruck;
}

void TellStarBox(Call& call, const CrestmarkRewardBoxInfoReq&, CrestmarkRewardBoxInfoRes& answer) {
  const auto held = call.account->Kept<StarsHeld>();
  answer.StarCount = held->Stars;
  answer.OpenedBox = held->BoxesOpened;
  answer.RemainTime = Current(call, Cycle::Day).Left(call.now);
  // This answer tells of them, so the notice can go.
  call.account->Kept<Seat>()->HasUntoldStars = false;
}

Prize StarBox() { return {ItemType::RewardBox, Tables().rewardBoxBasicTable.GetCrestmakrBox()->RewardBoxBasicId}; }

void OpenStarBox(Call& call, const CrestmarkRewardBoxOpenReq&, CrestmarkRewardBoxOpenRes& answer) {
  const auto held = call.account->Kept<StarsHeld>();
  // The stars stay where they are, so each further box needs a higher total. If a box took 10,
  // then 25 stars would open the first at 10 and the second at 20, but not the third at 30.
  if (held->Stars < ++held->BoxesOpened * RewardBoxEx::StarsPerBox) Refuse(Result::RewardBoxLocked);
  answer.Reward = Open(call, StarBox()).reward;
  answer.OpenedBox = held->BoxesOpened;
}

// Those that have opened no box stay.
void TakeSpentStars(Call& call, Period) {
  const auto held = call.account->Kept<StarsHeld>();
  // The exchange reads the boxes and sets them back to none in one step. With 10 stars to a box,
  // 25 stars and two boxes opened leave 5 for the next day.
  held->Stars -= std::exchange(held->BoxesOpened, 0) * RewardBoxEx::StarsPerBox;
}

SERVE(TellTrucks, StartDelivery, OpenDelivered, OpenForGems, OpenForATicket, HurryForAnAdvert, BuySecondTruck,
      TellStarBox, OpenStarBox)
ON_CLOSE(Cycle::Day, TakeSpentStars)

}  // namespace

// Takes the first free slot, on the normal truck before the other. The answer is empty if there is
// none, and then nothing has changed.
Ref<RewardBox> LoadOnATruck(Call& call, int32_t basicId) {
  const auto trucks = call.account->Kept<Trucks>();
  for (const RewardBoxSlotStep truck : {RewardBoxSlotStep::Normal, RewardBoxSlotStep::Attendance}) {
    // A second truck that is not there yet is not loaded.
    if (truck == RewardBoxSlotStep::Attendance && DaysToSecondTruck(call) > 0) break;
    for (int8_t slot = 0; slot < RewardBoxEx::SlotsPerRow; ++slot) {
      auto isThere = [&](const Ref<Load>& load) { return load->Truck == truck && load->Slot == slot; };
      if (std::ranges::any_of(trucks->Loads, isThere)) continue;
      // LastSeq only rises, so a number is not used again after its box is gone. The class is
      // noted now, as the account may have another by the time it opens the box.
      const auto load = New<Load>(Load{++trucks->LastSeq, truck, slot, basicId, call.account->Kept<Career>()->Class});
      trucks->Loads.Add(load);
      return SlotRecordOf(call, *load);
    }
  }
  return {};
}

BoxOfAWin AwardBoxForAWin(Call& call, const List<int32_t>& festive) {
  const auto trucks = call.account->Kept<Trucks>();
  const auto row = ClassRowOf(call);
  const List<int32_t> boxes = {row->RewardBoxBasicId1, row->RewardBoxBasicId2, row->RewardBoxBasicId3,
                               row->RewardBoxBasicId4, row->RewardBoxBasicId5};
  const List<int32_t>& columns = Content<TruckRules>().ColumnsInTurn;
  // The columns count from 1, hence the -1. With columns 1, 2, 1, 3 and five boxes won, 5 % 4 = 1
  // picks the second entry, which is 2, and so RewardBoxBasicId2.
  const int32_t next = boxes[columns[trucks->BoxesWon % columns.Count()] - 1];
  const int tier = Content<TruckRules>().PlainRewardBoxBasicIds.IndexOf(next);
  // A box that is not among the plain ones has the tier -1 and stays as it is, whatever the event.
  // Otherwise festive must have an entry for that tier, so it has to run parallel to the plain
  // list.
  if (const auto box = LoadOnATruck(call, tier < 0 || festive.empty() ? next : festive[tier])) {
    // Only a box that found a slot moves the turn on: after wins with full trucks, the same box is
    // still next.
    ++trucks->BoxesWon;
    return {.box = box};
  }
  // The room is asked first: who can hold no more tickets does not use up one of the day's.
  if (RoomForExpressTickets(call) == 0 || !TicketsForWins(call).TryToUse(call)) return {};
  Grant(call, {ExpressTicket});
  return {.ticket = ExpressTicket.AsItem()};
}

void AwardStars(Call& call, int stars) {
  const auto held = call.account->Kept<StarsHeld>();
  // The stars of opened boxes still count here until the day closes, so opening a box makes no
  // room for more. What was carried over from the day before counts as well.
  held->Stars = std::min(held->Stars + stars, RewardBoxEx::StarsPerBox * RewardBoxEx::StarBoxesPerPeriod);
}

}  // namespace LocalServer

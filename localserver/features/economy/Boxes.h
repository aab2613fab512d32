// What league games bring in boxes: the loads of the two delivery trucks, and the stars of the star box.
#pragma once

#include <optional>

#include "localserver/rules/Prize.h"
#include "protocol/economy/RewardBoxRecords.h"

namespace LocalServer {

struct Load {
  int64_t Seq{};
  RewardBoxSlotStep Truck{};
  int8_t Slot{};
  int32_t BasicId{};
  UserClass WonIn{};
  std::optional<DateTime> Arrival;  // Once its delivery has been started.
  int32_t AdvertsSeen{};
  FIELDS(Seq, Truck, Slot, BasicId, WonIn, Arrival, AdvertsSeen)
};

struct Trucks {
  static constexpr char KeptAs[] = "Trucks";

  List<Ref<Load>> Loads;
  int64_t LastSeq{};
  int32_t BoxesWon{};  // Says which of the class's boxes is next.
  bool SecondIsBought{};
  FIELDS(Loads, LastSeq, BoxesWon, SecondIsBought)
};

// One of the two, or neither when slots and tickets are both at their limit.
struct BoxOfAWin {
  Ref<RewardBox> box;
  Ref<Item> ticket;  // Already in the storage.
};

// The next box of the account's class, or that of its tier among `festive`; with full trucks, an express ticket. The
// trucks as they are afterwards: call.Ask<RewardBoxesInfoGetReq>()->RewardBoxesInfo.
BoxOfAWin AwardBoxForAWin(Call& call, const List<int32_t>& festive = {});
// Into the first free slot. Absent when there is none.
Ref<RewardBox> LoadOnATruck(Call& call, int32_t basicId);
// As many as the day's star boxes still need.
void AwardStars(Call& call, int stars);

}  // namespace LocalServer

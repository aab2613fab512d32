// Things that a user owns or is given.
#pragma once

#include <optional>

#include "engine/base/Fields.h"
#include "engine/base/Ref.h"
#include "engine/base/Text.h"
#include "engine/base/Time.h"
#include "engine/base/Union.h"
#include "protocol/core/ItemEnums.h"
#include "protocol/core/LeagueEnums.h"

namespace Zez {

// Any owned thing, tagged with its class. Messages name the classes themselves, which travel without a tag.
struct IItem {
  virtual ~IItem() = default;
  UNION(IItem, "Zez.IItem")
};

struct Item : IItem {
  Item() = default;
  Item(ItemType type, int32_t basicId, int32_t count, bool probabilityItem = false)
      : Type(type), BasicId(basicId), Count(count), ProbabilityItem(probabilityItem) {}

  ItemType Type{};
  int32_t BasicId{};  // its row in the table of its type; currencies have none
  int32_t Count{};
  bool ProbabilityItem{};  // came as a chance bonus
  FIELDS(Type, BasicId, Count, ProbabilityItem)
};

struct Uniform : Item {
  Uniform() = default;
  explicit Uniform(int32_t basicId) : Item(ItemType::Uniform, basicId, 1) {}
};

// A defensive formation.
struct Shift : Item {
  int32_t Level{};
  FIELDS_AFTER(Item, Level)
};

// One entry of the mailbox or the storage.
struct MailItem {
  int64_t Seq{};  // names the entry in requests
  Zez::MailTitle MailTitle{};
  Text Body;
  UserClass ClassId{};
  Ref<Zez::Item> Item;                 // may be absent
  int8_t CardKind{};                   // for a reward card: the number that its description shows
  std::optional<TimeSpan> RemainTime;  // none when it never expires
  DateTime ReceivedTime;               // in UTC
  FIELDS(Seq, MailTitle, Body, ClassId, Item, CardKind, RemainTime, ReceivedTime)
};

}  // namespace Zez

// So many of one thing: what is granted, opened or paid.
#pragma once

#include "localserver/Feature.h"
#include "protocol/records/Item.h"

namespace LocalServer {

struct Prize {
  // From a row or a record that has an ItemType, a BasicId and a Count.
  template <class Source>
  static Prize Of(const Source& source) {
    Prize prize{ItemType(source.ItemType), source.BasicId, source.Count};
    if constexpr (requires { source.CardKind; }) prize.CardKind = source.CardKind;
    return prize;
  }

  // For an answer that shows it.
  Ref<Item> AsItem() const;
  // The same for a record that has an ItemType, a BasicId and a Count.
  template <class Shown>
  Ref<Shown> ShownAs() const {
    const Ref<Item> item = AsItem();
    const auto shown = New<Shown>();
    shown->ItemType = item->Type;
    shown->BasicId = item->BasicId;
    shown->Count = item->Count;
    if constexpr (requires { shown->CardKind; }) shown->CardKind = CardKind;
    return shown;
  }

  Prize Times(int factor) const {
    Prize more = *this;
    more.Count *= factor;
    return more;
  }

  ItemType Type{};
  int32_t BasicId{};    // Currencies and tickets need none.
  int32_t Count = 1;    // Of a pack: the cards in it.
  int8_t CardKind{};    // Of a pack: how many players they show; 0 leaves that to Grant.
  UserClass ClassId{};  // Of a box or a pack: the class that it was won in; None for the account's.
  bool ByChance{};      // The client marks it as a bonus.
  FIELDS(Type, BasicId, Count, CardKind, ClassId, ByChance)
};

List<Ref<Item>> AsItems(const List<Prize>& prizes);

inline Prize Gold(int32_t count) { return {ItemType::Gold, 0, count}; }
inline Prize Gems(int32_t count) { return {ItemType::Gem, 0, count}; }
inline Prize Clovers(int32_t count) { return {ItemType::Clover, 0, count}; }

// The numbers of giving and taking.
struct Economy {
  static constexpr char File[] = "ServerEconomy";

  int32_t GoldPerGem{};
  int32_t GemsForASecondOutfit{};
  int32_t AdvertsPerDay{};
  int32_t MailDays{};
  int32_t MailsListed{};
  FIELDS(GoldPerGem, GemsForASecondOutfit, AdvertsPerDay, MailDays, MailsListed)
};

}  // namespace LocalServer

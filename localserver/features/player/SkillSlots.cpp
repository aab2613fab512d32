// The skills in a card's two slots: drawing one, drawing another in its place, taking that back, and opening more.
#include "engine/base/Numbers.h"
#include "localserver/rules/Belongings.h"
#include "localserver/rules/Cards.h"
#include "localserver/rules/Chance.h"
#include "localserver/rules/ItemKinds.h"
#include "localserver/rules/Pay.h"
#include "protocol/player/SkillMessages.h"
#include "tables/cards/SkillOperationTables.h"
#include "tables/cards/SkillPlaces.h"
#include "tables/cards/SkillTables.h"

namespace LocalServer {
namespace {

using QuintaroTable::SkillOperatePlayerSkill;

constexpr int Slots = 2;

// Only the last change of an account can be taken back.
struct LastSkillChange {
  static constexpr char KeptAs[] = "LastSkillChange";

  int32_t CardId{};
  int32_t Slot{};
  int32_t SkillBefore{};  // 0 when there is nothing to take back.
  FIELDS(CardId, Slot, SkillBefore)
};

// A slot of one of the account's cards, as a request names it.
struct SkillSlot {
  SkillSlot(Call& call, int32_t cardId, int32_t slot) : card(call.account->Kept<Collection>()->Find(cardId)) {
    if (!card) Refuse(Result::PlayerNotOwned);
    if (slot < 0 || slot >= Slots) Refuse(Result::SkillSlotNotOpened);
    index = slot;
    facts.emplace(FactsOf(cardId));
    const auto type = facts->type == ItemType::Batter ? PlayerType::Batter : PlayerType::Pitcher;
    if (card->Level < SkillSlotOpenLevel(type, ::Rarity(+facts->rarity), slot)) Refuse(Result::SkillSlotNotOpened);
  }

  int32_t& Held() const { return card->PlayerSkillIds[index]; }
  std::vector<SkillPlace> Places() const {
    return SkillPlacesOf(card->BasicId, index, card->Upgrade, card->PlayerOpenSkills);
  }

  const Ref<Player> card;
  int index;
  std::optional<CardFacts> facts;
};

// Stars as the card can draw them, by the chances of its rarity; then any skill that is open, but never the very one
// that the slot holds.
int32_t DrawSkill(Call& call, const SkillSlot& slot) {
  const int rarity = +slot.facts->rarity;
  const auto stars = Tables().skillOperatePlayerSkillGetTable.GetDataFromGrade(slot.card->StarGrade);
  std::vector<int> chances;
  for (int grade = stars->SkillStarGradeMin; grade <= stars->SkillStarGradeMax; ++grade) {
    chances.push_back(Tables().skillOperatePlayerSkillTable.SkillGetRate(rarity, grade));
  }
  Dice dice = Dice::Of(call);
  const int grade = stars->SkillStarGradeMin + dice.Weighted(chances);

  std::vector<int32_t> skills;
  for (const SkillPlace& place : slot.Places()) {
    if (!place.isOpen) continue;
    const int32_t skill = Tables().skillTable.GetAllGradeSkill(place.skillBasicId, rarity)[grade - 1]->SkillId;
    if (skill != slot.Held()) skills.push_back(skill);
  }
  return dice.Pick(skills);
}

void PayFor(Call& call, const Row<SkillOperatePlayerSkill>& price, Result lacking) {
  Pay(call, {ItemType(price->ItemType), 0, Trunc(price->Value)}, lacking);
}

void EquipSkill(Call& call, const PlayerSkillEquipReq& request, PlayerSkillEquipRes& answer) {
  const SkillSlot slot(call, request.PlayerBasicId, request.SkillSlotIndex);
  if (slot.Held() > 0) Refuse(Result::InvalidParameter);
  PayFor(call, Tables().skillOperatePlayerSkillTable.GetSkillEquipCost(+slot.facts->rarity, slot.facts->fromClass),
         Result::SkillEquipInsufficientGold);
  answer.SkillId = slot.Held() = DrawSkill(call, slot);
}

void ChangeSkill(Call& call, const PlayerSkillChangeReq& request, PlayerSkillChangeRes& answer) {
  const SkillSlot slot(call, request.PlayerBasicId, request.SkillSlotIndex);
  if (slot.Held() <= 0) Refuse(Result::InvalidParameter);
  const auto& prices = Tables().skillOperatePlayerSkillTable;
  const int rarity = +slot.facts->rarity, fromClass = slot.facts->fromClass;
  const Prize tickets =
      WithItsId({ItemType::SkillChangeTicket, 0, prices.GetSkillChangeTicketCount(rarity, fromClass)});
  if (request.UseTicket) {
    Pay(call, tickets, Result::SkillChangeInsufficientTicket);
  } else {
    PayFor(call, prices.GetSkillChangeCost(rarity, fromClass), Result::SkillChangeInsufficientGem);
  }
  *call.account->Kept<LastSkillChange>() = {slot.card->BasicId, slot.index, slot.Held()};
  answer.SkillId = slot.Held() = DrawSkill(call, slot);
  answer.TicketCount = call.account->Kept<Storage>()->CountOf(tickets.Type, tickets.BasicId);
}

void RestoreSkill(Call& call, const PlayerSkillRestoreReq& request, PlayerSkillRestoreRes& answer) {
  const SkillSlot slot(call, request.PlayerBasicId, request.SkillSlotIndex);
  LastSkillChange& last = *call.account->Kept<LastSkillChange>();
  if (last.SkillBefore == 0 || last.CardId != slot.card->BasicId || last.Slot != slot.index) {
    Refuse(Result::SkillRestoreNotNeed);
  }
  PayFor(call, Tables().skillOperatePlayerSkillTable.GetSkillRestoreCost(+slot.facts->rarity, slot.facts->fromClass),
         Result::SkillRestoreInsufficientGem);
  answer.SkillId = slot.Held() = std::exchange(last.SkillBefore, 0);
}

void OpenSkillAtOnce(Call& call, const PlayerSkillImmediateOpenReq& request, PlayerSkillImmediateOpenRes&) {
  const SkillSlot slot(call, request.PlayerBasicId, request.SkillSlotIndex);
  const std::vector<SkillPlace> places = slot.Places();
  const auto wanted = std::ranges::find(places, int{request.SkillOpenCount}, &SkillPlace::skillOpenCount);
  if (wanted == places.end()) Refuse(Result::InvalidParameter);
  if (wanted->isOpen) Refuse(Result::ImmediateOpenSkillAlreadyOpen);
  if (wanted->skillOpenCount != NextSkillToBuy(places)) Refuse(Result::InvalidParameter);
  Pay(call, Gems(PriceOfSkillPlace(slot.card->BasicId, wanted->skillOpenCount)),
      Result::ImmediateOpenSkillInsufficientPayment);
  slot.card->PlayerOpenSkills.Add(New<PlayerSkillOpen>(slot.index, wanted->skillOpenCount));
}

SERVE(EquipSkill, ChangeSkill, RestoreSkill, OpenSkillAtOnce)

}  // namespace
}  // namespace LocalServer

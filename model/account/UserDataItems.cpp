// How the account takes what the server grants, and its inventory.
#include "engine/base/Format.h"
#include "model/account/AccountChange.h"
#include "model/account/MoneyManage.h"
#include "model/account/UserData.h"
#include "model/progress/UserAchievementsData.h"
#include "model/progress/UserMailData.h"
#include "model/progress/UserStorageData.h"
#include "model/team/UserTeamData.h"
#include "protocol/economy/RewardRecords.h"
#include "protocol/records/PlayerStatus.h"
#include "tables/TableManager.h"
#include "tables/economy/ConsumableTables.h"

namespace {

// Tells whether an item is kept as a number in storage. For consumables their table row decides;
// the other kinds are listed here.
bool StacksInInventory(const Zez::Item& item) {
  using enum Zez::ItemType;
  if (item.Type == Consumable)
    return Tables().consumableItemBasicTable.Get(item.BasicId)->ConsumableType != ConsumableType::Unlimited;
  constexpr Zez::ItemType Stacking[] = {StatusResetTicket,   StarPiece, SkillChangeTicket,
                                        QuickDeliveryTicket, POMTicket, SituationTrainingTicket,
                                        SpecialLessonTicket};
  return std::ranges::count(Stacking, item.Type) > 0;
}

// These kinds stay in their mail until they are opened, instead of being granted on arrival.
bool WaitsToBeOpened(const Zez::Item& item) {
  using enum Zez::ItemType;
  constexpr Zez::ItemType Closed[] = {RewardBox, ShopBox, RewardCard, RewardBoxStarPiece, RewardCardSelection};
  return std::ranges::count(Closed, item.Type) > 0;
}

// One grant moves up to three counters: all cards, the card's role and its rarity.
void CountForAchievements(UserAchievementsData& achievements, const UserPlayerData& card, int copies) {
  using enum Zez::AchievementType;
  achievements.AddProgress(PlayerGet, copies);
  achievements.AddProgress(card.IsPitcher() ? PlayerGetPitcher : PlayerGetBatter, copies);
  if (card.rarity >= Rarity::Normal && card.rarity <= Rarity::AllStar) {
    // The counters by rarity must stand in the same order as Rarity, because the distance from
    // Normal picks the counter: 0 is PlayerGetNormal, 1 the one after it. The test above keeps
    // other rarities from landing on an unrelated counter.
    achievements.AddProgress(Zez::AchievementType(+PlayerGetNormal + +card.rarity - +Rarity::Normal), copies);
  }
}

}  // namespace

// Called once after a whole batch, so listeners hear of each kind of change at most once, however
// many items came.
void UserData::Touched::Tell() const {
  if (cards) (*accountChanged)(AccountChange::Cards);
  if (inventory) (*accountChanged)(AccountChange::Inventory);
}

void UserData::RewardGet(const Ref<Zez::RewardData>& reward, bool lobbyUpdate, const Ref<SceneObject>& getTransform) {
  if (!reward) return;
  // The items must go first. This call empties newPlayerList, and the storage items below may add
  // new cards to it, which would be lost the other way round.
  AddItemFromServer(reward->Items, lobbyUpdate);
  AddStorageMailItemFromServer(true, reward->StorageItems);
  userMailData->AddMailDatas(reward->MailItems);
  money->UpdateMoney(reward->Money, getTransform);
}

// Afterwards newPlayerList names just the cards first obtained in this batch.
void UserData::AddItemFromServer(const List<Ref<Zez::Item>>& items, bool lobbyUpdate) {
  newPlayerList.Clear();
  Touched touched;
  for (const Ref<Zez::Item>& item : items) Grant(*item, touched);
  if (lobbyUpdate) touched.Tell();
}

// Unlike the overload for lists, this one leaves newPlayerList as it is, so a new card joins those
// already there.
void UserData::AddItemFromServer(const Zez::Item& item, bool lobbyUpdate) {
  Touched touched;
  Grant(item, touched);
  if (lobbyUpdate) touched.Tell();
}

void UserData::AddStorageMailItemFromServer(bool lobbyUpdate, const List<Ref<Zez::MailItem>>& mails) {
  Touched touched;
  for (const Ref<Zez::MailItem>& mail : mails) {
    if (WaitsToBeOpened(*mail->Item)) {
      userStorageData->AddMailItem(mail);
      touched.inventory = true;
    } else {
      // What need not be opened is used up at once, and its mail is not stored.
      Grant(*mail->Item, touched);
    }
  }
  if (lobbyUpdate) touched.Tell();
}

// Applies one item and notes in touched what has to be announced. Uniforms, honor points and
// costumes raise no flag.
void UserData::Grant(const Zez::Item& item, Touched& touched) {
  switch (item.Type) {
    case Zez::ItemType::Batter:
    case Zez::ItemType::Pitcher: touched.cards |= GrantCard(item); break;
    case Zez::ItemType::Uniform: GrantUniform(item.BasicId); break;
    case Zez::ItemType::HonorPoint: HonorPoint += item.Count; break;
    case Zez::ItemType::Costume:
      if (!costumeList.Contains(item.BasicId)) costumeList.Add(item.BasicId);
      break;
    default:
      // A kind that has no case above and does not stack is dropped without a message.
      if (!StacksInInventory(item)) break;
      // SetItemCount replaces the number, so the sum is made here: 3 held and 2 granted are stored
      // as 5.
      SetItemCount(
          New<Zez::Item>(item.Type, item.BasicId, GetInventoryItemCount(item.Type, item.BasicId) + item.Count));
      touched.inventory = true;
  }
}

// The team also lists cards that are not owned yet, so a grant looks the card up and changes it in
// place. Returns false if the team does not know the id.
bool UserData::GrantCard(const Zez::Item& item) {
  const Ref<UserPlayerData> card = team->GetPlayerData(item.BasicId);
  if (!card) {
    Log::Error(Format("Not Found {0} ID : {1}", item.Type, item.BasicId));
    return false;
  }
  // The first copy starts at level 1 in its base costume, a pitcher with all his pitches. Later
  // copies leave level, costume and pitch count alone.
  if (!card->IsOwn()) {
    card->SetLevel(1);
    card->equippedCostume = card->GetBaseCostume();
    if (const auto pitcher = card.As<UserPitcherData>()) pitcher->pitchAbleCount = pitcher->GetBallCountMax();
    newPlayerList.Add(card->basicId);
    getPlayerList.Add(card->basicId);
  }
  // A negative grant takes copies away, but never below none: 2 held and -5 granted leave 0.
  card->count = std::max(card->count + item.Count, 0);
  CountForAchievements(*userAchievements, *card, item.Count);
  return true;
}

// The logo comes with its uniform under the same id. Returning early for an owned one keeps
// duplicates out of all three lists.
void UserData::GrantUniform(int basicId) {
  if (IsExistUniform(basicId)) return;
  UniformList.Add(New<Zez::Uniform>(basicId));
  getUniformList.Add(basicId);
  getLogoList.Add(basicId);
}

// A full gauge has become a copy of the card.
void UserData::SetPlayerXp(const Zez::PlayerXp& playerXp) {
  const Ref<UserPlayerData> card = team->GetPlayerData(playerXp.BasicId);
  if (!card) return;
  card->xp = playerXp.CurrentXp;
  // The server sends the total of copies. If it is not above the number held, only the gauge
  // changes.
  if (playerXp.Count <= card->count) return;
  const Zez::ItemType type = card->IsPitcher() ? Zez::ItemType::Pitcher : Zez::ItemType::Batter;
  // Only the difference is granted: 5 on the server against 3 here adds 2. Going through the usual
  // grant also sets up a first copy and counts for achievements.
  AddItemFromServer(Zez::Item(type, card->basicId, playerXp.Count - card->count), true);
}

// The inventory.

int UserData::GetInventoryItemCount(Zez::ItemType type, int basicID) const {
  const Ref<Zez::Item> held = userStorageData->GetItem(type, basicID);
  return held ? held->Count : 0;
}

void UserData::SetItemCount(const Ref<Zez::Item>& item) {
  if (item) userStorageData->SetCount(item->Type, item->BasicId, item->Count);
}

// Tickets are looked up by their type alone, whatever id the held one has.
int UserData::TicketCount(Zez::ItemType type) const {
  const Ref<Zez::Item> held = userStorageData->GetItem(type);
  return held ? held->Count : 0;
}

// This can only change an entry that exists, since the id comes from it; without one the call does
// nothing.
void UserData::SetTicketCount(Zez::ItemType type, int count) {
  if (const Ref<Zez::Item> held = userStorageData->GetItem(type)) userStorageData->SetCount(type, held->BasicId, count);
}

bool UserData::PriceValueCheck(Zez::PriceType type, int64_t value) const {
  switch (type) {
    case Zez::PriceType::Gold: return money->GetTotalGold() >= value;
    case Zez::PriceType::Gem: return money->GetTotalGem() >= value;
    case Zez::PriceType::HonorPoint: return HonorPoint >= value;
    // Other kinds of price are not checked here and count as affordable.
    default: return true;
  }
}

bool UserData::InventoryNewExist() const { return !userStorageData->MailItems.empty(); }

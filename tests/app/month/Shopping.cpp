/*
 * Spends what the account can spare and collects what the shop gives away. Each purchase is
 * weighed against the account first, then made by taps: enter a tab, pick the goods, press the
 * button that pays. Wishes are data in a table, while daily deals and the ladder follow the lists
 * that the account holds. Balances are read again before each decision, because the purchase
 * before may have changed them.
 */
#include "model/account/MoneyManage.h"
#include "model/shop/ShopData.h"
#include "tests/app/month/Regular.h"
#include "ui/inventory/InventoryItem.h"

namespace {

enum class Purse { Gold, Gems, Honor };

// The goods are found by their text on the screen, the button by its name or path.
struct Wish {
  const char *tab, *goods, *button;
  Purse purse;
  int price, keeps;  // What must be left for other things.
};

constexpr int GemsToKeep = 40;  // For a pitcher who is too tired to play.

// Dearest first.
constexpr Wish Wishes[] = {
    {"Memberships", "Members Club", "btn_Currency", Purse::Gems, 180, GemsToKeep},
    {"Uniforms", "Copper Foxes", "ShopItemPopUpUI/dcButton", Purse::Gold, 12000, 12000},
    {"Packages", "Rookie Kit", "ShopPackagePopUpUI/dcButton", Purse::Gems, 60, GemsToKeep},
    {"Boxes", "Deluxe Box", "BoxItemInfoPopUpUI/dcButton", Purse::Gems, 160, 100},
    {"Boxes", "Class Box", "BoxItemInfoPopUpUI/dcButton", Purse::Gold, 3000, 3000},
    {"Honor Shop", "All-Star Signing", "BuyBtn", Purse::Honor, 900, 0},
    {"Honor Shop", "Mystery Purse", "BuyBtn", Purse::Honor, 120, 900},
};

int64_t In(Purse purse) {
  const UserData& user = *UserData::Instance();
  if (purse == Purse::Honor) return user.HonorPoint;
  return purse == Purse::Gems ? user.money->GetTotalGem() : user.money->GetTotalGold();
}

}  // namespace

void Regular::EnterShop(const char* tab) {
  Tap("btn_Shop");
  game->Run(1);
  Hand().TapText(tab);
  game->Run(0.5f);
}

void Regular::GoShopping() {
  for (const char* tab : {"Packages", "Gems and Gold"}) {
    EnterShop(tab);
    const Ref<SceneObject> advert = Reachable("btn_AdReward");
    if (advert) Try(advert);
    GoHome();
  }
  for (const Wish& wish : Wishes) {
    // The Deluxe Box needs 160 + 100 = 260 gems. The Mystery Purse needs 120 + 900 = 1020 honor
    // points, which leaves the price of an All-Star Signing untouched.
    if (In(wish.purse) < wish.price + wish.keeps) continue;
    EnterShop(wish.tab);
    // Goods that are not on show are passed over, and the walk home follows either way.
    if (std::ranges::count(Hand().Texts(), wish.goods) > 0) {
      Hand().TapText(wish.goods);
      game->Run(0.5f);
      Try(wish.button);
    }
    GoHome();
  }
}

// Cards for gold, and clovers once they run low, while there is enough for the cards that can grow.
void Regular::BuyDailyDeals() {
  constexpr int GoldToKeep = 3000, FewClovers = 60;
  // The index serves both the list and the grid in the shop, so the two must keep the same order.
  // List and size are read anew on each lap.
  for (size_t deal = 0; deal < User().shopData->dailyDealGoods.size(); ++deal) {
    const auto& goods = User().shopData->dailyDealGoods[deal]->goods;
    if (!goods->BuyAble || goods->GoodsItem->Type == Zez::ItemType::Consumable) continue;
    if (goods->GoodsItem->Type == Zez::ItemType::Clover && User().money->GetClover() > FewClovers) continue;
    // A deal for 2000 gold is taken from 5000 gold upwards.
    if (goods->PriceType != Zez::PriceType::Gold || Gold() < goods->PriceValue + GoldToKeep) continue;
    EnterShop("Daily Deals");
    Try(Hand().Find("Shop/grid")->Child(int(deal)));
    Try("BuyBtn");
    GoHome();
  }
}

// The free steps, what adverts pay for, and the others as long as there are gems to spare.
void Regular::ClimbTheLadder() {
  EnterShop("Packages");
  if (!Try("stepPack")) return;
  const Ref<SceneObject> ladder = game->TopPopup();
  const ShopData& shop = *User().shopData;
  for (int step = 0; step < shop.StepPackageInfo->Goods.Count(); ++step) {
    const auto goods = shop.StepPackageInfo->Goods[step];
    if (goods->Purchased || !shop.IsStepOpen(*goods)) continue;
    if (goods->PriceType == Zez::PriceType::Gem && Gems() < goods->PriceValue + GemsToKeep) continue;
    // Bonus steps and ordinary ones mark an open cell by different objects. The mark is only a
    // sign, so the tap goes to the object above it that has the touch area.
    const Ref<SceneObject> cell = Reachable(goods->BonusStep > 0 ? "Rewardable" : "CurrentStep");
    if (!cell) continue;
    Try(cell->GetAbove<TouchArea>()->object);
    // All three are tried because the way of paying differs by step; Try passes over those not
    // offered.
    for (const char* button : {"free", "Ad", "dcUI"}) Try(std::string("StepPackageInfoPopUpUI/") + button);
    BackTo(ladder);
    game->Run(1);
  }
}

void Regular::TakeTheMembersGift() {
  if (!Shows("shopMemberShipRewardObj")) return;
  EnterShop("Memberships");
  Hand().TapText("Members Club");
  game->Run(0.5f);
  // Without a reachable getObj there is nothing to take today, and the visit ends without a tap on
  // a day.
  const Ref<SceneObject> today = Reachable("getObj");
  if (today) Try(today->GetAbove<TouchArea>()->object);
}

// Packs, boxes and choices.
void Regular::TakeWhatIsStored() {
  constexpr int Most = 20;
  Tap("btn_Inventory");
  const Ref<SceneObject> inventory = game->TopPopup();
  for (int taken = 0; taken < Most; ++taken) {
    // Read again on each lap, since taking an item changes the slots. It is the front one each
    // time, and after 20 the rest waits for another day.
    const auto slots = inventory->GetAllBelow<InventoryItem>(SceneObject::Hidden::Skip);
    if (slots.empty() || !Try(slots.front()->object)) return;
    // An item may ask for a plain confirmation, for a choice of card, or for both, so each is
    // tried and may be missing.
    Try("btn_Ok");
    Try("RewardCardSelectPopUpUI/btn_Select");
    BackTo(inventory);
  }
}

#include "engine/base/Format.h"
#include "model/account/MoneyManage.h"
#include "tests/app/month/Regular.h"
#include "ui/inventory/InventoryItem.h"

namespace {

enum class Purse { Gold, Gems, Honor };

struct Wish {
  const char *tab, *goods, *button;
  Purse purse;
  int price, keeps;  // What must be left for other things.
};

// Dearest first.
constexpr Wish Wishes[] = {
    {"Memberships", "Members Club", "btn_Currency", Purse::Gems, 180, 0},
    {"Packages", "Rookie Kit", "ShopPackagePopUpUI/dcButton", Purse::Gems, 60, 0},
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

void Regular::GoShopping() {
  Tap("btn_Shop");
  game->Run(1);
  Try("categoryObjs/btn_AdReward");
  BackTo({});
  for (const Wish& wish : Wishes) {
    if (In(wish.purse) < wish.price + wish.keeps) continue;
    Hand().TapText(wish.tab);
    game->Run(0.5f);
    if (std::ranges::count(Hand().Texts(), wish.goods) == 0) continue;
    Hand().TapText(wish.goods);
    game->Run(0.5f);
    Try(wish.button);
    BackTo({});
  }
}

// Packs, boxes and choices.
void Regular::TakeWhatIsStored() {
  constexpr int Most = 20;
  Tap("btn_Inventory");
  const Ref<SceneObject> inventory = game->TopPopup();
  for (int taken = 0; taken < Most; ++taken) {
    const auto slots = inventory->GetAllBelow<InventoryItem>(SceneObject::Hidden::Skip);
    if (slots.empty() || !Try(slots.front()->object)) return;
    Try("btn_Ok");
    Try("RewardCardSelectPopUpUI/btn_Select");
    BackTo(inventory);
  }
}

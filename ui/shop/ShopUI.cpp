#include "ui/shop/ShopUI.h"

#include "app/common/HelpPages.h"
#include "app/common/Prices.h"
#include "app/lobby/LobbyController.h"
#include "core/AudioManager.h"
#include "core/settings/LanguageSettings.h"
#include "core/widgets/CustomToggleTap.h"
#include "engine/widgets/Label.h"
#include "model/account/UserData.h"
#include "services/help/Help.h"
#include "ui/shop/ShopAdReward.h"
#include "ui/shop/ShopCategory.h"

namespace {

struct Entry {
  E_TYPE_SHOPENTER asked;
  E_CATEGORY category;
  bool hasParts = false;  // The tab then turns to the one that is asked for.
};

constexpr Entry Entries[] = {{E_TYPE_SHOPENTER::BOX, E_CATEGORY::BOX},
                             {E_TYPE_SHOPENTER::GOLD, E_CATEGORY::CURRENCY, true},
                             {E_TYPE_SHOPENTER::GEM, E_CATEGORY::CURRENCY, true},
                             {E_TYPE_SHOPENTER::UNIFORM, E_CATEGORY::UNIFORM},
                             {E_TYPE_SHOPENTER::PACKAGE, E_CATEGORY::PACKAGE, true},
                             {E_TYPE_SHOPENTER::HONOR, E_CATEGORY::HONOR}};

Entry EntryFor(E_TYPE_SHOPENTER asked, E_CATEGORY current) {
  const auto entry = std::ranges::find(Entries, asked, &Entry::asked);
  if (entry != std::end(Entries)) return *entry;
  const bool stays = asked == E_TYPE_SHOPENTER::DAILYDEAL || asked == E_TYPE_SHOPENTER::MEMBERSHIP;
  return {asked, stays ? current : E_CATEGORY::PACKAGE};
}

}  // namespace

SCREEN(ShopUI, LobbyBaseUI,
  WIDGETS(categoryTap, categoryObjs, newIcons, eventIcons, lb_Trophy, noticeObj, btn_AdReward)
  ROWS(categoryObjs, 7) ROWS(newIcons, 7) ROWS(eventIcons, 7)
  EVENTS(OnClickBack, OnClickDetail, OnClickInfo))

void ShopUI::OnCreate() {
  WhileShown(&LobbyController::shopUpdate, &ShopUI::ShopPageUpdate);
  WhileShown(&LobbyController::honorShopUpdate, &ShopUI::ShopPageUpdate);
  categoryTap->Init({this, &ShopUI::CategoryClk});
  noticeObj->SetActive(LanguageSettings::Current() == Zez::Language::Korean);
}

void ShopUI::UpdateUI(bool autoMove, bool initPos) {
  if (autoMove) AutoMove();
  lb_Trophy->text = ToText(UserData::Instance()->CurrentTrophy);
  ShowMarks();
  CurrentCategory()->UpdateUI(initPos);
  btn_AdReward->AdRewardSet();
}

void ShopUI::ShowMarks() {
  const ShopData& shop = *UserData::Instance()->shopData;
  for (const Ref<SceneObject>& icon : newIcons) icon->Hide();
  newIcons.at(+E_CATEGORY::CURRENCY)->SetActive(!shop.AdMoneyRewarded);
  newIcons.at(+E_CATEGORY::MEMBERSHIP)->SetActive(shop.MemberShipRewardExist());
  newIcons.at(+E_CATEGORY::PACKAGE)->SetActive(shop.StepPackageRewardable());
  for (int i = 0; i < std::ssize(eventIcons); ++i) {
    if (eventIcons[i]) eventIcons[i]->SetActive(shop.isExistEventGoods(E_CATEGORY(i)));
  }
}

void ShopUI::CategoryClk(int idx) {
  currentCategory = E_CATEGORY(idx);
  for (int i = 0; i < std::ssize(categoryObjs); ++i) categoryObjs[i]->object->SetActive(i == idx);
  UpdateUI(false, true);
}

void ShopUI::AutoMove() {
  const Ref<LobbyController> lobby = LobbyController::Instance();
  const Entry entry = EntryFor(lobby->shopEnterType, currentCategory);
  categoryTap->SetTap(+entry.category);
  if (entry.hasParts) CurrentCategory()->AutoMove();
  lobby->shopEnterType = E_TYPE_SHOPENTER::DEFAULT;
}

void ShopUI::OnClickBack() {
  AudioManager::Instance()->PlayUINormalClk();
  LobbyController::Instance()->Back();
}

void ShopUI::OnClickDetail() {
  AudioManager::Instance()->PlayUINormalClk();
  Common::ShowHelp(Vastel::Help::HelpItem::ZendeskTermsOfService);
}

void ShopUI::OnClickInfo() { Common::ShowHelp(Vastel::Help::HelpItem::ZendeskAcquirePossibility); }

/*
 * Shows a membership as one to buy or as one that is running, and opens its popup on a tap in
 * either case.
 */
#include "ui/offers/ShopListMembership.h"

#include "core/AudioManager.h"
#include "core/settings/LanguageSettings.h"
#include "core/ui/Open.h"
#include "engine/widgets/Texture.h"
#include "model/account/UserData.h"
#include "model/shop/ShopData.h"
#include "tables/SysMessageType.h"
#include "ui/common/CurrencyUI.h"
#include "ui/offers/OfferClock.h"
#include "ui/offers/ShopMembershipPop.h"
#include "ui/offers/ShopStampUI.h"

SCREEN(ShopListMembership, Screen,
  WIDGETS(stamp, tx_Icon, dcButton, rewardButton, rcvObj, timeObj)
  EVENTS(OnClickUI))

void ShopListMembership::SetGoodsListItem(const Ref<MembershipGoodsData>& goods) {
  membershipGoods = goods;
  const Zez::MembershipBasic& row = *goods->basic;
  stamp->Setting(row.StampType, row.StampValue, row.GetName(LanguageSettings::Current()));
  tx_Icon->Load("Texture/Shop/" + row.Resource);

  const bool isActive = goods->IsActive();
  dcButton->object->SetActive(!isActive);
  rewardButton->SetActive(isActive);
  rcvObj->SetActive(goods->RewardExist());
  if (!isActive) dcButton->Setting(row.PriceValue, row.PriceValue, row.PriceType, true);
  // The clock is left for a single case, an active membership with nothing to collect. One not yet
  // bought shows its price instead, and one with a reward shows rcvObj.
  if (!isActive || goods->RewardExist()) return timeObj->Hide();
  // The time belongs to the shop's data and is the same for all memberships;
  // ShopCategoryMembership waits for the same one.
  timeObj->CountDown(UserData::Instance()->shopData->MembershipRemainTime, SysMessageType::Common_RemainTime);
}

void ShopListMembership::OnClickUI() {
  AudioManager::Instance()->PlayUINormalClk();
  Open<ShopMembershipPop>()->SetPop(membershipGoods);
}

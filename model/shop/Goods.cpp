/*
 * Answers the questions about goods that depend on the player's state, which is read through
 * UserData's instance. Uniforms and costumes close once the player has them, and a membership is
 * judged by its day and the shop's shared time.
 */
#include "model/shop/Goods.h"

#include "model/account/UserData.h"
#include "model/shop/ShopData.h"
#include "protocol/economy/ShopMessages.h"

bool UniformGoodsData::BuyAbleCountCheck() const {
  return !UserData::Instance()->IsExistUniform(uniformBasic->UniformBasicId);
}

bool CostumeGoodsClientData::BuyAbleCountCheck() const {
  return !UserData::Instance()->costumeList.Contains(goods->CostumeBasicId);
}

bool MembershipGoodsData::IsActive() const {
  // The last day still counts until the time runs out: with 30 TotalDays, Day 30 is active while
  // MembershipRemainTime has time left.
  const bool isOver =
      membership->Day >= basic->TotalDays && UserData::Instance()->shopData->MembershipRemainTime->NoTime();
  return membership->Day > 0 && !isOver;
}

Zez::MembershipState MembershipGoodsData::GetMemberShipDayState(int day) const {
  const List<Zez::MembershipState>& states = membership->MembershipStates;
  // Day 1 reads states[0]. A day past the list gives None.
  return IsActive() && day >= 1 && day <= states.Count() ? states[day - 1] : Zez::MembershipState::None;
}

bool MembershipGoodsData::IsAdMemberShip() const {
  return std::ranges::any_of(UserData::Instance()->shopData->ShopInfoData->MembershipItemList,
                             [this](const auto& item) {
                               return item->MembershipBasicId == membership->MembershipBasicId && item->Days == 1 &&
                                      item->ItemType == Zez::ItemType::AdPass;
                             });
}

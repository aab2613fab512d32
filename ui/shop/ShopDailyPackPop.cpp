/*
 * Marks today in the week of the daily pack. OpenWeek counts from 1, so day 3 lights dailyOn[2];
 * without a pack, 0 lights none.
 */
#include "ui/shop/ShopDailyPackPop.h"

#include "model/account/UserData.h"
#include "model/shop/ShopData.h"

SCREEN(ShopDailyPackPop, Screen, WIDGETS(dailyOn) ROWS(dailyOn, 7))
SCREEN_PATH(ShopDailyPackPop, "UI/Prefabs/shop/ShopPackageDayPopupUI")

void ShopDailyPackPop::OnCreate() {
  const auto pack = UserData::Instance()->shopData->dailyPack;
  const int today = pack ? pack->goods->OpenWeek : 0;
  for (int i = 0; i < std::ssize(dailyOn); ++i) dailyOn[i]->SetActive(i == today - 1);
}

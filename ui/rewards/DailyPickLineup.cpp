#include "ui/rewards/DailyPickLineup.h"

#include "app/common/Flags.h"
#include "engine/base/Format.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Texture.h"
#include "model/account/UserData.h"
#include "model/cards/UserPlayerData.h"
#include "model/progress/Attendance.h"
#include "tables/TableManager.h"
#include "tables/cards/GrowthTables.h"
#include "ui/cards/CardUI.h"

SCREEN(DailyPickLineup, Screen,
  WIDGETS(cardUI, gain, lb_Gain)
  OPTIONAL(lb_Order, tx_Nation)
  EVENTS(OnClickCard))

void DailyPickLineup::SetPlayer(const Ref<UserPlayerData>& card, Action<Ref<UserPlayerData>> call,
                                std::string_view nation, int order) {
  playerData = card;
  clkEvnet = std::move(call);
  object->SetActive(bool(card));
  if (!card) return;
  cardUI->Setting(card);
  cardUI->SetDispatchOff();  // Being away is no obstacle here.
  const int xp = card->xp + UserData::Instance()->userAttendance->AttendanceData->DailyPickXp;
  const int copies = xp / Tables().playerXpTable.GetMaxXP(+card->rarity);
  gain->SetActive(copies > 0);
  lb_Gain->text = Format("+{0}", copies);
  if (lb_Order) lb_Order->text = ToText(order + 1);
  if (tx_Nation) tx_Nation->picture = CountriesFlags::LoadFlagTexture(nation);
}

/*
 * Draws the reminder switches and flips them, one kind or all. Both ways go through SetPushOn(),
 * which sets the kind and works out the master switch again. Then the kinds are saved and the
 * popup is redrawn.
 */
#include "ui/options/PushPopup.h"

#include "core/settings/SaveData.h"
#include "model/account/LocalPushOnOff.h"

namespace {

using Reminder = Reminders::LocalNotificationType;

// The kinds that have a switch of their own. BoxDeliveryForgot is left out because SetPushOn()
// keeps it equal to BoxDelivery. A kind missing here would not count for the master switch.
constexpr Reminder Switched[] = {Reminder::BoxDelivery, Reminder::MyLeagueEnd, Reminder::WorldLeagueDispatchEnd,
                                 Reminder::Club};

bool IsPushOn(Reminder kind) { return Reminders::Current().localPushOnOff->onoff.at(+kind); }

// The reminder of a forgotten box follows that of a delivered one, and the master switch is on while any other is.
void SetPushOn(Reminder kind, bool on) {
  LocalPushOnOff& switches = *Reminders::Current().localPushOnOff;
  switches.onoff.at(+kind) = on;
  if (kind == Reminder::BoxDelivery) switches.onoff.at(+Reminder::BoxDeliveryForgot) = on;
  SaveData::Instance()->SetPush(std::ranges::any_of(Switched, IsPushOn));
}

}  // namespace

SCREEN(PushPopup, Screen,
  WIDGETS(allOnOff, boxOnOff, myLeagueOnOff, worldLeagueOnOff, clubOnOff)
  EVENTS(PushAllClk, PushClk))
SCREEN_PATH(PushPopup, "UI/Prefabs/options/PushPopupUI")

void PushPopup::UpdateUI() {
  ShowOnOff(allOnOff, SaveData::Instance()->Push());
  ShowOnOff(boxOnOff, IsPushOn(Kind::BoxDelivery));
  ShowOnOff(myLeagueOnOff, IsPushOn(Kind::MyLeagueEnd));
  ShowOnOff(worldLeagueOnOff, IsPushOn(Kind::WorldLeagueDispatchEnd));
  ShowOnOff(clubOnOff, IsPushOn(Kind::Club));
}

void PushPopup::PushAllClk() {
  // Read before the loop, since SetPushOn() rewrites the master switch at each step. With one kind
  // of four on, the master is on, so this tap turns all four off.
  const bool on = !SaveData::Instance()->Push();
  for (Kind kind : Switched) SetPushOn(kind, on);
  Reminders::Current().localPushOnOff->Save();
  UpdateUI();
}

void PushPopup::PushClk(Kind kind) {
  SetPushOn(kind, !IsPushOn(kind));
  Reminders::Current().localPushOnOff->Save();
  UpdateUI();
}

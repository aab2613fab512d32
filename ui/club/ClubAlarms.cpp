/*
 * Reads and sets single flags of the player's club alarms, each picked by a pointer to member.
 */
#include "ui/club/ClubAlarms.h"

#include "app/lobby/NotifyLobby.h"
#include "model/account/UserData.h"

namespace {

// Without alarm data no flag is set, but the lobby is notified all the same.
void SetAlarm(bool Zez::ClubAlarmData::*alarm, bool isOn) {
  if (const auto alarms = UserData::Instance()->myClubAlarm) (*alarms).*alarm = isOn;
  NotifyLobby(&LobbyController::clubUpdate);
}

}  // namespace

bool ClubAlarms::Has(bool Zez::ClubAlarmData::*alarm) {
  const auto alarms = UserData::Instance()->myClubAlarm;
  return alarms && (*alarms).*alarm;
}

void ClubAlarms::Raise(bool Zez::ClubAlarmData::*alarm) { SetAlarm(alarm, true); }
void ClubAlarms::Clear(bool Zez::ClubAlarmData::*alarm) { SetAlarm(alarm, false); }

#include "ui/club/ClubAlarms.h"

#include "app/lobby/LobbyController.h"
#include "model/account/UserData.h"

bool ClubAlarms::Has(bool Zez::ClubAlarmData::*alarm) {
  const auto alarms = UserData::Instance()->myClubAlarm;
  return alarms && (*alarms).*alarm;
}

void ClubAlarms::Clear(bool Zez::ClubAlarmData::*alarm) {
  if (const auto alarms = UserData::Instance()->myClubAlarm) (*alarms).*alarm = false;
  if (const auto lobby = LobbyController::Instance()) lobby->clubUpdate.Notify();
}

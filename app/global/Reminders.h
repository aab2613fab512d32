// The reminders that the game leaves with the phone: scheduled on going to the background, cancelled on coming back.
#pragma once

#include <string>
#include <vector>

#include "core/RemainTime.h"
#include "engine/base/Enum.h"

struct LocalPushOnOff;

struct Reminders {
  // A reminder's kind is its switch in LocalPushOnOff; its number is how the phone knows it.
  ENUM_IN_CLASS(LocalNotificationType, int32_t, BoxDelivery, MyLeagueEnd, WorldLeagueDispatchEnd, BoxDeliveryForgot,
                TimeGift, Club, Max = 70)
  ENUM_IN_CLASS(LocalNotificationId, int32_t, BoxDelivery, MyLeagueEnd = 20, WorldLeagueDispatchEnd = 30,
                BoxDeliveryForgot = 50, TimeGift, Club = 60, Max)
  struct NotificationData {
    int id = 0;
    int sec = 0;
    std::string title, content;
  };

  static Reminders& Current();

  void SettingNotification(bool paused);
  // An empty title or content is that of its kind, if the kind has one.
  void SetLocalNotification(LocalNotificationType type, int id, int sec, std::string title = {},
                            std::string content = {});

  std::vector<NotificationData> notifications;  // Those that are still to be scheduled.
  Ref<LocalPushOnOff> localPushOnOff;

  // The clubs' confrontation.
  Ref<RemainTime> ClubRosterBuildStart;
  std::vector<Ref<RemainTime>> ClubScheduleStart;

 private:
  void ScheduleReminders();
};

/*
 * Drives reminders, channels and push tokens through the notification service and looks at what
 * reaches the phone's native module and the game server. The module's calls are recorded as text,
 * one entry for each argument, so their order and form can be compared exactly. A scripted phone
 * then shows or holds the reminders as the test's time passes. Push tokens take another path: they
 * are sent to the server when the title is visited and again when the phone changes them, which
 * needs an open session.
 */
#include "engine/device/Phone.h"
#include "net/native/NativeModule.h"
#include "services/phone/Notification.h"
#include "tests/net/SessionTest.h"

namespace {

using namespace Vastel;

// Strings come back with quotes and long numbers with an "L", so "3000L" and "3000" are different
// arguments.
std::vector<Phone::Details> ModuleCalls(const std::string& method) {
  return Phone::Asked(NativeModule::NotificationManager + ("." + method));
}

struct NotificationTest : SessionTest {
  void Schedule(std::string id, int64_t seconds) {
    // The colour has an opacity of one half, but the module is expected to receive the bare
    // 0xE8A400.
    Notification::ScheduleUserNotification(id, "Box ready", "Open it", 1, seconds, Color::Hex(0xE8A400, 0.5f),
                                           {Nobody, Teller("scheduled")});
  }

  std::vector<std::string> RegisteredTokens() const {
    std::vector<std::string> tokens;
    for (const auto& request : server.All<ZezGame::FcmRegisterReq>()) tokens.push_back(request->RegistrationId);
    return tokens;
  }

  Phone::Notifications& phone = Phone::Notifications::Current();
};

TEST_F(NotificationTest, AReminderShowsWhenItIsDueUnlessItIsCancelled) {
  Schedule("5", 3);
  Schedule("6", 3);
  Notification::CancelUserNotification("6");
  // Scheduling is reported at once, not when the reminder shows, so the cancelled one has its
  // report too.
  EXPECT_THAT(told, ElementsAre("scheduled True 5", "scheduled True 6"));
  // The seconds become milliseconds: 3 gives "3000L". The ID travels as text and turns up on the
  // phone as the number 5.
  EXPECT_THAT(ModuleCalls("SetNotification").at(0),
              ElementsAre("5", "3000L", "\"Box ready\"", "\"Open it\"", "\"Open it\"", "1", "1", "null", "1", "1",
                          "\"\"", "\"notify_icon_small\"", std::to_string(0xE8A400), "\"com.vastel.pelandrix\"",
                          "\"default\"", "null"));
  RunSeconds(2.9f);
  EXPECT_THAT(phone.shown, IsEmpty());
  // Brings the time to 3.1 seconds, just past the 3 at which the reminder is due.
  RunSeconds(0.2f);
  EXPECT_THAT(phone.shown, ElementsAre(testing::Key(5)));
  Notification::ClearNotifications();
  EXPECT_THAT(phone.shown, IsEmpty());
}

TEST_F(NotificationTest, ABadIdOrAFailingModuleIsReported) {
  // An ID that is not a number is reported as False through the callback. Cancelling has no
  // callback, so the same ID throws there.
  Schedule("x", 3);
  EXPECT_THAT(phone.waiting, IsEmpty());
  EXPECT_THROW(Notification::CancelUserNotification("x"), Failure);

  // Replaces the module's function with one that fails. The failure has to end in the callback and
  // not escape from the scheduling.
  NativeModule::Bridge().Define(NativeModule::NotificationManager, "SetNotification",
                                [](auto&) -> Phone::NativeValue { Fail("No alarms left"); });
  Schedule("7", 3);
  EXPECT_THAT(told, ElementsAre("scheduled False x", "scheduled False 7"));
}

TEST_F(NotificationTest, ARepeatingOneCountsWholeSecondsAndCarriesItsButtonsInOrder) {
  Notification::Content content{
      .actions = {{"play", "Play", SceneObject::Make("Lobby")->Add<Component>()}, {"no", "No"}}};
  // The delay is cut down to whole seconds, so 2.9 becomes "2000L" and not "3000L". The ID is
  // picked by the service, and the returned value finds the reminder again below.
  int id = Notification::SendRepeatingNotification(TimeSpan::FromSeconds(2.9), TimeSpan::FromSeconds(60), content);

  Phone::Details sent = ModuleCalls("SetRepeatingNotification").at(0);
  EXPECT_GE(id, 0);
  EXPECT_EQ(sent.at(1), "2000L");
  // A button with a component names the object and method to call. One without sends null for
  // both.
  EXPECT_EQ(sent.back(),
            R"([["play", "Play", null, true, "Lobby", "OnAction"], ["no", "No", null, true, null, null]])");
  EXPECT_EQ(phone.waiting.at(id).every, TimeSpan::FromMinutes(1));
}

TEST_F(NotificationTest, AChannelReachesTheModuleInItsOrderOfArguments) {
  Notification::CreateChannel({.identifier = "boxes",
                               .name = "Boxes",
                               .description = "Ready to open",
                               .lightColor = Color::Hex(0x0000FF),
                               .enableLights = false,
                               .soundName = "bell",
                               .importance = Notification::Importance::High,
                               .vibrationPattern = {0, 250}});
  // The module's order differs from that of the fields above: the importance, "4" for High, comes
  // before the sound, and the lights, "0" for false, come before the colour, 0x0000FF as "255".
  EXPECT_THAT(ModuleCalls("CreateChannel"),
              ElementsAre(ElementsAre("\"boxes\"", "\"Boxes\"", "\"Ready to open\"", "4", "\"bell\"", "0", "255", "1",
                                      "[0L, 250L]", "\"com.vastel.pelandrix\"", "null")));
}

TEST_F(NotificationTest, ANewPushTokenIsRegisteredOnceHoweverOftenTheTitleWasVisited) {
  OpenSession();
  server.always[ZezGame::ProtocolId::FcmRegister] = AnswerWith<ZezGame::FcmRegisterRes>();
  phone.pushToken = "first";
  // Both visits send the token the phone already has, which gives "first" twice.
  for (int visit = 0; visit < 2; ++visit) {
    Notification::RegisterPushNotificationDevice();
    Settle();
  }
  // The change must be heard once although the title was visited twice. A second listener would
  // register "second" twice.
  phone.ChangePushToken("second");
  Settle();
  EXPECT_THAT(RegisteredTokens(), ElementsAre("first", "first", "second"));
  EXPECT_THAT(Phone::Asked("Reports.SetUninstallToken"), SizeIs(1));
}

TEST_F(NotificationTest, WithoutThePlatformsServicesNoTokenIsRegistered) {
  OpenSession();
  Phone::GameServices::Current().status = 2;
  // The services are not only unavailable, repairing them fails too. Neither the token already
  // there nor a later one may then reach the server, and the trouble is logged once.
  Phone::GameServices::Current().fails = true;
  phone.pushToken = "first";
  Notification::RegisterPushNotificationDevice();
  Settle();
  phone.ChangePushToken("second");
  Settle();
  EXPECT_THAT(RegisteredTokens(), IsEmpty());
  EXPECT_THAT(Phone::Asked("Reports.CrashLog"), SizeIs(1));
}

}  // namespace

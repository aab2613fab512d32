// What the stand-in phone shows in the window.
#include "core/ui/DefaultPopupUI.h"
#include "core/ui/PhoneReminders.h"
#include "core/ui/PhoneToast.h"
#include "engine/device/phone/Notifications.h"
#include "services/phone/Toast.h"
#include "tests/support/LobbyTest.h"

namespace {

class PhoneOverTheGameTest : public LobbyTest {};

TEST_F(PhoneOverTheGameTest, AToastIsReadOverAPopupAndGoesByItself) {
  PhoneToast::Play();
  CreateDefaultPopup({.text = "Below"});
  Vastel::Toast::ShowToast("광고성 정보 수신 동의가 처리되었습니다.");
  // The toast is still up after three seconds and gone after the fourth, though nothing is tapped
  // in between.
  RunSeconds(3);
  EXPECT_TRUE(player.Sees("동의가 처리되었습니다."));
  RunSeconds(1);
  EXPECT_FALSE(player.Sees("동의가"));
}

// The game takes its reminders back when it returns, and has no frames while it is away.
TEST_F(PhoneOverTheGameTest, WhatCameDueMeanwhileIsToldOnTheReturnTheNewestFirst) {
  PhoneReminders::Play();
  app.SetPaused(true);
  // Counts from the clock as it stands at the call, so the clock may move only after the due times
  // are made.
  const auto in = [this](int seconds) { return app.clock.utc + TimeSpan::FromSeconds(seconds); };
  Phone::Notifications::Current().waiting = {{0, {.title = "Late", .due = in(200)}},
                                             {1, {.title = "Early", .due = in(100)}},
                                             {2, {.title = "Not yet", .due = in(280)}}};
  // Now 100 and 200 are past and 280 is 30 seconds off. About seven seconds run below, so "Not
  // yet" does not come due.
  app.clock.utc = in(250);
  app.SetPaused(false);
  RunSeconds(1);
  EXPECT_TRUE(player.Sees("Late"));
  // One reminder shows at a time, and a tap on it brings the next.
  EXPECT_FALSE(player.Sees("Early"));
  player.TapText("Late");
  RunSeconds(1);
  EXPECT_TRUE(player.Sees("Early"));
  RunSeconds(5);
  EXPECT_FALSE(player.Sees("Early") || player.Sees("Not yet"));
}

}  // namespace

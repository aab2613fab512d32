// The game that plays by itself, on the same phone day after day, with all that comes up on the way.
#include "localserver/rules/Calendar.h"
#include "model/account/UserData.h"
#include "model/account/UserRecordData.h"
#include "samples/pilot/Autopilot.h"
#include "tests/support/AppTest.h"
#include "tests/support/Launch.h"

namespace {

using AutopilotTest = AppTest;

TEST_F(AutopilotTest, ComesHomeFromAGameOnEachDayOverAWeeksEnd) {
  constexpr int Days = 4;
  constexpr float SecondsOfADay = 3600;
  auto phone = std::make_shared<LocalFiles::Memory>();
  // The first day starts 30 hours before the week ends, the second 6 hours before and the third 18
  // hours after, so the end falls between two launches.
  DateTime now = LocalServer::Period::At(LocalServer::Cycle::Week, app.clock.utc).End() - TimeSpan::FromHours(30);
  for (int day = 1, games = 0; day <= Days; ++day, now += TimeSpan::FromDays(1)) {
    // Each launch starts from the memory that the last one handed back on quitting.
    Launch game(phone);
    game.app.clock.utc = now;
    std::string story;
    // The story serves only to explain a failed check.
    const Ref<Autopilot> pilot =
        Autopilot::Sit([&](std::string_view, std::string_view what) { story += Format("\n  {0}", what); });
    ASSERT_TRUE(game.RunUntil([&] { return game.app.quitRequested; }, SecondsOfADay)) << "On day " << day << story;
    EXPECT_TRUE(pilot->arrived) << "On day " << day << story;
    // The count has to rise above that of the day before, so arriving home without another game is
    // not enough.
    EXPECT_GT(UserData::Instance()->record->GameCount(), games) << "On day " << day << story;
    games = UserData::Instance()->record->GameCount();
    phone = game.Quit();
  }
}

}  // namespace

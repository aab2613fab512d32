/*
 * Runs AdMediationClient against a phone whose adverts and events are set by the tests. They check
 * when the reward is paid, what a played advert does to the popup beneath it, and how failed loads
 * are repeated.
 */
#include "app/ads/AdMediationClient.h"
#include "core/ui/PhoneAdvert.h"
#include "engine/device/Display.h"
#include "engine/device/phone/Adverts.h"
#include "tests/support/ClientTest.h"

using enum Phone::AdvertEvent;

namespace {

class AdvertsTest : public ClientTest {
 protected:
  bool Show() {
    return ads.ShowAds(AdMediationClient::AdType::dailypick, {Nobody, [this] { ++rewards; }});
  }

  AdMediationClient& ads = *AdMediationClient::Instance();
  Phone::Adverts& phone = Phone::Adverts::Current();
  int rewards = 0;
};

TEST_F(AdvertsTest, RewardsOnceWhenTheAdvertHasBothPaidAndClosed) {
  // The reward needs both Rewarded and Closed, in either order, and a second Rewarded adds
  // nothing.
  const std::pair<std::vector<Phone::AdvertEvent>, int> cases[] = {
      {{Displayed, Rewarded, Closed}, 1},
      {{Displayed, Closed, Rewarded}, 1},
      {{Displayed, Rewarded, Closed, Rewarded}, 1},
      {{Displayed, Closed}, 0},
      {{DisplayFailed}, 0},
  };
  ads.Init();
  RunSeconds(1);
  for (const auto& [events, earned] : cases) {
    phone.showing = events;
    rewards = 0;
    ASSERT_TRUE(Show());
    EXPECT_TRUE(Display::Current().keepsSide);
    // Nothing may be paid after two frames yet; a second later each case has run its course, even
    // those that earn nothing.
    RunFrames(2);
    EXPECT_EQ(rewards, 0);
    RunSeconds(1);
    EXPECT_EQ(rewards, earned);
    EXPECT_FALSE(ads.adShowing || Display::Current().keepsSide);
  }
}

TEST_F(AdvertsTest, AnAdvertThatIsPlayedFillsTheScreenAndGoesByItself) {
  PhoneAdvert::Play();
  ads.Init();
  RunSeconds(1);
  CreateDefaultPopup({.text = "Below"});
  ASSERT_TRUE(Show());
  RunSeconds(1.5f);
  EXPECT_TRUE(player.Find("PhoneAdvert"));
  EXPECT_FALSE(player.CanTap("OKBtn"));
  // Back must not reach the popup below while the advert is up, so the popup is still counted.
  player.Back();
  EXPECT_EQ(UI().GetPopupCount(), 1);
  EXPECT_EQ(rewards, 0);
  RunSeconds(1);
  EXPECT_FALSE(player.Find("PhoneAdvert"));
  EXPECT_TRUE(player.CanTap("OKBtn"));
  EXPECT_EQ(rewards, 1);
}

TEST_F(AdvertsTest, FailedLoadsAreTriedAgainLessAndLessOften) {
  phone.available = false;
  ads.Init();
  std::vector<int> waits;
  for (size_t loads = 1; loads <= 8; ++loads) {
    TimeSpan before = app.clock.realTime;
    // Each wait is measured from the load before it. The limit of 70 seconds leaves room for the
    // longest, 64.
    ASSERT_TRUE(RunUntil([&] { return Phone::Asked("Adverts.Load").size() == loads; }, 70));
    waits.push_back((app.clock.realTime - before).TotalSeconds());
  }
  // The first load comes at once; then the wait doubles from 2 to 64 seconds and stays there.
  EXPECT_THAT(waits, testing::ElementsAre(0, 2, 4, 8, 16, 32, 64, 64));

  EXPECT_FALSE(Show());
  RunSeconds(0.5f);
  EXPECT_THAT(player.Texts(), testing::SizeIs(1)) << "the toast";
}

}  // namespace

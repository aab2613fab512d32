// Coupons, promotions and the tracking step: the small services that ask the game server.
#include "engine/device/Store.h"
#include "protocol/modes/NoticeMessages.h"
#include "services/links/Coupon.h"
#include "services/links/PromoEvents.h"
#include "services/terms/ATT.h"
#include "tests/net/SessionTest.h"

namespace {

using namespace Vastel;
using namespace ZezGame;
using Coupon::RedeemResultCode;
using Zez::Result;

// Opens a session before each test, because what is tested here talks to the game server.
struct OffersTest : SessionTest {
  OffersTest() { OpenSession(); }

  void OfferPromotions() {
    auto answer = AnswerWith<EventListRes>();
    for (const char* name : {"a", "b", "c"}) answer->Events.Add(New<EventItem>(EventItem{.Image = name, .Uri = "to"}));
    server.always[ProtocolId::EventList] = answer;
  }

  // Closes every window, and at that one asks for no more today.
  std::vector<std::string> WatchPromotions(std::string last = {}) {
    told.clear();
    // Stands in for the window. It notes the image before it closes, so the order stays right even
    // if closing opens the next one at once. An empty "last" matches no image, and all of them are
    // watched.
    auto open = [this, last](std::string image, std::string, PromoEvents::OnCloseWindow close) {
      told.push_back(image);
      close(image == last);
    };
    PromoEvents::CheckPromoEvents({Nobody, open}, {Nobody, Teller("finished")});
    Settle();
    return told;
  }
};

TEST_F(OffersTest, ACouponsAnswerBecomesAResultAndOnlyAKnownOneKeepsItsData) {
  // The number is the size of the data handed on. An answer with a coupon result keeps its two
  // bytes, while any other, here an expired sign-in, becomes NetworkErrorTryAgain with no data.
  const std::pair<Result, const char*> cases[] = {
      {Result::OK, "SuccessfullyRedeemed 2"},
      {Result::CouponNotExisted, "CouponNotExist 2"},
      {Result::CouponExpired, "CouponExpired 2"},
      {Result::CouponNotAvailable, "CouponNotAvailable 2"},
      {Result::CouponMaxUsed, "CouponMaxUsed 2"},
      {Result::CouponUserUsed, "CouponUserUsed 2"},
      {Result::AuthenticationExpired, "NetworkErrorTryAgain 0"},
  };
  auto redeemed = [this](RedeemResultCode code, List<uint8_t> data) {
    told.push_back(Format("{0} {1}", code, data.size()));
  };
  for (auto [result, expected] : cases) {
    auto answer = AnswerWith<CouponRes>(result);
    answer->Data = {1, 2};
    server.Will(answer);
    told.clear();
    Coupon::RedeemCoupon(" aB-1 ", {Nobody, redeemed});
    Settle();
    EXPECT_THAT(told, ElementsAre(expected));
  }
  // The coupon goes out exactly as typed, with its spaces and mixed case.
  EXPECT_EQ(server.All<CouponReq>().at(0)->Coupon, " aB-1 ");
}

TEST_F(OffersTest, WhoeverWaitsIsToldOnceWhenNoAnswerWillCome) {
  // Ways in which no usable answer comes. The ones that answer badly do so for the latest request,
  // which is the coupon's, because the promotions are still waiting behind it.
  const std::pair<const char*, std::function<void()>> troubles[] = {
      {"silence", [] {}},
      {"an unreadable answer", [&] { server.asked.back().call->Answer({.body = ToBytes("<html>")}); }},
      {"another kind's answer", [&] { server.Answer(server.asked.size() - 1, AnswerWith<KeyCountRes>()); }},
      {"maintenance", [&] { server.Answer(server.asked.size() - 1, AnswerWith<CouponRes>(Result::MaintenanceNow)); }},
      {"another server", [] { Quintaro2WebClient::SetUrl("http://elsewhere:1/"); }},
  };
  for (const auto& [name, trouble] : troubles) {
    told.clear();
    Coupon::RedeemCoupon("x", {Nobody, [this](RedeemResultCode code, List<uint8_t>) { told.push_back(ToText(code)); }});
    PromoEvents::CheckPromoEvents({}, {Nobody, Teller("finished")});  // It waits behind the coupon.
    Settle();
    trouble();
    // Long enough for silence to be given up on twice, first for the coupon and then for the
    // promotions that were held back by it.
    RunSeconds(40);
    // Each of the two callbacks runs once, in the order of asking, whichever trouble it was.
    EXPECT_THAT(told, ElementsAre("NetworkErrorTryAgain", "finished")) << name;
  }
}

TEST_F(OffersTest, HiddenPromotionsComeBackAtLocalMidnight) {
  OfferPromotions();
  app.clock.localOffset = TimeSpan::FromHours(9);
  app.clock.utc = DateTime::FromParts(2026, 4, 1, 16);  // One in the morning of the second.
  // Nine hours ahead, 15:00 on the second is midnight at the start of the third, the next one
  // after the local time set above.
  DateTime midnight = DateTime::FromParts(2026, 4, 2, 15);

  // Asking for no more at "b" also skips "c", but the end is still reported.
  EXPECT_THAT(WatchPromotions("b"), ElementsAre("a", "b", "finished"));
  // Adding INT64_MIN sets the top bit of the tick count, so the stored number is negative. The
  // ticks themselves are those of the time in UTC.
  EXPECT_EQ(Store::Current().GetText("EventDoNotShowUntil"), std::to_string(INT64_MIN + midnight.ticks));

  app.clock.utc = midnight - TimeSpan::FromSeconds(1);
  EXPECT_THAT(WatchPromotions(), ElementsAre("finished"));
  // While hidden, the server is not even asked: the one request is from the first watch.
  EXPECT_THAT(server.All<EventListReq>(), SizeIs(1));
  // The limit itself counts as over, so the promotions are back exactly at midnight.
  app.clock.utc = midnight;
  EXPECT_THAT(WatchPromotions(), ElementsAre("a", "b", "c", "finished"));
}

TEST_F(OffersTest, PromotionsSurviveARefusalAndADamagedSetting) {
  server.Will(AnswerWith<EventListRes>(Result::CouponExpired));
  EXPECT_THAT(WatchPromotions(), ElementsAre("finished"));

  OfferPromotions();
  // One is no number and the other is a number that is no usable time. Both must count as no
  // setting, which gives three images and "finished", four in all.
  for (const char* damaged : {"soon", "-1"}) {
    Store::Current().SetText("EventDoNotShowUntil", damaged);
    EXPECT_THAT(WatchPromotions(), SizeIs(4)) << damaged;
  }
}

TEST_F(OffersTest, TheTrackingStepCompletesOnceAndAtOnce) {
  server.always[ProtocolId::UpdateAdid] = AnswerWith<UpdateAdidRes>();
  ATT::RequestAppTrackingAuthorizationIfRequired({Nobody, [this] { told.push_back("dialog"); }},
                                                 {Nobody, Teller("completed")});
  // Read before any frame has run, so the completion must come within the call. The first
  // callback, for showing a dialog, is not used.
  EXPECT_THAT(told, ElementsAre("completed"));
  // Calling back once more must not complete the step a second time, though two requests have gone
  // to the server by the end.
  ATT::CallCallback();
  Settle();
  EXPECT_THAT(told, SizeIs(1));
  EXPECT_THAT(server.All<UpdateAdidReq>(), SizeIs(2));
}

}  // namespace

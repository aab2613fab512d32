/*
 * Checks how opened links become key and value pairs, and which links reach the listeners. The
 * tests tap links on the phone's Links object, run frames so that they are passed on, and compare
 * what the handler added by Listen put into heard, flattened by Print to one string per link.
 */
#include "engine/base/Strings.h"
#include "engine/device/phone/Links.h"
#include "engine/scene/Scenes.h"
#include "net/native/URLScheme.h"
#include "tests/support/AppTest.h"

namespace {

using Vastel::URLScheme;

std::string Print(const URLScheme::Parameters& parameters) {
  std::vector<std::string> pairs;
  for (const auto& [key, value] : parameters) pairs.push_back(key + ":" + value);
  return Join(pairs, " ");
}

struct URLSchemeTest : AppTest {
  void Listen() {
    auto hear = [this](std::string, URLScheme::Parameters parameters) { heard.push_back(Print(parameters)); };
    URLScheme::Instance()->OnOpenWithURLScheme.Add({Nobody, hear});
  }

  Phone::Links& links = Phone::Links::Current();
  std::vector<std::string> heard;
};

TEST_F(URLSchemeTest, SplitsAQuery) {
  // Text up to the first question mark is dropped, and a text without one is read whole. In a=b=c
  // the value comes out empty, but in a==b it is b. A repeated key keeps its last value, and
  // percent codes stay undecoded.
  const std::pair<const char*, const char*> cases[] = {
      {"x://?invite_token=abc&coupon_id=xyz", "invite_token:abc coupon_id:xyz"},
      {"?a=1&&b=2", "a:1 b:2"},
      {"?a", "a:"},
      {"?a=b=c", "a:"},
      {"?a==b", "a:b"},
      {"?a=1&a=2&A=3", "a:2 A:3"},
      {"? a = 1 ", "a:1"},
      {"?=&b=2", "b:2"},
      {"?%41=1?2", "%41:1?2"},
      {"whole=1", "whole:1"},
  };
  for (auto [url, expected] : cases) EXPECT_EQ(Print(URLScheme::ParseQuery(url)), expected) << url;
}

TEST_F(URLSchemeTest, EveryOpeningIsToldOnceInWhateverScene) {
  // Tapped before anyone listens, so the link has to be kept for a later listener.
  links.TapUrl("pelandrix://?coupon_id=start");
  Listen();
  RunFrames(5);
  URLScheme::ClearUrlScheme();
  EXPECT_EQ(links.launchUrl, "");

  Scenes::Current().Load("Empty");
  RunFrames(2);
  links.TapUrl("other://?coupon_id=foreign");
  links.TapUrl("pelandrix://?coupon_id=later");
  RunFrames(5);
  EXPECT_THAT(heard, ElementsAre("coupon_id:start", "coupon_id:later"));
}

TEST_F(URLSchemeTest, AShortLinkNeedsOurDomainAndAMatch) {
  Listen();
  links.TapShortLink("https://go.vastel.example/a?n=1");
  RunFrames(2);
  EXPECT_EQ(URLScheme::Instance()->dynamicLink, "https://go.vastel.example/a?n=1");

  // This host merely begins with our domain, so comparing prefixes would let it through.
  links.TapShortLink("https://go.vastel.example.evil.example/a?n=2");
  links.TapShortLink("https://go.vastel.example/a?n=3", false);
  RunFrames(2);
  EXPECT_THAT(heard, ElementsAre("n:1"));
  EXPECT_EQ(URLScheme::Instance()->dynamicLink, "");
}

}  // namespace

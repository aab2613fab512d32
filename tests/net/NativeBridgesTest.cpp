/*
 * Checks what crosses the border between the app and the phone's native side. Native answers are
 * replaced with Define, and calls in the other direction are read back with Phone::Asked, which
 * lists the arguments of each call in order. The tests share no state of their own; each sets up
 * the locale, account or native method it needs.
 */
#include "engine/device/LocalFiles.h"
#include "engine/device/Locale.h"
#include "engine/device/Phone.h"
#include "engine/paint/Picture.h"
#include "net/native/GPGSServerAuthCode.h"
#include "net/native/NativeModule.h"
#include "services/links/Share.h"
#include "services/links/StorePage.h"
#include "services/phone/FacebookAduienceNetworkAdSettings.h"
#include "services/phone/LocaleLanguage.h"
#include "services/phone/Toast.h"
#include "tests/support/AppTest.h"

namespace {

using namespace Vastel;
using NativeBridgesTest = AppTest;

TEST_F(NativeBridgesTest, TheLanguageCodeTellsTheTwoChineseApartAndFallsBackOnEnglish) {
  auto codes = [] { return LocaleLanguage::GetISO639Code(2) + " " + LocaleLanguage::GetISO639Code(3); };
  // Chinese is the exception to the bare codes: it carries a region, and Hong Kong is counted with
  // Taiwan as the traditional script.
  const std::pair<const char*, const char*> cases[] = {
      {"ko_KR", "ko kor"}, {"zh_CN", "zh-CN zho-CN"}, {"zh_HK", "zh-TW zho-TW"}};
  for (auto [locale, expected] : cases) {
    Locale::Current().Set(locale);
    EXPECT_EQ(codes(), expected);
  }

  // The native answer takes precedence over the locale. "de" is given for both lengths, but it is
  // no three-letter code, so that request falls back on "eng".
  NativeModule::Bridge().Define(NativeModule::NetworkInfo, "NativeGetISO639Code", [](auto&) { return "de"; });
  EXPECT_EQ(codes(), "de eng");
  // A native call that throws must not reach the caller; both lengths fall back on English.
  NativeModule::Bridge().Define(NativeModule::NetworkInfo, "NativeGetISO639Code",
                                [](auto&) -> Phone::NativeValue { Fail("No such class"); });
  EXPECT_EQ(codes(), "en eng");
}

TEST_F(NativeBridgesTest, AnAuthCodeGoesToTheLatestCallbackAndIsEmptyWithoutASession) {
  std::vector<std::string> told;
  auto ask = [&](std::string who) {
    // `who` is captured by value because the answer comes frames after `ask` has returned.
    auto hear = [&told, who](std::string code) { told.push_back(who + ":" + code); };
    GPGSServerAuthCode::GetInstance()->GetServerAuthCode("client", {Nobody, hear});
  };
  ask("signed out");
  RunFrames(4);
  Phone::SignIn::Current().accounts[Phone::Provider::Google] = {.credential = {.authCode = "c"}, .signedIn = true};
  ask("first");
  ask("second");
  RunFrames(4);
  // Both later requests are answered, but a newer callback replaces the older, so "second" hears
  // twice and "first" not at all.
  EXPECT_THAT(told, ElementsAre("signed out:", "second:c", "second:c"));
}

TEST_F(NativeBridgesTest, APictureIsSharedAsAFileAndAToastReachesThePhone) {
  // Without a picture no file is written, and the path and type are passed on empty.
  Share::OpenShareDialog("Title", "Text", nullptr);
  EXPECT_FALSE(LocalFiles::Current().Exists("cache/sharedimg.png"));
  Share::OpenShareDialog("Title", "Text", Picture::FromImage(Image::Blank(3, 2)));
  EXPECT_THAT(Phone::Asked("System.Share"),
              ElementsAre(ElementsAre("Title", "Text", "", ""),
                          ElementsAre("Title", "Text", "cache/sharedimg.png", "image/png")));
  // Decoding the file shows that it holds the real picture and not just some bytes under a PNG
  // name.
  EXPECT_EQ(Image::Decode(LocalFiles::Current().Read("cache/sharedimg.png").value()).value().width, 3);

  Toast::ShowToast("Saved");
  EXPECT_THAT(Phone::Asked("System.ShowToast"), ElementsAre(ElementsAre("Saved")));
}

TEST_F(NativeBridgesTest, TheStoreAndTheAdvertNetworkGetTheirArguments) {
  StorePage::OpenAppInStore("com.vastel.pelandrix");
  EXPECT_THAT(Phone::Asked("System.OpenStorePage"),
              ElementsAre(ElementsAre("market://details?id=com.vastel.pelandrix")));

  FacebookAduienceNetworkAdSettings::SetDataProcessingOptions({});
  FacebookAduienceNetworkAdSettings::SetDataProcessingOptions({"limited"}, 1, 1000);
  // The options travel as a JSON array in one string. The two numbers are passed only when the
  // caller gives them.
  EXPECT_THAT(Phone::Asked("com.facebook.ads.AdSettings.setDataProcessingOptions"),
              ElementsAre(ElementsAre("[]"), ElementsAre("[\"limited\"]", "1", "1000")));
}

}  // namespace

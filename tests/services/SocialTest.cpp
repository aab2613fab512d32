// Contacts, scores and friends.
#include "engine/base/Format.h"
#include "engine/device/Device.h"
#include "engine/device/Phone.h"
#include "engine/paint/Picture.h"
#include "net/native/NativeModule.h"
#include "services/social/Contacts.h"
#include "services/social/GameServiceScores.h"
#include "services/social/GameServiceSocial.h"
#include "tests/support/AppTest.h"

namespace {

using namespace GameServiceSocial;
using Phone::Provider;

// Answers in socialAnswers are keyed by the whole request path, so this text must match what the
// friends request asks for, query included.
constexpr char FriendsPath[] = "/me/friends?fields=id,name";

struct SocialTest : AppTest {
  // Replaces the provider's whole entry, so a second call also drops the permissions of the first.
  // The user id 7 comes back in MyInfo's text and in the picture's path.
  static void SignIn(Provider provider, std::vector<std::string> permissions = {}) {
    Phone::SignIn::Current().accounts[provider] = {.credential = {.userId = "7", .permissions = permissions},
                                                   .signedIn = true};
  }

  // Flattens the result and each player's id and name into one text: a given player with only the
  // id g, then Ann, reads "Succeeded g 1Ann". The callback writes to a local, so it has to come
  // within the four frames.
  std::string FriendsAfter(Players given) {
    std::string told;
    auto loaded = [&](GameServiceResult result, Players friends) {
      told += ToText(result);
      for (const auto& one : friends) told += " " + one->id + one->name;
    };
    LoadFBFriendsList(given, {Nobody, loaded});
    RunFrames(4);
    return told;
  }

  // An empty text means that the callback never came, which differs from "Failed". A width of 0
  // stands for no photo.
  std::string MyInfo(PhotoLoad size) {
    std::string told;
    auto loaded = [&](GameServiceResult result, Ref<SocialPlayerInfo> me) {
      told += Format("{0} {1} {2} {3} {4}", result, me->socialType, me->id, me->name, me->photo ? me->photo->width : 0);
    };
    LoadMyInfo(size, {Nobody, loaded});
    RunFrames(6);
    return told;
  }

  Phone::GameServices& service = Phone::GameServices::Current();
};

TEST_F(SocialTest, PhoneNumbersBecomeInternational) {
  // Letters before the number outrank the default prefix: with +1 set, kr010 1234 5678 still gets
  // +82 and loses its leading 0. A number with its own plus keeps it, and the 0 before the plus
  // goes. Without a prefix the digits stay, leading 0 included.
  const std::array<const char*, 3> cases[] = {
      {"+82", "010-1234-5678", "+821012345678"},
      {"+82", "(02) 123 4567", "+8221234567"},
      {"+1", "kr010 1234 5678", "+821012345678"},
      {"+82", "US(212) 555-0100", "+12125550100"},
      {"+82", "0+44 20 7946 0000", "+442079460000"},
      {"", "010-1234-5678", "01012345678"},
      {"+82", "1", "+821"},
  };
  for (auto [prefix, typed, expected] : cases) {
    Contacts::SetDefaultPrefix(prefix);
    EXPECT_EQ(Contacts::NormalizePhoneNum(typed), expected);
  }
}

TEST_F(SocialTest, TheCarriersPrefixServesUntilThePlayerChoosesOne) {
  Device::Current().carrierCountry = "jm";
  EXPECT_EQ(Contacts::GetDefaultPrefix(), "+1876");
  Contacts::SetDefaultPrefix("+49");
  EXPECT_EQ(Contacts::GetDefaultPrefix(), "+49");
  Contacts::SetDefaultPrefix("");
  EXPECT_EQ(Contacts::GetDefaultPrefix(), "+1876");

  Contacts::SetDefaultPrefix("");
  Vastel::NativeModule::Bridge().Define(Vastel::NativeModule::DownloadPlugin, "getCarrierCountryCode",
                                        [](auto&) { return Phone::NativeValue(); });
  EXPECT_EQ(Contacts::GetDefaultPrefix(), "") << "without a carrier";
}

TEST_F(SocialTest, TheAddressBookIsNeverRead) {
  std::vector<std::string> told;
  for (Phone::Permission choice : {Phone::Permission::DeniedForGood, Phone::Permission::Granted}) {
    Phone::Permissions::Current().choices["android.permission.READ_CONTACTS"] = choice;
    // Even with the permission granted the answer is Error, so no choice of the player's leads to
    // contacts.
    Contacts::GetContactsInfo({Nobody, [&](Contacts::ContactsResult result, auto) { told.push_back(ToText(result)); }});
    RunFrames(2);
  }
  EXPECT_THAT(told, ElementsAre("PermissionDenied", "Error"));
}

TEST_F(SocialTest, ScoresNeedASignInAndAlwaysCallBack) {
  int calls = 0;
  // One round makes four calls with the same counter. Signed out it adds nothing; the two
  // signed-in rounds, one of them with a failing service, make 8.
  auto playAll = [&] {
    Action<> count{Nobody, [&] { ++calls; }};
    GameServiceAchievements::ProgressAchievement("hits", 7, 10, count);
    GameServiceAchievements::ProgressAchievement("unknown", 7, 10, count);
    GameServiceAchievements::UnlockAchievement("first", count);
    GameServiceLeaderboards::SubmitScore("runs", -2.5, count);
    RunFrames(4);
  };
  // Progress is given as a total but sent as a difference: 7 with 5 steps already made is an
  // increment of 2.
  service.achievements["hits"].steps = 5;
  playAll();
  EXPECT_EQ(calls, 0);

  SignIn(Provider::Google);
  playAll();
  EXPECT_THAT(Phone::Asked("GameServices.Increment"), ElementsAre(ElementsAre("hits", "2")));
  EXPECT_THAT(Phone::Asked("GameServices.SubmitScore"), ElementsAre(ElementsAre("runs", "-2")));
  service.fails = true;
  playAll();
  EXPECT_EQ(calls, 8);
}

TEST_F(SocialTest, FriendsNeedASignInThePermissionAndAnAnswer) {
  Players given = ConvertSocialPlayerInfoList({"g"});
  EXPECT_EQ(FriendsAfter(given), "LoginRequired g");
  SignIn(Provider::Facebook);
  EXPECT_EQ(FriendsAfter(given), "PermissionRequired g");
  SignIn(Provider::Facebook, {"user_friends"});
  // A refusal hands the given players back, but a request that fails hands back none.
  EXPECT_EQ(FriendsAfter(given), "Failed");

  service.socialAnswers[FriendsPath].data = {{{{"id", "1"}, {"name", "Ann"}}, {{"id", "2"}, {"name", "Bo"}}}};
  EXPECT_EQ(FriendsAfter(given), "Succeeded g 1Ann 2Bo");
  // The friends are added to a list of the loader's own; the caller's must not grow.
  EXPECT_EQ(given.size(), 1u);
}

TEST_F(SocialTest, MyOwnRecordComesWholeAndAMissingPhotoIsNoFailure) {
  EXPECT_EQ(MyInfo(PhotoLoad::None), "");
  SignIn(Provider::Google);
  EXPECT_THAT(MyInfo(PhotoLoad::None), StartsWith("Failed"));
  service.player = {.id = "p1", .name = "Robin", .iconUrl = "http://nowhere/icon.png"};
  EXPECT_EQ(MyInfo(PhotoLoad::Normal), "Succeeded GoogleGameService p1 Robin 0");

  // Google stays signed in, yet the record now comes from Facebook.
  SignIn(Provider::Facebook);
  EXPECT_THAT(MyInfo(PhotoLoad::None), StartsWith("Failed"));
  service.socialAnswers["/me?fields=name"].fields["name"] = "Robin Vale";
  // Only the path with 512 has a picture, so HiRes gets one 5 wide, while Normal gets none and
  // still succeeds.
  service.socialAnswers["7/picture?type=square&height=512&width=512"].picture = Image::Blank(5, 5).EncodePng();
  EXPECT_EQ(MyInfo(PhotoLoad::HiRes), "Succeeded Facebook 7 Robin Vale 5");
  EXPECT_EQ(MyInfo(PhotoLoad::Normal), "Succeeded Facebook 7 Robin Vale 0");
}

}  // namespace

#include "engine/device/Phone.h"
#include "engine/scene/Screen.h"
#include "tests/support/AppTest.h"

namespace {

using namespace Phone;

class PhoneTest : public AppTest {
 protected:
  template <class T>
  static auto Into(std::vector<T>& heard) {
    return [&heard](const T& value) { heard.push_back(value); };
  }
};

TEST_F(PhoneTest, AnAdvertIsLoadedShownOnceAndRewards) {
  using enum AdvertEvent;
  Adverts& adverts = Adverts::Current();
  std::vector<AdvertEvent> heard;
  adverts.happened.Add({Nobody, Into(heard)});
  adverts.Initialise("the key", "42");
  adverts.Load("unit");
  EXPECT_FALSE(adverts.IsReady("unit"));
  EXPECT_THAT(heard, IsEmpty());
  RunFrames();
  adverts.Show("unit", "dailypick");
  RunFrames(3);
  adverts.available = false;
  adverts.Load("unit");
  adverts.Show("unit", "dailypick");
  RunFrames();
  EXPECT_THAT(heard, ElementsAre(Initialised, Loaded, Displayed, Rewarded, Closed, LoadFailed, DisplayFailed));
  EXPECT_THAT(Asked("Adverts.Initialise"), ElementsAre(Details{"42"})) << "and never the key";
}

TEST_F(PhoneTest, OnlyAGrantedPermissionIsRemembered) {
  Permissions& permissions = Permissions::Current();
  std::vector<Permission> heard;
  permissions.choices["contacts"] = Permission::DeniedForGood;
  permissions.Request("contacts", {Nobody, Into(heard)});
  permissions.Request("storage", {Nobody, Into(heard)});
  EXPECT_FALSE(permissions.IsGranted("storage"));
  RunFrames();
  EXPECT_THAT(heard, ElementsAre(Permission::DeniedForGood, Permission::Granted));
  EXPECT_THAT(permissions.granted, ElementsAre("storage"));
}

TEST_F(PhoneTest, SigningInNeedsAnAccountAndTheDialog) {
  using enum SignInOutcome;
  SignIn& signIn = SignIn::Current();
  std::vector<SignInOutcome> heard;
  Action<const SignInResult&> note = {Nobody, [&](const SignInResult& result) { heard.push_back(result.outcome); }};
  signIn.accounts[Provider::Facebook] = {.credential = {.token = "secret"}};
  signIn.Ask(Provider::Google, {}, note);
  signIn.Refresh(Provider::Facebook, note);
  signIn.Ask(Provider::Facebook, {"profile"}, note);
  RunFrames();
  EXPECT_THAT(heard, ElementsAre(Unavailable, Failed, SignedIn));
  EXPECT_THAT(signIn.Session(Provider::Facebook).value().permissions, ElementsAre("profile"));
  signIn.SignOut(Provider::Facebook);
  EXPECT_FALSE(signIn.Session(Provider::Facebook));
  EXPECT_FALSE(WasLogged("secret"));
}

TEST_F(PhoneTest, RemindersComeDueByTheWallClock) {
  Notifications& notifications = Notifications::Current();
  DateTime start = app.clock.utc;
  TimeSpan hour = TimeSpan::FromHours(1);
  notifications.Schedule(1, {.due = start + hour});
  notifications.Schedule(2, {.due = start + hour, .every = hour});
  notifications.Schedule(3, {.due = start + hour});
  notifications.Cancel(3);
  app.Frame(hour * 3);
  EXPECT_THAT(notifications.shown, ElementsAre(testing::Key(1), testing::Key(2)));
  ASSERT_THAT(notifications.waiting, ElementsAre(testing::Key(2)));
  EXPECT_EQ(notifications.waiting[2].due, start + hour * 4);
}

TEST_F(PhoneTest, AWebViewTellsOnlyOfItsLatestLoadAndNothingOnceClosed) {
  std::vector<std::string> heard;
  Ref<WebView> view = WebViews::Current().Open();
  view->onLoaded = {Nobody, Into(heard)};
  view->onError = {Nobody, [&] { view->LoadMarkup("<p>Sorry</p>", "local"); }};
  view->LoadUrl("first");
  view->LoadUrl("second");
  RunFrames();
  WebViews::Current().offline = true;
  view->LoadUrl("third");
  RunFrames(2);
  view->LoadMarkup("", "last");
  view = nullptr;
  RunFrames();
  EXPECT_THAT(heard, ElementsAre("second", "local"));
  EXPECT_FALSE(WebViews::Current().Newest());
}

TEST_F(PhoneTest, PacksArriveLaterOrFail) {
  AssetPacks& packs = AssetPacks::Current();
  packs.framesToArrive = 2;
  packs.errors["scene"] = PackError::Network;
  auto good = packs.Retrieve("bundlefile"), broken = packs.Retrieve("scene"), unknown = packs.Retrieve("other");
  RunFrames();
  EXPECT_FALSE(good->done);
  RunFrames();
  EXPECT_TRUE(good->done);
  EXPECT_TRUE(broken->done);
  EXPECT_TRUE(unknown->done);
  EXPECT_THAT((std::array{good->error, broken->error, unknown->error}),
              ElementsAre(PackError::None, PackError::Network, PackError::Unavailable));
}

TEST_F(PhoneTest, AKnownFilmRunsPausesAndWrapsInRealTime) {
  app.clock.timeScale = 0;
  Films::Current().lengths["howto"] = TimeSpan::FromSeconds(2);
  Ref<Video> video = New<Video>();
  video->loop = true;
  video->Prepare("howto");
  RunFrames();
  video->Play();
  RunSeconds(1.5);
  video->Pause();
  RunSeconds(1);
  video->Play();
  RunSeconds(1);
  EXPECT_EQ(video->Position(), TimeSpan::FromSeconds(0.5));
  video->Prepare("unknown");
  RunFrames();
  video->Play();
  EXPECT_FALSE(video->IsPrepared() || video->IsPlaying());
}

class CodeListener : public Screen {
 public:
  void Fill(Layout&) override;
  void OnCode(std::string text) { code = text; }
  std::string code;
};

}  // namespace

SCREEN(CodeListener, Screen, EVENTS(OnCode))

TEST_F(PhoneTest, ANativeCallIsRecordedExactlyAndAnswersANamedObject) {
  Native& native = Native::Current();
  auto listener = SceneObject::Make("Listener")->Add<CodeListener>();
  native.Define("a.Module", "Ask", [&](const NativeValues& arguments) {
    native.Deliver("Nobody", "OnCode", "lost");
    native.Deliver("Listener", "OnCode", arguments[0].As<std::string>());
    return true;
  });
  EXPECT_TRUE(native.Call("a.Module", "Ask", {"id", 5, int64_t{5}, {}, NativeValues{1, false}}).As<bool>());
  EXPECT_THAT(Asked("a.Module.Ask"), ElementsAre(Details{"\"id\"", "5", "5L", "null", "[1, false]"}));
  EXPECT_EQ(listener->code, "");
  RunFrames();
  EXPECT_EQ(listener->code, "id");
}

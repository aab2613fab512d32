// The scene before the title: its background, its question whether to quit, and the permissions.
#include "engine/device/Device.h"
#include "engine/device/Display.h"
#include "engine/device/phone/Permissions.h"
#include "services/scenes/VastelSplash.h"
#include "tests/support/Launch.h"

using Phone::Permission;

namespace {

constexpr char Required[] = "android.permission.READ_EXTERNAL_STORAGE";

TEST(FirstScene, TheBackgroundCoversAScreenOfAnyShape) {
  // The picture fits 16:9 exactly. Any other shape needs the ratio of the two proportions: 2000 by
  // 1000 is 2, and 2 / 1.778 = 1.125; 1024 by 768 is 1.333, and 1.778 / 1.333 = 1.333.
  for (auto [screen, scale] : {std::pair{Vec2{1600, 900}, 1.f}, {{2000, 1000}, 1.125f}, {{1024, 768}, 1.333f}}) {
    Launch game;
    Display::Current().nativeSize = screen;
    game.Run(0.5f);
    EXPECT_NEAR(game.player.Find("backTrans")->scale.x, scale, 0.001f);
  }
}

TEST(FirstScene, AnUnansweredQuestionDoesNotFollowToTheTitle) {
  Launch game;
  game.Run(0.3f);
  // Asks whether to quit and leaves the question open while the game goes on to the title.
  game.player.Back();
  ASSERT_TRUE(game.PlayUntilOffered("btnGuestLogin"));
  game.Run(1);
  const std::vector<std::string> before = game.player.Texts();
  // Back at the title must neither change a text nor quit, whatever was asked in the scene before.
  game.player.Back();
  game.Run(1);
  EXPECT_EQ(game.player.Texts(), before);
  EXPECT_FALSE(game.app.quitRequested);
}

// Each test sets what the phone has granted and what its player would choose, then starts the
// check itself. That TitleController exists is the sign of having been let through.
class AskingPermissions : public testing::Test {
 protected:
  // The splash would lead to the title by itself.
  void SetUp() override {
    game.Run(0.3f);
    for (const Ref<SceneObject>& root : game.app.hierarchy->roots) {
      if (root->Get<Vastel::VastelSplash>()) root->Destroy();
    }
  }

  void Check() {
    game.player.Find<SceneOBBController>("SceneOBBController")->PermissionCheck();
    game.Run(1);
  }
  void Accept() {
    game.player.Tap("Okay");
    game.Run(2);
  }

  Launch game;
  // Declared after the game, since members are built in this order and the permissions have to be
  // those of this launch.
  Phone::Permissions& phone = Phone::Permissions::Current();
};

TEST_F(AskingPermissions, NothingIsAskedWhenTheRequiredOneIsGranted) {
  phone.granted = {Required};
  Check();
  EXPECT_TRUE(TitleController::Instance());
  EXPECT_THAT(Phone::Asked("Permissions.Request"), IsEmpty());
}

TEST_F(AskingPermissions, OnlyTheRequiredOneHoldsThePlayerBack) {
  phone.choices = {{"android.permission.VIBRATE", Permission::DeniedForGood}, {Required, Permission::Denied}};
  Check();
  Accept();
  // A single Accept leads to all nine requests. Refusing VIBRATE for good has no consequence,
  // while refusing the required one brings the explanation.
  EXPECT_THAT(Phone::Asked("Permissions.Request"), SizeIs(9));
  EXPECT_TRUE(game.player.Sees("needs access"));

  // Once refused for good, asking again is pointless, so the text changes and the next Accept
  // opens the phone's settings instead.
  phone.choices[Required] = Permission::DeniedForGood;
  Accept();
  EXPECT_TRUE(game.player.Sees("cannot start without"));
  Accept();
  EXPECT_THAT(Phone::Asked("System.OpenAppSettings"), SizeIs(1));
  EXPECT_FALSE(TitleController::Instance());

  // Stands for the player having granted it in the settings; the same button then leads on to the
  // title.
  phone.granted.insert(Required);
  Accept();
  EXPECT_TRUE(TitleController::Instance());
}

TEST_F(AskingPermissions, AnOldPhoneStartsTheGameAnew) {
  Device::Current().apiLevel = 23;
  Check();
  Accept();
  // At this API level the game restarts after the permissions instead of going on to the title.
  EXPECT_THAT(Phone::Asked("System.Restart"), SizeIs(1));
  EXPECT_FALSE(TitleController::Instance());
}

}  // namespace

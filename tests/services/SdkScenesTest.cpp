/*
 * Plays the SDK's sample scenes as a player would: the start-up check, the friend invitation and
 * the choice of server. The start-up tests first arrange a phone with a barred storage place, an
 * old system or missing services, then run the scene and see whether it goes on, asks again or
 * restarts the app. Phone, permissions and player are scripted, so what the scene asks for can be
 * read back afterwards.
 */
#include "engine/device/Device.h"
#include "engine/device/Phone.h"
#include "engine/scene/Sample.h"
#include "net/account/Account.h"
#include "net/native/NativeModule.h"
#include "services/scenes/SceneOBBCheckController.h"
#include "tests/support/AppTest.h"
#include "tests/support/Player.h"

namespace {

using namespace Vastel;
using Phone::Permission;

constexpr char ReadStorage[] = "android.permission.READ_EXTERNAL_STORAGE";
constexpr char WriteStorage[] = "android.permission.WRITE_EXTERNAL_STORAGE";

struct SdkScenesTest : AppTest {
  void Open(const char* sample) {
    Samples::Find(sample)();
    RunFrames(4);
  }

  void StartUp() {
    Open("SceneStart");
    // Must be set after the scene has opened and before its check is over. HasGoneOn() recognises
    // success by this name.
    Scenes::Current().FindAll<SceneOBBCheckController>().at(0)->nextScene = "Empty";
    RunSeconds(3);
  }

  static void BarTheExpansionFilesPlace() {
    // Gives a path that cannot be used, which is what makes the scene ask for a permission at all.
    NativeModule::Bridge().Define(NativeModule::DownloadPlugin, "getObbFilePath", [](auto&) { return "/barred/main"; });
  }

  // Tapping Okay is what moves the scene on, so each call is one step of the conversation and
  // their order matters.
  void Acknowledge(StringTag message) {
    EXPECT_TRUE(player.Sees(TextManager::GetString(message))) << ToText(message);
    player.Tap("Okay");
    RunSeconds(0.5f);
  }

  static bool HasGoneOn() { return Scenes::Current().active == "Empty"; }

  Phone::Permissions& permissions = Phone::Permissions::Current();
  Player player{app};
};

TEST_F(SdkScenesTest, WithAUsablePlaceNobodyIsAsked) {
  StartUp();
  EXPECT_TRUE(HasGoneOn());
  EXPECT_THAT(Phone::Asked("Permissions.Request"), IsEmpty());
}

TEST_F(SdkScenesTest, TheRequiredPermissionIsAskedForUntilItIsGranted) {
  BarTheExpansionFilesPlace();
  // Writing is refused for good from the beginning, yet the scene keeps asking and later goes on.
  // What counts is the permission to read.
  permissions.choices = {{ReadStorage, Permission::Denied}, {WriteStorage, Permission::DeniedForGood}};
  StartUp();
  Acknowledge(StringTag::AppPermissionsInfo1);
  // Changes the reply to the next request. After this refusal the scene shows its second message,
  // whose Okay opens the app's settings instead of asking again.
  permissions.choices[ReadStorage] = Permission::DeniedForGood;
  Acknowledge(StringTag::AppPermissionsInfo1);
  Acknowledge(StringTag::AppPermissionsInfo2);
  EXPECT_THAT(Phone::Asked("System.OpenAppSettings"), SizeIs(1));
  EXPECT_FALSE(HasGoneOn());

  // Plays the part of the player granting it in the settings. The scene notices after the next
  // Okay and goes on without a restart.
  permissions.granted.insert(ReadStorage);
  Acknowledge(StringTag::AppPermissionsInfo1);
  EXPECT_TRUE(HasGoneOn());
  EXPECT_FALSE(Phone::System::Current().restartRequested);
}

TEST_F(SdkScenesTest, AnOldPhoneRestartsForTheNewPermission) {
  BarTheExpansionFilesPlace();
  // On this level the scene does not go on after the permission has been asked for. It requests a
  // restart instead.
  Device::Current().apiLevel = 23;
  StartUp();
  Acknowledge(StringTag::AppPermissionsInfo1);
  EXPECT_TRUE(Phone::System::Current().restartRequested);
  EXPECT_FALSE(HasGoneOn());
}

TEST_F(SdkScenesTest, RepairingThePlatformsServicesEndsInARestart) {
  Phone::GameServices::Current().status = 2;
  StartUp();
  EXPECT_TRUE(Phone::System::Current().restartRequested);
  EXPECT_FALSE(HasGoneOn());
}

TEST_F(SdkScenesTest, TheInviteSceneListsFriendsAndAsksBeforeQuitting) {
  Open("SceneFBInvite");
  EXPECT_THAT(player.Texts("FriendsContent/1"), ElementsAre("Mina Seo(40211)"));
  // The scene that Close leads to does not exist here, so the invitation stays open and the back
  // key can be tried on it.
  ExpectError("There is no scene \"SceneGameService\"");
  player.TapText("Close");

  player.Back();
  RunSeconds(0.5f);
  player.Tap("DialogNo");
  EXPECT_FALSE(app.quitRequested);
  // Answering No must leave the question ready to be asked again.
  player.Back();
  RunSeconds(0.5f);
  player.Tap("DialogYes");
  EXPECT_TRUE(app.quitRequested);
}

TEST_F(SdkScenesTest, TheSecondServerHasAnAccountOfItsOwn) {
  Account::SetAccountId("first-server", Account::VastelAccountType::Guest);
  Account::SaveAccountInfo();
  Open("SceneSelectServer");
  player.TapText("Server 2");
  RunFrames(2);
  // The account saved for the first server must not be carried over, and the app begins again at
  // its start scene.
  EXPECT_NE(Account::GetAccountId(), "first-server");
  EXPECT_EQ(Scenes::Current().active, "SceneStart");
}

}  // namespace

// The profile and its editors, played by touches.
#include "core/ui/Open.h"
#include "engine/paint/Picture.h"
#include "engine/widgets/Texture.h"
#include "model/account/MoneyManage.h"
#include "model/progress/UserEmoticonData.h"
#include "tests/support/LobbyTest.h"
#include "ui/common/PhotoUI.h"
#include "ui/profile/ChangeLogoPop.h"
#include "ui/profile/UserEmoticon.h"
#include "ui/profile/UserInfoPop.h"
#include "ui/profile/UserPicturePop.h"

namespace {

// Fixture for the player's own profile, opened from the lobby by its button and changed through
// its editors by touch. Results are read in three places: the labels on the screen, the client's
// account data, and that data again after a restart, which shows what was really saved.
class ProfileTest : public RichLobbyTest {
 protected:
  void OpenProfile() { Tap("btn_Profile"); }

  // The index counts the emoticon items in scene order, with the four equipped ones at 0 to 3. The
  // item is searched for at each call, so no stale object is kept between taps.
  static Ref<SceneObject> Emoticon(int index) { return Scenes::Current().FindAll<UserEmotionItem>().at(index)->object; }
};

TEST_F(ProfileTest, PictureCountryAndNameChangeAndTheTopBarFollows) {
  OpenProfile();
  Tap("btn_Picture");
  // Indices start at 0 and picture ids at 1, so the fifth item is saved as PicId:5.
  Tap(Scenes::Current().FindAll<UserPictureItem>().at(4));
  Tap("ChangeFaceIconPopUpUI/btn_OK");
  EXPECT_EQ(User().PhotoUrl, "PicId:5");

  Tap("btn_Nation");
  // The leading space is part of the label, as the comparison with whole texts further down shows.
  TapText(" Uruguay");
  EXPECT_TRUE(player.Sees("Free Once"));
  Tap("ChangeNationPopUpUI/btn_OK");

  // Noted after the free change, so the difference of 50 is the price of the second change alone.
  const int64_t gems = User().money->GetTotalGem();
  Tap("btn_Nation");
  TapText(" Uzbekistan");
  Tap("btn_Dia");
  EXPECT_EQ(User().money->GetTotalGem(), gems - 50);

  Tap("btn_Name");
  player.Type("Herons");
  Tap("btnDia");
  EXPECT_THAT(player.Texts("MyInfo"), testing::IsSupersetOf({"Herons", " Uzbekistan"}));
  // Leaves the profile for the lobby, whose top bar must already have the new name, face and flag
  // without a restart.
  player.Back();
  EXPECT_THAT(player.Texts("TopUI"), testing::Contains("Herons"));
  EXPECT_THAT(player.Find<PhotoUI>("TopUI/userPhoto")->photo->picture->name, testing::HasSubstr("Face_5"));
  EXPECT_THAT(player.Find<PhotoUI>("TopUI/userPhoto")->flag->picture->name, testing::HasSubstr("UZ"));

  RestartGame();
  EXPECT_EQ(User().NickName, "Herons");
  EXPECT_EQ(User().Country, "UZ");
  EXPECT_EQ(User().PhotoUrl, "PicId:5");
}

TEST_F(ProfileTest, WhatIsTheSameOrLockedSendsNothing) {
  OpenProfile();
  for (const char* editor : {"btn_Picture", "btn_Nation", "btn_Logo"}) {
    Tap(editor);
    // The confirm buttons differ in spelling between the editors. Find may give null, hence the
    // test for existence before IsShown.
    Tap(player.Find("btn_OK") && player.Find("btn_OK")->IsShown() ? "btn_OK" : "btn_Ok");
    // Confirming an unchanged choice closes the editor, which leaves just the profile.
    EXPECT_EQ(UI().GetPopupCount(), 1) << editor;
  }
  Tap("btn_Logo");
  TapText("Redrock Bighorns");
  Tap("btn_Ok");
  // The list is not cleared during the test, so opening the profile and the editors must not send
  // anything either.
  EXPECT_THAT(requests, testing::IsEmpty());
}

TEST_F(ProfileTest, ANewLogoIsMarkedUntilItHasBeenSeen) {
  User().getLogoList.Add(7);
  OpenProfile();
  EXPECT_TRUE(player.Find("logoAlertObj")->IsShown());
  Tap("btn_Logo");
  // Opening the editor is enough to take the mark away; nothing has been picked yet.
  EXPECT_FALSE(player.Find("logoAlertObj")->IsShown());
  TapText("Copper Foxes");
  Tap("btn_Ok");
  RestartGame();
  EXPECT_EQ(User().CurrentLogoID, 7);
}

TEST_F(ProfileTest, EmoticonsChangePlacesAndARefusedChangeIsForgotten) {
  OpenProfile();
  TapText("Emotes");
  // A reference to the live list, so each check sees the present state. It is not used after the
  // restart, which may replace the data behind it; the last check asks User() again.
  const std::vector<int>& equipped = User().emoticonData->EquipEmoticonIds;
  // A first tap takes hold of an emoticon, a second on the same one lets go, and a tap on another
  // swaps the two. Places 0 and 2 of 1, 2, 3, 4 give 3, 2, 1, 4.
  Tap(Emoticon(0));
  Tap(Emoticon(0));  // Lets go again.
  Tap(Emoticon(0));
  Tap(Emoticon(2));
  EXPECT_THAT(equipped, ElementsAre(3, 2, 1, 4));

  // Refuses a single change, so the swap at the end of the test gets through.
  server->faults.Add({.trouble = LocalServer::Trouble::BadResult,
                      .kind = ZezGame::ProtocolId::EmoticonIdsChange,
                      .times = 1,
                      .result = Zez::Result::InvalidItem});
  Tap(Emoticon(11));
  Tap(Emoticon(1));
  Tap("OKBtn");
  EXPECT_THAT(equipped, ElementsAre(3, 2, 1, 4));
  // Swaps the first two of 3, 2, 1, 4. The result 2, 3, 1, 4 shows that nothing of the refused
  // change was sent along.
  Tap(Emoticon(0));
  Tap(Emoticon(1));
  RestartGame();
  EXPECT_THAT(User().emoticonData->EquipEmoticonIds, ElementsAre(2, 3, 1, 4));
}

TEST_F(ProfileTest, SomebodyElsesProfileCanOnlyBeRead) {
  // The player's own id takes the same road as a stranger's: a profile requested this way has
  // another title but no editors in either case.
  for (const int64_t suid : {int64_t{42}, User().Suid}) {
    UserInfoPop::RequestUserInfo(suid);
    Settle();
    EXPECT_TRUE(player.Sees(suid == 42 ? "Manager Profile" : "My Profile"));
    for (const char* editor : {"btn_Picture", "btn_Nation", "btn_Logo", "btn_Stadium", "btn_Achive", "EmoticonTab"}) {
      EXPECT_FALSE(player.Find(editor)->IsShown()) << editor;
    }
    player.Back();
  }
}

}  // namespace

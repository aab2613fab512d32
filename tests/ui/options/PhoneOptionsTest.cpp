// The options that are kept on the phone: each takes effect at once, and again after a restart.
#include "app/global/AccountRegion.h"
#include "app/global/Reminders.h"
#include "core/AudioManager.h"
#include "core/common/UserIds.h"
#include "core/settings/SaveData.h"
#include "core/settings/Settings.h"
#include "engine/device/Display.h"
#include "engine/device/Phone.h"
#include "model/account/LocalPushOnOff.h"
#include "model/account/MoneyManage.h"
#include "model/account/UserRecordData.h"
#include "protocol/club/ClubRecords.h"
#include "tables/ConstantTable.h"
#include "tests/ui/options/OptionsTest.h"

namespace {

TEST_F(OptionsTest, TheMusicStopsAndComesBackWithTheLobbysTrack) {
  // The three seconds give the track time to fade in or out before it is asked for.
  auto plays = [this] {
    RunSeconds(3);
    return AudioManager::Instance()->IsBGMPlaying("Sound/KX_BGM_01");
  };
  Lobby().PlayLobbyBGM();
  ASSERT_TRUE(plays());
  Tap("btn_Music");
  EXPECT_FALSE(plays());

  RestartAndOpenOptions();
  // The lobby asks for its track while the music is off. Nothing may sound yet, but switching the
  // music on must bring that very track without another request.
  Lobby().PlayLobbyBGM();
  EXPECT_EQ(StateOf("btn_Music"), "OFF");
  EXPECT_FALSE(plays());
  Tap("btn_Music");
  EXPECT_EQ(StateOf("btn_Music"), "ON");
  EXPECT_TRUE(plays());
}

TEST_F(OptionsTest, EffectsAndVibrationAnswerOnlyWhenSwitchedOn) {
  auto clicks = [this] { return std::ranges::count(heard, "UI_Common_ButtonAll"); };
  // The sound goes off first, so that the touch on the vibration is silent as well. Neither switch
  // may answer while it is being turned off.
  Tap("btn_Sound");
  Tap("btn_Vibration");
  EXPECT_EQ(clicks(), 0);
  EXPECT_THAT(Phone::Asked("System.Vibrate"), IsEmpty());

  RestartAndOpenOptions();
  EXPECT_EQ(StateOf("btn_Sound"), "OFF");
  EXPECT_EQ(StateOf("btn_Vibration"), "OFF");
  Tap("btn_Vibration");
  // The switch takes effect within its own touch: turning the vibration on already shakes the
  // phone once, while the sound, still off, adds no click.
  EXPECT_THAT(Phone::Asked("System.Vibrate"), ElementsAre(ElementsAre("Heavy")));
  EXPECT_EQ(clicks(), 0);
  Tap("btn_Sound");
  // In the same way, the touch that turns the sound on is the first to be heard.
  EXPECT_EQ(clicks(), 1);
}

TEST_F(OptionsTest, QualityAndFrameRateReachTheDisplay) {
  EXPECT_FALSE(UserData::GraphicsOptionDisplay.Get());
  TapText("Graphics");
  // Opening the page is enough to set this mark, even if nothing is chosen there.
  EXPECT_TRUE(UserData::GraphicsOptionDisplay.Get());

  // Each round sets both choices and names the level and rate that must reach the display. The
  // last one, Medium with 120 FPS, is what has to come back after the restart.
  for (auto [quality, level, frames, rate] : {std::tuple("Low", 0, "30 FPS", 30), std::tuple("High", 2, "60 FPS", 60),
                                              std::tuple("Medium", 1, "120 FPS", 120)}) {
    TapText(quality);
    TapText(frames);
    EXPECT_EQ(Display::Current().quality, level);
    EXPECT_EQ(Display::Current().frameRate, rate);
  }

  RestartGame();
  EXPECT_EQ(Display::Current().quality, 1);
  EXPECT_EQ(Display::Current().frameRate, 120);
}

TEST_F(OptionsTest, AQualityThatNobodyHasChosenIsNotApplied) {
  SaveData::Instance()->SetGraphic(GraphicsOption::None);
  // The display has a quality of its own while none is stored. Opening the page must leave it at 1
  // and not write the missing choice over it.
  Display::Current().quality = 1;
  TapText("Graphics");
  EXPECT_EQ(Display::Current().quality, 1);
}

TEST_F(OptionsTest, TheBattingControlsComeWithThePowerSwingAndOnlyOkKeepsAChoice) {
  auto openAfterGames = [this](int games) {
    User().record->Data->Lose = 1;
    // One game is a loss and the rest are draws, so both must count. For 10 games that makes 1 and
    // 9.
    User().record->Data->Draw = games - 1;
    OpenOptions();
  };
  const int needed = ConstantTable::Values().PowerBattingOpen;
  // One game short, the row cannot be touched; with exactly the number needed, it can.
  openAfterGames(needed - 1);
  EXPECT_FALSE(player.CanTap("btn_Operation"));
  openAfterGames(needed);

  Tap("btn_Operation");
  TapText("Two Hands");
  // Leaving by the back key drops the choice. Opening again and agreeing at once must keep One
  // Hand, so the popup may not remember what was abandoned.
  player.Back();
  Tap("btn_Operation");
  Tap("btn_OK");
  EXPECT_EQ(StateOf("btn_Operation"), "One Hand");

  Tap("btn_Operation");
  TapText("Two Hands");
  Tap("btn_OK");
  EXPECT_EQ(StateOf("btn_Operation"), "Two Hands");
  RestartGame();
  EXPECT_EQ(SaveData::Instance()->Operation(), E_OPERATIONTYPE::TWOHAND);
}

TEST_F(OptionsTest, TheMasterSwitchSetsTheRemindersAndFollowsThem) {
  // The switches as they are shown, and the first six kinds of reminder as they are kept.
  auto states = [this] {
    std::string told;
    for (const char* row : {"btn_All", "btn_Box", "btn_MyLeague", "btn_WorldLeague", "btn_Club"}) {
      told += StateOf(row) == "ON" ? '1' : '0';
    }
    LocalPushOnOff kept;
    kept.Load();
    told += ' ';
    for (int kind = 0; kind < 6; ++kind) told += kept.onoff[kind] ? '1' : '0';
    return told;
  };
  Tap("btn_Push");
  // The touches build on each other. From all on, btn_Box clears the kinds 0 and 3. The master
  // then clears the rest except kind 4, which no switch touches. A single row that goes on takes
  // the master with it, and the last one to go off takes it down again, as the two touches on
  // btn_Club show.
  for (auto [row, expected] : {std::pair("btn_Box", "10111 011011"), std::pair("btn_All", "00000 000010"),
                               std::pair("btn_Club", "10001 000011"), std::pair("btn_Club", "00000 000010"),
                               std::pair("btn_All", "11111 111111"), std::pair("btn_WorldLeague", "11101 110111"),
                               std::pair("btn_MyLeague", "11001 100111"), std::pair("btn_All", "00000 000010")}) {
    Tap(row);
    EXPECT_EQ(states(), expected) << row;
  }

  RestartAndOpenOptions();
  Tap("btn_Push");
  EXPECT_EQ(states(), "00000 000010");
  // Without a club there would be nothing to remind of, whatever the switch says.
  User().myClub = New<Zez::ClubInfoBasic>(
      Zez::ClubInfoBasic{.ClubGrade = New<Zez::ClubGradeInfo>(Zez::ClubGradeInfo{.GradeId = 1})});
  auto remindsOfTheClub = [this] {
    Reminders::Current().ClubRosterBuildStart = New<RemainTime>(TimeSpan::FromSeconds(600));
    // The reminders are handed to the phone when the game is paused, so the waiting ones are read
    // during the pause, before the game goes on.
    app.SetPaused(true);
    const bool reminds = Phone::Notifications::Current().waiting.contains(+Reminders::LocalNotificationId::Club);
    RunSeconds(1);
    app.SetPaused(false);
    return reminds;
  };
  EXPECT_FALSE(remindsOfTheClub());
  Tap("btn_Club");
  EXPECT_TRUE(remindsOfTheClub());
}

TEST_F(OptionsTest, SupportOpensItsPagesAndCopiesTheId) {
  TapText("Support");
  const std::pair<const char*, std::string> pages[] = {
      {"btn_Support", Settings::Get("helpCentreUrl")},
      {"btn_TOU", "/ToS.html"},
      {"btn_Information", "/PP.html"},
      {"btn_Community", Settings::Get("communityUrl")},
      {"btnFacebook", Settings::Get("facebookPageUrl")},
      {"btnReddit", Settings::Get("redditPageUrl")},
      {"btnTwitter", Settings::Get("twitterPageUrl")},
      {"btnInstagram", Settings::Get("instagramPageUrl")},
  };
  for (const auto& [button, address] : pages) {
    Tap(button);
    // Looks at the latest page asked for, so each button is checked against its own address. For
    // the legal pages only the ending is compared.
    EXPECT_THAT(Phone::Asked("System.OpenBrowserTab").back().at(0), testing::HasSubstr(address));
  }

  Tap("btn_IdCopy");
  const std::string copied = Phone::Clipboard::Current().Read();
  // The copied text is a written form of the id, and turning it back must give the same number.
  EXPECT_EQ(Common::StringToSuid(copied), User().Suid);
  EXPECT_TRUE(player.Sees("ID: " + copied));
  EXPECT_THAT(Phone::Asked("System.ShowToast"), ElementsAre(ElementsAre(HasSubstr("copied"))));
}

TEST_F(OptionsTest, OnlyPlayersInJapanSeeWhatTheyHaveBoughtAndEarned) {
  TapText("Support");
  EXPECT_FALSE(player.CanTap("btn_Currency"));

  AccountRegion::Current().isJapanIP = true;
  // The gold lies above 4294967295, the most that 32 bits can hold, so a cut-off number would
  // show. The amounts all differ, so that none can stand in the wrong column unnoticed.
  User().money->SetMoney(New<Zez::Money>(9'999'999'999, 20, 3000, 4, 0));
  // The row depends on the region, and the options are opened again to take the change into
  // account.
  OpenOptions();
  TapText("Support");
  Tap("btn_Currency");
  EXPECT_THAT(player.Texts(UI().GetCurrentPopup()),
              ElementsAre("Purchase Details", "Bought", "Earned", "Gems", "20", "4", "Gold", "9999999999", "3000"));
}

}  // namespace

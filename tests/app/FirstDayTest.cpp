// A new player's first day, by touches alone: from an empty phone to a team, its first match, its gifts, and a restart
// that keeps all.
#include "app/scenes/LoadingManager.h"
#include "engine/device/Display.h"
#include "engine/device/phone/Service.h"
#include "engine/paint/Picture.h"
#include "engine/widgets/Texture.h"
#include "engine/world/Figure.h"
#include "match/Match.h"
#include "match/character/CharacterManager.h"
#include "match/control/InGameController.h"
#include "match/hud/UIInGame.h"
#include "match/pitch/PitcherGauge.h"
#include "match/running/Runner.h"
#include "model/account/UserData.h"
#include "samples/match/trials/Person.h"
#include "tables/SysMessageTable.h"
#include "tests/app/Story.h"
#include "ui/cards/UIModelView.h"

namespace {

// Each step is a method that starts on the screen where the one before it ended, so their order in
// the test is part of the test. What one step chooses, such as the name, the stadium or the
// captain, is often checked only by a later one. All act on the one running game, through Hand()
// for touches and the game's own objects for checks.
class FirstDay : public Story {
 protected:
  void SignIn();
  void HearTheWelcome();
  void ChooseUniform();
  void ChooseStadium();
  void NameTheTeam();
  void FoundIt();
  void WatchTheFilm(const std::string& title);
  void BeginTheTutorial();
  void TakeTime();
  void SwingOnTheHint();
  void QuitInMidMatch();
  void BatThrough();
  void ThrowAPitch();
  void FinishTheTutorial();
  void ChooseKeyPlayer();
  void TakeTheGifts();
  void FindNoPickYet();
  void LookAround();
  void RedeemCoupon();
  void ComeBack();

  Ref<SceneObject> Child(const char* of, int index) { return Hand().Find(of)->Child(index); }
  static std::vector<Ref<CharacterManager>> Figures() { return Scenes::Current().FindAll<CharacterManager>(); }
  // Reads the first figure in the scene, so it needs at least one to be standing there.
  static Dress Worn() { return Figures().at(0)->object->Get<Figure>()->Worn(); }
};

TEST_F(FirstDay, FromAnEmptyPhoneToATeamThatIsStillThereAfterARestart) {
  SignIn();
  HearTheWelcome();
  ChooseUniform();
  ChooseStadium();
  NameTheTeam();
  FoundIt();
  BeginTheTutorial();
  TakeTime();
  SwingOnTheHint();
  QuitInMidMatch();
  // Quitting in mid-match brings the tutorial back from its beginning, so the same film, score,
  // inning and outs are expected a second time.
  BeginTheTutorial();
  BatThrough();
  ThrowAPitch();
  FinishTheTutorial();
  ChooseKeyPlayer();
  TakeTheGifts();
  FindNoPickYet();
  LookAround();
  RedeemCoupon();
  ComeBack();
}

void FirstDay::SignIn() {
  ASSERT_TRUE(game->PlayIn());
  Await("welcome", [&] { return Hand().Sees("Josie Maplewood"); });
  EXPECT_THAT(Figures(), SizeIs(1));
  // The bars above and below must show no text as long as the welcome lasts.
  EXPECT_THAT(Hand().Texts("TopUI"), IsEmpty());
  EXPECT_THAT(Hand().Texts("BottomUI"), IsEmpty());
}

void FirstDay::HearTheWelcome() {
  // Four texts take four taps. The page is checked before each of them, so a text too few is
  // noticed at once.
  for (int text = 0; text < 4; ++text) {
    EXPECT_EQ(CurrentPage(), Page::TutorialStart);
    Tap("btn_OneClick");
  }
  AwaitButton("btn_Uniform");
  // Back has nothing to undo here: it must neither leave the page nor open a question.
  Back();
  EXPECT_EQ(CurrentPage(), Page::TeamSetting);
  EXPECT_FALSE(game->TopPopup());
}

void FirstDay::ChooseUniform() {
  Tap("btn_Uniform");
  Hand().Tap(Child("uniformToggle", 2));
  // Only a look at the other colours. The choice is of a club, so the figure still wears the home
  // uniform after Select.
  Hand().TapText("Away");
  Tap("UniformSelectPopupUI/btn_Select");
  EXPECT_EQ(Worn().uniform, "Badgers");
  EXPECT_FALSE(Worn().away);
}

void FirstDay::ChooseStadium() {
  Tap("btn_Stadium");
  // This is the choice that FoundIt later finds as HomeBasicStadiumID 2; the tap on the locked one
  // must not replace it.
  Hand().Tap(Child("listParentGrid", 1));
  Hand().TapOver(Child("listParentGrid", 3));  // Locked.
  Tap("btn_Apply");
}

void FirstDay::NameTheTeam() {
  Tap("btn_TeamName");
  // One letter is too short a name, so confirming it brings a message, which OKBtn closes.
  Hand().Type("A");
  Tap("btnConfirm");
  Tap("OKBtn");
  // Takes the refused letter away. Contains compares whole texts, so a leftover that made it
  // "AOtters" would fail below.
  Hand().PressKey(Key::Backspace);
  Hand().Type("Otters");
  Tap("btnConfirm");
  EXPECT_THAT(Hand().Texts("btn_TeamName"), Contains("Otters"));
}

void FirstDay::FoundIt() {
  Tap("TeamSetting/btn_Select");
  AwaitButton("TeamSettingResult/btn_Back");
  EXPECT_THAT(Hand().Texts("TeamSettingResult"), Contains("Otters"));
  Await("team", [&] {
    // Hidden ones are skipped, so this waits until fifteen are really on show and not merely
    // created.
    return Hand().Find("TeamSettingResult")->GetAllBelow<UIModelView>(SceneObject::Hidden::Skip).size() == 15;
  });
  EXPECT_THAT(Hand().Find<Texture>("TeamSettingResult/tx_Logo")->picture->name, HasSubstr("Club03"));
  EXPECT_EQ(UserData::Instance()->HomeBasicStadiumID, 2);
  Tap("TeamSettingResult/btn_Back");
}

void FirstDay::WatchTheFilm(const std::string& title) {
  Watch(
      title, [&] { return bool(game->TopPopup()); }, 90);
  game->Run(9);
  EXPECT_TRUE(Hand().Sees(title));
  // Back must not cut the film short. The button still cannot be tapped straight afterwards, so
  // the Tap that follows has to wait until the film lets it.
  Back();
  EXPECT_FALSE(Hand().CanTap("TutorialVideoPop/btn_Ok"));
  Tap("TutorialVideoPop/btn_Ok");
  // The film can be seen again, but the tutorial can be neither skipped nor left to play by
  // itself.
  EXPECT_TRUE(Hand().CanTap("btn_Video"));
  EXPECT_FALSE(Hand().CanTap("btn_Skip"));
  EXPECT_FALSE(Hand().CanTap("autoBtn"));
}

void FirstDay::BeginTheTutorial() {
  Await("loading", [] { return InGameController::Instance() && LoadingManager::Instance()->IsLoading(); });
  // The object does not exist until the match scene is built, so it is looked up anew each time
  // and tested before it is asked whether it shows.
  Await("title shot", [&] { return Hand().Find("logoObj") && Hand().Find("logoObj")->IsShown(); });
  WatchTheFilm("How to Bat");
  EXPECT_THAT(Hand().Texts("GameInfo/away"), IsSupersetOf({"Otters", "2"}));
  EXPECT_THAT(Hand().Texts("GameInfo/home"), IsSupersetOf({"Practice Squad", "0"}));
  // Innings are counted from zero, so 8 is the ninth. The player comes in with a lead of 2 to 0,
  // one out and three runners.
  EXPECT_EQ(Game().GetNowInning() + 1, 9);
  EXPECT_EQ(Game().m_data.m_outCount, 1);
  EXPECT_THAT(Runners().All(), SizeIs(3));
  // The steps from here on depend on timing. With frames of 0.1 seconds, the hint and the gauge
  // would move three times as far between two looks.
  game->frameSeconds = 1 / 30.0f;
}

void FirstDay::TakeTime() {
  Await("hint", [&] { return Hand().Find("holdObj")->IsShown(); });
  // The game stops its own clock when the moment to swing has come. Three more seconds must then
  // bring no strike, however long the player thinks.
  Watch("pitch", [&] { return game->app.clock.timeScale == 0; });
  game->Run(3);
  EXPECT_TRUE(Hand().Sees("Now!"));
  EXPECT_EQ(Game().m_data.m_strikeCount, 0);
}

void FirstDay::SwingOnTheHint() {
  // Compared with the score before the swing and not with a fixed number, because this step is
  // used for the first swing and again for three in a row.
  const int before = Game().GetTeamScore(HomeAway::Away);
  const Ref<SceneObject> hint = Hand().Find("releaseObj");
  Watch("hint", [&] { return hint->IsShown(); });
  game->Run(0.1f);
  Hand().TapAt(Display::Current().Size() / 2);
  Await("play", [] { return InGame().m_state == InGameController::State::DefenseView; });
  // A hit alone is not enough: each swing on the hint has to bring at least one run home.
  Await("run", [&] { return Game().GetTeamScore(HomeAway::Away) > before; });
}

void FirstDay::QuitInMidMatch() {
  // The team is already founded, so after signing in the game goes on to the tutorial and not to
  // the team's setting up.
  Restart();
  ASSERT_TRUE(game->PlayIn());
}

void FirstDay::BatThrough() {
  // After the third contact the lesson changes sides, which the second film announces.
  for (int contact = 0; contact < 3; ++contact) SwingOnTheHint();
  WatchTheFilm("How to Pitch");
}

void FirstDay::ThrowAPitch() {
  const Ref<SceneObject> first = Hand().Find("Btn1");
  Watch("pitches", [&] { return first->IsShown(); });
  Hand().Tap(first);
  const Ref<PitcherGauge> gauge = Hud().pitcherGauge;
  Watch("gauge", [&] { return gauge->IsSweeping(); });
  Hand().PressAt(Display::Current().Size() / 2);
  // The finger stays down while it aims. The drag moves the target low, which the height of the
  // arrival below 0.7 confirms.
  Hand().MoveBy({0, -40});
  // Letting go just after the cursor passes 0.76 is what makes the pitch count as well thrown.
  Watch("yellow", [&] { return gauge->CursorPlace() > 0.76f; });
  Hand().Release();
  // A strike or a ball will do, since the sum rises with either; only a pitch that is never called
  // fails.
  Await("call", [&] { return Game().m_data.m_strikeCount + Game().m_data.m_ballCount > 0; });
  EXPECT_TRUE(ThePitch().IsWellThrown());
  EXPECT_LT(ThePitch().pitchingArrive.arrivePos.y, 0.7f);
  EXPECT_THAT(Hand().Texts("PitchingResult"), SizeIs(1));
}

void FirstDay::FinishTheTutorial() {
  // Nothing in this step touches the screen, so the rest of the match is left to the person seated
  // here.
  Person::Sit(Person::Practised, 1);
  Watch(
      "result", [] { return InGame().m_state == InGameController::State::GameResult; }, 200);
  // Timing no longer matters once the result is shown, so longer frames are enough.
  game->frameSeconds = 0.1f;
  game->Run(1.5f);
  EXPECT_THAT(Hand().Texts("GameResult"),
              IsSupersetOf({TextOf(SysMessageType::Crestmak_Win), TextOf(SysMessageType::Tutorial_ReplayInfomation)}));
  EXPECT_EQ(UserData::Instance()->TutorialStep, 2);
  std::vector<std::string> events;
  // The first entry of a report is the name of its event. Others may be among them, and the
  // tutorial was begun twice, so only the presence of these three is asked for.
  for (const Phone::Details& report : Phone::Asked("Reports.Attribution")) events.push_back(report.front());
  EXPECT_THAT(events, IsSupersetOf({"af_tutorial_away", "af_tutorial_home", "af_tutorial_completion"}));
}

void FirstDay::ChooseKeyPlayer() {
  AwaitButton("TutorialRepresentativePickUI/btn_Select");
  EXPECT_EQ(CurrentPage(), Page::Home);
  // The choice cannot be avoided: the popup must still be on top for its three names to be read.
  Back();
  EXPECT_THAT(Hand().Texts(game->TopPopup()), IsSupersetOf({"Renzo Takamori", "Freya Nordlicht", "Akemi Shirogane"}));
  Hand().TapText("Akemi Shirogane");
  Tap("TutorialRepresentativePickUI/btn_Select");
  Tap("CharGet/btn_Close");
  EXPECT_TRUE(Hand().Sees("Captain"));
}

void FirstDay::TakeTheGifts() {
  // Read before the first gift is taken, so that the 1000 can be told from what the account
  // already had.
  const int64_t before = Gold();
  Tap("tapBack");
  Tap("AttendanceRewardPopupUI/btn_Ok");
  EXPECT_EQ(Gold(), before + 1000);
  EXPECT_TRUE(Hand().Sees("Day 1"));
  Tap("AttendancePopupUI/btn_Ok");
  Tap("AttendanceRewardPopupUI/btn_Ok");
  Tap("LongTimeAttendancePopupUI/Close");
}

void FirstDay::FindNoPickYet() {
  Tap("TimeGiftPopupUI/Close");
  AwaitButton("btn_DailyPick");
  // The icon is darkened as long as there is nothing to pick.
  EXPECT_LT(Hand().Find<Widget>("btn_DailyPick/Icon")->color.r, 1);
  const std::vector<std::string> countdown = Hand().Texts("btn_DailyPick");
  // A single frame of an hour moves the countdown on; played through in frames of 0.1 seconds it
  // would take 36,000 of them.
  game->app.Frame(TimeSpan::FromHours(1));
  game->Run(1.5f);
  EXPECT_NE(Hand().Texts("btn_DailyPick"), countdown);
  ExpectWalletShown();
}

void FirstDay::LookAround() {
  const Ref<SceneObject> captain = Figures().at(0)->object;
  const Vec3 facing = captain->Forward();
  Hand().Drag("LobbyHomeUI/charEvent", {-200, 0});
  // Between two directions of length one, 0.5 is a turn of about 29 degrees, so a mere twitch does
  // not pass.
  EXPECT_GT(Distance(captain->Forward(), facing), 0.5f);

  Tap("btn_Challenge");
  EXPECT_TRUE(Hand().Sees("Play 3 league games"));
  // Whether or not the challenges opened as a popup, the player must end up at home.
  if (game->TopPopup()) Back();
  EXPECT_EQ(CurrentPage(), Page::Home);
  EXPECT_TRUE(Hand().Find("btn_Club/btnLock")->IsShown());
  EXPECT_THAT(Hand().Texts("btn_Club"), Contains("200"));
}

void FirstDay::RedeemCoupon() {
  // Read before the code is typed. The gifts come by mail and everything in the box is taken, so
  // the sums at the end must be exactly 5000 and 100 more: a gift paid twice would show.
  const int64_t gold = Gold(), gems = Gems();
  Tap("btn_Option");
  Tap("btn_Coupon");
  Hand().Type("input", "PLAY-BALL");
  Tap("btn_OK");
  Tap("OKBtn");
  while (game->TopPopup()) Tap(game->TopPopup()->name + "/Close");

  Tap("btn_Mail");
  Tap("btn_All");
  Tap("btn_OK");
  Tap("MailBoxPopupUI/Close");
  EXPECT_EQ(Gold(), gold + 5000);
  EXPECT_EQ(Gems(), gems + 100);
  ExpectWalletShown();
}

void FirstDay::ComeBack() {
  const int64_t gold = Gold(), gems = Gems();
  Restart();
  // Here the time has to run out: twenty seconds without a popup are the success.
  EXPECT_FALSE(game->RunUntil([&] { return bool(game->TopPopup()); }, 20)) << "Nothing is asked or given again";
  EXPECT_EQ(CurrentPage(), Page::Home);
  EXPECT_TRUE(Hand().Sees("Otters"));
  EXPECT_EQ(Gold(), gold);
  EXPECT_EQ(Gems(), gems);
  ExpectWalletShown();
}

}  // namespace

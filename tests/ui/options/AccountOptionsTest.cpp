// The options that ask the server: coupons, the language, linking and deleting the account.
#include "app/global/AccountRegion.h"
#include "app/global/SigningIn.h"
#include "app/scenes/ControllerManager.h"
#include "app/title/TitleController.h"
#include "core/settings/LanguageSettings.h"
#include "engine/device/Phone.h"
#include "model/account/MoneyManage.h"
#include "model/account/UserRecordData.h"
#include "tables/SysMessageTable.h"
#include "tables/TableManager.h"
#include "tests/ui/options/OptionsTest.h"
#include "ui/inventory/MailBoxListPop.h"

using Phone::Provider;
using ZezGame::ProtocolId;

namespace {

// The base class opens the options when it is constructed, so each test here begins with them on
// show.
class AccountOptionsTest : public OptionsTest {
 protected:
  // Puts a player and an account of the given provider on the pretended phone. The account is
  // returned by reference, so that a test can go on to change it, for example to have its dialog
  // cancelled.
  static Phone::SignIn::Account& PhoneHas(Provider provider) {
    Phone::GameServices::Current().player = Phone::GamePlayer{.name = "Kim"};
    return Phone::SignIn::Current().accounts[provider] = {{"42", "Kim", "kim@mail", "a token", "a code"}};
  }

  // The local server itself refuses every provider.
  void NextAnswerToGoogle(Zez::Result result) {
    // The fault only replaces the result of the next answer and is then used up. That is why it
    // can also carry OK, to let a sign-in succeed that would otherwise be refused.
    server->faults.Add({.trouble = Trouble::BadResult, .kind = ProtocolId::AuthGoogle, .times = 1, .result = result});
  }

  // Goes along to the title and through it, until `done`. The fixture has signed in without the terms.
  void PlayTitleUntil(const std::function<bool()>& done) {
    ASSERT_TRUE(RunUntil(ControllerManager::IsOnTitle));
    // The terms are agreed to only if they are asked for. If `done` holds first, there is nothing
    // to touch and the way ends here.
    ASSERT_TRUE(RunUntil([&] { return done() || player.Find("check_age"); }));
    if (done()) return;
    RunSeconds(0.5f);
    player.Tap("check_age");
    player.Tap("ConfirmButton");
    ASSERT_TRUE(RunUntil(done));
  }
  // The title is left as soon as another state is reserved, which is earlier than the moment when
  // the next scene is there.
  static bool IsSignedIn() { return ControllerManager::Instance()->reserveState != GameState::Title; }

  void ExpectTheLobbyToGoOn() {
    EXPECT_FALSE(ControllerManager::IsOnTitle());
    bool answered = false;
    // A harmless request shows that the line still works after a failure: its callback must be
    // reached, which would not happen if an earlier request still blocked the queue.
    Lobby().RequestMailBoxListGet({.call = {Nobody, [&] { answered = true; }}});
    Settle();
    EXPECT_TRUE(answered);
  }

  // Pasting puts the new code in place of what the field held, so that several codes can be tried
  // one after another.
  void Redeem(const std::string& copied) {
    Phone::Clipboard::Current().Write(copied);
    Tap("btn_Paste");
    Tap("btn_OK");
  }
  void AskForDeletion() {
    TapText("Support");
    Tap("btn_DeleteAccount");
  }
};

TEST_F(AccountOptionsTest, ATypedCouponFillsTheMailboxOnce) {
  const int64_t gold = User().money->GetTotalGold(), gems = User().money->GetTotalGem();
  Tap("btn_Coupon");
  // The spaces around the code and its hyphen must not keep it from being accepted.
  player.Type("input", " PLAY-BALL ");
  player.PressKey(Key::Enter);
  Settle();
  EXPECT_TRUE(player.Sees("Coupon Redeemed"));
  Tap("OKBtn");
  // The field still holds the same code, so this sends it a second time.
  Tap("btn_OK");
  EXPECT_TRUE(player.Sees("already used"));

  UI().ClearPopup();
  Open<MailBoxListPop>();
  Settle();
  Tap("btn_All");
  RestartGame();
  // The coupon's worth arrives exactly once, although it was sent twice, and it is still there
  // after the restart.
  EXPECT_EQ(User().money->GetTotalGold(), gold + 5000);
  EXPECT_EQ(User().money->GetTotalGem(), gems + 100);
}

TEST_F(AccountOptionsTest, ACouponThatFailsSaysWhyAndCanBeTriedAgain) {
  Tap("btn_Coupon");
  player.Type("input", "   ");
  Tap("btn_OK");
  EXPECT_TRUE(player.Sees("isn't valid"));
  // A code of nothing but spaces is turned down on the phone, without a request.
  EXPECT_EQ(TimesHeard(ProtocolId::Coupon), 0);
  Tap("OKBtn");

  for (auto [code, told] : {std::pair("FOUL-BALL", "isn't valid"), std::pair("LAST-SEASON", "expired"),
                            std::pair("NEXT-CENTURY\n", "can't be used yet")}) {
    Redeem(code);
    EXPECT_TRUE(player.Sees(told)) << code;
    Tap("OKBtn");
  }
  // The field drops the hyphen and the line break of the pasted text: "NEXT-CENTURY\n" is shown as
  // "NEXTCENTURY".
  EXPECT_THAT(player.Texts("input"), ElementsAre("NEXTCENTURY"));

  server->faults.Add({.trouble = Trouble::BadResult, .kind = ProtocolId::Coupon, .times = 1});
  Redeem("PLAY-BALL");
  EXPECT_TRUE(player.Sees(TextOf(SysMessageType::Network_Fail)));
  // None of the attempts succeeded, so there was no reason to fetch the mailbox anew.
  EXPECT_EQ(TimesHeard(ProtocolId::MailBoxListGet), 0);
}

TEST_F(AccountOptionsTest, AnotherLanguageComesThroughTheTitleAndStays) {
  Tap("btn_Language");
  Tap("btn_OK");
  // Agreeing to the language already in use only closes the choice. The options remain as the one
  // popup, and the server hears nothing.
  EXPECT_EQ(UI().GetPopupCount(), 1);
  EXPECT_EQ(TimesHeard(ProtocolId::LanguageSet), 0);

  // Noted before the change, to show later that the texts of the SDK follow the game's language
  // too.
  const std::string sdkText = Vastel::TextManager::GetString(Vastel::StringTag::Cancel);
  Tap("btn_Language");
  TapText("Español");
  player.Tap("btn_OK");
  PlayTitleUntil(IsSignedIn);
  EXPECT_EQ(TimesHeard(ProtocolId::LanguageSet), 1);
  EXPECT_EQ(TextOf(SysMessageType::Option_), "Opciones");
  EXPECT_NE(Vastel::TextManager::GetString(Vastel::StringTag::Cancel), sdkText);

  RestartGame();
  // Reads the kept language afresh, so that the check does not rest on a value left in memory.
  LanguageSettings::Initialize();
  EXPECT_EQ(LanguageSettings::Current(), Zez::Language::Spanish);
}

TEST_F(AccountOptionsTest, ALanguageThatTheServerRefusesIsNotTaken) {
  server->faults.Add({.trouble = Trouble::BadResult, .kind = ProtocolId::LanguageSet});
  Tap("btn_Language");
  TapText("한국어");
  Tap("btn_OK");
  EXPECT_TRUE(player.CanTap("OKBtn"));
  // The language must change only after the server has agreed, so a refusal leaves the old one in
  // force.
  EXPECT_EQ(LanguageSettings::Current(), Zez::Language::English);
}

TEST_F(AccountOptionsTest, TheTextsFitInEveryLanguage) {
  // Two rows are not open to everyone. The batting controls need a number of games played, and the
  // page of purchases is shown only to players in Japan.
  User().record->Data->Win = 10;
  AccountRegion::Current().isJapanIP = true;
  for (Zez::Language language : LanguageSettings::LanguageList) {
    SCOPED_TRACE(ToText(language));
    LanguageSettings::SetCurrent(language);
    // The tables are loaded again after the language is set, and the options opened anew, since
    // the captions touched below are looked up in the new language.
    TableManager::Instance()->Load();
    OpenOptions();
    auto visit = [this](const char* row) {
      Tap(row);
      player.Back();
    };
    for (const char* row : {"btn_Language", "btn_Push", "btn_Coupon", "btn_Operation"}) visit(row);
    TapText(TextOf(SysMessageType::Option_Graphic));
    TapText(TextOf(SysMessageType::Option_Support));
    visit("btn_Currency");
    // Makes sure that the language has really changed: the English caption may be seen in English
    // and in no other language.
    ASSERT_EQ(player.Sees("Options"), language == Zez::Language::English);
  }
}

TEST_F(AccountOptionsTest, ALinkThatIsAgreedToLeadsToTheTitleAndIsNotMadeTwice) {
  PhoneHas(Provider::Google);
  NextAnswerToGoogle(Zez::Result::AuthenticationNeedToLink);
  Tap("btn_Google");
  // The second answer is set only after the first has been used up. The first asks whether to
  // link, and this one accepts the link once the player says yes.
  NextAnswerToGoogle(Zez::Result::OK);
  player.TapText("Yes");
  ASSERT_TRUE(RunUntil(ControllerManager::IsOnTitle));

  RestartAndOpenOptions();
  EXPECT_EQ(StateOf("btn_Google"), "Linked");
  Tap("btn_Google");
  // Touching a linked row does not start over: no question appears above the options.
  EXPECT_EQ(UI().GetPopupCount(), 1);
}

TEST_F(AccountOptionsTest, ALinkThatFailsLeavesThePlayerInTheLobbyToTryAgain) {
  Tap("btn_FaceBook");  // The phone has no such account.
  Tap("OKBtn");
  // The account is now on the phone, but the player closes the sign-in dialog.
  PhoneHas(Provider::Facebook).dialogOutcome = Phone::SignInOutcome::Cancelled;
  Tap("btn_FaceBook");
  Tap("OKBtn");
  PhoneHas(Provider::Google);
  NextAnswerToGoogle(Zez::Result::AuthenticationNeedToLink);
  Tap("btn_Google");
  // No second answer is prepared, so here the local server itself refuses the link that was agreed
  // to.
  TapText("Yes");
  EXPECT_TRUE(player.Sees("couldn't sign you in"));
  Tap("OKBtn");

  // The failed link must also be undone on the side of the SDK, or the row would later pass for
  // linked.
  EXPECT_FALSE(Vastel::Account::IsLoggedInGameService());
  ExpectTheLobbyToGoOn();
}

TEST_F(AccountOptionsTest, SigningOutAsksNobody) {
  PhoneHas(Provider::Facebook).signedIn = true;
  // The options are opened again because the account was signed in behind their back.
  OpenOptions();
  EXPECT_EQ(StateOf("btn_FaceBook"), "Linked");
  // Forgets what was sent up to here, so that the last check sees only what signing out causes.
  requests.clear();
  Tap("btn_FaceBook");
  EXPECT_EQ(StateOf("btn_FaceBook"), "Not Linked");
  EXPECT_FALSE(Vastel::Account::IsLoggedInFacebook());
  EXPECT_THAT(requests, IsEmpty());
}

TEST_F(AccountOptionsTest, ADeletedAccountIsOfferedBackOnTheTitle) {
  const int64_t suid = User().Suid;
  AskForDeletion();
  player.Tap("OKBtn");
  PlayTitleUntil([this] { return player.Sees("waiting to be deleted"); });
  RunSeconds(1);
  player.TapText("Restore Account");
  PlayTitleUntil(IsSignedIn);
  // The same id shows that the old account has come back and that no new one was made in its
  // place.
  EXPECT_EQ(User().Suid, suid);
}

TEST_F(AccountOptionsTest, ADeletionThatIsCancelledOrFailsLeavesTheAccount) {
  AskForDeletion();
  Tap("CancelBtn");
  EXPECT_EQ(TimesHeard(ProtocolId::Withdraw), 0);

  server->faults.Add({.trouble = Trouble::BadResult, .kind = ProtocolId::Withdraw});
  AskForDeletion();
  Agree("OKBtn");
  EXPECT_TRUE(player.Sees(TextOf(SysMessageType::Network_Fail)));
  Tap("OKBtn");
  // After the refusal the player stays in the lobby, and its requests must still be answered.
  ExpectTheLobbyToGoOn();
}

// The request is given up, and whoever asked is never told.
TEST_F(AccountOptionsTest, ASilentServerLeavesNothingWaiting) {
  server->faults.Add({.trouble = Trouble::Silence, .kind = ProtocolId::AuthGoogle});
  PhoneHas(Provider::Google);
  player.Tap("btn_Google");
  // This condition also acts. Each time it is asked, it closes a message that can be touched, as a
  // player would who gives up, until the title is reached.
  auto giveUp = [this] {
    if (player.Find("OKBtn") && player.CanTap("OKBtn")) player.Back();
    return ControllerManager::IsOnTitle();
  };
  ASSERT_TRUE(RunUntil(giveUp, 300));
  // The mark of a running sign-in must be taken back even though no answer ever came.
  EXPECT_FALSE(SigningIn::Current().isLoginProcess);

  RestartAndOpenOptions();
  server->faults.Add({.trouble = Trouble::Silence, .kind = ProtocolId::Withdraw});
  AskForDeletion();
  player.Tap("OKBtn");
  ASSERT_TRUE(RunUntil(giveUp, 300));
}

}  // namespace

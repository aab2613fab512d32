// The terms check from the server's list to its result, through the game's popup.
#include "core/settings/LanguageSettings.h"
#include "net/account/Account.h"
#include "protocol/account/AccountMessages.h"
#include "protocol/account/TermsMessages.h"
#include "services/terms/EULA.h"
#include "tests/services/DialogTest.h"

using namespace Vastel;
using namespace ZezGame;

namespace {

// Of version 10 times its kind; the third is optional.
List<Ref<Terms>> TermsOfKinds(std::vector<int> kinds, bool confirmed = false) {
  auto list = List<Ref<Terms>>::Empty();
  for (int kind : kinds) {
    // With confirmed set, the optional third kind still stays unconfirmed, so such a list also
    // shows that an open optional term asks for nothing.
    list.Add(New<Terms>(Terms{kind, kind * 10, Format("Terms {0}", kind), "Text", kind != 3, confirmed && kind != 3}));
  }
  return list;
}

class TermsCheckTest : public DialogTest {
 protected:
  TermsCheckTest() {
    OpenSession();
    server.always[ProtocolId::KeyCount] = New<KeyCountRes>();
    server.always[ProtocolId::TermsConfirm] = New<TermsConfirmRes>();
  }

  // The popup of an earlier check is cleared first, so that whatever a test finds afterwards
  // belongs to this one. The answer has to be queued before the check asks for it.
  void Check(bool signedIn, const Ref<ProtocolRes>& answer) {
    UI().ClearPopup();
    server.Will(answer);
    EULA::CheckEULA({controller, &QuintaroDialogController::OpenEULADialog}, {Nobody, Teller("result")}, signedIn);
    Settle();
  }

  void CheckBefore(List<Ref<Terms>> list, int age = 0) {
    auto answer = New<TermsListAllRes>();
    answer->List = list;
    answer->AgeToCheck = age;
    Check(false, answer);
  }

  void CheckAfter(List<Ref<Terms>> list, int age = 0) {
    auto answer = New<TermsListRes>();
    answer->List = list;
    answer->AgeToCheck = age;
    // The state follows from the age: 14 makes the check Required, and 0 leaves it out.
    answer->AgeCheckState = age > 0 ? Zez::AgeCheckState::Required : Zez::AgeCheckState::None;
    Check(true, answer);
  }

  // One line for each confirmation that the server has got: "1:10 2:20 over".
  std::vector<std::string> Sent() {
    // A confirmation and the result after it can take more than a second and a half, so tests that
    // expect the result of a confirmed check read Sent() before Told().
    RunSeconds(3);
    std::vector<std::string> lines;
    // These are the requests of the whole test, not just the new ones: a confirmation that failed
    // and was sent again gives two lines.
    for (const auto& request : server.All<TermsConfirmReq>()) {
      std::string& line = lines.emplace_back();
      for (const auto& one : request->Confirms) line += Format("{0}:{1} ", one->Kind, one->Version);
      line += request->OverYearsOld ? "over" : "under";
      if (!request->Email.IsAbsent()) line += " " + request->Email;
    }
    return lines;
  }

  void Tick(int row) { player.Tap(player.Find("Kr")->Child(row)->Find("check")); }
  static auto Toasts() { return Phone::Asked("System.ShowToast"); }
};

TEST_F(TermsCheckTest, NothingToAcceptIsOkAndAnErrorFails) {
  CheckBefore({});
  CheckAfter(TermsOfKinds({1, 2, 3}, true));
  // Inside a TermsListRes, UserBlocked still ends in OK, whereas AuthenticationExpired there
  // fails, and so does an ErrorRes before sign-in.
  Check(true, AnswerWith<TermsListRes>(Zez::Result::UserBlocked));
  EXPECT_EQ(Told(), "result OK; result OK; result OK");

  Check(false, AnswerWith<ErrorRes>(Zez::Result::UserBlocked));
  Check(true, AnswerWith<TermsListRes>(Zez::Result::AuthenticationExpired));
  EXPECT_EQ(Told(), "result Failed; result Failed");
  EXPECT_FALSE(player.Find("EULAPopupUI"));
}

TEST_F(TermsCheckTest, WithAStoredAccountOnlyTheAgeLimitIsFetchedBeforeSignIn) {
  Account::SetAccountId("known", Account::VastelAccountType::Guest);
  Account::SaveAccountInfo();
  EULA::CheckEULA({}, {Nobody, Teller("result")}, false);
  EXPECT_EQ(Told(), "result OK");

  // The result was told before the server had answered. The late list may therefore only set
  // ageYears; reporting again would call the callback twice for one check.
  Settle();
  auto answer = New<TermsListAllRes>();
  answer->List = TermsOfKinds({1, 2});
  answer->AgeToCheck = 16;
  server.Answer(0, answer);
  Settle();
  EXPECT_EQ(*EULA::ageYears, 16);
  EXPECT_EQ(Told(), "");
}

TEST_F(TermsCheckTest, ANewPlayerAcceptsOnceAndItIsSentAfterSignIn) {
  // The list comes as 2, 1 and is shown by kind, 1 first. Back must not close the popup, or the
  // tap on ConfirmButton after it would find nothing.
  CheckBefore(TermsOfKinds({2, 1}));
  EXPECT_THAT(player.Texts("Eng"), ElementsAre("Terms 1", "Read", "Terms 2", "Read"));
  player.Back();
  player.Tap("ConfirmButton");
  EXPECT_EQ(Told(), "result OK");
  EXPECT_THAT(Sent(), IsEmpty());

  CheckAfter(TermsOfKinds({1, 2, 3}));
  EXPECT_FALSE(player.Find("EULAPopupUI"));
  RunSeconds(1.5f);
  EXPECT_EQ(Told(), "");
  // The popup reports the third box as well, which this list does not have.
  EXPECT_THAT(Sent(), ElementsAre("1:10 2:20 under"));
  EXPECT_EQ(Told(), "result OK");
  EXPECT_THAT(Toasts(), IsEmpty());
}

TEST_F(TermsCheckTest, AnAcceptanceThatWasNotNeededIsNotSentForTheNextAccount) {
  CheckBefore(TermsOfKinds({1, 2}));
  player.Tap("ConfirmButton");
  Settle();
  // A check that finds nothing to confirm uses up the remembered acceptance. The next list with
  // the same kinds has to ask again.
  CheckAfter({});
  CheckAfter(TermsOfKinds({1, 2}));
  EXPECT_TRUE(player.CanTap("ConfirmButton"));
  EXPECT_THAT(Sent(), IsEmpty());
}

TEST_F(TermsCheckTest, AConfirmationThatFailedIsSentByTheNextCheck) {
  server.always[ProtocolId::TermsConfirm] = AnswerWith<ErrorRes>(Zez::Result::UserBlocked);
  CheckAfter(TermsOfKinds({1, 2, 3}));
  player.Tap("ConfirmButton");
  RunSeconds(3);
  // The player is let through although the server refused the confirmation; the answer is kept for
  // the next check.
  EXPECT_EQ(Told(), "result OK");
  EXPECT_THAT(Toasts(), IsEmpty());

  server.always[ProtocolId::TermsConfirm] = New<TermsConfirmRes>();
  CheckAfter(TermsOfKinds({1, 2, 3}));
  // Nobody taps in the second check, so its line is the kept answer sent again. The first line is
  // the attempt that failed.
  EXPECT_THAT(Sent(), ElementsAre("1:10 2:20 3:30 under", "1:10 2:20 3:30 under"));
}

TEST_F(TermsCheckTest, AConfirmationThatFailedIsNotSentForAnotherAccount) {
  CheckBefore(TermsOfKinds({1, 2}));
  player.Tap("ConfirmButton");
  // The acceptance is still waiting when this check fails, so it outlives the check and could
  // reach the next account.
  Check(true, AnswerWith<TermsListRes>(Zez::Result::AuthenticationExpired));

  const auto other = ScriptedServer::SignedIn("other");
  // The different Suid is what makes this another account. The kept acceptance must not go out for
  // it, and the popup has to ask its player.
  other->Suid = ScriptedServer::Suid + 1;
  server.Will(other);
  Web().Request(New<AuthReq>());
  Settle();
  CheckAfter(TermsOfKinds({1, 2}));
  EXPECT_THAT(Sent(), IsEmpty());
  EXPECT_TRUE(player.CanTap("ConfirmButton"));
}

TEST_F(TermsCheckTest, KindsFromTheServerAreNeverPositions) {
  // Kinds such as 900 and -4 would miss any array indexed by kind, and the empty entry added next
  // has to be skipped. The rest is sent in order of kind, -4 first.
  List<Ref<Terms>> list = TermsOfKinds({900, -4});
  list.Add({});
  CheckAfter(list);
  player.Tap("ConfirmButton");
  EXPECT_THAT(Sent(), ElementsAre("-4:-40 900:9000 under"));
}

TEST_F(TermsCheckTest, InKoreanTheTwoRequiredBoxesMustBeTicked) {
  LanguageSettings::SetCurrent(Zez::Language::Korean);
  CheckAfter(TermsOfKinds({1, 2, 3}));
  heard.clear();
  Tick(0);
  Tick(2);
  EXPECT_FALSE(player.CanTap("ConfirmButton"));
  EXPECT_THAT(heard, IsEmpty());

  // This second tap unticks the optional box, which is why 3:30 is missing from the confirmation.
  // The sound belongs to it alone, since the two ticks before were silent.
  Tick(2);
  EXPECT_THAT(heard, ElementsAre("UI_Common_ButtonAll"));
  Tick(1);
  player.Tap("ConfirmButton");
  EXPECT_THAT(Sent(), ElementsAre("1:10 2:20 under"));
  // The toast's date is taken from the local clock, not from UTC. The checks in English above show
  // no toast.
  EXPECT_THAT(Toasts(), ElementsAre(ElementsAre(HasSubstr("[VASTEL] " + ToText(app.clock.Local(), "yyyy-MM-dd")))));
}

TEST_F(TermsCheckTest, AgreeingToAllAlsoConfirmsTheAge) {
  LanguageSettings::SetCurrent(Zez::Language::Korean);
  CheckAfter(TermsOfKinds({1, 2, 3}), 14);
  player.Tap("ConfirmAllButton");
  EXPECT_THAT(Sent(), ElementsAre("1:10 2:20 3:30 over"));
  EXPECT_EQ(Told(), "result OK");
}

TEST_F(TermsCheckTest, AnAnsweredPopupTakesNoSecondAnswerWhileTheCheckFinishes) {
  CheckAfter(TermsOfKinds({1, 2}), 14);
  player.Tap("check_age");
  player.Tap("ConfirmButton");
  // The taps below fall while the check is finishing. If the popup still listened, check_age would
  // turn "over" into "under", or a second confirmation would add another line.
  RunSeconds(0.5f);
  Quintaro2WebClient::SetIndiCator(false);  // As any answer of the server does.
  player.TapOver("ConfirmButton");
  Quintaro2WebClient::SetIndiCator(false);
  player.TapOver("check_age");
  player.TapOver("ConfirmButton");
  EXPECT_TRUE(IsCanvasClear());
  EXPECT_THAT(Sent(), ElementsAre("1:10 2:20 over"));
  EXPECT_EQ(Told(), "result OK");
}

TEST_F(TermsCheckTest, TheQuestionForAParentGoesWhenThePopupIsSweptAway) {
  CheckAfter(TermsOfKinds({1, 2}), 14);
  // With check_age left unticked, confirming does not finish the check but asks for a parent's
  // address on the canvas. Clearing the popup has to take that question along without telling a
  // result.
  player.Tap("ConfirmButton");
  EXPECT_FALSE(IsCanvasClear());
  UI().ClearPopup();  // As for the box about a lost connection, which the dialog would cover.
  RunFrames(2);
  EXPECT_TRUE(IsCanvasClear());
  EXPECT_EQ(Told(), "");
}

TEST_F(TermsCheckTest, OnlyACodeThatTheServerGrantsIsVerified) {
  // The answers are used in the order queued, one for each code in the loop. The code's own value
  // decides nothing here: 4711 is verified because the first answer carries no error.
  server.Will(New<AgeCheckCompleteRes>());
  server.Will(AnswerWith<AgeCheckCompleteRes>(Zez::Result::EmailKeyNotMatched));
  server.Will(New<ErrorRes>(Zez::Result::UserBlocked));
  for (const char* code : {"4711", "0", "1"}) {
    EULA::VerifyParentalConsentCode(code, {Nobody, Teller("verified")});
    Settle();
  }
  EXPECT_EQ(Told(), "verified True; verified False; verified False");
  EXPECT_EQ(server.All<AgeCheckCompleteReq>().at(0)->ConfirmCode, "4711");
}

TEST_F(TermsCheckTest, AChildNamesAParentAndWaitsForConsent) {
  CheckAfter(TermsOfKinds({1, 2}), 14);
  EXPECT_TRUE(player.Sees("I am 14 or older."));
  player.Tap("ConfirmButton");
  // Back leaves the parent's question and returns to the popup, which has to be usable again: no
  // indicator may stay over it.
  player.Back();
  EXPECT_FALSE(Quintaro2WebClient::IsIndicator());

  player.Tap("ConfirmButton");
  player.Type("InputField", "mum@mail");
  player.Tap("ButtonLogin");
  player.Type("InputField", ".org");
  player.Tap("ButtonLogin");
  // Nothing is left that would cover a box about a failed request.
  EXPECT_TRUE(IsCanvasClear());
  EXPECT_FALSE(player.Find("EULAPopupUI"));
  EXPECT_THAT(Sent(), ElementsAre("1:10 2:20 under mum@mail.org"));
  EXPECT_EQ(Told(), "result ParentalConsent");
}

}  // namespace

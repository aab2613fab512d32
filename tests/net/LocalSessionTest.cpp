// The client's session against the local server: both ends must agree on keys, stamps and accounts.
#include "app/requests/Quintaro2WebClient.h"
#include "engine/base/Format.h"
#include "net/account/ID.h"
#include "net/web/ServiceMaintenance.h"
#include "net/web/WebClient.h"
#include "protocol/account/SessionMessages.h"
#include "tables/SysMessageTable.h"
#include "tests/support/ClientTest.h"
#include "tests/support/LocalServerTest.h"

using namespace Vastel;
using namespace ZezGame;
using Account::SelectButton;
using Account::VastelAccountType;

namespace {

// The helpers act on the current App, so a second phone can use them too.
class LocalSession : public WithLocalServer<ClientTest> {
 protected:
  LocalSession() { Connect(); }

  // Goes the way of a real start: the gate names the game server, and only then is the handshake
  // sent. The address has to be set first, because the handshake already goes to it.
  void Connect() {
    auto live = [](std::string, std::string gameUrl, std::string) {
      Quintaro2WebClient::SetUrl(gameUrl);
      Web().RequestHandshake2({1, 0, 0, 0}, "English", {});
    };
    ServiceMaintenance::CheckStatusV2(server->GateUrl(), "test", {}, {}, {Nobody, live});
    Settle();
  }

  // Runs 30 frames, enough for requests and their answers to come through. The first phone's App
  // advances each time, and so does the second phone's while that one is current.
  void Settle() {
    App* phone = &App::Current();
    for (int i = 0; i < 30; ++i) {
      app.Frame();
      if (phone != &app) phone->Frame();
    }
  }

  // Starts a login and stops at the first dialog or report. Either one lands in `last`, so a test
  // can tell from its text how far the login got; an opened dialog also leaves its answer function
  // in `select`.
  void Login(VastelAccountType type) {
    auto open = [this](Account::DialogType dialog, Zez::AccountType, std::string, std::string, List<uint8_t>,
                       Account::OnSelect onSelect) {
      last = ToText(dialog);
      select = onSelect;
    };
    auto report = [this](bool, AuthCode code, TimeSpan, int64_t) { last = ToText(code); };
    Account::LoginAccount(type, {Nobody, open}, {Nobody, report});
    Settle();
  }

  void Choose(SelectButton button, std::string input = {}) {
    // `select` is emptied before the call, because the answer may open the next dialog at once and
    // store a new function there. Clearing it afterwards would lose that one. A dialog must be
    // open when this is called.
    std::exchange(select, {})(button, input);
    Settle();
  }

  int64_t BecomeGuest() {
    Login(VastelAccountType::Guest);
    Choose(SelectButton::GUEST);
    return Web().Suid();
  }

  // Logs in with an email address up to the point where its code has been accepted. If the phone
  // remembers IDs, their list comes first and YES leads on to entering an address. What opens next
  // is left to the caller: "Link", "Logout" or "Select", depending on the accounts involved.
  void ProveEmail(std::string email) {
    ID::Logout();
    Login(VastelAccountType::VastelID);
    if (last == "VastelIdEmailList") Choose(SelectButton::YES);
    Choose(SelectButton::YES, email);
    Choose(SelectButton::YES, mails.back().code);
  }

  static WebClient& Web() { return *WebClient::GetInstance(); }
  Action<bool> NoteResult() {
    return {Nobody, [this](bool result) { last = Format("{0}", result); }};
  }

  std::string last;  // The open dialog, or the latest report.
  Account::OnSelect select;
};

TEST_F(LocalSession, AResendIsCarriedOutOnceAndTheSessionsKeyIsUnderstood) {
  // The server carries out the first request but its answer is lost twice, so Auth is heard three
  // times and must still create one account.
  server->faults.Add({.trouble = Trouble::LostAnswer, .kind = ProtocolId::Auth, .times = 2});
  BecomeGuest();
  RunSeconds(17);
  EXPECT_EQ(last, "SUCCESS");
  EXPECT_EQ(TimesHeard(ProtocolId::Auth), 3);
  EXPECT_EQ(server->accounts.Count(), 1);

  // These go out after the login, so the server can only count and answer them if both ends
  // derived the same session key.
  Web().RequestUpdateAdId();
  Quintaro2WebClient::Request(New<GraphicsOptionGetReq>(), true, {Nobody, [this] { last = "answered"; }});
  Settle();
  EXPECT_EQ(last, "answered");
  EXPECT_EQ(TimesHeard(ProtocolId::UpdateAdid), 1);
  EXPECT_FALSE(WasLogged(Account::GetAccountId()));
}

TEST_F(LocalSession, AnEmailIdIsLinkedLeftAndComeBackTo) {
  const int64_t first = BecomeGuest();
  ProveEmail("kim@mail.test");
  ASSERT_EQ(last, "Link");
  Choose(SelectButton::YES);
  EXPECT_EQ(std::tuple(last, Web().Suid()), std::tuple("SUCCESS", first));

  // The account already belongs to the first address, so a second one cannot be linked to it and
  // leads to another account.
  ProveEmail("lee@mail.test");
  ASSERT_EQ(last, "Logout");
  Choose(SelectButton::YES);
  EXPECT_EQ(last, "SUCCESS");
  EXPECT_NE(Web().Suid(), first);

  ID::Logout();
  Login(VastelAccountType::VastelID);
  Choose(SelectButton::VastelID, "kim@mail.test");
  ASSERT_EQ(last, "Logout");
  Choose(SelectButton::YES);
  EXPECT_EQ(std::tuple(last, Web().Suid()), std::tuple("SUCCESS", first));
  EXPECT_EQ(mails.size(), 2u) << "a remembered ID needs no code";
}

TEST_F(LocalSession, ASecondPhoneTakesTheAccountOverAndTheFirstIsToldSo) {
  ProveEmail("kim@mail.test");
  const int64_t suid = Web().Suid();
  {
    App other;
    // Makes the second phone current until the block ends, so the helpers act on it. It shares the
    // carrier and thus reaches the same server, but needs its own tables, texts and start.
    App::Enter in(other);
    Network::Current().Use(carrier);
    LoadShippedTables();
    TextManager::Initialize("English");
    AppStarter::AppStart();
    Connect();
    EXPECT_NE(BecomeGuest(), suid);
    ProveEmail("kim@mail.test");
    ASSERT_EQ(last, "Select");
    Choose(SelectButton::YES);
    EXPECT_EQ(Web().Suid(), suid);

    // It ends with a request on its way.
    Quintaro2WebClient::Request(New<GraphicsOptionGetReq>(), true, {Nobody, [] { ADD_FAILURE(); }});
    // One frame sends the request without leaving time for its answer. The callback must not run
    // once this App is gone.
    other.Frame();
  }
  // The first phone is idle and only learns of the takeover from its own later traffic, hence the
  // wait.
  RunSeconds(31);
  EXPECT_TRUE(player.Sees(TextOf(SysMessageType::Network_OverlapAccess)));
}

TEST_F(LocalSession, AParentsConsentCanBeAskedForAgain) {
  BecomeGuest();
  Web().RequestTermsConfirm({}, false, "typo@mail.test", {});
  Login(VastelAccountType::Guest);
  EXPECT_EQ(last, "FAILED_WaitParentalConsent");

  Web().RequestResendParentalConsentEmail("parent@mail.test", NoteResult());
  Settle();
  EXPECT_EQ(last + " " + mails.back().to, "True parent@mail.test");
  // No Settle is needed in between, as Login runs the frames for both. Its report then overwrites
  // the result noted in `last`.
  Web().RequestVerifyParentalConsent(mails.back().code, NoteResult());
  Login(VastelAccountType::Guest);
  EXPECT_EQ(last, "SUCCESS");
}

}  // namespace

/*
 * Opens help pages in a web view, in a browser tab and in the game's help window, and checks the
 * address, what the page learns about the player and how the view lives and ends. The page's item
 * and the current language decide the address. What is known of the visitor then travels as a
 * query in the browser, but as a script run inside the page in a web view. Just one view is open
 * at a time, so a test has to close the last one before it can open the next.
 */
#include "core/common/UserIds.h"
#include "core/settings/Settings.h"
#include "engine/device/phone/Links.h"
#include "model/account/UserData.h"
#include "services/help/Help.h"
#include "tests/services/DialogTest.h"

using namespace Vastel;
using namespace Vastel::Help;

namespace {

class HelpTest : public DialogTest {
 protected:
  // Null when no view is open, which the tests use to see that a view has gone.
  static Ref<Phone::WebView> View() { return Phone::WebViews::Current().Newest(); }
  // Needs at least one tab to have been opened before, since it takes the last request made.
  static std::string LastTab() { return Phone::Asked("System.OpenBrowserTab").back().at(0); }

  std::string ScriptOf(HelpItem item) {
    // A view left open would merely be closed by the next opening, as
    // OpeningASecondViewOnlyClosesTheFirst shows, and there would be no script to read.
    CloseWebView();
    OpenHelpWebView({item, "https://own"}, {}, visitor, {});
    RunFrames();
    return Join(View()->scripts, "");
  }

  void ShowWindow() {
    CanvasCommon::ShowHelpWindow(controller->helpDialog, canvas, {HelpItem::ZendeskMain}, visitor,
                                 {Nobody, Teller("help")});
  }

  // The "&" in the nickname has to be escaped as "%26", or it would end the value in the query.
  Visitor visitor{"ID-1", "A&B", "1.0", "ID-2", "body", "details"};
  const std::string desk = Settings::Get("helpCentreUrl"), service = Settings::Get("customerServiceUrl");
};

TEST_F(HelpTest, AddressesFollowItemAndLanguage) {
  using enum HelpItem;
  // Taken once for all rows, which works because no frames are run inside the loop and the clock
  // stands still.
  const std::string reload = "reload=" + ToText(app.clock.Local().ticks);
  // Joint is the sign that ties the query to the address: "&" where the address already has a "?",
  // otherwise "?". For pages on their own site, a language without a page falls back on English,
  // so German gives "English_PP". A page can bring its own list, which then decides: with German
  // listed, German gets its page and Korean falls back.
  const struct {
    const char* language;
    Page page;
    std::string address, joint;
  } cases[] = {
      {"Korean", {Main, "https://own"}, "https://own/Korean.html?" + reload, "&"},
      {"German", {PrivacyPolicy, "https://own"}, "https://own/English_PP.html?" + reload, "&"},
      {"German", {TermsOfService, "https://own", "", {{"German"}}}, "https://own/German_ToS.html?" + reload, "&"},
      {"Korean", {AcquirePossibility, "https://own", "", {{"German"}}}, "https://own/English_AP.html?" + reload, "&"},
      {"German", {ZendeskMain}, desk + "/de", "?"},
      {"Russian", {ZendeskPrivacyPolicy}, service + "/en-us/PP.html?game=modulesample&" + reload, "&"},
      {"Japanese", {ZendeskTermsOfService}, service + "/ja/ToS.html?game=modulesample&" + reload, "&"},
      {"Thai", {ZendeskAcquirePossibility}, desk + "/th/articles/" + Settings::Get("ZendeskHelpAPPageID"), "?"},
      {"ChineseTraditional", {ZendeskDirectPage, "", "77"}, desk + "/zh-tw/articles/77", "?"},
      {"English",
       {ZendeskRestrictedUserReport},
       desk + "/en-us/requests/new?ticket_form_id=" + Settings::Get("helpTicketForm"),
       "&"},
  };
  // Spaces, line breaks and "&" are escaped, but the colons in the user information stay as they
  // are. The support mail escapes them as "%3A".
  const std::string query =
      "userinfo=UserID%20:%20ID-1%0ANickname%20:%20A%26B%0AApplication%20Version%20:%201.0"
      "%0ADevice%20Model%20:%20Test%20phone%0ADevice%20OS%20Version%20:%20Test%20system%201.0"
      "&suid=ID-1&nickname=A%26B&rep_id=ID-2&rep_detail=details&rep_desc=body";
  for (const auto& [language, page, address, joint] : cases) {
    TextManager::SetLanguageSetting(language);
    OpenHelpWebView(page, {}, visitor, {});
    // The web view gets the bare address, while the browser gets the same address with the query
    // added.
    EXPECT_EQ(View()->url, address);
    CloseWebView();
    OpenHelpBrowserDirect(page, visitor);
    EXPECT_EQ(LastTab(), address + joint + query);
  }
}

TEST_F(HelpTest, AnyOtherAddressIsToldNothingAboutThePlayer) {
  for (HelpItem item : {HelpItem::None, HelpItem(11)}) {
    EXPECT_EQ(ScriptOf(item), "");
    OpenHelpBrowserDirect({item, "https://own/a b"}, visitor);
    EXPECT_EQ(LastTab(), "https://own/a b");
  }
}

TEST_F(HelpTest, TheScriptFillsWhatIsGivenAndANameCannotBreakOutOfIt) {
  visitor.nickname = "x');alert(\\\n</script>";
  std::string script = ScriptOf(HelpItem::ZendeskMain);
  EXPECT_THAT(script, HasSubstr(R"(e.value = 'x\u0027);alert(\u005c\u000a\u003c/script>';)"));
  EXPECT_THAT(script, HasSubstr("e.href = 'mailto:"));
  // The second ID belongs to a report about another player, so an ordinary help page must not
  // receive it. The report page below gets it, and goes without the visitor's own ID.
  EXPECT_THAT(script, Not(HasSubstr("ID-2")));

  visitor.nickname = {};
  script = ScriptOf(HelpItem::ZendeskRestrictedUserReport);
  EXPECT_THAT(script, testing::AllOf(HasSubstr("'ID-2'"), HasSubstr("'body'"), HasSubstr("'details'"),
                                     HasSubstr("e.focus()"), Not(HasSubstr("ID-1"))));
}

TEST_F(HelpTest, OpeningASecondViewOnlyClosesTheFirst) {
  // Makes the page fail to load, so the first view is showing its error message when the second is
  // asked for.
  Phone::WebViews::Current().offline = true;
  OpenWebView("https://own/a b", {}, {}, {Nobody, Teller("first")});
  EXPECT_EQ(View()->url, "https://own/a%20b");
  RunFrames(3);
  EXPECT_TRUE(player.Sees("Server Not Responding"));

  OpenWebView("https://own", {}, {}, {Nobody, Teller("second")});
  RunFrames(3);
  EXPECT_FALSE(View());
  // The first opener hears that its view closed. The second hears nothing, since no view was
  // opened for it.
  EXPECT_EQ(Told(), "first");
}

TEST_F(HelpTest, TheWindowShowsWithItsPageAndTakesItAlong) {
  ShowWindow();
  // The window cannot be closed in the very frame it is opened. It becomes usable together with
  // its page.
  EXPECT_FALSE(player.CanTap("HelpWinButtonClose"));
  RunFrames();
  EXPECT_TRUE(player.Sees(desk));
  EXPECT_EQ(View()->margins, (Phone::WebView::Margins{127, 45, 127, 131}));
  player.Tap("HelpWinButtonClose");
  EXPECT_EQ(Told(), "help Open; help Close");
  EXPECT_FALSE(View());

  ShowWindow();
  // Here the window is left before its page has appeared. The frames that follow must not bring up
  // a view with no window around it.
  player.Back();
  RunFrames(3);
  EXPECT_TRUE(IsCanvasClear());
  EXPECT_FALSE(View());
}

TEST_F(HelpTest, AViewThatResumesIsPlacedAgain) {
  ShowWindow();
  RunFrames();
  const Phone::WebView::Margins placed = View()->margins;
  const auto tellTheHelp = [](bool paused) {
    if (paused) {
      OnPause();
    } else {
      OnResume();
    }
  };
  // Pausing has to work both when the help is told directly and when the whole app is paused, so
  // both ways go through the same checks.
  const std::function<void(bool)> waysToPause[] = {tellTheHelp, [&](bool paused) { app.SetPaused(paused); }};
  for (const auto& setPaused : waysToPause) {
    setPaused(true);
    EXPECT_TRUE(View()->paused);
    // Wipes the margins by hand, so they can only match again if resuming puts them back.
    View()->margins = {};
    setPaused(false);
    EXPECT_FALSE(View()->paused);
    EXPECT_EQ(View()->margins, placed);
  }
}

TEST_F(HelpTest, TheWaitIndicatorStaysExactlyWhileTheWindowIsOpen) {
  // The controller itself is the listener here, because its OnHelpDialog is what holds the wait
  // indicator on while the window is open and releases it on closing.
  CanvasCommon::ShowHelpWindow(controller->helpDialog, canvas, {HelpItem::ZendeskMain}, visitor,
                               {controller, &QuintaroDialogController::OnHelpDialog});
  RunFrames(2);
  EXPECT_TRUE(Quintaro2WebClient::IsIndicator());
  player.Tap("HelpWinButtonClose");
  RunSeconds(0.1f);
  EXPECT_FALSE(Quintaro2WebClient::IsIndicator());
}

TEST_F(HelpTest, TheGameOpensHelpForTheSignedInPlayer) {
  UserData::Instance()->Suid = 123456789;
  UserData::Instance()->NickName = "Ada";
  // Opening help must clear the link that launched the app, as the last check shows.
  Phone::Links::Current().launchUrl = "pelandrix://coupon";
  controller->ShowHelpWebview("https://own", HelpItem::ZendeskDirectPage, "5");
  EXPECT_THAT(LastTab(), StartsWith(desk + "/en-us/articles/5?"));
  EXPECT_THAT(LastTab(), HasSubstr("&suid=" + Common::SuidToString(123456789, 4) + "&nickname=Ada&"));
  EXPECT_EQ(Phone::Links::Current().launchUrl, "");
}

TEST_F(HelpTest, TheSupportMailIsFilledIn) {
  SendSupportMail(visitor);
  // The name stands on a line of its own: "%0AA%26B" is a line break followed by "A&B".
  EXPECT_THAT(Phone::Asked("System.OpenUrl").at(0).at(0),
              StartsWith("mailto:" + Settings::Get("supportMail") +
                         "?subject=%5BPelandrix%20Inquiry%5D&body=UserID%20%3A%20ID-1%0ANick%20Name%20%3A%20%0AA%26B"));
}

}  // namespace

/*
 * Turns a Page into an address and a Visitor into something that page can take, then opens a web
 * view or a browser tab. The web view gets the player's details as a script from ScriptFor, which
 * fills form fields by their element ids. The browser gets them from QueryOf, as part of the
 * address. webViewObject holds the open view: OpenWebView sets it, CloseWebView empties it, and
 * the pause calls do nothing while it is empty.
 */
#include "services/help/Help.h"

#include "core/settings/Settings.h"
#include "core/text/TextManager.h"
#include "engine/base/Format.h"
#include "engine/base/Strings.h"
#include "engine/base/Unicode.h"
#include "engine/device/Device.h"
#include "engine/device/phone/Links.h"
#include "engine/device/phone/System.h"
#include "engine/transport/Url.h"
#include "net/account/ProjectSettings.h"
#include "services/help/WebViewObject.h"

namespace Vastel::Help {

namespace {

constexpr char ProductName[] = "Pelandrix";

// Each path brings its own leading slash, because DeskLocale's result is appended directly to an
// address from the settings.
constexpr std::pair<std::string_view, const char*> DeskLocales[] = {
    {"English", "/en-us"}, {"Korean", "/ko"},     {"ChineseTraditional", "/zh-tw"},
    {"Japanese", "/ja"},   {"Spanish", "/es"},    {"German", "/de"},
    {"French", "/fr"},     {"Indonesian", "/id"}, {"ChineseSimplified", "/zh-cn"},
    {"Portuguese", "/pt"}, {"Italian", "/it"},    {"Thai", "/th"},
    {"Vietnamese", "/vi"}, {"Arabic", "/ar"}};

// A number without a name gets the bare base address from AddressOf, so it is treated like None
// and told nothing.
bool IsToldOfVisitor(HelpItem item) { return item != HelpItem::None && HasName(item); }

std::string DeskLocale() {
  for (auto [language, path] : DeskLocales) {
    if (language == TextManager::GetLanguageSetting()) return path;
  }
  return "/en-us";
}

// Gives the address without its ending, which AddressOf adds. Without a list only Korean has to be
// tested, since any other language, English included, ends at the English page. German thus gives
// baseUrl/English, but baseUrl/German if the list names it.
std::string OwnPage(const Page& page) {
  const std::string& language = TextManager::GetLanguageSetting();
  bool exists =
      page.supportedLanguages ? std::ranges::count(*page.supportedLanguages, language) > 0 : language == "Korean";
  return page.baseUrl + "/" + (exists ? language : "English");
}

// Some results already have a query and others do not: Main ends in a reload number, ZendeskMain
// is a bare path. Whoever appends to the address must check, as OpenHelpBrowserDirect does.
std::string AddressOf(const Page& page) {
  const std::string reload = "reload=" + ToText(App::Current().clock.Local().ticks);  // Defeats caches.
  const std::string desk = Settings::Get("helpCentreUrl") + DeskLocale();
  const std::string service = Settings::Get("customerServiceUrl") + DeskLocale();
  switch (page.item) {
    case HelpItem::Main: return OwnPage(page) + ".html?" + reload;
    case HelpItem::PrivacyPolicy: return OwnPage(page) + "_PP.html?" + reload;
    case HelpItem::TermsOfService: return OwnPage(page) + "_ToS.html?" + reload;
    case HelpItem::AcquirePossibility: return OwnPage(page) + "_AP.html?" + reload;
    case HelpItem::ZendeskMain: return desk;
    case HelpItem::ZendeskPrivacyPolicy: return service + "/PP.html?game=modulesample&" + reload;
    case HelpItem::ZendeskTermsOfService: return service + "/ToS.html?game=modulesample&" + reload;
    case HelpItem::ZendeskAcquirePossibility: return desk + "/articles/" + ProjectSettings::ZendeskHelpAPPageID();
    case HelpItem::ZendeskDirectPage: return desk + "/articles/" + page.zendeskDirectPageCode;
    case HelpItem::ZendeskRestrictedUserReport:
      return desk + "/requests/new?ticket_form_id=" + Settings::Get("helpTicketForm");
    default: return page.baseUrl;
  }
}

// The values go in as they are. SupportMailLink escapes the finished text for a link, and
// FillField makes a script literal of it.
std::string UserInformation(const Visitor& visitor) {
  const Device& device = Device::Current();
  return Format(
      "UserID : {0}\nNick Name : \n{1}\nApplication Version : {2}\n"
      "Device Model : {3}\nDevice OS Version : {4}",
      visitor.userId, visitor.nickname, visitor.appversion, device.model, device.operatingSystem);
}

// The fixed text is already escaped, %20 for a space and %0A for a new line, so the values are
// escaped one by one. Escaping the finished string would turn each of those percent signs into
// %25. The id and the nickname appear twice, in the readable block and as parameters of their own.
std::string QueryOf(const Visitor& visitor) {
  const Device& device = Device::Current();
  return Format(
      "userinfo=UserID%20:%20{0}%0ANickname%20:%20{1}%0AApplication%20Version%20:%20{2}"
      "%0ADevice%20Model%20:%20{3}%0ADevice%20OS%20Version%20:%20{4}"
      "&suid={0}&nickname={1}&rep_id={5}&rep_detail={6}&rep_desc={7}",
      Url::Escape(visitor.userId), Url::Escape(visitor.nickname), Url::Escape(visitor.appversion),
      Url::Escape(device.model), Url::Escape(device.operatingSystem), Url::Escape(visitor.restrictedUser),
      Url::Escape(visitor.reportBodyDetails), Url::Escape(visitor.reportBody));
}

// Subject and body are escaped separately, so that an ampersand or a line break in a nickname
// cannot split the link's own query.
std::string SupportMailLink(const Visitor& visitor) {
  std::string subject = Format("[{0} Inquiry]", ProductName);
  std::string body =
      Format("{0}\n\n--- {1} ---\n", UserInformation(visitor), TextManager::GetString(StringTag::EmailContent1));
  return Format("mailto:{0}?subject={1}&body={2}", Settings::Get("supportMail"), Url::Escape(subject),
                Url::Escape(body));
}

// A string of the page's script that nothing in the text can end.
std::string Literal(std::string_view text) {
  std::string literal = "'";
  for (char16_t unit : Unicode::ToUtf16(text)) {
    bool isPlain = unit >= ' ' && unit <= '~' && unit != '\'' && unit != '\\' && unit != '<';
    literal += isPlain ? std::string(1, char(unit)) : "\\u" + ToText(int(unit), "x4");
  }
  return literal + "'";
}

// The statements know the element as `e`, and run only if the page has it.
std::string WithElement(std::string_view id, const std::string& statements) {
  // Wrapping the statements in a function of their own lets many of them stand in one script and
  // all use the same name.
  return "(function(e) { if (e) { " + statements + " } })(document.getElementById(" + Literal(id) + "));\n";
}

// `setting` is the key under which the element's id is stored, not the id itself. An absent value
// yields no script, so that field stays open for typing, while a filled one is locked.
std::string FillField(std::string_view setting, const Text& value) {
  if (value.IsAbsent()) return {};
  return WithElement(Settings::Get(setting), "e.value = " + Literal(value) + "; e.readOnly = true;");
}

std::string ScriptFor(const Visitor& visitor) {
  std::string script;
  // These three go together, because the mail link and the information block are built from all of
  // them. If one is absent, none of the four fields and links below is touched; the report fields
  // further down are tested singly.
  if (!visitor.userId.IsAbsent() && !visitor.nickname.IsAbsent() && !visitor.appversion.IsAbsent()) {
    script += WithElement(Settings::Get("helpSupportLink"), "e.href = " + Literal(SupportMailLink(visitor)) + ";");
    script += FillField("helpUserInfoField", UserInformation(visitor));
    script += FillField("helpUserIdField", visitor.userId);
    script += FillField("helpNicknameField", visitor.nickname);
  }
  script += FillField("helpRestrictedUserField", visitor.restrictedUser);
  script += FillField("helpReportDetailsField", visitor.reportBodyDetails);
  script += FillField("helpReportBodyField", visitor.reportBody);
  if (!visitor.reportBody.IsAbsent()) {
    // Focusing a field can scroll the page to it, so the scroll back to the top has to come
    // second.
    script += WithElement("request_anonymous_requester_email", "e.focus(); window.scrollTo(0, 0);");
  }
  return script;
}

void SetPaused(bool paused) {
  if (*webViewObject) (*webViewObject)->SetPaused(paused);
}

}  // namespace

void OpenHelpWebView(const Page& page, Phone::WebView::Margins margins, const Visitor& visitor, OnLoaded callback) {
  // A named item passes on the three identity fields. The report form replaces that with the whole
  // visitor, so the report texts reach no other page by this way.
  Visitor told;
  if (IsToldOfVisitor(page.item)) told = {visitor.userId, visitor.nickname, visitor.appversion};
  if (page.item == HelpItem::ZendeskRestrictedUserReport) told = visitor;
  OpenWebView(AddressOf(page), margins, told, std::move(callback));
}

void OpenWebView(const std::string& url, Phone::WebView::Margins margins, const Visitor& visitor, OnLoaded callback) {
  // The callback of a call that only closes the view is not run.
  if (*webViewObject) return CloseWebView();
  Ref<WebViewObject> opened = *webViewObject = WebViewObject::Open(margins, std::move(callback));
  // The script must be in place before loading starts, since the view runs it as soon as the page
  // has loaded.
  opened->script = ScriptFor(visitor);
  opened->LoadUrl(Replace(url, " ", "%20"));
}

void CloseWebView() {
  // The slot is emptied before Close runs, so anything that asks for the open view meanwhile finds
  // none, and a second call does nothing.
  if (Ref<WebViewObject> open = std::exchange(*webViewObject, {})) open->Close();
}

void OnPause() { SetPaused(true); }
void OnResume() { SetPaused(false); }

void OpenHelpBrowserDirect(const Page& page, const Visitor& visitor) {
  std::string address = AddressOf(page);
  // Main already has its reload query and so continues with an ampersand, while ZendeskMain starts
  // its query here with a question mark.
  if (IsToldOfVisitor(page.item)) address += (Contains(address, "?") ? "&" : "?") + QueryOf(visitor);
  OpenBrowserDirect(address);
}

void OpenBrowserDirect(const std::string& url) {
  // Else the link that started the game would be followed again on the way back from the tab.
  Phone::Links::Current().ForgetLaunchUrl();
  Phone::System::Current().OpenBrowserTab(url);
}

void SendSupportMail(const Visitor& visitor) { Phone::System::Current().OpenUrl(SupportMailLink(visitor)); }

std::string LanugageToLocale(std::string_view lang) {
  if (lang == "Korean") return "ko";
  return lang == "Japanese" ? "ja" : "en_us";
}

}  // namespace Vastel::Help

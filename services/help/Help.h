// Not called by the game: OpenHelpWebView, OpenWebView, OnPause, OnResume, SendSupportMail, LanugageToLocale.
// Opens the game's help pages and those of the help desk: in a web view over the game, or in the browser.
#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Action.h"
#include "engine/base/Enum.h"
#include "engine/base/Text.h"
#include "engine/device/phone/WebView.h"
#include "engine/scene/App.h"

namespace Vastel {
class WebViewObject;
}

namespace Vastel::Help {

// None, and any number without a name, is the base address as it stands.
ENUM(HelpItem, int32_t, None, Main, PrivacyPolicy, TermsOfService, AcquirePossibility, ZendeskMain,
     ZendeskPrivacyPolicy, ZendeskTermsOfService, ZendeskAcquirePossibility, ZendeskDirectPage,
     ZendeskRestrictedUserReport)

using OnLoaded = Action<>;

struct Page {
  HelpItem item = HelpItem::None;
  std::string baseUrl;                // The folder of the game's own pages.
  std::string zendeskDirectPageCode;  // The article of ZendeskDirectPage.
  // The languages that the game's own pages exist in; English and Korean unless given.
  std::optional<std::vector<std::string>> supportedLanguages;
};

// What a page is told about the player. Any of it may be absent.
struct Visitor {
  Text userId, nickname, appversion;
  Text restrictedUser, reportBody, reportBodyDetails;
};

// The one that is open, if any.
inline PerApp<Ref<WebViewObject>> webViewObject;

// The view shows, and calls back, once the page or its error page has loaded. While one is open, these only close it.
void OpenHelpWebView(const Page& page, Phone::WebView::Margins margins, const Visitor& visitor, OnLoaded callback);
void OpenWebView(const std::string& url, Phone::WebView::Margins margins, const Visitor& visitor, OnLoaded callback);
void CloseWebView();
inline void CloseHelpWebView() { CloseWebView(); }
void OnPause();
void OnResume();

void OpenHelpBrowserDirect(const Page& page, const Visitor& visitor);
void OpenBrowserDirect(const std::string& url);
void SendSupportMail(const Visitor& visitor);

// "ko", "ja", or "en_us" for any other language.
std::string LanugageToLocale(std::string_view lang);

}  // namespace Vastel::Help

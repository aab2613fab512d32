/*
 * Imitates the loading of pages: the view takes over the new address and markup at once, while the
 * outcome is handed to App's After and reaches onLoaded or onError later.
 */
#include "engine/device/phone/WebView.h"

namespace Phone {

Ref<WebView> WebViews::Open() {
  Note("WebViews.Open");
  Ref<WebView> view = New<WebView>();
  newest = view;
  return view;
}

void WebView::LoadUrl(const std::string& address) {
  Note("WebView.LoadUrl", {address});
  Load(address, "", !WebViews::Current().offline);
}

void WebView::LoadMarkup(const std::string& html, const std::string& baseAddress) {
  Note("WebView.LoadMarkup", {baseAddress});
  Load(baseAddress, html, true);
}

void WebView::Load(const std::string& address, const std::string& html, bool succeeds) {
  url = address;
  markup = html;
  scripts.clear();
  // The timer must not keep the view: one that is closed meanwhile says nothing more.
  auto finish = [weak = Weak<WebView>(Self(this)), load = ++loadCount, address, succeeds] {
    Ref<WebView> view = weak.Lock();
    // Two loads in a row carry the counts 1 and 2; the first then finds loadCount at 2 and stays
    // silent, so one outcome is told.
    if (!view || view->loadCount != load) return;
    if (succeeds) {
      view->onLoaded(address);
    } else {
      view->onError("The page cannot be reached");
    }
  };
  App::Current().After({}, {Nobody, finish});
}

}  // namespace Phone

// A web page laid over the game. The stand-in fetches and draws nothing: a page "loads" on the next frame, and the
// view keeps what it was given.
#pragma once

#include "engine/device/phone/Service.h"

namespace Phone {

class WebView;

class WebViews : public Service<WebViews> {
 public:
  // Hidden and empty. It closes when it is dropped.
  Ref<WebView> Open();

  // The stand-in.
  Ref<WebView> Newest() const { return newest.Lock(); }
  bool offline = false;  // Addresses fail to load; markup still does.

 private:
  Weak<WebView> newest;
};

class WebView : public Object {
 public:
  // Pixels from the edges of the screen.
  struct Margins {
    int left = 0, top = 0, right = 0, bottom = 0;
    bool operator==(const Margins&) const = default;
  };

  // A load takes the place of one that has not finished.
  void LoadUrl(const std::string& address);
  void LoadMarkup(const std::string& html, const std::string& baseAddress);
  void RunScript(const std::string& script) { scripts.push_back(script); }

  Action<const std::string&> onLoaded;   // With the address.
  Action<const std::string&> onError;    // With the reason.
  Action<const std::string&> onMessage;  // From the page.
  Margins margins;
  bool visible = false;
  bool paused = false;
  bool transparent = false;
  bool zooms = true;

  // The stand-in.
  std::string url, markup;
  std::vector<std::string> scripts;  // Run on the present page.

 private:
  void Load(const std::string& address, const std::string& html, bool succeeds);

  int loadCount = 0;
};

}  // namespace Phone

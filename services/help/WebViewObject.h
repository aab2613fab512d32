// A web view in the scene. It stays hidden until its page has loaded; a page that fails is replaced by an error page.
//
// The web view of this machine draws nothing, so the object shows in its place what can be shown: the words of a page
// that came as markup, else its address, which a tap opens in the browser.
#pragma once

#include <functional>
#include <string>

#include "engine/device/phone/WebView.h"
#include "engine/scene/Screen.h"

class Label;
class ScrollView;
class Widget;

namespace Vastel {

class WebViewObject : public Screen {
 public:
  using Margins = Phone::WebView::Margins;

  // A root of the scene. `loaded` runs for every page, once it shows.
  static Ref<WebViewObject> Open(Margins margins, Action<> loaded);
  void LoadUrl(const std::string& address) { view->LoadUrl(address); }
  void LoadMarkup(const std::string& html);
  void SetPaused(bool paused);
  void Close();

  Ref<Phone::WebView> view;
  std::string script;                // Run on every page before it shows.
  std::function<Margins()> placing;  // Asked again after a pause, and when the screen changes its size.

 private:
  void Fill(Layout& layout) override;
  void OnFrame() override;
  void OnPause(bool paused) override { SetPaused(paused); }
  void Release() override;

  void OnLoaded();
  void OnError();
  void OnClickAddress();
  void Place();
  void ShowPage();

  Ref<Widget> page;
  Ref<ScrollView> scroll;
  Ref<Label> words, address;
  Ref<SceneObject> link;
  Pending<> loaded;
  Vec2 screenSize;
};

}  // namespace Vastel

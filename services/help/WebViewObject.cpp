/*
 * Ties a phone web view to scene widgets that cover the same area. Open connects the view's
 * events; a failed load puts the error markup into the same view, so it too arrives at OnLoaded.
 * From there the script runs, ShowPage fills the widgets and Place lays them out. Place runs again
 * after a pause and when OnFrame sees a new screen size. Close and Release drop the view, which is
 * why SetPaused tests for it.
 */
#include "services/help/WebViewObject.h"

#include "engine/base/Strings.h"
#include "engine/device/Display.h"
#include "engine/device/phone/System.h"
#include "engine/scene/Template.h"
#include "engine/widgets/Canvas.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/ScrollView.h"
#include "services/dialogs/CanvasCommon.h"

namespace Vastel {

namespace {

constexpr char LocalBase[] = "http://localhost";
constexpr char ErrorPage[] = "<br><br><p style='text-align:center; font-size:3.0em'>Server Not Responding</p>";

// Lower-case tag names, compared up to the first space or '>'. Block elements are listed by their
// closing tags, so the line breaks after their text.
constexpr std::string_view LineEnds[] = {"br", "br/", "/p", "/div", "/li", "/tr", "/h1", "/h2", "/h3"};
// The ampersand last, so that what it yields is not read again.
constexpr std::pair<const char*, const char*> Entities[] = {{"&nbsp;", " "},  {"&lt;", "<"},  {"&gt;", ">"},
                                                            {"&quot;", "\""}, {"&#39;", "'"}, {"&amp;", "&"}};

// As in a browser, a '<' before anything else is text.
bool BeginsTag(std::string_view rest) {
  return rest.size() > 1 && rest[0] == '<' && (std::isalpha(uint8_t(rest[1])) || rest[1] == '/' || rest[1] == '!');
}

// Drops the tags, then resolves the entities. The text a, a br tag and &lt;b give a, a newline and
// <b; in the other order the resolved '<' would be taken for a tag and lost.
std::string WordsOf(std::string_view html) {
  std::string words;
  while (!html.empty()) {
    size_t length = 1;
    if (BeginsTag(html)) {
      // A tag that is never closed takes the rest of the text with it: find then returns npos, and
      // the minimum limits the length to what is left.
      length = std::min(html.find('>'), html.size() - 1) + 1;
      std::string name = ToLower(html.substr(1, html.find_first_of(" >") - 1));
      if (std::ranges::count(LineEnds, name) > 0) words += '\n';
    } else {
      words += html[0];
    }
    html.remove_prefix(length);
  }
  for (auto [entity, character] : Entities) words = Replace(words, entity, character);
  return Trim(words);
}

}  // namespace

SCREEN(WebViewObject, Screen,
  WIDGETS(page, scroll, words, link, address)
  EVENTS(OnClickAddress))

Ref<WebViewObject> WebViewObject::Open(Margins margins, Action<> loaded) {
  Ref<WebViewObject> made = Make<WebViewObject>(Template::Named("UI/Sdk/WebViewObject"));
  made->loaded = std::move(loaded);
  made->view = Phone::WebViews::Current().Open();
  made->view->margins = margins;
  made->view->onLoaded = {made, &WebViewObject::OnLoaded};
  made->view->onError = {made, &WebViewObject::OnError};
  return made;
}

void WebViewObject::LoadMarkup(const std::string& html) { view->LoadMarkup(html, LocalBase); }

void WebViewObject::SetPaused(bool paused) {
  if (!view) return;
  view->paused = paused;
  if (!paused) Place();
}

void WebViewObject::Close() {
  view = {};
  object->Hide();
  object->Destroy();
}

void WebViewObject::OnFrame() {
  // Place records the size it worked with, so a change leads to one new layout and not one in each
  // frame.
  if (view->visible && screenSize != Display::Current().Size()) Place();
}

void WebViewObject::Release() {
  view = {};
  loaded = {};
  placing = {};
}

void WebViewObject::OnLoaded() {
  // The error page passes through here too, so a script must cope with elements that are not
  // there.
  if (!script.empty()) view->RunScript(script);
  view->visible = true;
  ShowPage();
  // Called last, so that the caller finds the page already visible and laid out.
  loaded();
}

void WebViewObject::OnError() { LoadMarkup(ErrorPage); }

void WebViewObject::OnClickAddress() { Phone::System::Current().OpenUrl(view->url); }

void WebViewObject::Place() {
  screenSize = Display::Current().Size();
  if (placing) view->margins = placing();

  Vec2 whole = object->Get<Canvas>()->Size();
  Vec2 unitsPerPixel{whole.x / CanvasCommon::GetDisplayWidth(), whole.y / CanvasCommon::GetDisplayHeight()};
  const Margins& margins = view->margins;
  // Margins are pixels from the screen's edges, while the canvas has its origin in the middle. On
  // a canvas of 1000 by 2000 units over 500 by 1000 pixels, a unit is half a pixel. Margins of 50
  // left and right, 100 top and 0 bottom give corners (-400, -1000) and (400, 800), so the centre
  // is (0, -100) and the size 800 by 1800.
  Rect area{Vec2(margins.left, margins.bottom) * unitsPerPixel - whole / 2,
            whole / 2 - Vec2(margins.right, margins.top) * unitsPerPixel};
  page->object->position = ToVec3(area.Centre());
  page->size = area.Size();
  // The padding is taken off twice, once for each side.
  words->size.x = scroll->Bounds().Size().x - 2 * scroll->padding.x;
  scroll->ResetPosition();
}

void WebViewObject::ShowPage() {
  bool isMarkup = !view->markup.empty();
  words->text = WordsOf(view->markup);
  address->text = view->url;
  link->SetActive(!isMarkup);
  page->object->Show();
  Place();
}

}  // namespace Vastel

// One open dialog of the SDK: a copy of a template on a canvas, whose parts are found by their paths.
#pragma once

#include <functional>
#include <string_view>

#include "engine/device/phone/WebView.h"
#include "engine/scene/Screen.h"

namespace Vastel {

class SdkDialog : public Screen {
 public:
  // A handler belongs to the dialog. What it captures for a later frame, it captures as a Pending.
  using Handler = std::function<void()>;

  static Ref<SdkDialog> Open(const Ref<Template>& layout, const Ref<SceneObject>& canvas);

  using Screen::PartAt;
  bool Has(std::string_view path) const { return bool(object->Find(path)); }
  void SetText(std::string_view path, std::string_view text);
  void SetInteractable(std::string_view path, bool interactable);
  bool IsOn(std::string_view toggle) const;  // False for one that it does not have.
  // From the next change of either toggle on.
  void EnableWhenBothOn(std::string button, std::string first, std::string second);
  void RemovePart(std::string_view path);
  // One copy of the template for every piece of the text between '|', named by its number.
  void AddParagraphs(std::string_view container, const Ref<Template>& paragraph, std::string_view text);

  void OnClick(std::string_view path, Handler handler);
  // Pushes the dialog's listener on the dispatcher's stack. Without a handler it only swallows the key.
  void OnBack(Handler handler = {});
  void OnClickOrBack(std::string_view path, const Handler& handler);

  // A handler that closes the dialog and then gives that answer.
  template <class... Arguments, class... Values>
  Handler Answer(Action<Arguments...> callback, Values... values) {
    return [this, pending = Pending(std::move(callback)), values...] {
      Close();
      pending(values...);
    };
  }

  // Pops the top back-key listener, whoever's it is, and destroys the dialog.
  void Close();
  // The same for one that has no listener.
  void Discard();

  // While its page loads. It stays on the canvas, so that it goes when that is cleared.
  void TakeOutOfSight() { object->Hide(); }
  void BringIntoSight();
  // Of a web view that covers an area of that size in the middle of the canvas, with more units kept free above and
  // below.
  Phone::WebView::Margins MarginsAround(Vec2 area, float moreAbove, float moreBelow) const;

  Ref<SceneObject> canvas;
  Ref<SceneObject> webView;  // Goes with the dialog, however that ends.

 private:
  void OnDestroy() override;
};

}  // namespace Vastel

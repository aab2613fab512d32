/*
 * Opens a promotion's picture in an SdkDialog and reports the state of its toggle on closing.
 */
#include "services/dialogs/PromoEventWindow.h"

#include "engine/device/phone/System.h"
#include "engine/widgets/Texture.h"
#include "services/dialogs/SdkDialog.h"

namespace Vastel::CanvasCommon {

void OpenPromoEventWindow(const Ref<Template>& promoeventframe, const Ref<SceneObject>& canvasEvents,
                          const Ref<Picture>& sprite, std::string destUrl, Action<bool> onClose) {
  Ref<SdkDialog> dialog = SdkDialog::Open(promoeventframe, canvasEvents);
  dialog->OnClickOrBack("Close", [dialog, onClose = Pending(onClose)] {
    // The toggle can still be read after Close, since the dialog exists until the frame ends. A
    // template without one reports false.
    dialog->Close();
    onClose(dialog->IsOn("Toggle"));
  });
  dialog->OnClick("EventImage", [destUrl] { Phone::System::Current().OpenUrl(destUrl); });
  dialog->PartAt<Texture>("EventImage")->picture = sprite;
}

}  // namespace Vastel::CanvasCommon

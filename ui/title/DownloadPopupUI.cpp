#include "ui/title/DownloadPopupUI.h"

#include "core/AudioManager.h"
#include "core/common/Click.h"
#include "core/text/TextManager.h"
#include "engine/base/Format.h"
#include "engine/widgets/Label.h"

namespace {

constexpr int64_t Megabyte = 1 << 20;

}  // namespace

SCREEN(DownloadPopupUI, Screen,
  WIDGETS(fileSizeText, confirmButton, confirmButtonText))

void DownloadPopupUI::Setting(int64_t fileSize, Action<> confirmed) {
  callback = std::move(confirmed);
  Common::ClickEvent(confirmButton, {this, &DownloadPopupUI::OnClickConfirm});
  fileSizeText->text = Format("{0}MB", fileSize / Megabyte);
  confirmButtonText->text = Vastel::TextManager::GetString(Vastel::StringTag::Okay);
  AudioManager::Instance()->PlayUINormalClk();
}

void DownloadPopupUI::OnClickConfirm() {
  std::exchange(callback, {})();
  object->Destroy();
}

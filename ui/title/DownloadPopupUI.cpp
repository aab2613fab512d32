/*
 * Shows the size of a download and runs the given action once the player confirms.
 */
#include "ui/title/DownloadPopupUI.h"

#include "core/AudioManager.h"
#include "engine/base/Format.h"
#include "engine/widgets/Label.h"

namespace {

constexpr int64_t Megabyte = 1 << 20;

}  // namespace

SCREEN(DownloadPopupUI, Screen,
  WIDGETS(fileSizeText)
  EVENTS(OnClickConfirm))
SCREEN_PATH(DownloadPopupUI, "UI/Prefabs/DownloadPopupUI")

void DownloadPopupUI::Setting(int64_t fileSize, Action<> confirmed) {
  callback = std::move(confirmed);
  // Rounded down to whole megabytes: 5767168 bytes, which is five and a half, read as 5MB.
  fileSizeText->text = Format("{0}MB", fileSize / Megabyte);
  AudioManager::Instance()->PlayUINormalClk();
}

void DownloadPopupUI::OnClickConfirm() {
  callback.Take()();
  object->Destroy();
}

// Asks for the player's consent to a download.
#pragma once

#include "engine/scene/Screen.h"

class Label;

class DownloadPopupUI : public Screen {
 public:
  void Setting(int64_t fileSize, Action<> confirmed);

 private:
  void Fill(Layout& layout) override;
  void Release() override { callback = {}; }

  void OnClickConfirm();

  Ref<Label> fileSizeText, confirmButtonText;
  Ref<SceneObject> confirmButton;
  Pending<> callback;
};

// Asks for the player's consent to a download.
#pragma once

#include "engine/scene/Held.h"
#include "engine/scene/Screen.h"

class Label;

class DownloadPopupUI : public Screen {
 public:
  void Setting(int64_t fileSize, Action<> confirmed);

 private:
  void Fill(Layout& layout) override;

  void OnClickConfirm();

  Ref<Label> fileSizeText;
  Held<> callback{this};
};

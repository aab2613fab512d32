// Not called by the game.
// Components that layouts may carry for their settings alone: nothing acts on them.
#pragma once

#include "core/BaseContainer.h"

class Label;

class CameraRenderDisable : public Screen {
 public:
  void Fill(Layout& layout) override;

  bool High = false, Medium = false, Low = false;
};

class MoveIphoneY : public Screen {
 public:
  void Fill(Layout& layout) override;

  float movePosition = 62;
};

class LanguageItem : public BaseContainer {
 public:
  void Fill(Layout& layout) override;

  int m_languageID = -1;
};

// A read-out for developers, which hides itself.
class PlayTimeUI : public Screen {
 public:
  void Fill(Layout& layout) override;
  void OnStart() override { object->Hide(); }

  Ref<Label> playTime, hitV, pitchV;
};

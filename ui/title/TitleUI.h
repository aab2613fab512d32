// The title screen: the logo, how far the start has come, and the version.
#pragma once

#include <string_view>

#include "engine/scene/Screen.h"

class Animator;
class Label;
class ProgressBar;

class TitleUI : public Screen {
 public:
  void SetStateLabel(std::string_view text);
  // The share is 0 to 1; the text stands under the bar.
  void SetProgress(float per, std::string_view countStr = {});
  void HideProgress();  // The status too.
  void SetVersionLabel(std::string_view text);

  void SetLogoAni(bool on);
  bool AniEnd() const;
  void SetAttMessage(bool on);

 private:
  void Fill(Layout& layout) override;
  void OnCreate() override;
  Sequence Co_LightUp();

  Ref<SceneObject> progressObject, AttMessage;
  Ref<ProgressBar> progress;
  Ref<Label> percent, num, state, version;
  Ref<Animator> Ballpark, logoAni;
};

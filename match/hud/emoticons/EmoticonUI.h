// What the two players of a real-time match say to each other: a tray of buttons that folds away, and both sides'
// bubbles. The match has one, and so do the screens before and after it.
#pragma once

#include <vector>

#include "match/hud/emoticons/EmoticonAnimation.h"

class Animator;
class EmoticonAnimations;
class EmoticonButton;

class EmoticonUI : public Screen {
 public:
  // The one that an emoticon is for: the top popup's, or without a popup the match's. It may be absent.
  static Ref<EmoticonUI> InFront();

  // For the rosters of the current match. Neither shows it in any other kind of match.
  void Setting(EmoticonAnimation::ArrowDirection direction);
  void Show(bool show);

  void EmoticonView(int64_t suid, int id);

 private:
  void Fill(Layout& layout) override;
  void OnShow() override;
  void OnClickTray();
  void OnClickMute();
  void ShowMute();
  EmoticonAnimations& SeatOf(bool isMine) const;

  Ref<Animator> pop;
  std::vector<Ref<EmoticonButton>> buttons;
  Ref<SceneObject> muteOn, muteOff;
  Ref<EmoticonAnimations> left, right;
  // The match seats the visitors on the left, and begins with the tray as it was left. Elsewhere the user sits there.
  bool ingameView = false;
  bool on = true;
};

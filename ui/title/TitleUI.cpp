/*
 * Shows the title screen's labels, progress bar and animations. OnCreate hides the bar, writes the
 * version and starts Co_LightUp, which waits a frame and for the painting before it enables the
 * ballpark's animator. Status and progress become visible when they are set, and HideProgress
 * hides both.
 */
#include "ui/title/TitleUI.h"

#include "app/common/Waits.h"
#include "app/global/Addresses.h"
#include "core/common/Maths.h"
#include "engine/base/Format.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/ProgressBar.h"
#include "engine/world/Animator.h"

SCREEN(TitleUI, Screen,
  WIDGETS(progressObject, progress, percent, num, state, version, Ballpark, logoAni)
  OPTIONAL(AttMessage))
SCREEN_PATH(TitleUI, "UI/Prefabs/TitleUI")

void TitleUI::OnCreate() {
  progress->object->Hide();
  SetVersionLabel(*Addresses::version);
  Start(Co_LightUp());
}

// Until then it is dusk: the floodlights are to come on over a ballpark, and the logo to be seen dropping in.
Sequence TitleUI::Co_LightUp() {
  co_await NextFrame();
  co_await WhilePainting();
  Ballpark->SetEnabled(true);
}

void TitleUI::SetVersionLabel(std::string_view text) { version->text = text; }

void TitleUI::SetStateLabel(std::string_view text) {
  state->object->Show();
  state->text = text;
}

void TitleUI::SetProgress(float per, std::string_view countStr) {
  progressObject->Show();
  progress->object->Show();
  progress->SetValue(per);
  // A share of 0.256 reads 26%.
  percent->text = Format("{0}%", Common::RoundToInt(per * 100));
  num->text = countStr;
}

void TitleUI::HideProgress() {
  progressObject->Hide();
  state->object->Hide();
}

void TitleUI::SetLogoAni(bool on) { logoAni->object->SetActive(on); }

// Tells only that the animator is not in TitleLogoAni, so it is also true before that state is
// entered.
bool TitleUI::AniEnd() const { return !logoAni->IsIn("TitleLogoAni"); }

void TitleUI::SetAttMessage(bool on) {
  if (AttMessage) AttMessage->SetActive(on);
}

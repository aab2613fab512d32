/*
 * Draws one banner per App at a time. Show destroys the old banner, makes a new one and starts its
 * own Co_Expire, so an old countdown cannot close a newer banner. The labels are the only state:
 * Show and TakeBack read the address and the code back from them.
 */
#include "core/ui/PhoneBanner.h"

#include "engine/base/Strings.h"
#include "engine/scene/App.h"
#include "engine/scene/Template.h"
#include "engine/widgets/Label.h"

SCREEN(PhoneBanner, Screen, WIDGETS(lb_To, lb_Subject, lb_Code))

namespace {

PerApp<Ref<PhoneBanner>> shownBanner;

}  // namespace

void PhoneBanner::Show(const std::string& to, const std::string& subject, const std::string& code, TimeSpan life) {
  Ref<PhoneBanner>& banner = *shownBanner;
  if (banner) {
    const bool holdsCode = !banner->lb_Code->text.empty();
    // Returns before anything changes, so the banner that stays also keeps its own life.
    if (code.empty() && holdsCode && EqualsIgnoringCase(banner->lb_To->text, to)) return;
    banner->object->Destroy();
  }
  banner = Make<PhoneBanner>(Template::Named("UI/Prefabs/PhoneBanner"));
  banner->object->KeepAcrossScenes();
  banner->lb_To->text = to;
  banner->lb_Subject->text = subject;
  banner->lb_Code->text = code;
  banner->lb_Code->object->Parent()->SetActive(!code.empty());  // Its plate.
  banner->Start(banner->Co_Expire(life));
}

void PhoneBanner::TakeBack(const std::string& code) {
  const Ref<PhoneBanner> banner = *shownBanner;
  // A banner with a different code stays, since its code is not the one used up.
  if (banner && (banner->lb_Code->text == code || banner->lb_Code->text.empty())) banner->object->Destroy();
}

Sequence PhoneBanner::Co_Expire(TimeSpan life) {
  co_await RealSeconds(float(life.TotalSeconds()));
  object->Destroy();
}

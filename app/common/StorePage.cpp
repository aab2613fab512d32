#include "app/common/StorePage.h"

#include "core/settings/Settings.h"
#include "engine/base/Format.h"
#include "engine/device/phone/System.h"
#include "engine/scene/App.h"

// The random number keeps the store from showing a page that it remembers.
void Common::OpenStorePage() {
  constexpr int RandomSteps = 1'000'000;
  const int reload = App::Current().random.Range(0, RandomSteps);
  Phone::System::Current().OpenUrl(
      Format("{0}?id={1}&reload=0.{2:D6}", Settings::Get("storePageUrl"), Settings::Get("bundleIdentifier"), reload));
}

/*
 * Makes a splash, fits its canvas to the orientation and runs a timed sequence on it. The caller
 * goes on at once and learns of the end through the callback.
 */
#include "services/scenes/VastelSplash.h"

#include "core/settings/ResourceManager.h"
#include "engine/base/Log.h"
#include "engine/widgets/Canvas.h"

namespace Vastel {

namespace {

constexpr float ShownSeconds = 2.5f;
constexpr Vec2 LandscapeSize{1776, 1000}, PortraitSize{1064, 1900};

}  // namespace

KNOWN_TO_LAYOUTS(VastelSplash)

void VastelSplash::ShowVastelSplash(Orientations ori, OnSpalshClosed callback) {
  Ref<SceneObject> splash = ResourceManager::CreateSceneObject("Splash/VastelSplash", true);
  splash->Get<VastelSplash>()->Setting(ori, std::move(callback));
}

void VastelSplash::Setting(Orientations ori, OnSpalshClosed callback) {
  bool landscape = ori == Orientations::Landscape;
  Ref<Canvas> scaler = object->Get<Canvas>();
  scaler->scaling = Canvas::Scaling::Match;
  scaler->referenceSize = landscape ? LandscapeSize : PortraitSize;
  // Landscape gets a reference of 1776 by 1000 with match 1, portrait 1064 by 1900 with match 0.
  scaler->match = landscape ? 1 : 0;
  Start(Co_Splash(std::move(callback)));
}

Sequence VastelSplash::Co_Splash(Pending<> callback) {
  co_await Seconds(ShownSeconds);
  Guard(callback);
  // Comes after the callback, because it removes the object on which this sequence runs.
  object->Destroy();
}

}  // namespace Vastel

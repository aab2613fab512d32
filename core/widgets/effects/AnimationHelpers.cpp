/*
 * Lets animation clips reach things beside their own tracks: a widget's colour, a sprite's size,
 * sounds, the animator itself and the phone's vibration. The colour and size components copy their
 * fields to the widget or sprite late in each frame, and the others act on a clip's event or when
 * the object is shown.
 */
#include "core/widgets/effects/AnimationHelpers.h"

#include <cmath>

#include "core/AudioManager.h"
#include "core/settings/SaveData.h"
#include "engine/device/phone/System.h"
#include "engine/widgets/Sprite.h"
#include "engine/world/Animator.h"

namespace {

using enum Phone::Impact;

// In the order of HapticTypes.
constexpr std::array Impacts{Light, Light, Medium, Heavy, Light, Medium, Heavy};

}  // namespace

SCREEN(UIColorWrapper, Screen, SETTINGS(color))
SCREEN(UISlicedSpriteAnimation, Screen, SETTINGS(m_width, m_height))
SCREEN(AnimationEnable, Screen, EVENTS(AniEnd))
SCREEN(AnimationSound, Screen, EVENTS(OnSoundPlayPath))

void AnimationSound::OnSoundPlayPath(std::string path) { AudioManager::Instance()->PlaySFX(path); }

SCREEN(EnableHaptic, Screen, SETTINGS(hapticTypes))

void UIColorWrapper::OnCreate() {
  widget = object->Get<Widget>();
  if (widget) written = widget->color;
}

// A "color" track reaches only the first component that has one, which is usually the widget.
void UIColorWrapper::OnLateFrame() {
  if (!widget) return;
  // A widget that no longer has the colour written last was changed from elsewhere, and that
  // change wins; otherwise the field does. Both then agree, ready for the next frame's comparison.
  if (widget->color != written) color = widget->color;
  widget->color = written = color;
}

void UISlicedSpriteAnimation::OnCreate() {
  sprite = object->Get<Sprite>();
  if (!sprite) return;
  // Without these starting values, a clip that drives only one side would set the other to 0.
  m_width = sprite->size.x;
  m_height = sprite->size.y;
}

void UISlicedSpriteAnimation::OnLateFrame() {
  if (sprite) sprite->size = {std::trunc(m_width), std::trunc(m_height)};
}

void AnimationEnable::OnStart() { anim = object->Get<Animator>(); }

void AnimationEnable::OnShow() {
  if (anim) anim->SetEnabled(true);
}

void AnimationEnable::AniEnd() {
  if (anim) anim->SetEnabled(false);
}

void EnableHaptic::OnShow() {
  // None must be turned away here, as it comes after the seven entries of Impacts and has none of
  // its own.
  if (hapticTypes == HapticTypes::None || !SaveData::Instance()->Vibration()) return;
  Phone::System::Current().Vibrate(Impacts.at(+hapticTypes));
}

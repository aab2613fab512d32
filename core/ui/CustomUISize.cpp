#include "core/ui/CustomUISize.h"

#include "core/ui/UIManager.h"
#include "engine/widgets/Sprite.h"
#include "engine/widgets/Texture.h"

SCREEN(CustomUISize, Screen, SETTINGS(resizeType))

void CustomUISize::Setting(ResizeType type) {
  const float rate = *UIManager::CUSTOM_RATE;
  fittedAs = type;
  fittedRate = rate;
  switch (type) {
    case ResizeType::Up: object->scale = Vec3::One * std::max(rate, 1.0f); break;
    case ResizeType::Down: object->scale = Vec3::One * std::min(rate, 1.0f); break;
    case ResizeType::UpDown: object->scale = Vec3::One * rate; break;
    case ResizeType::UpDownX: object->scale = {rate, 1, 1}; break;
    case ResizeType::CustomWidth: FitWidth(); break;
    case ResizeType::CustomWidthUp:
      if (rate > 1) FitWidth();
      break;
    case ResizeType::None: break;
  }
}

void CustomUISize::OnLateFrame() {
  if (fittedRate != *UIManager::CUSTOM_RATE) Setting(fittedAs);
}

void CustomUISize::FitWidth() {
  Ref<Widget> picture = object->Get<Sprite>();
  if (!picture) picture = object->Get<Texture>();
  if (picture) picture->size.x = static_cast<float>(UIManager::FullWidth() + 2);
}

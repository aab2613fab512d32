/*
 * Slots ties each language to its setting names and, by its index, to an entry of `pictures`. The
 * Fill of both widget classes stores by that index and Choose reads by it, after which OnStart
 * puts the result into the sprite or texture. LocalizedTexture goes by the order of LanguageList
 * instead.
 */
#include "core/widgets/looks/LocalizedPictures.h"

#include "core/settings/LanguageSettings.h"
#include "core/settings/ResourceManager.h"
#include "engine/widgets/Sprite.h"
#include "engine/widgets/Texture.h"
#include "engine/world/MeshRenderer.h"

namespace {

struct Slot {
  Zez::Language language;
  const char* spriteSetting;
  const char* textureSetting;
};

// The order is free, since filling and choosing both use this table, but the size must match that
// of `pictures`.
constexpr std::array<Slot, 8> Slots{{
    {Zez::Language::Korean, "Korean", "koreanStr"},
    {Zez::Language::English, "English", "englishStr"},
    {Zez::Language::Japanese, "Japanese", "japaneseStr"},
    {Zez::Language::ChineseTraditional, "ChineseTraditional", "chineseTraditionalStr"},
    {Zez::Language::Spanish, "Spanish", "spanishStr"},
    {Zez::Language::ChineseSimplified, "Chinese", "chineseStr"},
    {Zez::Language::German, "German", "germanStr"},
    {Zez::Language::French, "French", "frenchStr"},
}};

}  // namespace

SCREEN(LocalizedWidgetSprite, LocalizedWidget,
  SETTINGS(MakePixelPerfect)
  for (size_t i = 0; i < Slots.size(); ++i) layout.Set(Slots[i].spriteSetting, pictures[i]);)
SCREEN(LocalizedWidgetTexture, LocalizedWidget,
  SETTINGS(MakePixelPerfect)
  for (size_t i = 0; i < Slots.size(); ++i) layout.Set(Slots[i].textureSetting, pictures[i]);)
SCREEN(LocalizedTexture, Screen, WIDGETS(renderers) SETTINGS(textures))

const std::string* LocalizedWidget::Choose() {
  auto slot = std::ranges::find(Slots, LanguageSettings::Current(), &Slot::language);
  // Null has two meanings: here the object stays visible with the picture it has, while below it
  // has been hidden.
  if (slot == Slots.end()) return nullptr;
  const std::string& picture = pictures[slot - Slots.begin()];
  if (!picture.empty()) return &picture;
  object->Hide();
  return nullptr;
}

void LocalizedWidgetSprite::OnStart() {
  Ref<Sprite> sprite = object->Get<Sprite>();
  // This comes before Choose, so an object without a sprite is not hidden either.
  if (!sprite) return;
  if (const std::string* name = Choose()) sprite->image = *name;
  // This also applies when no picture was chosen, and then sizes the widget to the one from the
  // layout.
  if (MakePixelPerfect) sprite->UseNativeSize();
}

void LocalizedWidgetTexture::OnStart() {
  Ref<Texture> texture = object->Get<Texture>();
  if (!texture) return;
  if (const std::string* path = Choose()) texture->picture = ResourceManager::LoadResource<Picture>(*path);
  if (MakePixelPerfect) texture->UseNativeSize();
}

void LocalizedTexture::OnStart() {
  const auto& languages = LanguageSettings::LanguageList;
  auto found = std::ranges::find(languages, LanguageSettings::Current());
  // A language that is not in the list takes the first picture. `at` throws if `textures` has no
  // entry for the position: the third language needs at least three.
  Ref<Picture> picture = Picture::Named(textures.at(found == languages.end() ? 0 : found - languages.begin()));
  for (const Ref<MeshRenderer>& renderer : renderers) renderer->SetMainTexture(picture);
}

/*
 * Fills one row with a picture, a name and a count; both Setting overloads end in Show, which
 * skips the widgets that a layout lacks.
 */
#include "ui/boxes/RewardBoxItemUI.h"

#include "app/common/Items.h"
#include "core/settings/ResourceManager.h"
#include "engine/base/Format.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Texture.h"
#include "tables/SysMessageTable.h"

SCREEN(RewardBoxItemUI, Screen, OPTIONAL(Texture, Name, Count))

void RewardBoxItemUI::Setting(Zez::Rarity rarity, int count) {
  // Names are found by distance: a rarity two above Normal takes the message two after
  // Grade_Normal, so both enums must keep the same order.
  Show(ResourceManager::LoadResource<Picture>(Format("Texture/CardThumbnail/Card_{0}", rarity)),
       TextOf(+SysMessageType::Grade_Normal + +rarity - +Zez::Rarity::Normal), count);
}

void RewardBoxItemUI::Setting(const Zez::Item& item) {
  Show(Common::GetItemTexture(item), Common::GetItemName(item), item.Count);
}

void RewardBoxItemUI::Show(const Ref<Picture>& picture, std::string name, int count) {
  object->Show();
  if (Texture) Texture->picture = picture;
  if (Name) Name->text = std::move(name);
  // With a count of 0 the label keeps the text it had.
  if (Count && count > 0) Count->text = Format("x{0}", count);
}

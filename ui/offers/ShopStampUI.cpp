#include "ui/offers/ShopStampUI.h"

#include "engine/base/Format.h"
#include "engine/base/Text.h"
#include "engine/widgets/Label.h"
#include "tables/SysMessageTable.h"

SCREEN(ShopStampUI, Screen, WIDGETS(stampObj_Arr, lb_PriceValue) OPTIONAL(title_Arr))

void ShopStampUI::Setting(Zez::StampType type, const Text& value, const Text& name) {
  const int chosen = +type - +Zez::StampType::Cool;
  const int seal = value.empty() ? -1 : chosen;
  for (int i = 0; i < std::ssize(stampObj_Arr); ++i) stampObj_Arr[i]->SetActive(i == seal);
  for (int i = 0; i < std::ssize(title_Arr); ++i) title_Arr[i]->text = i == chosen ? std::string(name) : "";
  lb_PriceValue->text = seal < 0 ? "" : Format(TextOf(SysMessageType::Shop_Badge_Vaule), value);
}

void ShopStampUI::PlaceName(Vec2 place) {
  for (const Ref<Label>& title : title_Arr) title->object->position = ToVec3(place);
}

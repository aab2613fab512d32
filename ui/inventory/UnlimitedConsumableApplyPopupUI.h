// Says that a match item is now free to use for a while.
#pragma once

#include "engine/scene/Screen.h"
#include "protocol/records/Item.h"

class Label;
class Texture;

class UnlimitedConsumableApplyPopupUI : public Screen {
 public:
  void Setting(const Zez::Item& item);

 private:
  void Fill(Layout& layout) override;
  void OnStart() override;

  Ref<Texture> itemTexture;
  Ref<Label> itemName;
};

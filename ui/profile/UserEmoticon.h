// The emoticons that the player takes into matches. Tapping two exchanges them.
#pragma once

#include <vector>

#include "engine/scene/Screen.h"

class Grid;
class Label;
class Sprite;
class Template;

class UserEmotionItem : public Screen {
 public:
  void Setting(int emoticon, Action<int> tapped);
  // Whether it is chosen, or may be exchanged with the one that is.
  void Mark(bool isSelected, bool isTarget);

  int id = 0;

 private:
  void Fill(Layout& layout) override;

  void OnClickInfo();
  void OnClickBtn() { clkCall(id); }

  Ref<Sprite> EmoticonSprite;
  Ref<SceneObject> select, changeEff, equip;
  Action<int> clkCall;
};

class UserEmoticon : public Screen {
 private:
  void Fill(Layout& layout) override;
  void OnCreate() override { Setting(); }

  void Setting();
  void SettingEmoticonList(const Ref<Grid>& place, std::vector<Ref<UserEmotionItem>>& cells,
                           const std::vector<int>& ids);
  void OnclickItem(int id);
  void Select(int id);
  void ChangeEmoticonRequest(std::vector<int> ids);

  Ref<Grid> EquipTrans, WholeTrans;
  Ref<Template> EmoticonInfoItem;

  std::vector<Ref<UserEmotionItem>> Equip, Whole;
  int selectedId = -1;
};

// Not called by the game.
// Small components for trying things out in a layout. The game has none of them.
#pragma once

#include <string>

#include "core/widgets/scroll/ReuseScrollItem.h"
#include "core/widgets/scroll/UIReuseScrollViewCell.h"
#include "engine/device/Input.h"

class Label;
class ParticleMagnet;

// Turns the head of its object's figure toward the mound when the animator enters that state.
class assdafasdf : public Component {
 public:
  std::string state;

 private:
  void Fill(Layout& layout) override;
  void OnCreate() override;
  void OnStateEnter(std::string entered, int layer);
};

// Key 1 sets the effect off.
class MagnetTest : public Screen {
 private:
  void Fill(Layout& layout) override;
  void OnCreate() override;
  void OnKey(Key key);

  Ref<ParticleMagnet> particleMagnet;
};

// Shows its own number.
class TestScrollItem : public CustomReuseScroll::ReuseScrollItem {
 public:
  void UpdateItem(int idx, const Ref<CustomReuseScroll::ScrollItemLink>& interaction) override;

 private:
  void Fill(Layout& layout) override;

  Ref<Label> lb_num;
};

struct ItemCellData : IReuseCellData {
  std::string ImgName, Value;
};

// Shows the picture's name and the index of an ItemCellData, and ignores other data.
class TestCell : public UIReuseScrollViewCell {
 public:
  void UpdateData(const Ref<IReuseCellData>& CellData) override;

 private:
  void Fill(Layout& layout) override;

  Ref<Label> label;
};

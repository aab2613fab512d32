// Not called by the game.
// These stretch what is on their object across, by how much wider than 16:9 the screen is, and follow its size.
// One that finds nothing to stretch takes itself off.
#pragma once

#include "core/BaseContainer.h"

class Grid;
class Panel;
class Widget;

class UIResolution : public BaseContainer {
 protected:
  // Notes what it is like at 16:9. False if there is nothing to stretch.
  virtual bool Remember() = 0;
  virtual void Apply(float ratio) = 0;

 private:
  void OnAwake() override;
  void OnStart() override { OnUpdate(); }
  void OnUpdate() override;

  Vec2 screenSize;
  bool hasTarget = false;
};

// The cells of a grid whose lines are rows.
class UIResolutionGrid : public UIResolution {
  bool Remember() override;
  void Apply(float ratio) override;

  Ref<Grid> grid;
  float defaultWidth = 0;
};

// The clip region.
class UIResolutionPanel : public UIResolution {
  bool Remember() override;
  void Apply(float ratio) override;

  Ref<Panel> panel;
  float defaultWidth = 0;
};

class UIResolutionWidget : public UIResolution {
  bool Remember() override;
  void Apply(float ratio) override;

  Ref<Widget> widget;
  float defaultWidth = 0;
};

// The object's scale.
class UIResolutionMesh : public UIResolution {
  bool Remember() override;
  void Apply(float ratio) override { object->scale = {defaultScale.x * ratio, defaultScale.y, 1}; }

  Vec2 defaultScale{1, 1};
};

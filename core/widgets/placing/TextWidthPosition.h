// Keeps its object beside the printed text of a label with the same parent: an icon after a name.
#pragma once

#include <vector>

#include "engine/scene/Screen.h"

class Label;

class TextWidthPosition : public Screen {
 public:
  // Call it when the text has changed. Showing the object does.
  void Set();
  void SetSpace(int newSpace) { space = newSpace; }

  Ref<Label> lbl;
  int space = 0;  // The gap is twice this.
  bool bLeft = false;

 private:
  void Fill(Layout& layout) override;
  void OnShow() override { Set(); }
  void OnStart() override { Set(); }
};

// Shows and hides objects that have such followers in them.
class TextWidthActiveObj : public Screen {
 public:
  // An index outside the list is ignored.
  void SetActive(int idx, bool active);

  std::vector<Ref<SceneObject>> activeObjs;

 private:
  void Fill(Layout& layout) override;
};

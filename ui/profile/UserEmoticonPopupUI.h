// Plays one emoticon over and over.
#pragma once

#include <string>

#include "engine/scene/Screen.h"

class Label;

class UserEmoticonPopupUI : public Screen {
 public:
  void Setting(int id);

 private:
  void Fill(Layout& layout) override;

  Sequence Co_Play(std::string sound);

  Ref<Label> emoticonName;
  // Setting assigns emoticon before it starts Co_Play, which uses it without a check.
  Ref<SceneObject> emoticonParents, emoticon;
};

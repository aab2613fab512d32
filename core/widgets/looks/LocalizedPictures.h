// Not called by the game.
// These choose a picture by the language, once, when they start.
#pragma once

#include <array>
#include <string>
#include <vector>

#include "engine/scene/Screen.h"

class MeshRenderer;

// A language whose picture is left out hides the object; one that has no setting here keeps the layout's picture.
class LocalizedWidget : public Screen {
 public:
  bool MakePixelPerfect = false;  // The widget takes its picture's size.

 protected:
  // The current language's, or null. It hides the object if that is empty.
  const std::string* Choose();

  std::array<std::string, 8> pictures;
};

// Korean="..." English="..." Japanese ChineseTraditional Spanish Chinese German French
class LocalizedWidgetSprite : public LocalizedWidget {
 public:
  LocalizedWidgetSprite() { MakePixelPerfect = true; }

 private:
  void Fill(Layout& layout) override;
  void OnStart() override;
};

// koreanStr="..." englishStr="..." and so on: paths in the pack.
class LocalizedWidgetTexture : public LocalizedWidget {
  void Fill(Layout& layout) override;
  void OnStart() override;
};

// For models.
class LocalizedTexture : public Screen {
  void Fill(Layout& layout) override;
  void OnStart() override;

  std::vector<Ref<MeshRenderer>> renderers;
  std::vector<std::string> textures;  // In the order of LanguageSettings::LanguageList.
};

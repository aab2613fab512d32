// The choice of the team's logo among those of its uniforms.
#pragma once

#include <vector>

#include "engine/scene/Screen.h"
#include "tables/Table.h"

class Grid;
class Label;
class Template;
class Texture;

namespace QuintaroTable {
struct Uniform;
}

namespace ZezGame {
struct UniformLogoChangeRes;
}

// One logo of the grid. SetLogo has to come first, as both SetSelect and a tap read the uniform it
// stores.
class ChangeLogoItem : public Screen {
 public:
  void SetLogo(const Row<QuintaroTable::Uniform>& uniform, Action<int> callback);
  void SetSelect(int logo);

 private:
  void Fill(Layout& layout) override;

  void LogoItemClk();

  Ref<SceneObject> selectObj, lockObj;
  Ref<Label> lb_Name;
  Ref<Texture> tx_Logo;
  Row<QuintaroTable::Uniform> uniformData;
  // Receives the uniform's basic id, and is not called while the item is locked.
  Action<int> clkCall;
};

class ChangeLogoPop : public Screen {
 private:
  void Fill(Layout& layout) override;
  void OnCreate() override;

  // Serves the taps and the first selection alike.
  void ItemListClk(int logo);
  void OkClk();
  void RcvUniformLogoChange(Ref<ZezGame::UniformLogoChangeRes> answer);

  Ref<Template> logoItemObj;
  Ref<Grid> grid;

  // Filled once in OnCreate, in the order of ListedUniforms.
  std::vector<Ref<ChangeLogoItem>> itemList;
  int selectedLogo = 0;  // The id of its uniform.
};

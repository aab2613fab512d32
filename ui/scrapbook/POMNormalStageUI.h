// A stage on its chapter's page: a photograph that changes once the stage is cleared.
#pragma once

#include <array>

#include "engine/scene/Held.h"
#include "engine/scene/Screen.h"
#include "tables/modes/StageTables.h"

class Animator;
class Label;
class Texture;

class POMNormalStageUI : public Screen {
 public:
  // A tap passes the index on.
  void Set(const QuintaroTable::StageMode& stageMode, int idx, Action<int> clkCall);

  // The first clear is played from the look before it, and the opening from a locked one.
  void DefeatAni();
  void WinAni();
  void OpenAniBeforeSet(const QuintaroTable::StageMode& stageMode, int idx);
  void OpenAni();

 protected:
  void Fill(Layout& layout) override;

  virtual void ShowArticle(const QuintaroTable::StageMode& stageMode, bool isClear);
  // As it looks before it is cleared.
  virtual void CloseArticle(const QuintaroTable::StageMode& stageMode) { ShowArticle(stageMode, false); }

  Ref<Label> lb_StageNum, lb_StageDesc;
  Ref<Texture> tx_StageBack;

 private:
  void OnClickStage();

  std::array<Ref<SceneObject>, 3> starObj;
  Ref<SceneObject> defeatObj, winObj, lockObj;
  Ref<SceneObject> curObj;  // On the stage that comes next.
  Ref<Animator> winAni, lockAni;
  int stageIdx = 0;
  Held<int> clkCall{this};
};

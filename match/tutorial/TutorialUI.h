// What lies over the tutorial match: the title of its first run, a button for the film of the side that is being
// learnt, and a way out of a replay.
#pragma once

#include "engine/scene/Screen.h"

class Grid;

class TutorialUI : public Screen {
 public:
  // The title shot, which leads on to the first half.
  void PlayPreview() { Start(Co_PlayVideo()); }
  void DirectStart() { logoObj->Hide(); }
  void VideoBtnVisible(bool visible);

 private:
  void Fill(Layout& layout) override;

  Sequence Co_PlayVideo();
  void OnClickVideo();
  void OnClickSkip();
  void Skip();
  void Resume();

  Ref<SceneObject> logoObj, btn_Video, btn_Skip;
  Ref<Grid> buttnGrid;
};

// What the course has brought so far, on a sheet that slides out beside the pupil's.
#pragma once

#include "ui/lessons/LessonRecordBar.h"

class LessonRecordPopup : public Screen {
 private:
  void Fill(Layout& layout) override;
  void OnCreate() override;
  void OnStart() override;

  void OnClickCloseSound();

  LessonRecordBars xp, gold;
};

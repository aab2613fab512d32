// What the course has brought so far.
#pragma once

#include "ui/lessons/LessonRecordBar.h"

class LessonRecordPopup : public Screen {
 private:
  void Fill(Layout& layout) override;
  void OnCreate() override;

  void OnClickCloseSound();

  LessonRecordBars xp, gold;
};

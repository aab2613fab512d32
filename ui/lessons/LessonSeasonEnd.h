// The farewell of a course: all that it has earned, and the cards that the batter's XP has become.
#pragma once

#include "ui/lessons/LessonRecordBar.h"

class CardUI;
class CustomToggleTap;
class Texture;
class UIModelView;

class LessonSeasonEnd : public Screen {
 private:
  void Fill(Layout& layout) override;
  void OnCreate() override;
  bool OnBackKey() override;

  void TakeXp();
  void OnClickClose();

  LessonRecordBars xp, gold;
  Ref<Label> totalXP, totalXP2, totalGold, totalGold2, getCard, cardName;
  Ref<CardUI> card;
  Ref<Texture> getCardBg;
  Ref<UIModelView> modelview;
  Ref<CustomToggleTap> toggle;
};

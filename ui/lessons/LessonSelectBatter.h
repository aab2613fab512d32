// The first page of the lessons: who of the line-up takes one.
#pragma once

#include <array>

#include "ui/lobby/LobbyBaseUI.h"

class CardUI;
class Label;
class Texture;

class LessonSelectBatter : public LobbyBaseUI {
 private:
  struct Card {
    void Fill(Layout& layout);

    Ref<CardUI> cardUI;
    Ref<Label> hitNum;
  };

  void Fill(Layout& layout) override;
  void OnCreate() override;
  void OnShow() override;

  void OnClickCard(int index);
  void OnClickBack();

  std::array<Card, 9> cards;       // By the place in the field, from the catcher to the designated hitter.
  std::array<Ref<Label>, 9> bars;  // By the batting order.
  Ref<Texture> Logo;
  Ref<Label> LogoName;
};

// A pack of cards, which a tap or a swipe tears open.
#pragma once

#include "ui/boxes/OpeningUI.h"

class Animator;
class NumberUI;
class Texture;
class TouchArea;

class CardPackOpenUI : public OpeningUI {
 public:
  void SetUI(const ReceivedItems& received);

 private:
  void Fill(Layout& layout) override;

  void UnPackStart();
  Sequence Co_UnPack();
  void OnClickSkip() { SkipBtnClk(); }

  Ref<TouchArea> eventListener;
  std::vector<Ref<Texture>> tx_PackImg;  // Below and above the tear.
  Ref<Animator> animator;
  Ref<NumberUI> cardNumber;

  Running tearing;
};

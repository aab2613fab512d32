/*
 * Leaves active just the arrow whose index equals the direction's value.
 */
#include "match/hud/emoticons/EmoticonAnimation.h"

SCREEN(EmoticonAnimation, Screen, WIDGETS(arrow))

void EmoticonAnimation::Setting(ArrowDirection direction) {
  for (int i = 0; i < std::ssize(arrow); ++i) arrow[i]->SetActive(i == +direction);
}

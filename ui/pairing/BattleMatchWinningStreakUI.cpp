/*
 * Shows the current run from 2 wins up, or else the earlier one as broken: 3 then 0 shows a broken
 * 3, while 1 then 0 hides the widget.
 */
#include "ui/pairing/BattleMatchWinningStreakUI.h"

#include "engine/widgets/Label.h"

SCREEN(BattleMatchWinningStreakUI, Screen, WIDGETS(up, broken, upLabel, brokenLabel))

void BattleMatchWinningStreakUI::Setting(int before, int current) {
  constexpr int Shortest = 2;
  const bool goesOn = current >= Shortest;
  up->SetActive(goesOn);
  broken->SetActive(!goesOn);
  upLabel->text = std::to_string(current);
  brokenLabel->text = std::to_string(before);
  object->SetActive(goesOn || before >= Shortest);
}

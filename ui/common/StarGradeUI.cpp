/*
 * Switches on as many stars as the grade says, then lays out the row anew.
 */
#include "ui/common/StarGradeUI.h"

#include "engine/widgets/Grid.h"

SCREEN(StarGradeUI, Screen, WIDGETS(starTransforms, grid))

void StarGradeUI::SetStar(int grade) {
  for (int i = 0; i < std::ssize(starTransforms); ++i) starTransforms[i]->SetActive(i < grade);
  grid->skipsHidden = true;
  grid->Reposition();
}

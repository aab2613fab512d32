/*
 * Fills the places on the field from the team manager's roster.
 */
#include "ui/clubleague/ConfrontationDefenceViewUI.h"

#include "ui/clubleague/ConfrontationLineUpUI.h"

SCREEN(ConfrontationDefenceViewUI, Screen, WIDGETS(field))

void ConfrontationDefenceViewUI::Setting() { field.Show(); }

/*
 * Fills the batting order and the pitchers from the team manager's roster.
 */
#include "ui/clubleague/ConfrontationLineUpViewUI.h"

SCREEN(ConfrontationLineUpViewUI, Screen, WIDGETS(lineUp))

void ConfrontationLineUpViewUI::Setting() { lineUp.Show(); }

#include "ui/clubleague/ConfrontationLineUpViewUI.h"

SCREEN(ConfrontationLineUpViewUI, Screen, WIDGETS(lineUp))

void ConfrontationLineUpViewUI::Setting(const Ref<ConfrontationUI>&) { lineUp.Show(); }

#include "ui/clubleague/ConfrontationDefenceViewUI.h"

#include "ui/clubleague/ConfrontationLineUpUI.h"

SCREEN(ConfrontationDefenceViewUI, Screen, WIDGETS(field))

void ConfrontationDefenceViewUI::Setting(const Ref<ConfrontationUI>&) { field.Show(); }

#include "match/hud/calls/InGameBallBuffUI.h"

#include "engine/base/Format.h"
#include "engine/widgets/Label.h"
#include "match/hud/Pips.h"
#include "tables/SysMessageTable.h"

SCREEN(InGameBallBuffUI, Screen, WIDGETS(ballObjs, lb_Desc))

void InGameBallBuffUI::Show(int balls) {
  constexpr int PercentForEachBall = 5;
  object->Reshow();
  LightPips(ballObjs, balls);
  lb_Desc->text = Format(TextOf(SysMessageType::Ingame_BallCountBuff), PercentForEachBall * balls);
}

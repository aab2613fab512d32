// The shots of the match scene. Skills name them by number.
#pragma once

#include "engine/base/Enum.h"

ENUM(VirCamType, int32_t, None, Defence_HitRight, Defence_HitCenter, Defence_HitLeft, Defence_FoulRight = 11,
     Defence_FoulLeft, Defence_FoulBackRight, Defence_FoulBackLeft, Defence_Homebase, Defence_Homebase2,
     Defence_Base1 = 20, Defence_FlyOutFront = 30, Defence_FlyOutBack, Defence_CriticalCenter = 50,
     Defence_CriticalLeft, Defence_CriticalRight, Hitter_Stand = 1000, Hitter_HitBallUp, Hitter_HitBallDown,
     Hitter_Cam1 = 1009, Pitcher_Base_Right = 2000, Pitcher_Pitching, Pitcher_Base_Left,
     Effect_TeamPreview_Right = 3001, Effect_Deadball = 3005, Effect_BatterEnter_L1 = 3013, Effect_BatterEnter_L2,
     Effect_BatterEnter_L3, Effect_GameStartBatterL, Effect_BatterEnter_R1, Effect_BatterEnter_R2,
     Effect_BatterEnter_R3, Effect_GameStartBatterR, Effect_OutFieldOutChange, Effect_InFieldOutChange1,
     Effect_InFieldOutChange2, Effect_FullScoreChange1, Effect_FullScoreChange2, Effect_StrikeOutChagne1,
     Effect_StrikeOutChagne2, Effect_Batter_Enter_Legend_Left = 3031, Effect_Batter_Enter_Legend_Right,
     Effect_Batter_Start_Legend_Left, Effect_Batter_Start_Legend_Right, Effect_Homerun = 3200,
     Effect_STModeResult = 3300, Effect_TutorialIntro = 3320, Effect_Steal = 3400, Effect_PickOff,
     Effect_Simulation = 3500)

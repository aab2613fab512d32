// What tables, cards and matches say about players. The numbers stand in the table files.
#pragma once

#include "engine/base/Enum.h"
#include "protocol/core/PlayerEnums.h"

// The game and the wire share these. Rarity and PositionType have wire forms of their own in Zez.
using Zez::BotDifficulty;
using Zez::PlayerType;
using Zez::StatusType;

ENUM(Rarity, int32_t, Normal = 1, Minor, Major, AllStar, Legend, Max)
inline constexpr Rarity Rarities[] = {Rarity::Normal, Rarity::Minor, Rarity::Major, Rarity::AllStar, Rarity::Legend};

// In all three, third base comes before second.
ENUM(PositionType, int16_t, P, C, B1, B3, B2, SS, LF, CF, RF, DH, None, IF, OF, SP, RP, BATTERY, BATTERALL,
     CURRENTBATTER)
ENUM(DefencePosition, int16_t, P, C, B1, B3, B2, SS, LF, CF, RF, DH, NONE)
ENUM(E_CARDSORTPOSITION, int32_t, SP, RP, C, B1, B3, B2, SS, LF, CF, RF, MAX)

ENUM(ThrowHand, int32_t, Right, Left)
// The batter's box as the catcher sees it, not the hand: a left-handed batter stands in the Right one.
ENUM(HitterPosition, int32_t, Right, Left)

ENUM(PitchingBallType, int32_t, None, FourseamFastball, TwoseamFastball, Sinker, CircleChange, Screwball, Slider,
     CurveBall, ForkBall, Splitter, Knuckleball, Cutter, PowerCurve, SlowCurve, MissFourseamFastball, End)

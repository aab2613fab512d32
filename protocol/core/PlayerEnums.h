// The shared enumerations of players and matches. Their numbers travel.
#pragma once

#include "engine/base/Enum.h"

namespace Zez {

ENUM(PlayerType, int32_t, None, Batter, Pitcher, End)

// Zero is P, not None; third base comes before second.
ENUM(PositionType, int8_t, P, C, B1, B3, B2, SS, LF, CF, RF, DH, None, InField, OutField, SP, RP, Battery, Batter,
     DailyPositionPack1 = 21, DailyPositionPack2, DailyPositionPack3, DailyPositionPack4, DailyPositionPack5,
     DailyPositionPack6, DailyPositionPack7, End)

ENUM(Rarity, int8_t, None, Normal, Minor, Major, AllStar, Legend, End)

ENUM(HitSpot, int32_t, None, Critical, Perfect, Great, Good, Bad, Miss, End)

ENUM(PitchingTiming, int32_t, None, Pitching, Perfect, Critical, Down, Bad, Miss, End)

ENUM(SwingTiming, int32_t, None, Slow, Good, Fast, Miss, End)

// Zero is Home, not None; the bases count backwards.
ENUM(Base, int32_t, Home, Base3, Base2, Base1, None)

// Zero is Away, not None.
ENUM(HomeAway, int32_t, Away, Home, None)

ENUM(BattleMode, int32_t, None, Crestmark, Club, End)

ENUM(BotDifficulty, int8_t, None, VeryEasy, Easy, Normal, Hard, VeryHard, End)

ENUM(PlayerFillBonusType, int8_t, None, Complete, Success, GreatSuccess, End)

ENUM(LessonXpGetType, int8_t, None, H1b, H2b, H3b, HR, Out, RBI, End)

ENUM(WinLoseType, int32_t, None, Win, Lose, Draw, End)

ENUM(MissionType, int8_t, None, HitCount, InfielderOut, OutfielderOut, Score, PlayCount, WinCount, StrikeCount, End)

// Defence stands for BatterDefence or PitcherDefence, by the kind of the card.
ENUM(StatusType, int32_t, None, Power, Contact, BatterDefence, Throwing, Agility, Control, BallPower, BallVelocity,
     BallAngle, PitcherDefence, Defence, Max = 11)

// What a card must do to raise its unique skill. The numbers stand in the skill table and in the names of the
// texts SkillMissionType_N.
ENUM(AbilityLevelUpMissionType, int16_t, None, Contact, Hit, Double, HR, RBI, BB, Productive, FlyOutfield,
     PowerHitContact, VsLeftyPitcher = 10, VsLeftyPitcherHit, VsRightyPitcher, VsRightyPitcherHit, PA, TwoStrikeHit,
     TwoStrikeThreeBallHit, LosingContact, LosingRBI, Run = 20, MoveUp, StealTry, StealSuccess, Runner1B, Runner3B,
     RunnerAll, BatterOut = 30, Throw = 38, WinningDefence, LosingDefence, OutOnDefense, OutOfGroundBall, OutOfFlyBall,
     OutOnTeamOfGroundBall = 45, OutOnTeamOfFlyBall, OutOnTeam, PitchFastBall, K, PitchBreakingBall, KWithFastBall = 52,
     KWithBreakingBall = 54, VsLeftyBatter = 56, VsLeftyBatterOut, VsRightyBatter, VsRightyBatterOut, Blank, End = 66)

}  // namespace Zez

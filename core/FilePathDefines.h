// The paths of assets that several parts of the game load.
#pragma once

namespace FilePathDefines {

// Folders, and other beginnings of paths.
inline constexpr char EFFECT_PATH[] = "Effect/";
// Repeats EFFECT_PATH in full, as SKILLEFFECT_PATH does, so moving that folder means changing all
// three.
inline constexpr char EFFECT_BUFF_PATH[] = "Effect/Eff_Buff/";
inline constexpr char SKILLEFFECT_PATH[] = "Effect/Skill/";
// Ends in a slash like the other folders, so a name can be appended as it is.
inline constexpr char CharacterAnimator[] = "Player/Animator/";
inline constexpr char BallTypeBezier[] = "BallTypeBezier/";
inline constexpr char TABLE_SYSMESSAGE[] = "Data/Table/SysMessage_";  // and a language's short name

// From here to the end of the namespace each path names one table, with no extension and no
// trailing slash, so it is no beginning to append to.
inline constexpr char TABLE_GAME_MODIFIER[] = "Data/Table/GameModifier";
inline constexpr char TABLE_PITCHING_BALL[] = "Data/Table/PitchingBall";
inline constexpr char TABLE_STADIUM_INFO[] = "Data/Table/BaseballStadium";
inline constexpr char TABLE_MISSIONZONE[] = "Data/Table/Missionzone";
inline constexpr char TABLE_ROULETTEREWARD[] = "Data/Table/RouletteReward";
inline constexpr char TABLE_TBLCHARACTER[] = "Data/Table/TblCharacter";
inline constexpr char TABLE_SKILL[] = "Data/Table/Skill";
inline constexpr char TABLE_SKILLBASIC[] = "Data/Table/SkillBasic";
inline constexpr char TABLE_SKILLEFFECT[] = "Data/Table/SkillEffect";
inline constexpr char TABLE_PITCHERBASIC[] = "Data/Table/PitcherBasic";

}  // namespace FilePathDefines

namespace CommonString {

// Whole paths too, again without an extension.
inline constexpr char GlobalGoPool[] = "Effect/GlobalGoPool";
inline constexpr char PopupBack[] = "UI/Prefabs/PopupBack";

// Bare names without a folder, one for each pairing of My or Opponent with Hitter or Pitcher.
inline constexpr char MyHitter[] = "MyHitter";
inline constexpr char OpponentHitter[] = "OpponentHitter";
inline constexpr char MyPitcher[] = "MyPitcher";
inline constexpr char OpponentPitcher[] = "OpponentPitcher";

}  // namespace CommonString

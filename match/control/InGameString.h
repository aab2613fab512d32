// The layouts of the match scene.
#pragma once

namespace InGameString {

// In the field.
inline constexpr char StrikeZone[] = "3DUI/Prefabs/StrikeZone";
inline constexpr char HitCursor[] = "3DUI/Prefabs/HitCursor";
inline constexpr char PitchingBall[] = "3DUI/Prefabs/PitchingBall";
inline constexpr char BallPoint[] = "3DUI/Prefabs/BallPoint";
// LoadObject makes an empty object under this name and adds the component in code, so this must
// not be passed to Create as a path.
inline constexpr char BallPointPool[] = "BallPointPool";  // The name of an object.
// Ends in a slash, so that a texture's name can be put straight after it.
inline constexpr char SpotMarkTexturePath[] = "Texture/BallPoint/";
inline constexpr char PitchCursor[] = "3DUI/Prefabs/PitchCursor";
inline constexpr char BallPointZoom[] = "3DUI/Prefabs/BallPointZoom";
inline constexpr char MissMark[] = "3DUI/Prefabs/MissMark";
// Lies with the flat UI, yet LoadObject creates it together with the pieces in the field and does
// not open it as a panel.
inline constexpr char BuntCursor[] = "UI/Prefabs/InGame/BuntCursor";
inline constexpr char InGameGOPool[] = "InGame/Prefabs/InGameGOPool";
// Created by its path like the cursors, not by CharacterLoader. The umpire is therefore not among
// playerObjects, and has to be shown, hidden and settled separately.
inline constexpr char Referee[] = "Player/Models/Judge/Judge_Default";

// Over it.
inline constexpr char UIInGame[] = "UI/Prefabs/InGame/UIInGame";
// LoadUI opens it on the same layer as UIInGame, but the defence manager holds it, not the
// controller.
inline constexpr char DefenceUI[] = "UI/Prefabs/InGame/DefenceUI";
inline constexpr char Btn_Pitcher[] = "UI/Prefabs/InGame/Btn_Pitcher";
inline constexpr char GaugeBar[] = "UI/Prefabs/InGame/GaugeBar";
inline constexpr char PitcherInfo[] = "UI/Prefabs/InGame/PitcherInfo";
inline constexpr char BatterInfo[] = "UI/Prefabs/InGame/BatterInfo";
inline constexpr char StolenBases[] = "UI/Prefabs/InGame/StolenBases";
inline constexpr char GameInfo[] = "UI/Prefabs/InGame/GameInfo";
inline constexpr char GameInfoLesson[] = "UI/Prefabs/InGame/SingleMode/SingleGameInfo";
inline constexpr char PitchingResult[] = "UI/Prefabs/InGame/PitchingResult";
inline constexpr char Btn_Hit[] = "UI/Prefabs/InGame/Btn_Hit";
inline constexpr char Judgment[] = "UI/Prefabs/InGame/Judgment";
inline constexpr char BallSpec[] = "UI/Prefabs/InGame/BallSpec";
// Spelt as the asset is: a path corrected only here would no longer lead to it.
inline constexpr char TimingGauge[] = "UI/Prefabs/InGame/Timming_Check";
inline constexpr char Countdown[] = "UI/Prefabs/InGame/Countdown";
inline constexpr char HitJudgment[] = "UI/Prefabs/InGame/HitJudgment";
// The asset has another name than the constant, so a search for one does not find the other.
inline constexpr char BatterEnter[] = "UI/Prefabs/InGame/CharacterName";
inline constexpr char SkillIcon[] = "UI/Prefabs/InGame/IngameAbilityUI";
inline constexpr char DebuffSkillIcon[] = "UI/Prefabs/InGame/Skillattack";

// Of single modes.
inline constexpr char TutorialUI[] = "UI/Prefabs/InGame/Tutorial/TutorialUI";
inline constexpr char TutorialHttingGuide[] = "UI/Prefabs/InGame/Tutorial/TutorialHitTimming";
inline constexpr char OpeningTop[] = "UI/Prefabs/InGame/OpeningMissionTop";
inline constexpr char OpeningResult[] = "UI/Prefabs/InGame/OpeningResult";
inline constexpr char SituationBottom[] = "UI/Prefabs/drills/SituationTrainingIngameUI";

}  // namespace InGameString

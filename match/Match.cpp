#include "match/Match.h"

#include "app/global/LiveBattle.h"
#include "match/control/ITcpClient.h"
#include "match/control/InGameController.h"
#include "match/field/Ball.h"
#include "match/fielding/Fielder.h"
#include "match/hud/UIInGame.h"
#include "match/play/DefenceManager.h"

GameManager& Game() { return *GameManager::Instance(); }
InGameController& InGame() { return *InGameController::Instance(); }

CurrentPitch& ThePitch() { return InGame().pitch; }
SwingModel& TheSwing() { return *InGame().swing; }

InGameOperation& FieldTouches() { return *Hud().inGameOperation; }

DefenceManager& Defence() { return *InGame().m_defenceMgr; }
Ball& BallInPlay() { return *Defence().m_hittingBall; }
Runner& Runners() { return *Defence().m_runner; }
Fielder& Fielders() { return *Defence().m_fielder; }
FielderData& ThePlay() { return Fielders().m_data; }
BallData& TheFlight() { return BallInPlay().m_data; }

MatchEvents& Events() { return InGame().events; }
UIInGame& Hud() { return *InGame().uiInGame; }
DefenceUI& DefenceHud() { return *Defence().m_defenceUI; }
MainCamera& Cameras() { return *InGame().mainCamera; }

ITcpClient& Battle() { return *LiveBattle::Current().tcpClient; }

#include "samples/pairing/SampleMatch.h"

#include "match/Match.h"
#include "model/account/UserData.h"
#include "model/account/UserRecordData.h"
#include "model/team/BattleTeamData.h"
#include "tables/TableManager.h"
#include "tables/match/StadiumTables.h"

void SetSampleMatch(int stadium) {
  const Ref<BattleTeamData> mine = BattleTeamData::Of(*UserData::Instance()), rival = mine->Clone();
  rival->suid = 7;
  rival->nickname = "CPU Marlowe";
  rival->clubName = "CPU Harbor Kings";
  rival->photoUrl = "PicId:6";
  rival->country = "NZ";
  rival->HomeBasicStadiumID = 5;
  rival->record = New<UserRecordData>(New<Zez::UserRecord>(Zez::UserRecord{.ContinuousWinLose = 3}));
  rival->SetUniform(rival->CurrentLogoID = 4);

  Game().GameMode = GameMode::PVP;
  Game().PvPMode = E_PVPMODE::CRESTMARK;
  Game().SetLastInning(HomeAway::Home, mine, rival);
  Game().m_data.m_currentStadium = Tables().stadiumResourceTable.Get(stadium);
}

void SetSampleResult(const ZezBattle::GameEndResult& result) {
  SetSampleMatch();
  Game().m_data.m_winHomeAway = result.WinTeam;
  Game().m_data.gameEnd = New<ZezBattle::GameEnd>();
  Game().m_data.gameEnd->GameEndResult = New<ZezBattle::GameEndResult>(result);
}

void SetSampleResult(const ZezClubBattle::GameEndResult& result) {
  SetSampleMatch();
  Game().PvPMode = E_PVPMODE::CLUB;
  Game().m_data.m_winHomeAway = result.WinTeam;
  Game().m_data.IsAllLose = result.IsAllLose;
  Game().m_data.gameEndClub = New<ZezClubBattle::GameEnd>();
  Game().m_data.gameEndClub->GameEndResult = New<ZezClubBattle::GameEndResult>(result);
}

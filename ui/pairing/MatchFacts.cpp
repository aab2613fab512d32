#include "ui/pairing/MatchFacts.h"

#include "engine/base/Format.h"
#include "match/Match.h"
#include "tables/ConstantTable.h"
#include "tables/SysMessageTable.h"
#include "tables/TableManager.h"

const ZezBattle::GameEndResult& LeagueResult() { return *Game().m_data.gameEnd->GameEndResult; }

Row<QuintaroTable::StadiumBasic> StadiumOfMatch() {
  return Tables().stadiumBasicTable.GetDataFromBasicID(Game().m_data.m_currentStadium->StadiumBasicId);
}

std::string HomeBonusText() {
  return Format("{0} +{1}%", TextOf(SysMessageType::Crestmak_WinGold), ConstantTable::Values().HomeStadiumBonusRate);
}

// The page on which a new coach founds the team: its name, uniform and home. Nothing is sent until all is confirmed.
#pragma once

#include <string>

#include "core/ui/TapGuard.h"
#include "tables/Table.h"
#include "ui/lobby/LobbyBaseUI.h"

class FittingModel;
class Label;
class Texture;

namespace QuintaroTable {
struct StadiumBasic;
struct Uniform;
}  // namespace QuintaroTable

namespace ZezGame {
struct TeamSettingRes;
}

class TeamSettingUI : public LobbyBaseUI {
 private:
  void Fill(Layout& layout) override;
  void OnCreate() override;

  void UniformSetting(int idx);
  void StadiumSelectCall(int idx);
  void TeamNameSet(std::string nickName);

  void UniformClk();
  void StadiumClk();
  void TeamNameClk();
  void SelectClk();
  void RcvTeamSetting(Ref<ZezGame::TeamSettingRes> answer);
  void ReportFounding() const;

  Ref<FittingModel> charEvent;
  Ref<Texture> tx_Logo, tx_Uniform, tx_StadiumIcon, tx_StadiumBack;
  Ref<Label> lb_TeamName, lb_Uniform, lb_Stadium;

  int UniformIdx = 0, StadiumIdx = 0;  // Their places in the two popups.
  Row<QuintaroTable::Uniform> uniformData;
  Row<QuintaroTable::StadiumBasic> stadiumData;
  bool setNickname = false;
  TapGuard selectGuard;  // The buttons that close the two popups lie over the one that founds the team.
};

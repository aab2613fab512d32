// A club's side of a match: its best player, under its flag and with its rank in the club league.
#pragma once

#include "ui/pairing/BattleMatchUser.h"

class BattleMatchClubUser : public BattleMatchUser {
 public:
  // 0 for a club without one.
  void SetRank(int rank);

 private:
  void Fill(Layout& layout) override;
  Ref<UserPlayerData> FaceOf(const BattleTeamData& team) const override;
  void SettingInfo(const BattleTeamData& team) override;

  Ref<Texture> ClubCountry;
  Ref<Label> Rank;
};

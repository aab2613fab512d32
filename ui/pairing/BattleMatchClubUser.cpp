/*
 * Turns the common match card into a club's. The best player gives the face, the rating is an
 * average over the team, and the club's flag and rank are added.
 */
#include "ui/pairing/BattleMatchClubUser.h"

#include "app/common/Flags.h"
#include "app/common/Grades.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Texture.h"
#include "model/cards/UserPlayerData.h"
#include "model/team/BattleTeamData.h"
#include "tables/SysMessageTableHelper.h"
#include "ui/common/PhotoUI.h"

SCREEN(BattleMatchClubUser, BattleMatchUser, WIDGETS(ClubCountry, Rank))

void BattleMatchClubUser::SetRank(int rank) {
  Rank->text = SysMessageTableHelper::GetRanking(rank);
  Rank->object->Parent()->Show();  // The opponent's plate waits for it.
}

Ref<UserPlayerData> BattleMatchClubUser::FaceOf(const BattleTeamData& team) const { return team.GetBestOvrPlayer(); }

void BattleMatchClubUser::SettingInfo(const BattleTeamData& team) {
  constexpr int PlayersRated = 13;
  BattleMatchUser::SettingInfo(team);
  const UserDeckInfo& deck = *team.GetCurrentDeck();
  // The sum loses its fraction first, and the division below is whole as well: 1050 / 13 is shown
  // as 80, not 81.
  const auto sum = static_cast<int>(team.GetBatterOvrStatAll(deck) + team.GetPitcherOvrStatAll(deck));
  Common::SetOvrNumberUI(ovr, sum / PlayersRated);
  // The photo shows no country of its own, as the flag on this card is the club's.
  photo->SetEmptyCountry();
  ClubCountry->picture = CountriesFlags::LoadFlagTexture(team.clubCountry);
}

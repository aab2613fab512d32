/*
 * Builds the profile under which a manager enters a match, either from an account's kept records
 * or, for a rival, out of tables and dice. The rival's overload gathers the player's own cards,
 * uniform and class first, since the rival is made to differ from the first two and to suit the
 * third. Team and looks come from separate dice, each made from a label and the rival's suid
 * rather than from the call. Both overloads give the same fixed level.
 */
#include "localserver/battle/PublicProfile.h"

#include "engine/base/Records.h"
#include "localserver/battle/BattleRules.h"
#include "localserver/features/club/Club.h"
#include "localserver/features/league/LeagueStanding.h"
#include "localserver/features/league/Standings.h"
#include "localserver/features/player/LineUp.h"
#include "localserver/features/player/Profile.h"
#include "localserver/rules/Belongings.h"
#include "localserver/rules/ComputerTeam.h"
#include "tables/economy/UniformTables.h"
#include "tables/match/StadiumTables.h"

namespace LocalServer {
namespace {

// Goes into each profile made here, for accounts and rivals alike.
constexpr int OnlyUserLevel = 1;

// A past that fits its trophies.
Ref<UserRecord> RecordOfRival(const Rival& rival, Dice& dice) {
  // With 600 trophies, 600 / 12 = 50 gives 50 wins and up to 3 more. At 50 wins there are 50 / 4 =
  // 12 draws and 26 to 51 defeats.
  const int32_t wins = rival.trophies / 12 + dice.Between(0, 3);
  // Capped by the wins, so a rival with 1 win cannot show a streak of 5. The present streak is
  // capped by this one in turn, and by 3.
  const int32_t best = std::min(wins, dice.Between(2, 7));
  return New<UserRecord>(UserRecord{.Win = wins,
                                    .Draw = wins / 4,
                                    .Lose = dice.Between(wins / 2, wins) + 1,
                                    .ContinuousWinBest = best,
                                    .ContinuousWinLose = dice.Between(-1, std::min(best, 3))});
}

int16_t StadiumOfRival(UserClass playedIn, Dice& dice) {
  // The tables need at least one enabled stadium open to the lowest class, because the picked row
  // is read at once.
  const auto isOpen = [&](const auto& row) { return row.Enable && row.ClassIdStadiumOpen <= +playedIn; };
  return dice.Pick(Tables().stadiumBasicTable.All(isOpen))->StadiumBasicId;
}

// The first ones are beginners too.
int RungToMeet(Account& player) {
  const int32_t trophies = player.Kept<LeagueStanding>()->Trophies;
  // The first row that fits decides, so the rows must rise by BelowTrophies. With bounds of 50 and
  // 100, a player with 49 meets the first rung and one with 50 the second. Past the last bound the
  // class decides.
  for (const auto& first : Content<LeagueRules>().FirstRivals) {
    if (trophies < first.BelowTrophies) return first.Rung;
  }
  return RungOfRivals(player.Kept<Career>()->Class);
}

Text ClubCountryOf(Call& call, int64_t suid) {
  const Ref<Club> club = FindClub(call, ClubNumberOf(call, suid));
  // No club gives an empty country.
  return club ? club->Country : Text();
}

}  // namespace

Ref<UserSlimInfo> PublicProfileOf(Call& call) {
  Account& account = *call.account;
  const auto profile = account.Kept<Profile>();
  // Record and emoticons are cloned, so the profile stays as it was at this moment while the
  // account plays on.
  return New<UserSlimInfo>(UserSlimInfo{.Suid = account.Suid,
                                        .Nickname = profile->Nickname,
                                        .PhotoUrl = profile->Photo,
                                        .ClubName = ClubNameOf(call, account.Suid),
                                        .ClubCountry = ClubCountryOf(call, account.Suid),
                                        .UniformId = profile->UniformId,
                                        .UniformLogoId = profile->LogoId,
                                        .Level = OnlyUserLevel,
                                        .Country = profile->Country,
                                        .BattleTeam = LinedUpTeamOf(account),
                                        .EquippedShiftIds = ShiftEntries(account.Kept<LineUp>()->Shifts),
                                        .StadiumBasicId = profile->StadiumId,
                                        .UserRecord = Clone(account.Kept<LeagueStanding>()->Record),
                                        .IsNationalPlayer = SeasonTable(call).nationalPlayers.contains(account.Suid),
                                        .EquippedEmoticonIds = profile->Emoticons.Clone()});
}

// The number on the white shirt is mostly in the uniform's main colour.
int32_t UniformOfRival(int32_t worn, Dice& dice) {
  const auto taken = Tables().uniformTable.Get(worn);
  // If the worn id is not in the table, each uniform will do.
  const auto isOther = [&](const auto& row) { return !taken || row.BackNumberHome != taken->BackNumberHome; };
  return dice.Pick(Tables().uniformTable.All(isOther))->UniformBasicId;
}

// The class number moved up by a fixed number of rungs from the battle rules.
int RungOfRivals(UserClass playedIn) { return Battles().RungsAboveTheClass + +playedIn; }

Ref<BattleTeam> TeamOfRival(int64_t suid, int rung, const List<int32_t>& others) {
  // The rung is part of the dice's key, so the same rival on another rung is drawn anew and not
  // just rated differently.
  return ComputerTeam(RatingOfRung(rung), Dice::For("RivalTeam", suid, rung), others);
}

Ref<UserSlimInfo> PublicProfileOf(Call& call, const Rival& rival) {
  const UserClass playedIn = call.account->Kept<Career>()->Class;
  // One set of dice serves the uniform, the stadium and the record, in that order. A draw added or
  // moved here changes the ones after it.
  Dice looks = Dice::For("RivalLooks", rival.suid);
  const int32_t uniform = UniformOfRival(call.account->Kept<Profile>()->UniformId, looks);
  const auto own = call.account->Kept<LineUp>();
  // Cloned, because the pitchers are added to it and must not end up in the account's own batting
  // order. These are the cards that the rival's team has to do without.
  List<int32_t> faces = own->BattingOrder.Clone();
  for (const auto& staff : {own->Starters, own->Relievers}) {
    for (const int32_t id : staff) faces.Add(id);
  }
  // Shifts and emoticons are not set for a rival. The team follows RungToMeet, which can be a
  // beginner's rung, while the stadium goes by the class alone.
  return New<UserSlimInfo>(UserSlimInfo{.Suid = rival.suid,
                                        .Nickname = rival.name,
                                        .PhotoUrl = rival.photo,
                                        .ClubName = ClubNameOf(call, rival.suid),
                                        .ClubCountry = ClubCountryOf(call, rival.suid),
                                        .UniformId = uniform,
                                        .UniformLogoId = uniform,
                                        .Level = OnlyUserLevel,
                                        .Country = rival.country,
                                        .BattleTeam = TeamOfRival(rival.suid, RungToMeet(*call.account), faces),
                                        .StadiumBasicId = StadiumOfRival(playedIn, looks),
                                        .UserRecord = RecordOfRival(rival, looks),
                                        .IsNationalPlayer = SeasonTable(call).nationalPlayers.contains(rival.suid)});
}

}  // namespace LocalServer

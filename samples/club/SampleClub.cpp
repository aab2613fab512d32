/*
 * Puts a club with members, roles and an applicant on the local server, and makes the client agree
 * with it. FoundSampleClub works on the server alone; JoinSampleClub calls it and then copies the
 * outcome into UserData. The lobby is notified last, when server and client hold the same club and
 * trophies.
 */
#include "samples/club/SampleClub.h"

#include "app/lobby/LobbyController.h"
#include "localserver/features/club/ClubLife.h"
#include "localserver/features/league/LeagueStanding.h"
#include "model/account/UserData.h"
#include "protocol/club/ClubRecords.h"
#include "samples/Stage.h"

namespace {

constexpr int Trophies = 650, Mates = 16;
constexpr int64_t FirstMate = 700;  // They are about as good as the player.

}  // namespace

Ref<LocalServer::Club> FoundSampleClub(LocalServer::Call& call, Zez::ClubPositionType position) {
  using enum Zez::ClubPositionType;
  const auto club = LocalServer::FoundClub(call, "Owls Nest");
  club->Country = "US";
  club->Introduce = "Night games, daily check-ins, and nobody bunts.";
  club->Notice = "Check in before Sunday!";
  club->Cp = 4100;
  const auto self = club->Find(call.account->Suid);
  self->Position = position;
  SeeGrowth(*club, *self);
  std::vector<Zez::ClubPositionType> roles = {Master, Manager, Manager, Ace, Ace, Ace};
  // The player takes one of the listed roles, so a Master leaves five for the others and eleven
  // plain members. Any position but Member must be in the list, because erase needs an element
  // that was found.
  if (position != Member) roles.erase(std::ranges::find(roles, position));
  for (int i = 0; i < Mates; ++i) {
    // The ids run 700, 707 and so on to 805. The applicant's 703 falls between them and meets no
    // member.
    const int64_t suid = FirstMate + 7 * i;
    const auto mate = LocalServer::JoinClub(call, club->Seq, suid)->Find(suid);
    mate->Position = i < std::ssize(roles) ? roles[i] : Member;
    // From 400 down to 55 for the sixteenth; many more mates would bring it below zero.
    mate->Cp = 400 - 23 * i;
  }
  club->Applications.Add({FirstMate + 3, call.now});
  return club;
}

void JoinSampleClub(LocalServer::Server& server, Zez::ClubPositionType position) {
  UserData& user = *UserData::Instance();
  Stage::OnServer(server, [&](LocalServer::Call& call) {
    const auto standing = call.account->Kept<LocalServer::LeagueStanding>();
    // The server's standing is set before the club is founded, and the client gets the same
    // trophies below.
    standing->Trophies = standing->BestTrophies = Trophies;
    const auto club = FoundSampleClub(call, position);

    user.SetTrophy(Trophies, Trophies, true);
    user.SetBestTrophy(Trophies, true);
    user.myClub = LocalServer::SummaryOf(call, *club);
    user.myClubPosition = position;
    user.myClubAttend = true;
  });
  LobbyController::Instance()->clubUpdate.Notify();
}

// The leagues abroad, and which of them the account's class has opened.
#include "localserver/rules/Belongings.h"
#include "protocol/league/WorldLeagueMessages.h"
#include "tables/modes/WorldLeagueTables.h"

namespace LocalServer {
namespace {

void ListWorldLeagues(Call& call, const WorldLeagueInfoGetReq&, WorldLeagueInfoGetRes& answer) {
  const UserClass reached = call.account->Kept<Career>()->Class;
  for (const auto& row : Tables().worldLeagueBasicTable.All(&QuintaroTable::WorldLeagueBasic::Enable, true)) {
    const WorldLeagueState state = +reached >= row->OpenClassId ? WorldLeagueState::Ready : WorldLeagueState::Locked;
    answer.WorldLeagueInfos.Add(
        New<WorldLeagueInfo>(WorldLeagueInfo{.BasicId = row->WorldLeagueBasicId, .State = state}));
  }
}

SERVE(ListWorldLeagues)

}  // namespace
}  // namespace LocalServer

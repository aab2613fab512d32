/*
 * Opens the stadium popup at the present home, sends the choice to the server and, on its answer,
 * stores the new home, notifies the lobby and runs the caller's action. The lambdas stand in
 * reverse order of their running, since each is captured or passed on by a later one.
 */
#include "ui/founding/HomeStadiumChange.h"

#include "app/lobby/NotifyLobby.h"
#include "app/requests/Quintaro2WebClient.h"
#include "core/ui/Open.h"
#include "model/account/UserData.h"
#include "protocol/player/ProfileMessages.h"
#include "tables/TableManager.h"
#include "tables/match/StadiumTables.h"
#include "ui/founding/StadiumSelectPop.h"

void ChangeHomeStadium(Action<> moved) {
  auto answered = [moved = Pending(std::move(moved))](Ref<ZezGame::HomeStadiumChangeRes> answer) {
    UserData::Instance()->HomeBasicStadiumID = answer->StadiumBasicId;
    NotifyLobby(&LobbyController::homeStadiumUpdate);
    moved();
  };
  auto chosen = [answered](int place) {
    const auto message = New<ZezGame::HomeStadiumChangeReq>();
    message->StadiumBasicId = StadiumSelectPop::StadiumAt(place)->StadiumBasicId;
    // The popup destroys itself right after this call, so the answer cannot be tied to it.
    Quintaro2WebClient::Request(message, true, {Nobody, answered});
  };
  const auto home = Tables().homeStadiumSetTable.First(&QuintaroTable::HomeStadiumSet::StadiumBasicId,
                                                       UserData::Instance()->HomeBasicStadiumID);
  const auto choice = Open<StadiumSelectPop>();
  // HomeStadiumId counts from 1 and the popup from 0, so id 3 selects place 2. A home that is not
  // in the set selects the first place.
  choice->SetPop(home ? home->HomeStadiumId - 1 : 0, {Nobody, chosen});
  choice->DetailInfoSet();
}

// The club's window and what its clubhouse opens.
#include "app/lobby/Entries.h"
#include "core/ui/Open.h"
#include "engine/scene/Sample.h"
#include "localserver/features/club/Club.h"
#include "samples/Stage.h"
#include "samples/club/SampleClub.h"
#include "ui/club/ClubCPInfoPopupUI.h"
#include "ui/club/ClubGradeInfoPopup.h"
#include "ui/club/ClubGradePromoteUI.h"

SAMPLE(ClubPopupUI) {
  JoinSampleClub(Stage::StartInLobby());
  Common::EnterClub();
}
// Nothing leads to what the owner and the managers do.
SAMPLE(ClubhouseOfAMember) {
  JoinSampleClub(Stage::StartInLobby(), Zez::ClubPositionType::Member);
  Common::EnterClub();
}
// What last week's check-ins have earned.
SAMPLE(ClubWeeksBox) {
  LocalServer::Server& server = Stage::StartInLobby();
  JoinSampleClub(server);
  Stage::OnServer(server,
                  [](LocalServer::Call& call) { LocalServer::ClubOf(call)->Find(call.account->Suid)->BoxStep = 3; });
  Common::EnterClub();
}
SAMPLE(ClubGradePromoteUI) {
  Stage::StartInLobby();
  Open<ClubGradePromoteUI>()->Setting(6);
}
SAMPLE(ClubGradeInfoPopup) {
  Stage::StartInLobby();
  Open<ClubGradeInfoPopup>()->Setting(4, 4100);
}
SAMPLE(ClubCPInfoPopupUI) {
  Stage::StartInLobby();
  Open<ClubCPInfoPopupUI>();
}

// The club's window and what its clubhouse opens.
#include "app/lobby/Entries.h"
#include "core/ui/Open.h"
#include "engine/scene/Sample.h"
#include "samples/Stage.h"
#include "samples/club/SampleClub.h"
#include "ui/club/ClubCPInfoPopupUI.h"
#include "ui/club/ClubGradeInfoPopup.h"
#include "ui/club/ClubGradePromoteUI.h"

SAMPLE(ClubPopupUI) {
  JoinSampleClub(Stage::StartInLobby());
  Common::EnterClub();
}
// The owner's stalls are dark.
SAMPLE(ClubhouseOfAMember) {
  JoinSampleClub(Stage::StartInLobby(), Zez::ClubPositionType::Member);
  Common::EnterClub();
}
SAMPLE(ClubPromote) {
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

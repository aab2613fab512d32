// The club's team: its editor, its uniform, and where everybody plays.
#include "core/ui/Open.h"
#include "core/ui/UIManager.h"
#include "core/widgets/CustomToggleTap.h"
#include "engine/scene/Sample.h"
#include "samples/clubleague/SampleLeague.h"
#include "ui/clubleague/ClubUniformPopupUI.h"
#include "ui/clubleague/ConfrontationUI.h"
#include "ui/clubleague/RostManagementPopupUI.h"

// Day 0 is the day of the roster, when no game has been counted yet. The editor works on the page
// it is given.
SAMPLE(RostManagementPopupUI) {
  const auto page = OpenLeaguePage(0);
  Open<RostManagementPopupUI>()->Init(page);
}
SAMPLE(ClubUniformPopupUI) {
  OpenLeaguePage(0);
  Open<ClubUniformPopupUI>()->Setting({}, {});
}
SAMPLE(ConfrontationDefenceViewUI) {
  const auto page = OpenLeaguePage(3);
  // OpenLeaguePage does not store the season as announced, so the announcement lies on top and has
  // to go before the second tab can be seen.
  UIManager::Instance()->GetCurrentPopup()->Destroy();  // The season's announcement.
  page->object->GetBelow<CustomToggleTap>()->SetTap(1);
}

// Finding and founding a club, and the owner's settings.
#include "app/lobby/LobbyController.h"
#include "core/ui/Open.h"
#include "core/widgets/CustomToggleTap.h"
#include "engine/scene/Sample.h"
#include "localserver/features/league/LeagueStanding.h"
#include "model/account/UserData.h"
#include "protocol/club/ClubRecords.h"
#include "samples/Stage.h"
#include "samples/club/SampleClub.h"
#include "ui/club/ClubEditPopupUI.h"
#include "ui/club/ClubExpansionPopupUI.h"
#include "ui/club/ClubNameChangePopupUI.h"
#include "ui/clubsearch/ClubDetailPopupUI.h"
#include "ui/clubsearch/ClubJoinMakePopupUI.h"
#include "ui/clubsearch/ClubMakePopupUI.h"
#include "ui/clubsearch/ClubNationPopup.h"
#include "ui/clubsearch/ClubSearchPopupUI.h"
#include "ui/lobby/BasicTopUI.h"

namespace {

constexpr int64_t AnEasyClub = 97;

// As its owner, of a grade that may grow.
Ref<Zez::ClubInfo> OwnSampleClub() {
  JoinSampleClub(Stage::StartInLobby());
  // The details are written here by hand, not asked of the server, so that each limit has a known
  // value.
  const auto club = New<Zez::ClubInfo>();
  // This is the same object as the player's own club, not a copy, so the cost set below shows
  // there too.
  club->ClubInfoBasic = UserData::Instance()->myClub;
  club->ClubInfoBasic->CountryChangeCost = 100;
  club->Introduce = "Night games, daily check-ins, and nobody bunts.";
  // The managers are at their limit with two of two, while the aces have one place left.
  club->ManagerCount = club->MaxManagerCount = 2;
  club->AceCount = 2;
  club->MaxAceCount = 3;
  club->CanUpgradeMember = true;
  club->ClubRecommendState = Zez::ClubRecommendState::Recommendable;
  return club;
}

// Returns the popup's object, so that a sample can go on to the parts below it.
Ref<SceneObject> OpenSearchPage() {
  Stage::StartInLobby();
  const Ref<SceneObject> popup = Open<ClubSearchPopupUI>()->object;
  // The plus turns the enum value into the index that the toggle expects.
  popup->GetBelow<CustomToggleTap>()->SetTap(+ClubSearchPopupUI::CLUBTAP::SEARCH);
  return popup;
}

}  // namespace

// The lobby's club button has just opened, and leads the whole way to a first check-in.
SAMPLE(WayToAClub) {
  constexpr int Trophies = 200;
  // A new account starts without these trophies, so the server's standing is raised first. The
  // client is then given the same 200.
  Stage::OnServer(Stage::StartInLobby(Stage::Account::New), [](LocalServer::Call& call) {
    const auto standing = call.account->Kept<LocalServer::LeagueStanding>();
    standing->Trophies = standing->BestTrophies = Trophies;
  });
  UserData::Instance()->SetTrophy(Trophies, Trophies, true);
  UserData::Instance()->SetBestTrophy(Trophies, true);
  // The top bar is refreshed by hand, because the trophies were changed behind the lobby's back.
  LobbyController::Instance()->topUI->UpdateUI();
}
SAMPLE(ClubJoinMakePopupUI) {
  Stage::StartInLobby();
  Open<ClubJoinMakePopupUI>();
}
SAMPLE(ClubMakePopupUI) {
  Stage::StartInLobby();
  Open<ClubMakePopupUI>();
}
SAMPLE(ClubNationPopup) {
  Stage::StartInLobby();
  Open<ClubNationPopup>()->SetPop({});
}
SAMPLE(ClubSearchPopupUI) {
  Stage::StartInLobby();
  Open<ClubSearchPopupUI>();
}
SAMPLE(ClubSearchByName) { OpenSearchPage(); }
// The details are shown without a club having been chosen. The window is found by its name in the
// layout, which must stay the same.
SAMPLE(ClubSearchDetails) { OpenSearchPage()->FindBelow("detailWindow")->Show(); }
SAMPLE(ClubDetailPopupUI) {
  Stage::StartInLobby();
  // Opens no popup itself: the request for club 97 leads to it.
  ClubDetailPopupUI::RequestClubInfo(AnEasyClub, true);
}

SAMPLE(ClubEditPopupUI) {
  const auto club = OwnSampleClub();
  Open<ClubEditPopupUI>()->Setting(club, {});
}
SAMPLE(ClubNameChangePopupUI) {
  const auto club = OwnSampleClub();
  // Only the present name is passed, taken from the club that OwnSampleClub has just set up.
  Open<ClubNameChangePopupUI>()->Setting(club->ClubInfoBasic->Name, {});
}
SAMPLE(ClubExpansionPopupUI) {
  const auto club = OwnSampleClub();
  Open<ClubExpansionPopupUI>()->Setting(club, {});
}
SAMPLE(PaidClubNation) {
  // The result is not needed, but the call is: it starts the lobby and makes the player the owner
  // of a club.
  OwnSampleClub();
  // The country is the one that the sample club is founded with.
  Open<ClubNationPopup>()->SetPaidPop({}, {}, "US");
}

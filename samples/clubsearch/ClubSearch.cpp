// Finding and founding a club, and the owner's settings.
#include "core/ui/Open.h"
#include "core/widgets/CustomToggleTap.h"
#include "engine/scene/Sample.h"
#include "localserver/Feature.h"
#include "localserver/features/club/Club.h"
#include "model/account/UserData.h"
#include "protocol/club/ClubMessages.h"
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

namespace {

constexpr int64_t AClub = 12;

void StartAmongClubs() {
  LocalServer::Server& server = Stage::StartInLobby();
  server.Instead<ZezGame::ClubListGetReq>([](auto& call, const auto&, ZezGame::ClubListGetRes& answer) {
    for (const int64_t seq : LocalServer::AllClubs(call)) {
      answer.ClubList.Add(LocalServer::SummaryOf(call, *LocalServer::FindClub(call, seq)));
      answer.ClubList.Last()->BattleRank = answer.ClubList.Count();
    }
  });
  server.Instead<ZezGame::ClubInfoGetReq>([](auto& call, const auto& request, ZezGame::ClubInfoGetRes& answer) {
    answer.ClubInfo = New<Zez::ClubInfo>();
    answer.ClubInfo->ClubInfoBasic = LocalServer::SummaryOf(call, *LocalServer::FindClub(call, request.ClubSeq));
  });
}

// As its owner, of a grade that may grow.
Ref<Zez::ClubInfo> OwnSampleClub() {
  JoinSampleClub(Stage::StartInLobby());
  const auto club = New<Zez::ClubInfo>();
  club->ClubInfoBasic = UserData::Instance()->myClub;
  club->ClubInfoBasic->CountryChangeCost = 100;
  club->Introduce = "Night games, daily check-ins, and nobody bunts.";
  club->ManagerCount = club->MaxManagerCount = 2;
  club->AceCount = 2;
  club->MaxAceCount = 3;
  club->CanUpgradeMember = true;
  club->ClubRecommendState = Zez::ClubRecommendState::Recommendable;
  return club;
}

Ref<SceneObject> OpenSearchPage() {
  StartAmongClubs();
  const Ref<SceneObject> popup = Open<ClubSearchPopupUI>()->object;
  popup->GetBelow<CustomToggleTap>()->SetTap(+ClubSearchPopupUI::CLUBTAP::SEARCH);
  return popup;
}

}  // namespace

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
  StartAmongClubs();
  Open<ClubSearchPopupUI>();
}
SAMPLE(ClubSearchByName) { OpenSearchPage(); }
SAMPLE(ClubSearchDetails) { OpenSearchPage()->FindBelow("detailWindow")->Show(); }
SAMPLE(ClubDetailPopupUI) {
  StartAmongClubs();
  ClubDetailPopupUI::RequestClubInfo(AClub, true);
}

SAMPLE(ClubEditPopupUI) {
  const auto club = OwnSampleClub();
  Open<ClubEditPopupUI>()->Setting(club, {});
}
SAMPLE(ClubNameChangePopupUI) {
  const auto club = OwnSampleClub();
  Open<ClubNameChangePopupUI>()->Setting(club->ClubInfoBasic->Name, {});
}
SAMPLE(ClubExpansionPopupUI) {
  const auto club = OwnSampleClub();
  Open<ClubExpansionPopupUI>()->Setting(club, {});
}
SAMPLE(PaidClubNation) {
  OwnSampleClub();
  Open<ClubNationPopup>()->SetPaidPop({}, {}, "US");
}

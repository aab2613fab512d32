/*
 * Puts one ranking line on its widgets and handles the taps on it. SetInfo keeps the line, and
 * both tap handlers read it later, so a tap acts on what was shown last. For a person the profile
 * is requested; for a country its managers are fetched, and a popup opens with the answer.
 */
#include "ui/ranking/PlayerRankListUI.h"

#include "app/common/Texts.h"
#include "app/lobby/LobbyController.h"
#include "app/requests/Quintaro2WebClient.h"
#include "core/AudioManager.h"
#include "core/CountriesFlags.h"
#include "core/ui/Open.h"
#include "engine/widgets/Label.h"
#include "protocol/league/RankingMessages.h"
#include "tables/SysMessageTableHelper.h"
#include "ui/common/PhotoUI.h"
#include "ui/profile/UserInfoPop.h"
#include "ui/ranking/NationPlayerPopup.h"

SCREEN(PlayerRankListUI, RankRow,
  WIDGETS(lb_Rank, lb_Nick, lb_Club, lb_RankPoint, photoUI, sp_Me, top3Obj)
  OPTIONAL(backObjs, rewards, lb_Nation, WinningOn, WinningOff, lb_RankPointOff)
  EVENTS(ListUIClk, OnClickPlayerList))

void PlayerRankListUI::SetInfo(const RankLine& shown, bool isOwnLine) {
  line = shown;
  const bool hasMedal = line.rank >= 1 && line.rank <= 3;
  for (int place = 1; place <= 3; ++place) top3Obj[place - 1]->SetActive(place == line.rank);
  // A medal replaces the number in the list, so rank 2 has no text there. The own line of a player
  // or club shows both.
  const bool isNamed = !hasMedal || (isOwnLine && !line.IsCountry());
  lb_Rank->text = isNamed ? SysMessageTableHelper::GetRanking(line.rank) : "";
  sp_Me->SetActive(isOwnLine ? line.IsCountry() && !hasMedal : line.IsOwn());

  // The first three values follow the ranks, so rank 2 gives index 1, RANK2. The medal is tested
  // before ME, so an own line at rank 2 keeps the medal's back.
  const auto back = hasMedal ? E_BACKTYPE(line.rank - 1) : line.IsOwn() ? E_BACKTYPE::ME : E_BACKTYPE::DEFAULT;
  for (int i = 0; i < std::ssize(backObjs); ++i) backObjs[i]->SetActive(i == +back);

  lb_RankPoint->text = ToText(line.points);
  if (lb_RankPointOff) lb_RankPointOff->text = lb_RankPoint->text;
  if (WinningOn) WinningOn->SetActive(!line.isBroken);
  if (WinningOff) WinningOff->SetActive(line.isBroken);
  lb_Nick->text = line.nickname;
  Common::SetClubName(line.clubName, lb_Club);
  photoUI->Setting(line.photo, line.country, line.isNationalPlayer);
  if (lb_Nation) lb_Nation->text = CountriesFlags::countryCodes_NamesMapping().Find(line.country);
  RewardCell::ShowAll(rewards, line.rewards);
}

// A list that still rolls may put this line to another use meanwhile.
void PlayerRankListUI::ListUIClk() {
  constexpr float SecondsBefore = 2;
  if (line.IsCountry()) return;
  AudioManager::Instance()->PlayUINormalClk();
  LobbyController::Instance()->Start(UserInfoPop::Co_RequestUserInfo(line.suid, SecondsBefore));
}

void PlayerRankListUI::OnClickPlayerList() {
  AudioManager::Instance()->PlayUINormalClk();
  const auto message = New<ZezGame::NationalUserListGetReq>();
  message->Country = line.country;
  // The country is copied into the callback, as line may hold another row by the time the answer
  // comes.
  auto answered = [country = line.country](Ref<ZezGame::NationalUserListGetRes> answer) {
    Open<NationPlayerPopup>()->Init(*answer, country);
  };
  Quintaro2WebClient::Request(message, true, {this, answered});
}

/*
 * Shows a season under way: the standing, the award leaders and the player's dispatched cards as
 * models. Setting fills the screen and starts Proc, which ticks each second to refresh the price
 * of finishing early and to change the model on view. Proc and both requests go through
 * IsStillPlaying, which closes the screen when the season is no longer being played. Cancelling
 * and finishing early each go from a popup to a request, and then to an answer that updates the
 * local data and closes the screen.
 */
#include "ui/worldleague/WorldLeagueCurrentSituation.h"

#include "app/common/LobbyModels.h"
#include "app/common/Prices.h"
#include "core/AudioManager.h"
#include "core/ui/Open.h"
#include "engine/base/Format.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Texture.h"
#include "match/character/CharacterManager.h"
#include "model/account/MoneyManage.h"
#include "model/account/UserData.h"
#include "protocol/league/WorldLeagueMessages.h"
#include "tables/SysMessageTable.h"
#include "tables/SysMessageTableHelper.h"
#include "tables/modes/WorldLeagueTables.h"
#include "ui/cards/UIModelView.h"
#include "ui/common/ChargePopup.h"
#include "ui/common/CurrencyUI.h"
#include "ui/worldleague/Abroad.h"
#include "ui/worldleague/AwardPlayerUI.h"
#include "ui/worldleague/WorldLeagueRewardInfoPopupUI.h"

namespace {

constexpr int SecondsForAPlayer = 5;

}  // namespace

SCREEN(WorldLeagueCurrentSituation, Screen,
  WIDGETS(title, playCount, rank, totalTeamCount, win, draw, lose, winRate, teamLogo, awardPlayers)
  WIDGETS(btnCompleteImmediate, modelView)
  EVENTS(OnClickRewardInfo, OnClickAwardInfo, OnClickDispatchCancel, OnClickCompleteImmediate))
SCREEN_PATH(WorldLeagueCurrentSituation, "UI/Prefabs/worldleague/WorldLeagueCurrentSituation")

void WorldLeagueCurrentSituation::Setting(const Ref<WorldLeagueData>& league,
                                          const Zez::WorldLeagueProcessingInfo& info) {
  data = league;
  ShowStanding(info);
  for (int i = 0; i < std::min<int>(std::ssize(awardPlayers), info.AwardPlayers.Count()); ++i) {
    const Zez::WorldLeagueAwardPlayer& award = *info.AwardPlayers[i];
    // An award fills a panel only where both position and type agree; otherwise the panel is left
    // alone.
    if (award.Type == awardPlayers[i]->Type) awardPlayers[i]->Setting(*data, award);
  }
  for (const int basicId : data->info->DispatchPlayers) {
    // The order here is the order of the models, which ShowPlayer addresses by the same index.
    players.push_back(UserData::Instance()->team->GetPlayerData(basicId));
  }
  modelView->Init(UIModelView::E_DEPTH::DEPTH1);
  modelView->ModelSet(players, Abroad::TeamRow(data->info->DispatchTeamId)->UniformBasicId);
  Restart(proc, Proc());
}

void WorldLeagueCurrentSituation::ShowStanding(const Zez::WorldLeagueProcessingInfo& info) {
  using enum SysMessageType;
  const auto row = Abroad::RowOf(*data);
  title->text = Format(TextOf(WorldLeague_Status_Title), TextOf(row->WorldLeagueNameId));
  // The game being played counts too: 10 wins, 2 draws and 5 losses show 18.
  playCount->text = Format(TextOf(WorldLeague_Status_GameCount), info.Win + info.Draw + info.Lose + 1, row->TotalMatch);
  rank->text = SysMessageTableHelper::GetRankingNumber(info.Rank);
  totalTeamCount->text = SysMessageTableHelper::GetRankingLabel(info.Rank);
  win->text = ToText(info.Win);
  draw->text = ToText(info.Draw);
  lose->text = ToText(info.Lose);
  // Draws are left out: 12 wins, 3 draws and 8 losses give 0.600. Without a win the division is
  // skipped, which also avoids 0 by 0.
  winRate->text = Format("{0:f3}", info.Win < 1 ? 0 : float(info.Win) / (info.Win + info.Lose));
  Abroad::ShowLogo(data->info->DispatchTeamId, teamLogo);
}

Sequence WorldLeagueCurrentSituation::Proc() {
  for (int second = 0; IsStillPlaying(); ++second) {
    btnCompleteImmediate->Setting(PriceOfRest(), PriceOfRest(), Zez::PriceType::Gem);
    // The models take turns of 5 seconds: with 3 players, second 10 shows the third and second 15
    // the first again. The check for empty also keeps the remainder from dividing by 0.
    if (second % SecondsForAPlayer == 0 && !players.empty()) ShowPlayer(second / SecondsForAPlayer % players.size());
    co_await Seconds(1);
  }
}

void WorldLeagueCurrentSituation::ShowPlayer(int turn) {
  for (int i = 0; i < std::ssize(players); ++i) modelView->GetModelObj(i)->SetActive(i == turn);
  Common::SetLobbyCharHand(*players[turn], modelView->GetModelObj(turn));
  modelView->GetModelObj(turn)->Get<CharacterManager>()->MyPositionAniStart(*players[turn]);
}

int WorldLeagueCurrentSituation::PriceOfRest() const {
  return WorldLeagueEx::GemsToFinish(*Abroad::RowOf(*data), data->remainTime->Time());
}

// More than a question: it destroys the screen when the answer is no, so callers must stop at once
// on false.
bool WorldLeagueCurrentSituation::IsStillPlaying() {
  const bool isPlaying = data->State() == Zez::WorldLeagueState::Dispatching;
  if (!isPlaying) object->Destroy();
  return isPlaying;
}

void WorldLeagueCurrentSituation::OnClickRewardInfo() {
  Open<WorldLeagueRewardInfoPopupUI>()->Setting(data->info->Rewards);
  AudioManager::Instance()->PlayUINormalClk();
}

void WorldLeagueCurrentSituation::OnClickAwardInfo() {
  Open({.path = "UI/Prefabs/worldleague/WorldLeagueLeadPopupUI"});
  AudioManager::Instance()->PlayUINormalClk();
}

void WorldLeagueCurrentSituation::OnClickDispatchCancel() {
  using enum SysMessageType;
  CreateDefaultPopup({.title = TextOf(WorldLeague_Cancle),
                      .text = TextOf(WorldLeague_Cancle_Popup),
                      .buttons = ButtonType::OKCancel,
                      .okText = TextOf(WorldLeague_Cancle),
                      .warns = true,
                      .ok = {this, &WorldLeagueCurrentSituation::DispatchCancel}});
  AudioManager::Instance()->PlayUINormalClk();
}

void WorldLeagueCurrentSituation::DispatchCancel() {
  // The season may have ended while the popup was open.
  if (!IsStillPlaying()) return;
  Abroad::Ask<ZezGame::WorldLeagueDispatchCancelReq>({this, &WorldLeagueCurrentSituation::RcvCancel});
  Quintaro2WebClient::StayDark();
}

void WorldLeagueCurrentSituation::RcvCancel() {
  // This handler takes no answer to copy from, so the league is set back by hand; with no
  // dispatched cards left, IsOwn is false for every award.
  data->info->State = Zez::WorldLeagueState::Ready;
  data->info->DispatchPlayers = List<int>::Empty();
  object->Destroy();
}

void WorldLeagueCurrentSituation::OnClickCompleteImmediate() {
  using enum SysMessageType;
  // PriceOfRest depends on the time left, so one reading serves the check, the text and the popup,
  // and they agree.
  const int price = PriceOfRest();
  if (Common::CheckPrice(Zez::PriceType::Gem, price)) {
    CreateChargePopup({.title = TextOf(WorldLeague_CompleteImmediately),
                       .text = Format(TextOf(WorldLeague_CompleteImmediately_Popup), price),
                       .basicPrice = price,
                       .price = price,
                       .priceType = Zez::PriceType::Gem,
                       .buy = {this, &WorldLeagueCurrentSituation::DispatchImmediate}});
  }
  AudioManager::Instance()->PlayUINormalClk();
}

void WorldLeagueCurrentSituation::DispatchImmediate() {
  if (!IsStillPlaying()) return;
  // The request names only the league, not the price that the popup showed; the new balance comes
  // with the answer.
  Abroad::Ask<ZezGame::WorldLeagueImmediateCommitReq>({this, &WorldLeagueCurrentSituation::RcvImmediate});
  Quintaro2WebClient::StayDark();
}

void WorldLeagueCurrentSituation::RcvImmediate(Ref<ZezGame::WorldLeagueImmediateCommitRes> answer) {
  // Ends the wait in the local data at once, instead of letting the remaining time run down.
  data->remainTime->SetTime(TimeSpan::Zero());
  UserData::Instance()->money->UpdateMoney(answer->Money);
  object->Destroy();
}

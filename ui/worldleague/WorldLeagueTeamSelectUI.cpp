/*
 * Shows the current league's details and places a marker for each team on a layout chosen by the
 * number of teams. Setting runs on each show and again after a refresh, and reads everything from
 * the league. A refresh goes from the button through an advert to a server request, whose answer
 * replaces the league's teams before the page is filled again.
 */
#include "ui/worldleague/WorldLeagueTeamSelectUI.h"

#include "app/common/Flags.h"
#include "app/common/Prices.h"
#include "app/lobby/LobbyController.h"
#include "core/AudioManager.h"
#include "engine/base/Format.h"
#include "engine/scene/Template.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Texture.h"
#include "protocol/league/WorldLeagueMessages.h"
#include "tables/SysMessageTable.h"
#include "tables/SysMessageTableHelper.h"
#include "tables/modes/WorldLeagueTables.h"
#include "ui/worldleague/Abroad.h"
#include "ui/worldleague/WorldLeagueTeamItemUI.h"

namespace {

constexpr int FewestTeams = 4;

}  // namespace

SCREEN(WorldLeagueTeamSelectUI, LobbyBaseUI,
  WIDGETS(LeagueName, LeagueTexture, TotalPlayCount, Time, Country, list, teamItem)
  EVENTS(OnClickBack, OnClickRefresh))

void WorldLeagueTeamSelectUI::WorldLeagueTeamPos::Fill(Layout& layout) { WIDGETS(anchors) }

void WorldLeagueTeamSelectUI::Setting() {
  const Ref<WorldLeagueData> league = Abroad::League();
  const auto row = Abroad::RowOf(*league);
  Country->picture = CountriesFlags::LoadFlagTexture(row->Nation);
  Time->text = SysMessageTableHelper::GetShortTimeStr(TimeSpan::FromSeconds(row->CoolTime));
  LeagueName->text = TextOf(row->WorldLeagueNameId);
  LeagueTexture->Load("Texture/WorldLeague/" + row->WorldLeagueResource);
  TotalPlayCount->text = Format(TextOf(SysMessageType::WorldLeague_TotalView1), row->TotalMatch);

  // The first layout is for four teams, so six teams take list.at(2). Fewer than four would give
  // an index out of range, and at() throws.
  const auto& anchors = list.at(std::ssize(league->teams) - FewestTeams).anchors;
  for (size_t i = 0; i < anchors.size(); ++i) {
    // Markers are kept between calls and made only when the layout has more anchors than there are
    // markers so far.
    if (i == items.size()) items.push_back(Make<WorldLeagueTeamItemUI>(teamItem, anchors[i]));
    // A kept marker may still hang on an anchor of another layout, so it is moved to the new one
    // and its position reset to the anchor's origin.
    items[i]->object->SetParent(anchors[i], SceneObject::Placement::KeepLocal);
    items[i]->object->position = {};
    items[i]->object->Show();
    items[i]->Setting(league->teams.at(i));
  }
}

void WorldLeagueTeamSelectUI::OnHide() {
  // Hides every marker, as the next Setting shows only as many as its layout has anchors.
  for (const auto& item : items) item->object->Hide();
}

void WorldLeagueTeamSelectUI::OnClickBack() {
  AudioManager::Instance()->PlayUINormalClk();
  LobbyController::Instance()->Back();
}

void WorldLeagueTeamSelectUI::OnClickRefresh() {
  AudioManager::Instance()->PlayUINormalClk();
  Common::ShowAd(AdMediationClient::AdType::worldleaguerefresh, {this, &WorldLeagueTeamSelectUI::AdReward});
}

void WorldLeagueTeamSelectUI::AdReward() {
  Abroad::Ask<ZezGame::WorldLeagueRefreshGetReq>({this, &WorldLeagueTeamSelectUI::RcvRefresh});
}

void WorldLeagueTeamSelectUI::RcvRefresh(Ref<ZezGame::WorldLeagueRefreshGetRes> answer) {
  // The teams must be stored first, since Setting takes them from the league and not from the
  // answer.
  Abroad::League()->SetWorldLeagueDetailData(answer->Teams);
  Setting();
}

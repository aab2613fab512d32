/*
 * Presents the winner of one award of the picked league, with a sound when it is shown. Setting
 * fills the title, trophy, logo and count from the award, and then the name, card and model from
 * its holder.
 */
#include "ui/worldleague/WorldLeagueAwardEffectPlayer.h"

#include "core/AudioManager.h"
#include "engine/base/Format.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Texture.h"
#include "tables/SysMessageTable.h"
#include "tables/modes/WorldLeagueTables.h"
#include "ui/cards/CardUI.h"
#include "ui/cards/UIModelView.h"
#include "ui/worldleague/Abroad.h"

namespace {

constexpr Color OwnTitleColor{1, 0.7843137f, 0, 1};

}  // namespace

SCREEN(WorldLeagueAwardEffectPlayer, Screen,
  WIDGETS(card, playerName, teamLogo, modelView, title, titleTexture, count, me))

void WorldLeagueAwardEffectPlayer::OnShow() { AudioManager::Instance()->PlaySFX("Sound/FX/Effect_AwardsMember"); }

void WorldLeagueAwardEffectPlayer::Setting(const Zez::WorldLeagueAwardPlayer& award) {
  const WorldLeagueData& league = *Abroad::League();
  const bool isOwn = Abroad::IsOwn(league, award);
  me->SetActive(isOwn);
  if (isOwn) title->color = OwnTitleColor;
  // Titles lie two ids apart: award 1 reads Title1 itself, award 3 the id 4 further on.
  title->text = TextOf(+SysMessageType::WorldLeague_Status_Tip_Title1 + 2 * (+award.Type - 1));
  Abroad::ShowTrophy(award.Type, titleTexture);
  Abroad::ShowLogo(award.TeamId, teamLogo);
  count->text = Format("{0} {1}", award.Count, Abroad::AwardName(award.Type));

  const auto holder = Abroad::HolderOf(league, award);
  // Without a holder the panel keeps its trophy and count, but gets no name, card or model.
  if (!holder) return;
  playerName->text = holder->name();
  card->Setting(holder);
  card->CardGaugeEnable(false);
  card->SetDispatchOff();
  modelView->Init(+award.Type);
  modelView->ModelSet(holder, Abroad::TeamRow(award.TeamId)->UniformBasicId);
}

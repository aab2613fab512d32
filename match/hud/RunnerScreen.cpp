/*
 * Draws the runners as markers on a small map, with the out count beside them. OnShow decides
 * which markers are needed and fills each from its batter's card, and OnFrame then moves them
 * along with the runners. Markers and runners share their slot numbers, so slot 0 here is the
 * first of Runners(). A marker whose runner is no longer live goes by itself after a short delay.
 */
#include "match/hud/RunnerScreen.h"

#include "app/common/Grades.h"
#include "engine/base/Format.h"
#include "engine/widgets/Grid.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "engine/widgets/Texture.h"
#include "match/Match.h"
#include "match/field/BallPark.h"
#include "match/hud/StatGaugeIcon.h"
#include "match/play/DefenceManager.h"
#include "match/running/Runner.h"
#include "model/cards/UserBatterData.h"
#include "model/team/BattleTeamData.h"
#include "tables/SysMessageTable.h"
#include "tables/cards/SkillTables.h"
#include "tables/economy/UniformTables.h"

SCREEN(RunnerSkillIcon, Screen, WIDGETS(boost, penalty, grid))
SCREEN(MiniMapRunner, Screen, WIDGETS(runnerGague, skillIcon, team, GradeCircle, GradeCircleBack, tex))
SCREEN(RunnerScreen, Screen, WIDGETS(runnerObj, outCount) SETTINGS(firstBase))

void RunnerSkillIcon::Set(const QuintaroTable::SkillBasic& skill) {
  (skill.ApplyType ? penalty : boost)->Show();
  grid->RepositionLater();
}

// Set shows one of the two and does not hide the other, so both have to be cleared before the icon
// is used again.
void RunnerSkillIcon::OnHide() {
  boost->Hide();
  penalty->Hide();
}

void MiniMapRunner::Setting(const UserBatterData& batter) {
  team->image = "icon_runner" + Game().GetAttackTeam()->currentUniform->UniformResource;
  GradeCircle->image = "IconRunner" + ToText(batter.rarity);
  GradeCircleBack->color = Common::GetRarityColor(batter.rarity);
  runnerGague->Setting(StatusType::None, batter.GetStat(StatusType::Agility));
  tex->Load("Texture/CardThumbnail/" + batter.playerTexture);
}

void MiniMapRunner::Leave() {
  // OnFrame asks for this in every frame once the runner is gone. Without the check the half
  // second would begin again each time.
  if (!leaving) leaving = Start(Co_Leave());
}

Sequence MiniMapRunner::Co_Leave() {
  co_await Seconds(0.5f);
  object->Hide();
}

void RunnerScreen::SetOut() { outCount->text = Format(TextOf(SysMessageType::Ingame_Outs), Game().m_data.m_outCount); }

void RunnerScreen::SetSkillIcon(int slot, const Row<QuintaroTable::SkillBasic>& skill) {
  runnerObj.at(slot)->skillIcon->Set(*skill);
}

void RunnerScreen::OnShow() {
  const DefenceManager::Status status = Defence().m_status;
  const bool batterStays = status == DefenceManager::Status::Steal || status == DefenceManager::Status::PickOff;
  // The flag counts as 0 or 1. In a steal or a pickoff the last runner in the list is the batter,
  // who stays at the plate, so a list of 3 gives 2 markers.
  const int runners = Runners().Count() - batterStays;
  for (int slot = 0; slot < std::ssize(runnerObj); ++slot) {
    // The slot is checked first, so that no runner beyond the end of the list is looked up.
    const bool runs = slot < runners && Runners()[slot].model->IsActive();
    runnerObj[slot]->object->SetActive(runs);
    if (runs) runnerObj[slot]->Setting(*Runners()[slot].batter);
  }
  SetOut();
  // Puts the markers in place at once, or they would first appear where they last stood.
  OnFrame();
}

void RunnerScreen::OnFrame() {
  const Vec3 base = BallPark::GetBasePos2(FirstBase);
  for (int slot = 0; slot < Runners().Count(); ++slot) {
    const STRunner& runner = Runners()[slot];
    MiniMapRunner& marker = *runnerObj[slot];
    if (!marker.IsLive()) continue;
    // First base fixes the scale of each axis, with the origin of the field at the origin of the
    // map. A runner at half of first base's x and z is drawn at half of firstBase's x and y. A
    // hidden runner leaves his marker where it was.
    if (runner.model->IsActive())
      marker.object->position = {firstBase.x * runner.pos.x / base.x, firstBase.y * runner.pos.z / base.z, 0};
    if (!runner.IsLive()) marker.Leave();
  }
}

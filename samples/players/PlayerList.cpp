// The list of cards, and the slots for skills in all their states.
#include "core/ui/Open.h"
#include "engine/scene/Sample.h"
#include "model/account/UserData.h"
#include "model/team/UserTeamData.h"
#include "samples/Stage.h"
#include "samples/cards/SampleCard.h"
#include "tables/TableManager.h"
#include "tables/cards/SkillTables.h"
#include "ui/players/PlayerListUI.h"
#include "ui/players/SkillIConUI.h"

namespace {

// Both lists are bound from the layout, which must give each at least four slots, since Show
// indexes 0 to 3.
class SkillSlotsSample : public Screen {
 public:
  void Show() {
    const auto locked = SampleCard(100025), grown = SampleCard(100025, {.level = 20});
    // One real skill and a 0 for the second place. The table must hold at least four entries for
    // this rarity, as the fourth is taken.
    grown->playerSkillList = {Tables().skillTable.GetAllGradeSkill(201, +grown->rarity)[3]->SkillId, 0};
    for (const auto* list : {&slots, &small}) {
      // The slots get, in order: grown 0, grown 1, locked 0, locked 1.
      for (int i = 0; i < 4; ++i) (*list)[i]->SetTooltipIcon(i < 2 ? grown : locked, i % 2, 0.5f);
    }
  }

 private:
  void Fill(Layout& layout) override;

  std::vector<Ref<SkillIConUI>> slots, small;
};

SCREEN(SkillSlotsSample, Screen, WIDGETS(slots, small))

}  // namespace

SAMPLE(PlayerListUI) {
  Stage::StartInLobby();
  const auto list = Open<PlayerListUI>();
  list->SetCloseBtn(true);
  list->SetCardList(List<Ref<UserPlayerData>>::From(UserData::Instance()->team->AllPlayers()), true);
}

SAMPLE(SkillIConUI) {
  Stage::Start();
  Open<SkillSlotsSample>({.path = "Samples/SkillSlots"})->Show();
}

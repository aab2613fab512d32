#include "match/lesson/SimulationRunnerIcon.h"

#include "app/common/Grades.h"
#include "engine/widgets/Sprite.h"
#include "engine/widgets/Texture.h"
#include "engine/world/Animator.h"
#include "model/cards/UserPlayerData.h"

SCREEN(SimulationRunnerIcon, Screen, WIDGETS(playerTexture, gradeBack, circleFrame, ani))

void SimulationRunnerIcon::Setting(const UserPlayerData& card, std::string_view entrance) {
  object->Show();
  if (basicId == card.basicId) return;
  basicId = card.basicId;
  ani->Play(entrance);
  circleFrame->image = "IconRunner" + ToText(card.rarity);
  gradeBack->color = Common::GetRarityColor(card.rarity);
  playerTexture->Load("Texture/CardThumbnail/" + card.playerTexture);
}

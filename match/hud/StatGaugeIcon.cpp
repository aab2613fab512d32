#include "match/hud/StatGaugeIcon.h"

#include "app/common/Grades.h"
#include "engine/base/Format.h"
#include "engine/widgets/Sprite.h"

namespace {

std::string_view IconFamilyOf(StatusType type) {
  switch (type) {
    case StatusType::BatterDefence:
    case StatusType::PitcherDefence:
    case StatusType::Defence: return "IconDefender_";
    case StatusType::Throwing: return "IconThrowing_";
    case StatusType::Agility: return "IconRunner_";
    default: return {};
  }
}

}  // namespace

SCREEN(StatGaugeIcon, FieldTag, WIDGETS(gague) OPTIONAL(icon))
SCREEN_PATH(StatGaugeIcon, "UI/Prefabs/InGame/DefenderGaugebar")

void StatGaugeIcon::Setting(StatusType type, int stat) {
  hiding.Stop();
  const int grade = Common::GetStatGrade(stat);
  for (int i = 0; i < std::ssize(gague); ++i) {
    gague[i]->object->SetActive(i < grade);
    gague[i]->color = Common::GetStatColor(stat);
  }
  if (const std::string_view family = IconFamilyOf(type); !family.empty())
    icon->image = Format("{0}{1}", family, grade);
  object->Show();
}

void StatGaugeIcon::Hide() {
  if (!hiding) hiding = Start(Co_Hide());
}

Sequence StatGaugeIcon::Co_Hide() {
  co_await Seconds(0.5f);
  object->Hide();
}

// XP from spare cards: the choice of them, and what they have brought.
#include "core/ui/Open.h"
#include "engine/scene/Sample.h"
#include "engine/widgets/Button.h"
#include "model/account/UserData.h"
#include "model/team/UserTeamData.h"
#include "protocol/player/CardGrowthMessages.h"
#include "samples/Stage.h"
#include "ui/charging/XpChargeFlow.h"
#include "ui/charging/XpChargePlayerCard.h"
#include "ui/charging/XpChargePop.h"

namespace {

// The copy is taken before the count is raised, so the flow can compare the two states. The later
// state is the account's own main card, which really gains two copies.
void ShowTraining(Zez::PlayerFillBonusType bonus, int bonusXp) {
  const Ref<UserPlayerData> after = UserData::Instance()->team->GetMainChar();
  const Ref<UserPlayerData> before = after->Clone();
  after->count += 2;
  ZezGame::PlayerXpFillRes res;
  // AddXp is the total with the bonus in it: 1840 for a plain success, and 1840 + 1840 = 3680 for
  // the great one.
  res.PlayerXp = New<Zez::PlayerXp>(Zez::PlayerXp{.AddXp = 1840 + bonusXp});
  res.BonusType = bonus;
  res.BonusXp = bonusXp;
  Open<XpChargeFlow>()->SetFlow(*before, after, res);
}

}  // namespace

SAMPLE(XpChargePop) {
  Stage::StartInLobby();
  Open<XpChargePop>()->Init(UserData::Instance()->team->GetMainChar(), {});
}

// The copies of one card are being counted.
SAMPLE(XpChargeCount) {
  Stage::StartInLobby();
  const Ref<XpChargePop> popup = Open<XpChargePop>();
  popup->Init(UserData::Instance()->team->GetMainChar(), {});
  // Init has to come first, since the tap needs a card in the list. The button sits on the card's
  // own object.
  popup->object->GetAllBelow<XpChargePlayerCard>().front()->object->Get<Button>()->Tap();
}

SAMPLE(XpChargeFlow) {
  Stage::StartInLobby();
  ShowTraining(Zez::PlayerFillBonusType::Complete, 0);
}

SAMPLE(XpChargeBonus) {
  Stage::StartInLobby();
  ShowTraining(Zez::PlayerFillBonusType::GreatSuccess, 1840);
}

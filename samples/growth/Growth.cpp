// The hub for a card that can take a level, needs an upgrade, or has come to its end; its popups; and every result.
#include "core/ui/Open.h"
#include "engine/scene/Sample.h"
#include "engine/scene/Sequence.h"
#include "localserver/Server.h"
#include "localserver/rules/Belongings.h"
#include "model/account/UserData.h"
#include "model/team/UserTeamData.h"
#include "samples/Stage.h"
#include "samples/cards/SampleCard.h"
#include "tables/TableManager.h"
#include "tables/cards/GrowthTables.h"
#include "ui/growth/CardLvUpFlow.h"
#include "ui/growth/CardPromoteFlow.h"
#include "ui/growth/CardResetStatFlow.h"
#include "ui/growth/CardUpgradeFlow.h"
#include "ui/growth/GrowthContentsOpenPop.h"
#include "ui/growth/GrowthPop.h"
#include "ui/growth/GrowthReset.h"
#include "ui/growth/GrowthStar.h"
#include "ui/growth/PromoteNoticePop.h"
#include "ui/growth/ResetPerToolTip.h"

namespace {

// Of a rich account, at that stage. The server agrees, so that it can grow on.
Ref<UserPlayerData> CardAt(int basicId, CardGrowth stage) {
  LocalServer::Server& server = Stage::StartInLobby();
  const Ref<UserData> user = UserData::Instance();
  // The changes to the server's card are held together by one transaction, which Commit closes
  // after the last of them.
  LocalServer::Transaction step(*server.archive);
  // `kept` is the server's record of the card and `card` is the client's. Both are used without a
  // test for null, so `basicId` must be a card that the account owns.
  const auto kept = server.accounts.BySuid(user->Suid)->Kept<LocalServer::Collection>()->Find(basicId);
  const Ref<UserPlayerData> card = user->team->GetPlayerData(basicId);
  // Each of these lines writes the server's value and passes the same one on to the client's card,
  // so the two can't drift apart. A new field of CardGrowth needs such a line too. Fields that a
  // sample doesn't name take CardGrowth's defaults.
  card->SetLevel(kept->Level = stage.level);
  card->upgrade = kept->Upgrade = stage.upgrade;
  card->star = kept->StarGrade = stage.star;
  card->count = kept->Count = stage.count;
  step.Commit();
  return card;
}

void ShowHub(int basicId, CardGrowth stage) {
  const Ref<UserPlayerData> card = CardAt(basicId, stage);
  Open<GrowthPop>()->SetPopup(card, {});
}

// Fits any page that has an `Init` taking a card and a callback. The hub takes its card through
// `SetPopup` instead, and so has a function of its own.
template <class Page>
void ShowPage(int basicId, CardGrowth stage) {
  const Ref<UserPlayerData> card = CardAt(basicId, stage);
  Open<Page>()->Init(card, {});
}

// With a few bonus points more, and others less.
template <class Flow>
void ShowResult(int basicId, CardGrowth from, CardGrowth to, bool success = true) {
  // The cards below are made up for the sample, so this starts without the lobby, and no account's
  // card is changed.
  Stage::Start();
  // Pitchers and batters have status types of their own, so the same five numbers go into
  // whichever one fits the card. The card passed in is changed and returned.
  const auto bonus = [&](const Ref<UserPlayerData>& card, std::array<int, 5> points) {
    const auto [a, b, c, d, e] = points;
    if (card->IsPitcher()) {
      card->SetBonusStatus(New<Zez::PitcherStatus>(a, b, c, d, e));
    } else {
      card->SetBonusStatus(New<Zez::BatterStatus>(a, b, c, d, e));
    }
    return card;
  };
  const auto before = bonus(SampleCard(basicId, from), {6, 3, 1, 0, 4});
  // After a success the five bonuses differ by +3, -1, +3, 0 and +2, so a result has gains, a loss
  // and an unchanged value to show. After a failure they are the same as before.
  const auto after = bonus(SampleCard(basicId, to), success ? std::array{9, 2, 4, 0, 6} : std::array{6, 3, 1, 0, 4});
  Open<Flow>()->SetPopUp(before, after, success);
}

}  // namespace

SAMPLE(GrowthPop) { ShowHub(100051, {.level = 6, .count = 62, .upgrade = 1, .star = 1}); }
SAMPLE(GrowthPopPitcher) { ShowHub(200001, {.level = 2, .count = 1}); }
SAMPLE(GrowthUpgrade) { ShowHub(100051, {.level = 10, .count = 70, .upgrade = 1, .star = 2}); }
// Level 20 with upgrade 3 and five stars is the card that has come to its end.
SAMPLE(GrowthFull) { ShowHub(200022, {.level = 20, .count = 40, .upgrade = 3, .star = 5}); }

SAMPLE(StarPromotePop) { ShowPage<StarPromotePop>(100051, {.level = 7, .count = 9, .upgrade = 1, .star = 1}); }
SAMPLE(FullyPromoted) { ShowPage<StarPromotePop>(100051, {.level = 16, .count = 9, .upgrade = 3, .star = 5}); }
SAMPLE(GrowthStar) { ShowPage<GrowthStar>(200001, {.level = 7, .count = 9, .upgrade = 1}); }
SAMPLE(StatResetPop) { ShowPage<StatResetPop>(100051, {.level = 12, .count = 9, .upgrade = 2, .star = 2}); }
SAMPLE(GrowthReset) { ShowPage<GrowthReset>(200001, {.level = 12, .count = 9, .upgrade = 2}); }
SAMPLE(ResetPerToolTip) {
  Stage::StartInLobby();
  const auto popup = Open<StatResetPop>();
  const auto card = UserData::Instance()->team->GetPlayerData(100051);
  popup->Init(card, {});
  // The tooltip sits inside the popup, so the popup is opened and given its card first. The card
  // is the account's own, at whatever stage it has.
  popup->object->GetBelow<ResetPerToolTip>()->SetTip(*card);
}
SAMPLE(PromoteNoticePop) {
  Stage::StartInLobby();
  Open<PromoteNoticePop>()->SetPop(*Tables().promoteTable.GetData(4, 2), *Tables().starPieceTable[1122], {});
}

SAMPLE(CardLvUpFlow) { ShowResult<CardLvUpFlow>(100051, {.level = 3}, {.level = 4}); }
SAMPLE(CardLvUpPitcher) { ShowResult<CardLvUpFlow>(200022, {.level = 5}, {.level = 6}); }
SAMPLE(CardUpgradeFlow) {
  ShowResult<CardUpgradeFlow>(100051, {.level = 15, .upgrade = 2}, {.level = 15, .upgrade = 3});
}
// A failure passes the same stage twice along with `false`, so neither the stage nor the bonuses
// change.
SAMPLE(CardUpgradeFailed) { ShowResult<CardUpgradeFlow>(200022, {.level = 5}, {.level = 5}, false); }
SAMPLE(CardPromoteFlow) {
  ShowResult<CardPromoteFlow>(100050, {.level = 12, .upgrade = 2, .star = 2}, {.level = 12, .upgrade = 2, .star = 3});
}
SAMPLE(CardPromoteFailed) {
  ShowResult<CardPromoteFlow>(200036, {.level = 12, .upgrade = 2, .star = 2}, {.level = 12, .upgrade = 2, .star = 2},
                              false);
}
// A reset leaves the level alone, so both stages are equal and the bonus points are the only
// difference between the two cards.
SAMPLE(CardResetStatFlow) { ShowResult<CardResetStatFlow>(100051, {.level = 12}, {.level = 12}); }
SAMPLE(CardResetPitcher) { ShowResult<CardResetStatFlow>(200022, {.level = 12}, {.level = 12}); }

SAMPLE(GrowthContentsOpenPop) {
  Stage::Start();
  Open<GrowthContentsOpenPop>()->SetPop();
}
SAMPLE(GrowthGuideToAbilities) {
  Stage::Start();
  const auto guide = Open<GrowthContentsOpenPop>();
  guide->SetPop();
  // Scrolls within the contents that SetPop has laid out, so it has to come second.
  guide->SetAutoScrollIndex(1);
}
SAMPLE(GrowthInfoPopupUI) {
  Stage::Start();
  Open({.path = "UI/Prefabs/growth/GrowthInfoPopupUI"});
}

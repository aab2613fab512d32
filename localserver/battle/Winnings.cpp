/*
 * Reports what matches have paid and then sells the last win's gold a second time. TellWinnings
 * empties the record but for OfferedGold, which DoubleTheWin pays out; so the telling has to come
 * first.
 */
#include "localserver/battle/Winnings.h"

#include "localserver/rules/Belongings.h"
#include "localserver/rules/Grant.h"
#include "protocol/economy/DoubleGoldMessages.h"

namespace LocalServer {
namespace {

void TellWinnings(Call& call, const DoubleGoldCheckReq&, DoubleGoldCheckRes& answer) {
  const auto winnings = call.account->Kept<Winnings>();
  for (const auto& [id, xp] : winnings->XpByCard) {
    const Ref<Player> card = call.account->Kept<Collection>()->Find(id);
    answer.PlayerXps.Add(
        New<PlayerXp>(PlayerXp{.BasicId = id, .CurrentXp = card->Xp, .Count = card->Count, .AddXp = xp}));
  }
  // Only a win opens the window; gold from defeats alone does not.
  answer.NeedToPopUp = winnings->WinGold > 0;
  answer.WinGold = winnings->WinGold;
  answer.DefeatGold = winnings->DefeatGold;
  answer.HotTimeAddGold = winnings->EventGold;
  answer.HotTimeAddGem = winnings->EventGems;
  if (winnings->PassGold > 0) answer.SuperPassItem = Gold(winnings->PassGold).AsItem();
  if (winnings->Tickets > 0) {
    answer.QuickDeliveryItem = Prize{ItemType::QuickDeliveryTicket, 0, winnings->Tickets}.AsItem();
  }
  *winnings = {.OfferedGold = answer.WinGold};
}

void DoubleTheWin(Call& call, const DoubleGoldGetReq&, DoubleGoldGetRes& answer) {
  // Taken and set to 0 in one step, so an offer pays once. After a win of 40 the first request
  // grants 40 and the next is refused.
  answer.WinGold = std::exchange(call.account->Kept<Winnings>()->OfferedGold, 0);
  if (answer.WinGold == 0) Refuse(Result::InvalidTime);
  Grant(call, {Gold(answer.WinGold)});
}

SERVE(TellWinnings, DoubleTheWin)

}  // namespace
}  // namespace LocalServer

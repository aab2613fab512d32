// Entering the lobby: the answers of eighteen other requests in one.
#include "localserver/features/club/ClubLeague.h"
#include "localserver/features/club/CoopEvent.h"
#include "localserver/features/player/FirstSteps.h"
#include "protocol/club/ClubMemberMessages.h"
#include "protocol/economy/CostumeMessages.h"
#include "protocol/economy/HonorShopMessages.h"
#include "protocol/economy/MailMessages.h"
#include "protocol/economy/RewardMessages.h"
#include "protocol/economy/ShopMessages.h"
#include "protocol/economy/SuperPassMessages.h"
#include "protocol/league/RankingMessages.h"
#include "protocol/modes/NoticeMessages.h"
#include "protocol/modes/SuperSevenMessages.h"
#include "protocol/modes/SuperSurvivalMessages.h"
#include "protocol/player/LobbyMessages.h"

namespace LocalServer {
namespace {

void EnterLobby(Call& call, const LobbyEnterReq& request, LobbyEnterRes& answer) {
  // First, so that the lists hold what they pay.
  PayForCoopPhases(call);
  answer.MyLeagueEndCheckRes = call.Ask<MyLeagueEndCheckReq>();
  answer.GlobalRankEndCheckRes = call.Ask<GlobalRankEndCheckReq>();
  answer.NationalRankEndCheckRes = call.Ask<NationalRankEndCheckReq>();
  answer.SuperSurvivalEndCheckRes = call.Ask<SuperSurvivalEndCheckReq>();

  ShopGoodsListReq goods;
  goods.Language = request.Language;
  NoticeReq notice;
  notice.Lang = ToText(request.Language);
  answer.StorageListGetRes = call.Ask<StorageListGetReq>();
  answer.ShopGoodsListRes = call.Ask(goods);
  answer.HonorShopGoodsListRes = call.Ask<HonorShopGoodsListReq>();
  answer.MyLeagueRankGetRes = call.Ask<MyLeagueRankGetReq>();
  answer.GlobalRankGetRes = call.Ask<GlobalRankGetReq>();
  answer.NationalRankGetRes = call.Ask<NationalRankGetReq>();
  answer.SuperSevenGetRes = call.Ask<SuperSevenGetReq>();
  answer.NoticeRes = call.Ask(notice);
  answer.MailBoxListGetRes = call.Ask<MailBoxListGetReq>();
  answer.ClubAlarmDataGetRes = call.Ask<ClubAlarmDataGetReq>();
  answer.AchievementInfoGetRes = call.Ask<AchievementInfoGetReq>();
  answer.SuperPassStateGetRes = call.Ask<SuperPassStateGetReq>();
  answer.CostumeGoodsListRes = call.Ask<CostumeGoodsListReq>();
  answer.ConfrontationState = LeaguePhase(call.now);
  answer.IsPowerTutorialView = call.account->Kept<Tutorial>()->HasSeenPowerSwing;

  // Last, so that the lists do not hold its gift: the client adds that to them when it shows it.
  answer.AttendanceCheckRes = call.Ask<AttendanceCheckReq>();
}

SERVE(EnterLobby)

}  // namespace
}  // namespace LocalServer

/*
 * Fills the league page from the user's data and tables, and opens the popups, rankings and match
 * that its buttons lead to. OnShow runs Setting, which calls one method for each group of widgets,
 * and then CharacterSet, which puts up the captain. While the page is shown, updates from the
 * LobbyController refresh just the home stadium or the ranks. Setting is also the action given to
 * the reward event's countdown, so it has to bear being run again. OnHide takes the model down,
 * and the next OnShow sets it anew.
 */
#include "ui/league/LobbyCrestmarkUI.h"

#include "app/common/Emblems.h"
#include "app/common/Flags.h"
#include "app/common/Texts.h"
#include "app/lobby/Entries.h"
#include "app/lobby/LobbyController.h"
#include "core/AudioManager.h"
#include "core/common/Chance.h"
#include "core/common/Countdowns.h"
#include "core/ui/Open.h"
#include "engine/device/Store.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/ProgressBar.h"
#include "engine/widgets/Texture.h"
#include "engine/widgets/TouchArea.h"
#include "match/character/CharacterManager.h"
#include "model/account/UserData.h"
#include "model/account/UserRankingData.h"
#include "model/account/UserRecordData.h"
#include "model/progress/UserRewardBoxesData.h"
#include "model/progress/UserSuperPassData.h"
#include "protocol/league/RankingMessages.h"
#include "tables/ConstantTable.h"
#include "tables/SysMessageTable.h"
#include "tables/TableManager.h"
#include "tables/match/StadiumTables.h"
#include "tables/modes/ClassTables.h"
#include "ui/boxes/RewardEventInfoPopupUI.h"
#include "ui/cards/UIModelView.h"
#include "ui/common/RankingUI.h"
#include "ui/league/BuffItemPopUpUI.h"
#include "ui/league/StadiumInfoPopupUI.h"
#include "ui/pairing/BattleMatchUI.h"
#include "ui/ranking/RankingPopup.h"

namespace {

constexpr char HelpSeenKey[] = "CrestmarkRuleTutorial";
constexpr int SlotOfTheCaptain = -6;
// Negative, so a drag of 100 pixels to positive x turns the figure by -50 degrees about the up
// axis.
constexpr float DegreesPerPixel = -0.5f;
constexpr int RanksWithAMedal = 3;

// Looks the row up by the current home ID on each call, so a change of home shows without anything
// to reset here. Callers dereference the result at once and so rely on the ID having a row.
Row<QuintaroTable::StadiumBasic> HomeStadium() {
  return Tables().stadiumBasicTable.GetDataFromBasicID(UserData::Instance()->HomeBasicStadiumID);
}

}  // namespace

SCREEN(LobbyCrestmarkUI, LobbyBaseUI,
  WIDGETS(modelView, charEvent, stadiumTexture, HomeBuffStadiumLogo, HomeBuffPer, buffObj)
  WIDGETS(classTexture, classNumber, className, trophy, trophyGauge, maxObject, winGold, winTrophy, defeatTrophy)
  WIDGETS(rewardEvent, rewardEventIcon, timeObject, rewardEventRemainTime, rewardEventRemainCount)
  WIDGETS(SuperRankingIcon, GlobalRankIcon, NationIcon, SuperRanking, GlobalRanking, NationRanking, PromotionZone, DemoteZone)
  EVENTS(GoBattleMatch, OnClickBack, OnClickInfo, OnClickClassInfo, OnClickHomeBuff, OnClickBuff, OnClickRewardEvent,
         OnClickCrestmark, OnClickGlobal, OnClickNation))

void LobbyCrestmarkUI::OnCreate() {
  WhileShown(&LobbyController::homeStadiumUpdate, &LobbyCrestmarkUI::HomeBuffSetting);
  // The three rankings share one handler, since RankingSetting redraws all of them from whatever
  // data is there.
  WhileShown(&LobbyController::myLeagueRankUpdate, &LobbyCrestmarkUI::RankingSetting);
  WhileShown(&LobbyController::globalRankUpdate, &LobbyCrestmarkUI::RankingSetting);
  WhileShown(&LobbyController::nationRankUpdate, &LobbyCrestmarkUI::RankingSetting);
  charEvent->dragged.Add({this, &LobbyCrestmarkUI::OnCharacterDrag});
  charEvent->doubleTapped.Add({this, &LobbyCrestmarkUI::OnCharacterDoubleClick});
  modelView->Init(SlotOfTheCaptain);

  Store& store = Store::Current();
  // The help opens by itself only for a user without a recorded game, and only if this device's
  // store does not hold the key. The key is saved before the popup opens, so a later creation of
  // the page returns here.
  if (UserData::Instance()->record->GameCount() > 0 || store.GetInt(HelpSeenKey, 0) != 0) return;
  store.SetInt(HelpSeenKey, 1);
  store.Save();
  OnClickInfo();
}

void LobbyCrestmarkUI::OnShow() {
  Setting();
  CharacterSet();
}

void LobbyCrestmarkUI::OnHide() {
  // Both are tested because the view may hold neither a model nor a stage. The stage is only
  // hidden, and CharacterSet shows it again.
  if (const Ref<SceneObject> model = modelView->GetModelObj()) model->Destroy();
  if (const Ref<SceneObject> stage = modelView->GetModelViewTrans()) stage->Hide();
}

void LobbyCrestmarkUI::Setting() {
  const UserData& user = *UserData::Instance();
  ClassSetting();
  // A class that has been seen here is not celebrated after a later match.
  if (UserData::SaveBestClass.Get() < user.ClassId) UserData::SaveBestClass.Set(user.ClassId);
  RewardEventSetting();
  // Either condition is enough: a class up to the limit in the constants, or an active super pass
  // at any class.
  buffObj->SetActive(user.ClassId <= ConstantTable::Values().Contents_UnlimitHawkEye ||
                     user.superPassData->IsSuperPassApply());
  RankingSetting();
  HomeBuffSetting();
}

void LobbyCrestmarkUI::ClassSetting() {
  const UserData& user = *UserData::Instance();
  const auto row = user.Class();
  classNumber->text = TextOf(row->ClassNumberId);
  className->text = TextOf(row->ClassNameId);
  classTexture->picture = Common::GetClassEmblem(*row);

  const int from = row->ClassOpenTrophy, to = user.NextClassTrophy();
  // The highest class alone is not enough: the trophies must also equal the next goal. Until then
  // the label shows both numbers, even in the last class.
  const bool atTheCap = user.ClassId == user.MaxClassId && user.CurrentTrophy == to;
  maxObject->SetActive(atTheCap);
  trophy->text = atTheCap ? TextOf(SysMessageType::Common_Max)
                          : Format("{0}/{1}", Common::GetNumberFormat(user.CurrentTrophy), to);
  // The bar covers only the current class. From 1000 to 1500 trophies, a user with 1200 gets 200 /
  // 500 = 0.4. The cast comes before the division, which would otherwise cut the fraction off.
  trophyGauge->SetValue(static_cast<float>(user.CurrentTrophy - from) / (to - from));

  winGold->text = Common::GetNumberFormat(row->WinGold);
  winTrophy->text = Format("+{0}", row->WinTrophy);
  // The table's number is negated for display, so 15 is shown as -15.
  defeatTrophy->text = Format("{0}", -row->DefeatTrophy);
}

void LobbyCrestmarkUI::RewardEventSetting() {
  const UserRewardEvent& event = UserData::Instance()->rewardBoxesData->rewardEvent;
  const Ref<Zez::RewardEventData> data = event.GetData();
  rewardEvent->SetActive(bool(data));
  // Stopped before the early returns, so that a countdown from an earlier call does not go on
  // writing to the label when the event is gone or has no time limit.
  proc.Stop();
  if (!data) return;

  rewardEventIcon->Load("Texture/Event/" + data->Resource);
  // A remaining value of 0 is not printed as a number; a text that the event is in progress takes
  // its place.
  rewardEventRemainCount->text =
      data->RemainValue ? TextOf(SysMessageType::Common_Number) + " : " + Common::GetNumberFormat(data->RemainValue)
                        : TextOf(SysMessageType::Event_HotTime_Processing);
  timeObject->SetActive(bool(event.remainTime));
  if (!event.remainTime) return;
  // The countdown is given Setting rather than this method, so its call refreshes the whole page
  // and comes through here again with the event's new state.
  Restart(proc, Common::Co_RemainTime(rewardEventRemainTime, event.remainTime, SysMessageType::Common_RemainTime,
                                      {this, &LobbyCrestmarkUI::Setting}));
}

// A lobby that begins on this page may not have heard of any ranking yet.
void LobbyCrestmarkUI::RankingSetting() {
  const UserData& user = *UserData::Instance();
  const UserRankingData& rankings = *user.rankingInfo;

  const auto league = rankings.MyLeagueRankData;
  // 0 stands for no rank, whether the league's data or the user's own entry in it is absent. A
  // rank above 0 thus proves that league is not null, which the two zone lines below depend on.
  const int leagueRank = league && league->MyRank ? league->MyRank->Rank : 0;
  SuperRanking->Setting(leagueRank);
  PromotionZone->SetActive(leagueRank > 0 && league->PromoteType == Zez::PromoteType::Promote);
  DemoteZone->SetActive(leagueRank > 0 && league->PromoteType == Zez::PromoteType::Demote);
  SuperRankingIcon->picture = Common::GetGradeEmblem();

  const int globalRank = rankings.GetMyGlobalRankData() ? rankings.GlobalRankData->MyRank : 0;
  GlobalRanking->Setting(globalRank);
  // The plain emblem is loaded first, and the call after it can then put the emblem of the rank in
  // its place.
  GlobalRankIcon->Load("Texture/GlobalEmblem/Thu_Emblem_Global0");
  Common::SetGlobalRankEmblem(globalRank, GlobalRankIcon);
  // The icon is switched off for ranks 1 to 3 only. Rank 0, which means none, and rank 4 both
  // leave it on.
  GlobalRankIcon->SetEnabled(globalRank < 1 || globalRank > RanksWithAMedal);

  NationRanking->Setting(rankings.NationRankData ? rankings.NationRankData->MyRank : 0);
  NationIcon->picture = CountriesFlags::LoadFlagTexture(user.Country);
}

void LobbyCrestmarkUI::HomeBuffSetting() {
  stadiumTexture->picture = Common::GetHomeStadiumImage();
  HomeBuffStadiumLogo->picture = Common::GetStadiumIcon(*HomeStadium());
  HomeBuffPer->text = Format("+{0}%", ConstantTable::Values().HomeStadiumBonusRate);
}

void LobbyCrestmarkUI::CharacterSet() {
  // OnHide has hidden the stage, so it must be shown again here. The model is set before the
  // animation is asked for, as the animation goes to that model's character manager.
  modelView->GetModelViewTrans()->Show();
  modelView->ModelSet(UserData::Instance()->GetLobbyMainCharData());
  modelView->GetCharacterManager()->SetLobbyAni("Wait");
}

void LobbyCrestmarkUI::OnCharacterDrag(const Gesture& drag) {
  const Ref<SceneObject> model = modelView->GetModelObj();
  // The turn is added to the rotation the model already has, so successive drags build on each
  // other. Only the sideways part of the drag counts.
  if (model) model->rotation = model->rotation * Quat::About(Vec3::Up, drag.delta.x * DegreesPerPixel);
}

void LobbyCrestmarkUI::OnCharacterDoubleClick(const Gesture&) {
  if (!modelView->GetModelObj()) return;
  const Ref<CharacterManager> captain = modelView->GetCharacterManager();
  // Both parameters are drawn before the motion is requested, so that they are in place when it
  // begins.
  captain->SetParam("IdleType", Common::Rand(0, 2));
  captain->SetParam("StayType", Common::Rand(0, 2));
  captain->SetLobbyAni("ConceptMotion");
}

void LobbyCrestmarkUI::GoBattleMatch() {
  AudioManager::Instance()->PlaySFX("Sound/FX/03_effect_start");
  // The sound has already played by now, even if the check then refuses. Matching starts only once
  // the check has passed.
  if (Common::GamePlayAbleCheck()) Open<BattleMatchUI>()->SetMatching();
}

void LobbyCrestmarkUI::OnClickBack() {
  AudioManager::Instance()->PlayUINormalClk();
  LobbyController::Instance()->Back();
}

// OnCreate calls this as well, to show the help on a first visit.
void LobbyCrestmarkUI::OnClickInfo() { Open({.path = "UI/Prefabs/league/CrestmarkHelpPopupUI"}); }
void LobbyCrestmarkUI::OnClickClassInfo() { Open({.path = "UI/Prefabs/league/LeagueStepInfoPopupUI"}); }
void LobbyCrestmarkUI::OnClickBuff() { Open<BuffItemPopUpUI>(); }

void LobbyCrestmarkUI::OnClickHomeBuff() {
  AudioManager::Instance()->PlayUINormalClk();
  Open<StadiumInfoPopupUI>()->Setting(*HomeStadium());
}

void LobbyCrestmarkUI::OnClickRewardEvent() {
  AudioManager::Instance()->PlayUINormalClk();
  Open<RewardEventInfoPopupUI>();
}

void LobbyCrestmarkUI::OnClickCrestmark() { EnterRankings(E_RANKINGTAP::MYLEAGUE); }
void LobbyCrestmarkUI::OnClickGlobal() { EnterRankings(E_RANKINGTAP::GLOBALRANK); }
void LobbyCrestmarkUI::OnClickNation() { EnterRankings(E_RANKINGTAP::NATIONRANK); }

// Each answer on the way also refreshes the ranks of this page.
void LobbyCrestmarkUI::EnterRankings(E_RANKINGTAP tab) {
  AudioManager::Instance()->PlayUINormalClk();
  // All three ranking buttons share one handle, so a further tap restarts the entry with its own
  // tab instead of adding a second one beside it.
  Restart(rankingClick, Common::Co_EnterRankings(tab));
}

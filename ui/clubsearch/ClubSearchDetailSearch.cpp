/*
 * Turns what the player types or ticks into one club search request and lists the answer. While
 * the detail window is hidden only the plain name field counts, and while it is open only the
 * ticked conditions do. The covers over the search buttons are refreshed on every frame, and
 * sending a request does not repeat their check. The answer closes the window and fills the list
 * inherited from ClubSearchList.
 */
#include "ui/clubsearch/ClubSearchDetailSearch.h"

#include "app/requests/Quintaro2WebClient.h"
#include "core/AudioManager.h"
#include "core/ui/Open.h"
#include "engine/base/Unicode.h"
#include "engine/widgets/InputField.h"
#include "engine/world/Animator.h"
#include "model/account/UserData.h"
#include "protocol/club/ClubMessages.h"
#include "tables/SysMessageTable.h"
#include "ui/clubsearch/ClubCountryUI.h"
#include "ui/clubsearch/ClubJoinConditionUI.h"
#include "ui/clubsearch/ClubNationPopup.h"
#include "ui/clubsearch/ClubTrophyLimitUI.h"

namespace {

// Counts UTF-16 units, not bytes: one Korean syllable is three bytes in UTF-8 but counts as 1,
// which is too short.
bool IsLongEnoughToFind(const InputField& name) { return Unicode::Utf16Length(name.Text()) >= 2; }

}  // namespace

SCREEN(ClubSearchDetailSearch, ClubSearchList,
  WIDGETS(inputName, inputDetailName, detailWindow, checkSlotObj, nation, clubTrophyLimit, joinCondition)
  WIDGETS(searchBtnOff, detailSearchBtnOff, nameHint, checkHint)
  EVENTS(OnClickDetail, OnClickDetailClose, OnClickCheck, OnClickNation, OnClickNotReady, OnClickSearch))

void ClubSearchDetailSearch::InitTap() {
  // OnShow runs all of this, so nothing of an earlier search is left when the page is shown again.
  nation->Setting(UserData::Instance()->Country);
  detailWindow->Hide();
  // Only the name starts ticked. Its field is emptied below, so the detailed search begins as not
  // ready.
  for (size_t i = 0; i < checkSlotObj.size(); ++i) checkSlotObj[i]->SetActive(i == size_t(Slot::Name));
  inputName->SetText("");
  inputDetailName->SetText("");
  clubTrophyLimit->Setting(0);
  joinCondition->Setting(Zez::ClubJoinCondition::Free);
}

void ClubSearchDetailSearch::OnFrame() {
  searchBtnOff->SetActive(!IsLongEnoughToFind(*inputName));
  detailSearchBtnOff->SetActive(!IsReady());
}

bool ClubSearchDetailSearch::IsReady() const {
  // A ticked name must be long enough whatever else is ticked: nation with the name "A" is not
  // ready, nation alone is.
  if (IsTicked(Slot::Name)) return IsLongEnoughToFind(*inputDetailName);
  return std::ranges::any_of(checkSlotObj, [](const Ref<SceneObject>& check) { return check->IsActive(); });
}

void ClubSearchDetailSearch::OnClickDetail() {
  AudioManager::Instance()->PlayUINormalClk();
  detailWindow->Show();
}

void ClubSearchDetailSearch::OnClickDetailClose() {
  AudioManager::Instance()->PlayUINormalClk();
  detailWindow->Hide();
}

void ClubSearchDetailSearch::OnClickCheck(int slot) {
  AudioManager::Instance()->PlayUIConfirmClk();
  // The tick's own active state is the only record of the choice. IsReady and Wanted both read it
  // back.
  checkSlotObj.at(slot)->SetActive(!IsTicked(Slot(slot)));
}

void ClubSearchDetailSearch::OnClickNation() {
  AudioManager::Instance()->PlayUINormalClk();
  Open<ClubNationPopup>()->SetPop({nation, &ClubCountryUI::Setting}, nation->country);
}

void ClubSearchDetailSearch::OnClickNotReady() {
  if (detailWindow->IsActive()) {
    checkHint->Play("CheckAni");
  } else {
    nameHint->Play("ClubNameAni");
  }
}

void ClubSearchDetailSearch::OnClickSearch() {
  AudioManager::Instance()->PlayUINormalClk();
  const auto message = New<ZezGame::ClubListGetReq>();
  if (detailWindow->IsActive()) {
    message->SearchType = Zez::SearchType::SearchDetail;
    message->SearchDetail = Wanted();
  } else {
    message->SearchType = Zez::SearchType::Search;
    message->SearchWord = inputName->Text();
  }
  Quintaro2WebClient::Request(message, true, {this, &ClubSearchDetailSearch::RcvSearch});
}

Ref<Zez::SearchDetail> ClubSearchDetailSearch::Wanted() const {
  const auto wanted = New<Zez::SearchDetail>();
  // Conditions without a tick keep the defaults of a new SearchDetail, even if their widgets show
  // a value.
  if (IsTicked(Slot::Nation)) wanted->Country = nation->country;
  if (IsTicked(Slot::Trophy)) wanted->TrophyLimit = clubTrophyLimit->GetTrophyLimit();
  if (IsTicked(Slot::Join)) wanted->JoinCondition = joinCondition->joinCondition;
  if (IsTicked(Slot::Name)) wanted->Name = inputDetailName->Text();
  return wanted;
}

void ClubSearchDetailSearch::RcvSearch(Ref<ZezGame::ClubListGetRes> answer) {
  detailWindow->Hide();
  // UpdateList only shows or hides this label, so its words are set here.
  emptyText->text = TextOf(SysMessageType::Club_NoClubList);
  UpdateList(answer->ClubList);
}

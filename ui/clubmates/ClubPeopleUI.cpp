#include "ui/clubmates/ClubPeopleUI.h"

#include "app/common/ClubPeople.h"
#include "core/AudioManager.h"
#include "engine/base/Unicode.h"
#include "engine/device/Locale.h"
#include "engine/scene/Template.h"
#include "engine/widgets/Grid.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/ScrollView.h"
#include "model/account/UserData.h"
#include "ui/common/PhotoUI.h"
#include "ui/profile/UserInfoPop.h"

SCREEN(ClubPersonItem, Screen,
  WIDGETS(photoUI, nameLabel)
  OPTIONAL(clubPositionLabel, cpLabel, trophyLabel, lastAccessTimeLabel, ownMarks)
  EVENTS(ListUIClk))
SCREEN(ClubPeopleUI, Screen,
  WIDGETS(sortUpBtn, sortDownBtn, empty, sortOffBtns, scrollView, list, item)
  SETTINGS(columns, sortType, sortUp)
  EVENTS(SortClk, SwitchSortOrder))

void ClubPersonItem::SetItem(const Ref<Zez::ClubMember>& person) {
  data = person;
  photoUI->Setting(data->PhotoUrl, data->Country);
  nameLabel->text = data->Nickname;
  if (clubPositionLabel) clubPositionLabel->text = Common::GetClubPosition(data->ClubPosition);
  if (cpLabel) cpLabel->text = ToText(data->Cp);
  if (trophyLabel) trophyLabel->text = ToText(data->Trophy);
  const std::string lastSeen = Common::GetLastSeen(data->Online, data->LastLoginTime);
  if (lastAccessTimeLabel && !lastSeen.empty()) lastAccessTimeLabel->text = lastSeen;
  for (const auto& mark : ownMarks) mark->SetActive(IsOwn());
}

bool ClubPersonItem::IsOwn() const { return data->Suid == UserData::Instance()->Suid; }

void ClubPersonItem::ListUIClk() {
  constexpr float SecondsBefore = 1;
  AudioManager::Instance()->PlayUINormalClk();
  Start(UserInfoPop::Co_RequestUserInfo(data->Suid, SecondsBefore));
}

void ClubPeopleUI::SortClk(MEMBERSORT sort) {
  AudioManager::Instance()->PlayUINormalClk();
  sortType = sort;
  SortList();
  scrollView->ResetPosition();
}

void ClubPeopleUI::SwitchSortOrder() {
  AudioManager::Instance()->PlayUINormalClk();
  sortUp = !sortUp;
  SortList();
  scrollView->ResetPosition();
}

// Upward begins with the newest member, and with who was here last.
int ClubPeopleUI::Compare(const Zez::ClubMember& a, const Zez::ClubMember& b) const {
  const auto order = [](const auto& left, const auto& right) { return int(left > right) - int(left < right); };
  switch (sortType) {
    case MEMBERSORT::POSITION: return order(b.ClubPosition, a.ClubPosition);
    case MEMBERSORT::NICKNAME: return Unicode::Compare(a.Nickname, b.Nickname, Locale::Current().language);
    case MEMBERSORT::CP: return order(a.Cp, b.Cp);
    case MEMBERSORT::LASTLOGIN: return order(a.LastLoginTime, b.LastLoginTime);
    case MEMBERSORT::TROPHY: return order(a.Trophy, b.Trophy);
  }
  return 0;
}

void ClubPeopleUI::ShowOrder() {
  for (int i = 0; i < std::ssize(sortOffBtns); ++i) sortOffBtns[i]->SetActive(columns.at(i) != sortType);
  sortUpBtn->SetActive(sortUp);
  sortDownBtn->SetActive(!sortUp);
}

void ClubPeopleUI::SortList() {
  ShowOrder();
  memberInfoList.Sort(
      [this](const auto& a, const auto& b) { return (sortUp ? Compare(*a, *b) : Compare(*b, *a)) < 0; });
  SetScrollItems();
}

void ClubPeopleUI::SetScrollItems() {
  for (const auto& row : std::exchange(rows, {})) row->object->DestroyNow();
  for (const auto& person : memberInfoList) {
    rows.push_back(Make<ClubPersonItem>(item, list->object));
    rows.back()->SetItem(person);
  }
  list->Reposition();
  scrollView->SetDragAmount(scrollView->DragAmount());  // The list may have become too short for where it stood.
  empty->SetActive(memberInfoList.empty());
}

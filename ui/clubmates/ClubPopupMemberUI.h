// The club's members, and what the player may do with each.
#pragma once

#include "ui/clubmates/ClubPeopleUI.h"

namespace Zez {
struct ClubInfo;
}

namespace ZezGame {
struct ClubLeaveRes;
struct ClubMemberChangePositionReq;
struct ClubMemberChangePositionRes;
struct ClubMemberRemoveReq;
struct ClubMemberRemoveRes;
}  // namespace ZezGame

class ClubPopupMemberUI : public ClubPeopleUI {
 public:
  void UpdateList(const List<Ref<Zez::ClubMember>>& members);

  // Each asks the player first.
  void ChangePosition(const Ref<Zez::ClubMember>& member, Zez::ClubPositionType next);
  void RemoveMember(const Ref<Zez::ClubMember>& member);
  void LeaveClub();

 private:
  void Fill(Layout& layout) override;

  void OnClickCpInfo();
  void RequestPosition(const Zez::ClubMember& member, Zez::ClubPositionType next);
  void RcvPosition(Ref<ZezGame::ClubMemberChangePositionReq> request, Ref<ZezGame::ClubMemberChangePositionRes> answer);
  void RcvRemove(Ref<ZezGame::ClubMemberRemoveReq> request, Ref<ZezGame::ClubMemberRemoveRes> answer);
  void RcvLeave(Ref<ZezGame::ClubLeaveRes> answer);
  void UpdateMember(int64_t suid, Zez::ClubPositionType position);
  Zez::ClubInfo& Club() const;  // The window's.
};

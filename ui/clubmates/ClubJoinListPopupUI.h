// Those who ask to join the club.
#pragma once

#include "engine/scene/Held.h"
#include "ui/clubmates/ClubPeopleUI.h"

namespace ZezGame {
struct ClubApplicantApprovalReq;
struct ClubApplicantApprovalRes;
}  // namespace ZezGame

class ClubJoinPlayerListItem : public ClubPersonItem {
 private:
  void Fill(Layout& layout) override;
  void ListUIClk() override;

  void OnClickAccept();
  void OnClickRefuse() { Decide(false); }
  void Decide(bool approval);
};

class ClubJoinListPopupUI : public ClubPeopleUI {
 public:
  // The callback hears of each who has been let in.
  void UpdateList(const List<Ref<Zez::ClubApplicant>>& applicants, Action<> addMember);
  void SendApproval(int64_t suid, bool approval);

 private:
  void Fill(Layout& layout) override;
  void OnDestroy() override;

  void RcvApproval(Ref<ZezGame::ClubApplicantApprovalReq> request, Ref<ZezGame::ClubApplicantApprovalRes> answer);

  Held<> addMember{this};
};

// Any club in detail, and the way into it.
#pragma once

#include "engine/scene/Screen.h"

class Button;
class Label;
class Texture;

namespace Zez {
struct ClubInfo;
}

class ClubDetailPopupUI : public Screen {
 public:
  // Fetches the club and opens it, unless one is open. Rankings leave out the button to join.
  static void RequestClubInfo(int64_t clubSeq, bool btnMake);

  void SetClubInfo(const Zez::ClubInfo& club, bool canBeJoined);

 private:
  void Fill(Layout& layout) override;

  void SetJoinButton();
  void OnClickJoin();
  void RcvRequestJoin();
  void EnterClub();

  Ref<Texture> gradeEmblem, gradeFlag;
  Ref<Label> clubNameLabel, clubGradeNameLabel, clubRankLabel, clubMasterNameLabel, clubTrophyLimitLabel, clubCPLabel;
  Ref<Label> clubMemberCountLabel, clubIntroduceLabel;
  Ref<SceneObject> clubApprovalJoin, clubFreeJoin, clubAlreadyRequested, btnMake;
  Ref<Button> clubJoinBtn;

  Ref<Zez::ClubInfo> info;
};

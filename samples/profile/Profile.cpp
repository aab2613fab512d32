// A manager's profile, and what changes it.
#include "core/ui/Open.h"
#include "core/widgets/CustomToggleTap.h"
#include "engine/scene/Sample.h"
#include "model/account/UserData.h"
#include "model/account/UserRecordData.h"
#include "samples/Stage.h"
#include "ui/profile/ChangeLogoPop.h"
#include "ui/profile/UserEmoticonPopupUI.h"
#include "ui/profile/UserInfoPop.h"
#include "ui/profile/UserNationPop.h"
#include "ui/profile/UserPicturePop.h"

namespace {

// The values go to SetTap as indexes, so their order must be that of the popup's tabs.
enum class Tab { Team, Record, Emoticons };

void OpenOwnProfile(Tab tab) {
  Stage::StartInLobby();
  // A reference to the record the client holds, so the popup opened below finds these numbers
  // without asking a server.
  Zez::UserRecord& record = *UserData::Instance()->record->Data;
  // Replaces the whole record: fields not named here fall back to their defaults, and nothing of
  // the account's own results remains.
  record = {.Win = 128,
            .Draw = 14,
            .Lose = 63,
            .ContinuousWinBest = 11,
            .Score = 942,
            .Homerun = 217,
            .StrikeOut = 388,
            .BestGlobalRank = 74};
  // Must follow the assignment above, which would wipe these ranks again.
  record.BestSuperRank.Set(Zez::LeagueGrade::Bronze1, 2);
  record.BestSuperRank.Set(Zez::LeagueGrade::Silver1, 1);
  record.BestSuperRank.Set(Zez::LeagueGrade::Gold1, 17);
  const auto profile = Open<UserInfoPop>();
  profile->SetMyInfoPop();
  // Chosen last, once the popup has been set up as the player's own.
  profile->tap->SetTap(int(tab));
}

}  // namespace

SAMPLE(UserInfoPop) { OpenOwnProfile(Tab::Team); }
SAMPLE(ProfileRecord) { OpenOwnProfile(Tab::Record); }
SAMPLE(ProfileEmoticons) { OpenOwnProfile(Tab::Emoticons); }

// A rival of the computer's.
SAMPLE(OtherProfile) {
  Stage::StartInLobby();
  // Only an id is given, and no popup is opened here; that is left to the request.
  UserInfoPop::RequestUserInfo(42);
}

SAMPLE(UserPicturePop) {
  Stage::StartInLobby();
  Open<UserPicturePop>()->SetPop();
}

SAMPLE(UserNationPop) {
  Stage::StartInLobby();
  UserNationPop::CreateNationChangePop();
}

SAMPLE(ChangeLogoPop) {
  Stage::StartInLobby();
  Open<ChangeLogoPop>();
}

SAMPLE(UserEmoticonPopupUI) {
  Stage::StartInLobby();
  Open<UserEmoticonPopupUI>()->Setting(3);
}

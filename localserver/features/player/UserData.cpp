// The whole account, as the title loads it. The first load makes it.
#include "localserver/battle/Matches.h"
#include "localserver/features/club/ClubLife.h"
#include "localserver/features/league/LeagueStanding.h"
#include "localserver/features/player/FirstSteps.h"
#include "localserver/features/player/LineUp.h"
#include "localserver/features/player/Profile.h"
#include "localserver/rules/Belongings.h"
#include "localserver/rules/Content.h"
#include "protocol/player/UserDataMessages.h"

namespace LocalServer {
namespace {

void TellProfile(Account& account, UserDataLoadRes& answer) {
  const auto profile = account.Kept<Profile>();
  answer.Nickname = profile->Nickname;
  answer.NicknameChangeCount = profile->NicknameChanges;
  answer.CountryCode = profile->Country;
  answer.CountryChangeCount = profile->CountryChanges;
  answer.CurrentPhoto = profile->Photo;
  answer.CurrentUniformId = profile->UniformId;
  answer.CurrentUniformLogoId = profile->LogoId;
  answer.StadiumBasicId = profile->StadiumId;
  answer.EquippedEmoticonIds = profile->Emoticons;
}

void TellBelongings(Account& account, UserDataLoadRes& answer) {
  const auto locker = account.Kept<Locker>();
  const auto storage = account.Kept<Storage>();
  answer.Clover = account.Wallet->Clover;
  answer.Team = TeamOf(account);
  // The locker keeps bare ids, so a Uniform record is made for each one on its way into the
  // answer.
  for (const int32_t id : locker->Uniforms) answer.Uniforms.Add(New<Uniform>(id));
  answer.Costumes = List<int32_t>::From(locker->Costumes);
  answer.EmoticonIds = locker->Emoticons;
  answer.ShiftIds = ShiftEntries(locker->Shifts);
  // The shifts in use come from LineUp and the owned ones from Locker; both go through
  // ShiftEntries, so the client gets them in one form.
  answer.EquippedShiftIds = ShiftEntries(account.Kept<LineUp>()->Shifts);
  answer.Items = List<Ref<Item>>::From(storage->Stacks);
  answer.HonorPoint = storage->HonorPoints;
}

void TellCareer(Account& account, UserDataLoadRes& answer) {
  const auto career = account.Kept<Career>();
  const auto standing = account.Kept<LeagueStanding>();
  answer.ClassId = answer.BestClassId = career->Class;  // Nobody drops out of a class.
  answer.MaxClassId = Content<LeagueRules>().TopClassId;
  answer.LeagueGrade = career->Grade;
  answer.Trophy = standing->CappedTrophies();
  answer.TrophyNoLimit = standing->Trophies;
  answer.Record = standing->Record;
  answer.EasyBotTrophy = Content<LeagueRules>().EasyBelowTrophies;
  answer.StadiumRewards = StadiumRewardsOf(account);
}

void TellClubOf(Call& call, UserDataLoadRes& answer) {
  // This comes before ClubOf so that the lookup works on what it leaves behind.
  EnterClubs(call);
  const Ref<Club> club = ClubOf(call);
  // Without a club the three fields below keep the values that the answer was made with.
  if (!club) return;
  answer.Club = SummaryOf(call, *club);
  answer.ClubAttend = MayCheckIn(call, *club);
  // Needs the club to list this account's Suid, since the member found is read straight away.
  answer.ClubPosition = club->Find(call.account->Suid)->Position;
}

// BeginOnce, the claim of the nickname and the catch-up with matches run before the answer is
// filled, because the Tell functions copy what the account holds at that moment. Called earlier,
// they could report the account as it was before those steps.
void LoadUserData(Call& call, const UserDataLoadReq&, UserDataLoadRes& answer) {
  BeginOnce(call);
  // It may have been claimed when only A to Z had a case. Who now has a namesake keeps the name all the same.
  if (const auto profile = call.account->Kept<Profile>(); profile->HasTeam())
    (void)ClaimNickname(call, profile->Nickname);
  CatchUpWithMatches(call);
  TellProfile(*call.account, answer);
  TellBelongings(*call.account, answer);
  TellCareer(*call.account, answer);
  TellClubOf(call, answer);
  // The unary plus gives the enum's number, which is what the answer carries.
  answer.TutorialStep = +call.account->Kept<Tutorial>()->Step;
}

SERVE(LoadUserData)

}  // namespace
}  // namespace LocalServer

/*
 * Keeps the clubs, those that players found and those of the computer, and moves players and
 * rivals between them. A computer's club is computed from its number each time it is looked at,
 * until KeepClub stores it in the archive because something is to change; from then on the stored
 * one counts. Who belongs where is held twice, in the club's Mates and in the account's Membership
 * or, for rivals, MovedRivals, so AddMate, LeaveClub and DissolveClub change both sides. Requests
 * enter through the OwnClub overloads, which refuse before anything is changed.
 */
#include "localserver/features/club/Club.h"

#include <numeric>

#include "engine/base/Unicode.h"
#include "localserver/features/club/ClubLeague.h"
#include "localserver/features/club/ClubLife.h"
#include "localserver/features/club/CoopEvent.h"
#include "localserver/features/league/Standings.h"
#include "localserver/rules/Content.h"
#include "localserver/rules/Texts.h"
#include "tables/SysMessageType.h"

namespace LocalServer {
namespace {

using enum SysMessageType;

constexpr int TrophyStep = 100;
constexpr char ClubNames[] = "club";

// The rivals in the order of their strength, but for a little luck, and who is in which of the computer's clubs.
struct ClubsOfRivals {
  ClubsOfRivals() {
    const ClubRules& rules = Content<ClubRules>();
    std::vector<int64_t> rivals = AllRivals();
    // The dice are seeded by the suid, so a rival has the same strength at every comparison, as
    // sorting needs, and lands in the same club after each start.
    const auto strength = [](int64_t suid) { return suid + Dice::For("RivalsClub", suid).Between(0, Spread); };
    std::ranges::sort(rivals, {}, strength);
    const double perClub = double(RivalCount) / RivalClubCount;
    for (int number = 1; number <= RivalClubCount; ++number) {
      // Clubs begin at even distances: with 1000 rivals and 40 clubs, perClub is 25 and club 3
      // begins at index 50. MostMates must not exceed perClub, or neighbours would share rivals
      // and the last club would run past the end. Rivals in the gaps stay without a club.
      const auto first = rivals.begin() + std::lround((number - 1) * perClub);
      const int size = Dice::For("ClubSize", number).Between(rules.LeastMates, rules.MostMates);
      mates.emplace_back(first, first + size);
      for (const int64_t suid : mates.back()) clubOf[suid] = number;
    }
  }

  static constexpr int Spread = 60;

  std::vector<std::vector<int64_t>> mates;
  // Indexed by suid, which begins at 1; 0 means without a club.
  std::array<int, RivalCount + 1> clubOf{};
};

// Built at the first use and then fixed, so the content must be loaded by then.
const ClubsOfRivals& TheirClubs() {
  static const ClubsOfRivals clubs;
  return clubs;
}

// Those who are not where they began; 0 is without a club.
struct MovedRivals {
  // Overrides ClubsOfRivals: whoever has an entry here is no longer counted in the club they began
  // in.
  static constexpr char KeptAs[] = "MovedRivals";

  Map<int64_t, int64_t> Clubs;
  FIELDS(Clubs)
};

bool IsOfTheComputer(int64_t seq) { return seq >= 1 && seq <= RivalClubCount; }

ClubPositionType FirstPositionOf(int place) {
  if (place == 0) return ClubPositionType::Master;
  return place == 1 ? ClubPositionType::Manager : place <= 3 ? ClubPositionType::Ace : ClubPositionType::Member;
}

// As it is before any player has joined it.
Ref<Club> MakeComputerClub(Call& call, int64_t seq) {
  // The result is not stored, so changes to it are lost; KeepClub makes one that lasts. The number
  // must be one of the computer's, as it indexes the mates.
  const List<int32_t>& introductions = Content<ClubRules>().IntroductionMessageIds;
  const auto language = call.account ? call.account->Kept<SpokenLanguage>()->Language : Language::English;
  const auto club = New<Club>();
  club->Seq = seq;
  club->Name = RivalClubName(seq);
  club->Introduce = TextIn(language, introductions[seq % introductions.Count()]);
  Dice dice = Dice::For("Club", seq);
  const auto grades = Tables().clubGradeTable.All();
  // Low numbers get the high grades. With 12 grades and 100 clubs, club 1 gets index 10 (9.9
  // rounded) and club 100 index 0. The last grade is left out, so grade + 1 exists.
  const int grade = std::lround((grades.Count() - 2) * double(RivalClubCount - seq) / RivalClubCount);
  const int32_t least = grades[grade]->ClubCp, next = grades[grade + 1]->ClubCp;
  // Stays below the next grade's threshold, so that GradeId finds the grade chosen here.
  club->Cp = dice.Between(least, next - 1);
  club->ExtendId = grades[grade]->ClubExtendId;
  const auto& mates = TheirClubs().mates[seq - 1];
  const auto moved = call.server.accounts.Kept<MovedRivals>();
  for (const int64_t suid : mates) {
    // Rolled also for those who have moved away. Otherwise one departure would change the points
    // of all who follow, and the join condition below.
    const int32_t points = dice.Between(20, 400);
    if (moved->Clubs.Contains(suid)) continue;
    // The position follows from those present: if the first rival has left, the next one becomes
    // master.
    club->Mates.Add(
        New<ClubMate>(ClubMate{.Suid = suid, .Position = FirstPositionOf(club->Mates.Count()), .Cp = points}));
  }
  club->Country = RivalsCountry(mates.front());
  // Half the trophies of the mate with the highest suid, rounded down to a whole step: 1370 gives
  // 685, then 600.
  club->TrophyLimit = RivalsTrophies(std::ranges::max(mates)) / 2 / TrophyStep * TrophyStep;
  club->JoinCondition = dice.Happens(0.5) ? ClubJoinCondition::Free : ClubJoinCondition::Approval;
  BeginLife(*club, Period::At(Cycle::Week, call.now).Start());
  return club;
}

// Changes only the member's side; the club's Mates are the caller's business. A suid without an
// account is passed over.
void SetClubOf(Call& call, int64_t suid, int64_t seq) {
  if (IsRival(suid)) {
    call.server.accounts.Kept<MovedRivals>()->Clubs.Set(suid, seq);
  } else if (const Ref<Account> account = call.server.accounts.BySuid(suid)) {
    account->Kept<Membership>()->Club = seq;
  }
}

// To be used before changing a club that may still be a computed one. A number that is not in the
// archive must be one of the computer's.
Ref<Club> KeepClub(Call& call, int64_t seq) {
  Archive& archive = *call.server.archive;
  if (const auto kept = archive.Find<Club>(seq)) return kept;
  const auto club = archive.Make<Club>(seq);
  *club = *MakeComputerClub(call, seq);
  LiveOn(call, *club);
  return club;
}

void TellOf(Call& call, Club& club, SysMessageType message, int64_t suid) {
  club.Tell(message, {FaceOf(call, suid).Nickname}, call.now);
}

// All that they have earned here, also in weeks that they have not looked back on.
void PayOff(Call& call, const Club& club, ClubMate& mate) {
  // The weekly box comes before the test for rivals, so it is handled for every mate; the league
  // and coop rewards are for accounts only.
  MailWeeksBox(call, mate);
  if (IsRival(mate.Suid)) return;
  Call theirs = call.For(call.server.accounts.BySuid(mate.Suid));
  PayLeagueRank(theirs);
  PayOffCoop(theirs, club);
}

// The account's side of an end. The farewell is for who has not ended it themselves.
void PutOut(Call& call, const ClubMate& mate, Result farewell) {
  // Runs after PayOff, which still needs the member in the club.
  SetClubOf(call, mate.Suid, 0);
  if (IsRival(mate.Suid)) return;
  const auto membership = call.server.accounts.BySuid(mate.Suid)->Kept<Membership>();
  membership->Farewell = farewell;
  // The wait before the next club applies after every end, whether they left, were removed or lost
  // the club.
  membership->MayJoinFrom = call.now + TimeSpan::FromMinutes(Content<ClubRules>().MinutesBetweenClubs);
}

// A block with an end does not count, only one until DateTime::Max.
bool IsBlockedForGood(Call& call, int64_t suid) {
  return !IsRival(suid) && call.server.accounts.BySuid(suid)->BlockedUntil == DateTime::Max();
}

void NameNewMaster(Call& call, Club& club) {
  const auto next = std::ranges::min_element(club.Mates, {}, [&](const Ref<ClubMate>& mate) {
    // The least tuple wins, and false is less than true: first those not blocked for good, then
    // players before rivals, then the higher position, then the most points. A player who is a
    // plain member with 10 points thus goes before a rival who is manager with 300. There must be
    // at least one mate.
    return std::tuple(IsBlockedForGood(call, mate->Suid), IsRival(mate->Suid), +mate->Position, -mate->Cp);
  });
  (*next)->Position = ClubPositionType::Master;
  TellOf(call, club, Club_NewsType5, (*next)->Suid);
}

// Looking through the archive is enough, since ApplyTo stores a club before it adds an
// application.
void WithdrawApplications(Call& call, int64_t suid) {
  for (const int64_t seq : call.server.archive->Ids<Club>()) {
    call.server.archive->Find<Club>(seq)->Applications.RemoveIf(
        [suid](const ClubApplication& sent) { return sent.Suid == suid; });
  }
}

void AddMate(Call& call, Club& club, int64_t suid, ClubPositionType position) {
  WithdrawApplications(call, suid);
  // Only a stored club has to be left. A rival from a computed one just gets an entry in
  // MovedRivals, which keeps them out when that club is made again.
  const auto before = call.server.archive->Find<Club>(ClubNumberOf(call, suid));
  if (before) LeaveClub(call, *before, suid);
  club.Mates.Add(New<ClubMate>(ClubMate{.Suid = suid,
                                        .Position = position,
                                        .Joined = call.now,
                                        .SeenGrade = club.GradeId(),
                                        .SeenStep = StepOf(club).Id}));
  // Must follow LeaveClub, which sets the membership to 0.
  SetClubOf(call, suid, club.Seq);
}

}  // namespace

Ref<ClubMate> Club::Find(int64_t suid) const {
  for (const Ref<ClubMate>& mate : Mates) {
    if (mate->Suid == suid) return mate;
  }
  return nullptr;
}

// Every club with mates must have a master: the result of the search is used without a check.
Ref<ClubMate> Club::Master() const {
  return *std::ranges::find(Mates, ClubPositionType::Master, [](const auto& mate) { return mate->Position; });
}

int Club::CountOf(ClubPositionType position) const {
  return std::ranges::count(Mates, position, [](const auto& mate) { return mate->Position; });
}

bool Club::HasApplied(int64_t suid) const {
  return std::ranges::any_of(Applications, [suid](const ClubApplication& sent) { return sent.Suid == suid; });
}

int32_t Club::GradeId() const {
  int32_t grade = 1;
  for (const auto& row : Tables().clubGradeTable.All()) {
    // The last row that is reached wins, so the table must be in rising order. Below every
    // threshold it is grade 1.
    if (row->ClubCp <= Cp) grade = row->ClubGradeId;
  }
  return grade;
}

Row<QuintaroTable::ClubExtend> Club::Size() const {
  return Tables().clubExtendTable.First(&QuintaroTable::ClubExtend::ClubExtendId, ExtendId);
}

void Club::Earn(ClubMate& mate, int32_t points, DateTime now) {
  const int32_t before = GradeId();
  mate.Cp += points;
  Cp += points;
  // One piece of news for a rise, even over several grades: from 2 to 4 it names just 4.
  if (GradeId() > before) Tell(Club_NewsType9, {ToText(GradeId())}, now);
}

void Club::Tell(SysMessageType message, List<Text> params, DateTime now) {
  News.Add({int32_t(message), std::move(params), now});
  // One comes in and at most one goes out, the oldest, so the news never outgrow the limit by
  // this.
  if (News.Count() > Content<ClubRules>().NewsKept) News.RemoveAt(0);
}

// Null for a club that is gone or never was. A computer's club that is not stored comes as a fresh
// copy, so changing it takes KeepClub.
Ref<Club> FindClub(Call& call, int64_t seq) {
  const auto kept = call.server.archive->Find<Club>(seq);
  if (!kept) return IsOfTheComputer(seq) ? MakeComputerClub(call, seq) : nullptr;
  if (kept->IsGone) return nullptr;
  LiveOn(call, *kept);
  return kept;
}

Ref<Club> ClubOf(Call& call) {
  const int64_t seq = call.account->Kept<Membership>()->Club;
  return seq ? FindClub(call, seq) : nullptr;
}

Ref<Club> OwnClub(Call& call) {
  // Whoever was put out hears the reason first, not merely that there is no club.
  TellFarewell(call);
  if (const Ref<Club> club = ClubOf(call)) return club;
  Refuse(Result::ClubNotExists);
}

Ref<Club> OwnClub(Call& call, int64_t seq) {
  const Ref<Club> club = OwnClub(call);
  // The request names a club that is not the player's own.
  if (club->Seq != seq) Refuse(Result::ClubInsufficientAuthority);
  return club;
}

Ref<Club> OwnClub(Call& call, ClubPositionType least) {
  const Ref<Club> club = OwnClub(call);
  // A greater value is a lower position, so this refuses all who stand below the least one.
  if (club->Find(call.account->Suid)->Position > least) Refuse(Result::ClubInsufficientAuthority);
  return club;
}

Ref<Club> OwnClub(Call& call, ClubRight right) {
  const Ref<Club> club = OwnClub(call);
  if (!MayIn(*club, call.account->Suid, right)) Refuse(Result::ClubInsufficientAuthority);
  return club;
}

// The right is a pointer to a column of the position table, read from the row of the mate's
// position. The suid must be among the mates.
bool MayIn(const Club& club, int64_t suid, ClubRight right) {
  const int8_t position = +club.Find(suid)->Position;
  return (*Tables().clubPositionTable.First(&QuintaroTable::ClubPosition::PositionType, position)).*right;
}

void TellFarewell(Call& call) {
  // The farewell is not cleared here, so it is repeated until EnterClubs resets it.
  const Result farewell = call.account->Kept<Membership>()->Farewell;
  if (farewell != Result::OK) Refuse(farewell);
}

std::vector<int64_t> AllClubs(Call& call) {
  std::vector<int64_t> all(RivalClubCount);
  std::iota(all.begin(), all.end(), 1);
  for (const int64_t seq : call.server.archive->Ids<Club>()) {
    if (!IsOfTheComputer(seq)) all.push_back(seq);
    // Only the computer's clubs are ever marked as gone; those of players are deleted and have no
    // id left.
    if (call.server.archive->Find<Club>(seq)->IsGone) std::erase(all, seq);
  }
  return all;
}

Ref<Club> FoundClub(Call& call, const std::string& name) {
  Archive& archive = *call.server.archive;
  // Numbers begin after the computer's, so IsOfTheComputer can tell the two sorts apart. The
  // number is set before naming and adding the founder, as both record it.
  const int64_t seq = archive.NewId<Club>(RivalClubCount + 1);
  const auto club = archive.Make<Club>(seq);
  club->Seq = seq;
  club->Founded = call.now;
  NameClub(call, *club, name);
  BeginLife(*club, call.now);
  AddMate(call, *club, call.account->Suid, ClubPositionType::Master);
  TellOf(call, *club, Club_NewsType1, call.account->Suid);
  return club;
}

void NameClub(Call& call, Club& club, const std::string& name) {
  // Names are compared without regard to case, so "Lions" and "LIONS" are the same. A refused name
  // leaves the old one in place.
  if (!call.server.archive->names.Claim(ClubNames, Unicode::FoldCase(name), club.Seq))
    Refuse(Result::ClubNameDuplicate);
  club.Name = name;
}

// Joining twice changes nothing and makes no news. Room, trophies and the join condition are not
// looked at here; the caller decides those.
Ref<Club> JoinClub(Call& call, int64_t seq, int64_t suid) {
  const Ref<Club> club = KeepClub(call, seq);
  if (club->Find(suid)) return club;
  AddMate(call, *club, suid, ClubPositionType::Member);
  TellOf(call, *club, Club_NewsType2, suid);
  return club;
}

Ref<Club> ApplyTo(Call& call, int64_t seq, int64_t suid) {
  const Ref<Club> club = KeepClub(call, seq);
  if (!club->HasApplied(suid)) club->Applications.Add({suid, call.now});
  return club;
}

void LeaveClub(Call& call, Club& club, int64_t suid, bool isRemoved) {
  const Ref<ClubMate> leaving = club.Find(suid);
  // The last mate takes the club along. Here isRemoved has no effect, as DissolveClub picks the
  // farewell itself.
  if (club.Mates.Count() == 1) return DissolveClub(call, club);
  // Rewards are paid while the mate still belongs to the club. A new master is named only after
  // the removal, so that the one leaving cannot be chosen.
  PayOff(call, club, *leaving);
  LeaveCoopEvent(call, club, suid);
  club.Mates.Remove(leaving);
  TellOf(call, club, isRemoved ? Club_NewsType4 : Club_NewsType3, suid);
  if (leaving->Position == ClubPositionType::Master) NameNewMaster(call, club);
  PutOut(call, *leaving, isRemoved ? Result::ClubMemberBanished : Result::OK);
}

void ReplaceLostMaster(Call& call, Club& club) {
  // With a single mate there is nobody to hand over to. Otherwise the old master steps down first,
  // so that there are never two.
  if (club.Mates.Count() == 1 || !IsBlockedForGood(call, club.Master()->Suid)) return;
  club.Master()->Position = ClubPositionType::Member;
  NameNewMaster(call, club);
}

void DissolveClub(Call& call, Club& club) {
  const int64_t seq = club.Seq;
  for (const Ref<ClubMate>& mate : club.Mates) {
    PayOff(call, club, *mate);
    // Whoever dissolves the club needs no farewell; the others are told that it no longer exists.
    PutOut(call, *mate, mate->Suid == call.account->Suid ? Result::OK : Result::ClubNotExists);
  }
  call.server.archive->boards.RemoveEverywhere(seq);
  call.server.archive->names.Release(ClubNames, seq);
  if (IsOfTheComputer(seq)) {
    // The mark has to stay in the archive: without an entry, FindClub would compute the club anew
    // and bring it back.
    club.IsGone = true;
    club.Mates.Clear();
    club.Applications.Clear();
  } else {
    call.server.archive->Delete<Club>(seq);
  }
}

void ForgetInClubs(Call& call) {
  const int64_t suid = call.account->Suid;
  WithdrawApplications(call, suid);
  // The name is read before leaving, and the news are searched after it, because LeaveClub itself
  // adds a piece of news with that name.
  const Text name = FaceOf(call, suid).Nickname;
  if (const Ref<Club> own = ClubOf(call)) LeaveClub(call, *own, suid);
  for (const int64_t seq : call.server.archive->Ids<Club>()) {
    const auto club = call.server.archive->Find<Club>(seq);
    club->Posts.RemoveIf([suid](const ClubPost& post) { return post.Suid == suid; });
    club->News.RemoveIf([&](const ClubEvent& event) { return event.Params.Contains(name); });
  }
}

void EnterClubs(Call& call) {
  call.account->Kept<Membership>()->Farewell = Result::OK;
  const int64_t suid = call.account->Suid;
  for (const int64_t seq : call.server.archive->Ids<Club>()) {
    // Asked again for each club, since JoinClub may have succeeded in an earlier turn. From then
    // on the player has a club and the rest are skipped.
    const Ref<Club> club = ClubNumberOf(call, suid) ? nullptr : FindClub(call, seq);
    // Only a rival as master accepts by itself; where a player leads, the application goes on
    // waiting.
    if (club && club->HasApplied(suid) && IsRival(club->Master()->Suid) && !club->IsFull()) JoinClub(call, seq, suid);
  }
}

std::vector<int64_t> RivalsWithoutClub(Call& call) {
  const auto moved = call.server.accounts.Kept<MovedRivals>();
  std::vector<int64_t> free = AllRivals();
  std::erase_if(free, [&](int64_t suid) {
    // The entry of a moved rival comes first, and its 0 means that they left a club and are free.
    return moved->Clubs.Contains(suid) ? moved->Clubs[suid] != 0 : TheirClubs().clubOf[suid] != 0;
  });
  return free;
}

int64_t ClubNumberOf(Call& call, int64_t suid) {
  if (!IsRival(suid)) {
    const Ref<Account> account = call.server.accounts.BySuid(suid);
    return account ? account->Kept<Membership>()->Club : 0;
  }
  const auto moved = call.server.accounts.Kept<MovedRivals>();
  return moved->Clubs.Contains(suid) ? moved->Clubs[suid] : TheirClubs().clubOf[suid];
}

Text ClubNameOf(Call& call, int64_t suid) {
  const int64_t seq = ClubNumberOf(call, suid);
  if (!seq) return {};
  // A stored club may have been renamed; the others still bear the name that goes with their
  // number.
  const auto kept = call.server.archive->Find<Club>(seq);
  return kept ? kept->Name : Text(RivalClubName(seq));
}

std::vector<Placing> ClubRanking(Call& call, const Race& race, DateTime end) {
  const auto moved = call.server.accounts.Kept<MovedRivals>();
  std::vector<Placing> all;
  for (const int64_t seq : AllClubs(call)) {
    // The board holds what the players have earned. Rivals are not on it, so their points are
    // computed and added, while add counts a player as 0 to avoid counting them twice.
    Placing club{seq, int32_t(call.server.archive->boards.ScoreOf(race.PlayersBoard(), seq).value_or(0))};
    const auto add = [&](int64_t suid) { club.points += IsRival(suid) ? race.PointsOf(suid, call.now) : 0; };
    if (const auto kept = call.server.archive->Find<Club>(seq)) {
      for (const Ref<ClubMate>& mate : kept->Mates) {
        // Who joined at the end or later does not count for this race.
        if (mate->Joined < end) add(mate->Suid);
      }
    } else {
      for (const int64_t suid : TheirClubs().mates[seq - 1]) {
        if (!moved->Clubs.Contains(suid)) add(suid);
      }
    }
    all.push_back(club);
  }
  std::ranges::stable_sort(all, std::greater(), &Placing::points);
  // Ranks are never shared: 500, 500 and 300 points give 1, 2 and 3. The stable sort leaves equal
  // clubs in the order of AllClubs.
  for (int rank = 0; Placing & placing : all) placing.rank = ++rank;
  return all;
}

}  // namespace LocalServer

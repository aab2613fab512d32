#include "localserver/features/club/Club.h"

#include <numeric>

#include "localserver/features/league/LeagueStanding.h"
#include "localserver/features/player/Profile.h"
#include "localserver/rules/Content.h"
#include "protocol/club/ClubRecords.h"
#include "tables/SysMessageType.h"
#include "tables/modes/ClubTables.h"

namespace LocalServer {
namespace {

constexpr int TrophyStep = 100;

// The rivals in the order of their strength, but for a little luck, and who is in which of the computer's clubs.
struct ClubsOfRivals {
  ClubsOfRivals() {
    const ClubRules& rules = Content<ClubRules>();
    std::vector<int64_t> rivals = AllRivals();
    const auto strength = [](int64_t suid) { return suid + Dice::For("RivalsClub", suid).Between(0, Spread); };
    std::ranges::sort(rivals, {}, strength);
    const double perClub = double(RivalCount) / RivalClubCount;
    for (int number = 1; number <= RivalClubCount; ++number) {
      const auto first = rivals.begin() + std::lround((number - 1) * perClub);
      const int size = Dice::For("ClubSize", number).Between(rules.LeastMates, rules.MostMates);
      mates.emplace_back(first, first + size);
      for (const int64_t suid : mates.back()) clubOf[suid] = number;
    }
  }

  static constexpr int Spread = 60;

  std::vector<std::vector<int64_t>> mates;
  std::array<int, RivalCount + 1> clubOf{};
};

const ClubsOfRivals& TheirClubs() {
  static const ClubsOfRivals clubs;
  return clubs;
}

// Those who are not where they began; 0 is without a club.
struct MovedRivals {
  static constexpr char KeptAs[] = "MovedRivals";

  Map<int64_t, int64_t> Clubs;
  FIELDS(Clubs)
};

bool IsOfTheComputer(int64_t seq) { return seq >= 1 && seq <= RivalClubCount; }

ClubPositionType FirstPositionOf(int place) {
  if (place == 0) return ClubPositionType::Master;
  return place <= 2 ? ClubPositionType::Manager : place <= 4 ? ClubPositionType::Ace : ClubPositionType::Member;
}

// As it is before any player has joined it.
Ref<Club> MakeComputerClub(int64_t seq) {
  const auto club = New<Club>();
  club->Seq = seq;
  club->Name = RivalClubName(seq);
  Dice dice = Dice::For("Club", seq);
  const auto grades = Tables().clubGradeTable.All();
  const int grade = std::lround((grades.Count() - 2) * double(RivalClubCount - seq) / RivalClubCount);
  const int32_t least = grades[grade]->ClubCp, next = grades[grade + 1]->ClubCp;
  club->Cp = dice.Between(least, next - 1);
  club->ExtendId = grades[grade]->ClubExtendId;
  int32_t weakest = INT32_MAX;
  for (const int64_t suid : TheirClubs().mates[seq - 1]) {
    weakest = std::min(weakest, RivalOf(suid).trophies);
    club->Mates.Add(New<ClubMate>(
        ClubMate{.Suid = suid, .Position = FirstPositionOf(club->Mates.Count()), .Cp = dice.Between(20, 400)}));
  }
  club->Country = RivalsCountry(club->Mates[0]->Suid);
  club->TrophyLimit = weakest / 2 / TrophyStep * TrophyStep;
  club->JoinCondition = dice.Happens(0.5) ? ClubJoinCondition::Free : ClubJoinCondition::Approval;
  return club;
}

void SetClubOf(Call& call, int64_t suid, int64_t seq) {
  if (IsRival(suid)) {
    call.server.accounts.Kept<MovedRivals>()->Clubs.Set(suid, seq);
  } else if (const Ref<Account> account = call.server.accounts.BySuid(suid)) {
    account->Kept<Membership>()->Club = seq;
  }
}

Ref<Club> KeepClub(Call& call, int64_t seq) {
  Archive& archive = *call.server.archive;
  if (const auto kept = archive.Find<Club>(seq)) return kept;
  const auto club = archive.Make<Club>(seq);
  *club = *MakeComputerClub(seq);
  return club;
}

}  // namespace

Ref<ClubMate> Club::Find(int64_t suid) const {
  for (const Ref<ClubMate>& mate : Mates) {
    if (mate->Suid == suid) return mate;
  }
  return nullptr;
}

Ref<ClubMate> Club::Master() const {
  return *std::ranges::find(Mates, ClubPositionType::Master, [](const auto& mate) { return mate->Position; });
}

int Club::CountOf(ClubPositionType position) const {
  return std::ranges::count(Mates, position, [](const auto& mate) { return mate->Position; });
}

int32_t Club::GradeId() const {
  int32_t grade = 1;
  for (const auto& row : Tables().clubGradeTable.All()) {
    if (row->ClubCp <= Cp) grade = row->ClubGradeId;
  }
  return grade;
}

void Club::Tell(SysMessageType message, List<Text> params, DateTime now) {
  News.Add({int32_t(message), std::move(params), now});
  if (News.Count() > Content<ClubRules>().NewsKept) News.RemoveAt(0);
}

Ref<Club> FindClub(Call& call, int64_t seq) {
  if (const auto kept = call.server.archive->Find<Club>(seq)) return kept->IsGone ? nullptr : kept;
  return IsOfTheComputer(seq) ? MakeComputerClub(seq) : nullptr;
}

Ref<Club> ClubOf(Call& call) {
  const int64_t seq = call.account->Kept<Membership>()->Club;
  return seq ? FindClub(call, seq) : nullptr;
}

Ref<Club> OwnClub(Call& call) {
  if (const Ref<Club> club = ClubOf(call)) return club;
  Refuse(call.account->Kept<Membership>()->WasRemoved ? Result::ClubMemberBanished : Result::ClubNotExists);
}

Ref<Club> OwnClub(Call& call, ClubPositionType least) {
  const Ref<Club> club = OwnClub(call);
  if (club->Find(call.account->Suid)->Position > least) Refuse(Result::ClubInsufficientAuthority);
  return club;
}

std::vector<int64_t> AllClubs(Call& call) {
  std::vector<int64_t> all(RivalClubCount);
  std::iota(all.begin(), all.end(), 1);
  for (const int64_t seq : call.server.archive->Ids<Club>()) {
    if (!IsOfTheComputer(seq)) all.push_back(seq);
    if (call.server.archive->Find<Club>(seq)->IsGone) std::erase(all, seq);
  }
  return all;
}

Ref<Club> FoundClub(Call& call, const std::string& name) {
  Archive& archive = *call.server.archive;
  const int64_t seq = archive.NewId<Club>(RivalClubCount + 1);
  const auto club = archive.Make<Club>(seq);
  club->Seq = seq;
  club->Name = name;
  club->Founded = call.now;
  JoinClub(call, seq, call.account->Suid)->Find(call.account->Suid)->Position = ClubPositionType::Master;
  return club;
}

Ref<Club> JoinClub(Call& call, int64_t seq, int64_t suid) {
  const Ref<Club> club = KeepClub(call, seq);
  club->Mates.Add(New<ClubMate>(ClubMate{.Suid = suid, .Position = ClubPositionType::Member, .Joined = call.now}));
  club->Applications.RemoveIf([suid](const ClubApplication& sent) { return sent.Suid == suid; });
  SetClubOf(call, suid, seq);
  return club;
}

void LeaveClub(Call& call, Club& club, int64_t suid, bool isRemoved) {
  club.Mates.RemoveIf([suid](const Ref<ClubMate>& mate) { return mate->Suid == suid; });
  SetClubOf(call, suid, 0);
  const Ref<Account> account = IsRival(suid) ? nullptr : call.server.accounts.BySuid(suid);
  if (!account) return;
  const auto membership = account->Kept<Membership>();
  membership->WasRemoved = isRemoved;
  membership->MayJoinFrom = call.now + TimeSpan::FromMinutes(Content<ClubRules>().MinutesBetweenClubs);
}

void DissolveClub(Call& call, Club& club) {
  const int64_t seq = club.Seq;
  while (!club.Mates.empty()) LeaveClub(call, club, club.Mates[0]->Suid);
  if (IsOfTheComputer(seq)) {
    club.IsGone = true;
  } else {
    call.server.archive->Delete<Club>(seq);
  }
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
  const auto kept = call.server.archive->Find<Club>(seq);
  return kept ? kept->Name : Text(RivalClubName(seq));
}

std::vector<Placing> ClubRanking(Call& call, const Race& race) {
  std::vector<Placing> all;
  for (const int64_t seq : AllClubs(call)) {
    Placing club{seq, int32_t(call.server.archive->boards.ScoreOf(race.PlayersBoard(), seq).value_or(0))};
    const auto add = [&](int64_t suid) { club.points += IsRival(suid) ? race.PointsOf(suid, call.now) : 0; };
    if (const auto kept = call.server.archive->Find<Club>(seq)) {
      for (const Ref<ClubMate>& mate : kept->Mates) add(mate->Suid);
    } else {
      std::ranges::for_each(TheirClubs().mates[seq - 1], add);
    }
    all.push_back(club);
  }
  std::ranges::stable_sort(all, std::greater(), &Placing::points);
  for (int rank = 0; Placing & placing : all) placing.rank = ++rank;
  return all;
}

Ref<ClubInfoBasic> SummaryOf(Call& call, const Club& club) {
  const auto size = Tables().clubExtendTable.First(&QuintaroTable::ClubExtend::ClubExtendId, club.ExtendId);
  const auto hasApplied = [&](const ClubApplication& sent) { return sent.Suid == call.account->Suid; };
  return New<ClubInfoBasic>(ClubInfoBasic{.Seq = club.Seq,
                                          .Name = club.Name,
                                          .Country = club.Country,
                                          .TrophyLimit = club.TrophyLimit,
                                          .MemberCount = club.Mates.Count(),
                                          .MemberMaxCount = size->ClubMemberMaxCount,
                                          .JoinCondition = club.JoinCondition,
                                          .RequestJoin = std::ranges::any_of(club.Applications, hasApplied),
                                          .ClubGrade = New<ClubGradeInfo>(ClubGradeInfo{.GradeId = club.GradeId()})});
}

}  // namespace LocalServer

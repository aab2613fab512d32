/*
 * Computes managers and their results from numbers instead of storing them. A Suid yields name,
 * country, picture and trophies, each by its own formula or its own Dice, so one can be asked for
 * without the others. A Race adds its name and period to the Dice, which gives each rival a pace;
 * points follow from that pace and the time elapsed. Ranking merges these points with the stored
 * scores of players.
 */
#include "localserver/rules/Rivals.h"

#include <cmath>
#include <numeric>

#include "engine/base/Format.h"
#include "localserver/rules/Content.h"
#include "tables/TableManager.h"
#include "tables/economy/ProfileTables.h"

namespace LocalServer {
namespace {

constexpr int NearRivals = 10;

struct NameParts {
  // Other ones for each number, as long as they last. Neighbours share neither.
  std::pair<std::string, std::string> PairFor(int number) const {
    // With 3 heads and 4 tails, number 4 has head 1 and round 1, so tail 2. The shift by round
    // gives a head a new tail each time it returns; from number 12 the pairs repeat.
    const int head = number % Heads.Count(), round = number / Heads.Count();
    return {Heads[head], Tails[(round + head) % Tails.Count()]};
  }

  List<Text> Heads, Tails;
  FIELDS(Heads, Tails)
};

struct RivalRules {
  static constexpr char File[] = "ServerRivals";

  int32_t MostTrophies{};
  List<Text> Countries;
  NameParts Managers, Clubs;
  FIELDS(MostTrophies, Countries, Managers, Clubs)
};

// They fall with the number, and stand closest together in the low classes.
int32_t TrophiesOf(int64_t rival, int32_t most) {
  // Rival 1 has place 1 and gets `most`, the last has 0 and gets 0. Squaring pulls the middle
  // down: with `most` at 4000, rival 1000 has 1001.
  const double place = double(RivalCount - rival) / (RivalCount - 1);
  return std::lround(most * place * place);
}

}  // namespace

Rival RivalOf(int64_t suid) {
  if (!IsRival(suid)) Fail(Format("{0} is no rival", suid));
  // Suids begin at 1, but PairFor counts from 0.
  const auto [head, tail] = Content<RivalRules>().Managers.PairFor(suid - 1);
  Dice dice = Dice::For("Rival's picture", suid);
  return {.suid = suid,
          .name = Format("CPU {0}{1}", head, tail),
          .country = RivalsCountry(suid),
          .photo = Format("PicId:{0}", dice.Pick(Tables().profilePictureTable.GetDefaultProfiles())->ProfilePictureId),
          .trophies = RivalsTrophies(suid)};
}

int32_t RivalsTrophies(int64_t suid) { return TrophiesOf(suid, Content<RivalRules>().MostTrophies); }

std::string RivalsCountry(int64_t suid) { return Dice::For("Rival", suid).Pick(Content<RivalRules>().Countries); }

std::string RivalClubName(int number) {
  const auto [head, tail] = Content<RivalRules>().Clubs.PairFor(number - 1);
  return Format("CPU {0} {1}", head, tail);
}

Rival RivalNear(int32_t trophies, int64_t justMet, Dice& dice) {
  const int32_t most = Content<RivalRules>().MostTrophies;
  int nearest = 1;
  while (nearest < RivalCount && TrophiesOf(nearest, most) > trophies) ++nearest;
  // Trophies fall as the number rises, so the loop stops at the first rival who has no more than
  // asked for. The clamp keeps ten whole numbers in range at both ends: nearest 100 gives 95 to
  // 104, nearest 1 gives 1 to 10, nearest 2000 gives 1991 to 2000. At least nine are left without
  // `justMet`.
  const int first = std::clamp(nearest - NearRivals / 2, 1, RivalCount - NearRivals + 1);
  std::vector<int64_t> near(NearRivals);
  std::iota(near.begin(), near.end(), first);
  std::erase(near, justMet);
  return RivalOf(dice.Pick(near));
}

std::vector<int64_t> SomeRivals(int count, Dice& dice) {
  // Drawing from a shrinking list keeps the Suids apart, so `count` may not exceed RivalCount.
  std::vector<int64_t> rest = AllRivals(), chosen;
  while (std::ssize(chosen) < count) chosen.push_back(dice.Take(rest));
  return chosen;
}

std::vector<int64_t> AllRivals() {
  std::vector<int64_t> all(RivalCount);
  std::iota(all.begin(), all.end(), 1);
  return all;
}

int Race::PaceOf(int64_t rival) const {
  // The period's number is in the Dice, so a pace holds for one period. From 100 to 199, a Share
  // of 0.5 gives 150 at steepness 1 and 125 at steepness 2.
  const double talent = std::pow(Dice::For(name, rival, period.number).Share(), steepness);
  return least + int((most - least + 1) * talent);
}

int32_t RankIn(const std::vector<Placing>& ranking, int64_t suid) {
  const auto found = std::ranges::find(ranking, suid, &Placing::suid);
  return found == ranking.end() ? 0 : found->rank;
}

int32_t Race::PointsOf(int64_t rival, DateTime now) const {
  if (rounds > 0) return PointsAfter(rival, RoundsPlayed(rival, now));
  return int32_t(PaceOf(rival) * period.ShareElapsed(now));
}

// Each plays at an hour of their own.
int Race::RoundsPlayed(int64_t rival, DateTime now) const {
  // The Share shifts when a round counts as played: with 10 rounds and 0.34 elapsed, 0.7 gives 4
  // and 0.2 gives 3.
  return int(rounds * period.ShareElapsed(now) + Dice::For("Hour", rival).Share());
}

int32_t Race::PointsAfter(int64_t rival, int played) const {
  constexpr int Step = 10;
  if (played == 0) return 0;
  // Luck is the part won of the latest round; the final round counts in full, so the race ends at
  // the pace, cut to tens. Pace 500 after 3 of 10 rounds with luck 0.5 gives 125, so 120. The
  // negated key keeps this draw apart from that of PaceOf, which uses the same name and rival.
  const double luck = played < rounds ? Dice::For(name, rival, -(period.number * rounds + played)).Share() : 1;
  return int32_t(PaceOf(rival) * (played - 1 + luck) / rounds) / Step * Step;
}

std::vector<Placing> Race::Ranking(const std::vector<BoardEntry>& players, const std::vector<int64_t>& rivals,
                                   DateTime now) const {
  std::vector<Placing> all;
  // Players go in first, because the stable sort leaves equals in the order of insertion.
  for (const BoardEntry& player : players) all.push_back({player.suid, int32_t(player.score)});
  for (int64_t rival : rivals) all.push_back({rival, PointsOf(rival, now)});
  std::ranges::stable_sort(all, std::greater(), &Placing::points);
  for (int rank = 0; Placing & placing : all) placing.rank = ++rank;
  return all;
}

}  // namespace LocalServer

/*
 * Brings accounts of the local server into ready-made states: tutorial done, rich, veteran or
 * regular. Each state is a list of steps, plain functions over one shared Call, which
 * PrepareAccount runs in order and commits together. The steps go through the server's own
 * requests and grants or write its kept records directly, so a later step builds on what an
 * earlier one stored: cards are granted before they are trained or dressed. A step that needs an
 * earlier time copies the Call and sets back the copy's clock. Random choices come from dice made
 * for a fixed name.
 */
#include "samples/Accounts.h"

#include "core/CommonDefine.h"
#include "engine/scene/Clock.h"
#include "localserver/battle/Matches.h"
#include "localserver/features/club/Club.h"
#include "localserver/features/economy/Attendance.h"
#include "localserver/features/economy/Boxes.h"
#include "localserver/features/economy/Events.h"
#include "localserver/features/league/LeagueStanding.h"
#include "localserver/features/modes/SpringCamp.h"
#include "localserver/features/modes/Welcome.h"
#include "localserver/features/player/FirstSteps.h"
#include "localserver/features/player/LineUp.h"
#include "localserver/features/player/Profile.h"
#include "localserver/rules/Belongings.h"
#include "localserver/rules/Calendar.h"
#include "localserver/rules/Cards.h"
#include "localserver/rules/Chance.h"
#include "localserver/rules/Deeds.h"
#include "localserver/rules/Grant.h"
#include "protocol/economy/TimeGiftMessages.h"
#include "protocol/player/TeamSettingMessages.h"
#include "protocol/player/UserSettingMessages.h"
#include "samples/club/SampleClub.h"
#include "samples/worldleague/Tours.h"
#include "tables/cards/CardTables.h"
#include "tables/cards/GrowthTables.h"
#include "tables/cards/SkillOperationTables.h"
#include "tables/cards/SkillSlotTables.h"
#include "tables/cards/SkillTables.h"
#include "tables/economy/UniformTables.h"
#include "tables/modes/OpeningMissionTables.h"

namespace LocalServer {
namespace {

void PlayTutorial(Call& call) {
  BeginOnce(call);
  // Owner 0 means that nobody holds the name, which is looked up in lower case. When it is taken,
  // the account keeps its present nickname, so several accounts can be prepared on one server.
  const bool isFree = call.server.archive->names.Owner("nickname", "otters") == 0;
  TeamSettingReq team;
  team.UniformBasicId = 3;
  team.StadiumBasicId = 2;
  team.Nickname = isFree ? "Otters" : call.account->Kept<Profile>()->Nickname;
  call.Ask(team);

  TutorialStepChangeReq step;
  step.Step = +TutorialStage::KeyPlayer;
  call.Ask(step);

  KeyPlayerSelectReq choice;
  // Relies on the offer holding at least one player, and takes the first.
  choice.BasicId = call.Ask<KeyPlayerListGetReq>()->KeyPlayers[0]->BasicId;
  call.Ask(choice);
}

// Takes a card to a stage that the tables allow, at no price.
class Coach {
 public:
  // Card and dice are held by reference: the card is changed in place, and the dice are the
  // caller's, so one more draw here changes the cards trained afterwards.
  Coach(Player& card, Dice& dice) : card(card), dice(dice) {}

  void Train() { Train(dice.Between(1, CommonDefine::LEVELMAX), 5); }

  // The order is fixed by what each part needs: upgrades follow from the level, stars from the
  // upgrades, skills from level and stars, and the bonus points from all three.
  void Train(int level, int mostStars) {
    using enum E_CONTENTS_OPEN_TYPE;
    card.Level = level;
    card.Xp = dice.Between(0, Tables().playerXpTable.GetMaxXP(+rarity) - 1);
    for (const auto& step : Tables().upgradeTable.All(&QuintaroTable::Upgrade::Rarity, rarity)) {
      // The steps must come in rising CardLv for this break to be right. The test is strict: a
      // card of level 6 takes steps below 6, not one at 6.
      if (step->CardLv >= card.Level) break;
      card.Upgrade = step->UpgradeStep;
      // Kept for SpreadBonus, which looks up the upgrade bonus at this level; without any step it
      // stays 1.
      upgradedAt = step->CardLv;
    }
    if (card.Upgrade >= Tables().contentsOpenTable.GetContentsOpenUpgrade(PROMOTE, rarity)) {
      card.StarGrade = dice.Between(0, mostStars);
    }
    LearnUniqueSkill();
    // The type decides the cast, so it must match the card's real class. Whatever is no batter is
    // handled as a pitcher.
    if (card.Type == ItemType::Batter) {
      TrainBatter(static_cast<Batter&>(card));
    } else {
      TrainPitcher(static_cast<Pitcher&>(card));
    }
  }

 private:
  void TrainBatter(Batter& batter) {
    const auto row = Tables().batterBasicTable[card.BasicId];
    BatterStatus& bonus = *batter.Status;
    SpreadBonus(Tables().batterTable, {&bonus.Power, &bonus.Contact, &bonus.Agility, &bonus.Defence, &bonus.Throwing});
    // By slot, offense first. Braces are evaluated from left to right, so the first slot also
    // draws its dice first.
    card.PlayerSkillIds = {
        SkillFor(E_CONTENTS_OPEN_TYPE::OFFENSESKILL,
                 Tables().batterPlayerSkillOffenseGroupTable.GetGropSkills(row->BatterPlayerSkillOffenseGroupId)),
        SkillFor(E_CONTENTS_OPEN_TYPE::UTILITYSKILL,
                 Tables().batterPlayerSkillUtilityGroupTable.GetGropSkills(row->BatterPlyerSkillUtilityGroupId))};
  }

  void TrainPitcher(Pitcher& pitcher) {
    const auto row = Tables().pitcherBasicTable[card.BasicId];
    PitcherStatus& bonus = *pitcher.Status;
    SpreadBonus(Tables().pitcherTable,
                {&bonus.Control, &bonus.BallPower, &bonus.BallVelocity, &bonus.BallAngle, &bonus.Defence});
    card.PlayerSkillIds = {
        SkillFor(E_CONTENTS_OPEN_TYPE::PITCHINGSKILL,
                 Tables().pitcherPlayerSkillPitchingGroupTable.GetGropSkills(row->PitcherPlayerSkillPitchingGroupId)),
        SkillFor(E_CONTENTS_OPEN_TYPE::BALLCONTROLLSKILL,
                 Tables().pitcherPlayerSkillBallGroupTable.GetGropSkills(row->PitcherPlayerSkillBallGroupId))};
  }

  // Hands out the points one by one to stats picked at random, on top of what they hold. Bonuses
  // of 4 for the level, 3 for the upgrade and 2 for the stars make nine single steps, so the total
  // is fixed and only the spread varies.
  void SpreadBonus(const auto& levels, const std::vector<int32_t*>& stats) {
    int points = levels.GetLevel(card.BasicId, card.Level)->BonusStatusLvUp +
                 levels.GetLevel(card.BasicId, upgradedAt)->BonusStatusUpgrade;
    // Grade 0 is no promotion, so no row is asked for.
    if (card.StarGrade > 0) points += Tables().promoteTable.GetData(+rarity, card.StarGrade)->BonusStatus;
    while (points-- > 0) ++*dice.Pick(stats);
  }

  bool HasOpened(E_CONTENTS_OPEN_TYPE content) const {
    return card.Level >= Tables().contentsOpenTable.GetContentsOpenLv(content, rarity);
  }

  // Climbs the chain of linked skills from the card's present one, as far as its level allows.
  void LearnUniqueSkill() {
    card.IsUniqueSkillActived = HasOpened(E_CONTENTS_OPEN_TYPE::ABILITYSKILL);
    // The flag does not change inside: it only keeps a locked skill from climbing, and the return
    // ends the loop.
    while (card.IsUniqueSkillActived) {
      const auto next = Tables().skillTable[Tables().skillTable[card.UniqueSkillId]->AbilityLevelUpLink];
      // At the end of the chain next is null, and its level must not be read.
      const auto due = next ? Tables().skillOperateAbilityLevelUpTable.GetSkillLevelData(next->Level) : nullptr;
      if (!due || due->PlayerLv > card.Level) return;
      card.UniqueSkillId = next->SkillId;
    }
  }

  // The first of a group is open from the start. Some slots stay empty.
  int32_t SkillFor(E_CONTENTS_OPEN_TYPE slot, const auto& group) {
    // A closed slot returns before any dice are drawn. Of the open ones about one in five stays
    // empty, marked by 0.
    if (!HasOpened(slot) || dice.Happens(0.2)) return 0;
    const auto stars = Tables().skillOperatePlayerSkillGetTable.GetDataFromGrade(card.StarGrade);
    const auto grades = Tables().skillTable.GetAllGradeSkill(group[0]->SkillBasicId, +rarity);
    // Grades count from 1 and the list from 0, so a draw of 2 reads index 1. The list must be in
    // grade order.
    return grades[dice.Between(stars->SkillStarGradeMin, stars->SkillStarGradeMax) - 1]->SkillId;
  }

  Player& card;
  Dice& dice;
  // Members are initialised in the order of declaration, so this must stay below card, which it
  // reads.
  const ::Rarity rarity = ::Rarity(FactsOf(card.BasicId).rarity);
  int upgradedAt = 1;  // The level.
};

// Every fifth card stays unknown, unless the account has it already.
void CollectCards(Call& call) {
  const auto collection = call.account->Kept<Collection>();
  Dice dice = Dice::For("RichAccount", 0);
  for (const CardFacts& card : CardsInPlay()) {
    if (card.basicId % 5 == 0 && !collection->Find(card.basicId)) continue;
    // Must come before Coach, which trains the card that Find returns. The most copies fall with
    // rarity: a rarity number of 3 allows up to 100.
    Grant(call, {card.Copies(dice.Between(1, 300 / +card.rarity))});
    Coach(*collection->Find(card.basicId), dice).Train();
  }
}

// The captain and one more wear theirs.
void CollectClothes(Call& call) {
  for (const int uniform : {1, 5, 7, 11, 13}) Grant(call, {{ItemType::Uniform, uniform}});
  for (const int costume : {1000491, 1000511, 1000581, 2000341}) Grant(call, {{ItemType::Costume, costume}});
  for (const int costume : {1000511, 2000341}) {
    const int card = Tables().costumeBasicTable.GetData(costume)->BasicId;
    // The card must be in the collection already, which is why CollectCards runs before this step.
    call.account->Kept<Collection>()->Find(card)->EquippedCostume = costume;
  }
}

void CollectItems(Call& call) {
  using enum ItemType;
  Grant(call, {{Gold, 0, 1'234'000},
               {Gem, 0, 8'700},
               {Clover, 0, 240},
               {HonorPoint, 0, 3'500},
               {StatusResetTicket, 0, 6},
               {SkillChangeTicket, 0, 12},
               {QuickDeliveryTicket, 0, 2},
               {POMTicket, 0, 7},
               {SituationTrainingTicket, 0, 4},
               {SpecialLessonTicket, 0, 3},
               {Consumable, 1, 25},
               {Consumable, 2, 8},
               {Consumable, 3, 14},
               {RewardBox, 12},
               {ShopBox, 1},
               {RewardCard, 3, 5},
               {RewardCardSelection, 1}});
  for (const auto& piece : Tables().starPieceTable.All()) {
    // Leaves gaps on purpose of the sum: position 4 with grade 2 makes 6 and is skipped, while
    // position 4 with grade 1 makes 5 and brings 12 pieces.
    if ((piece->PositionType + piece->StarGrade) % 3 != 0)
      Grant(call, {{StarPiece, piece->BasicId, 14 - 2 * piece->StarGrade}});
  }
}

void CollectMails(Call& call) {
  struct Sent {
    int hoursAgo;
    MailTitle title;
    Prize prize;
    Text body;
  };
  const Sent mails[] = {
      {715, MailTitle::Maintenance, Gems(30)},
      {600, MailTitle::MyLeagueReward, Gold(1'400)},
      {500, MailTitle::GlobalRankingReward, {ItemType::HonorPoint, 0, 300}},
      {380, MailTitle::Event, {ItemType::RewardBox, 13}},
      {300, MailTitle::PackageReward, {ItemType::RewardCard, 4, 2}, "Opening Day Bundle"},
      {200, MailTitle::Gift, {ItemType::Uniform, 8}},
      {120, MailTitle::Event, {ItemType::Batter, 100060}},  // One that the account lacks.
      {70, MailTitle::AccessReward, Clovers(10)},
      {45, MailTitle::Gift, {ItemType::Pitcher, 200001, 20}},
      {20, MailTitle::SuperPassFreeReward, {ItemType::Consumable, 14}},  // Unlimited.
      {3, MailTitle::Gift, {ItemType::SkillChangeTicket, 0, 2}},
      {0, MailTitle::Gift, Gold(25'000)},
  };
  for (const Sent& mail : mails) {
    // Only the copy's clock is set back, so each mail is granted as of its own hour and the later
    // steps keep the present.
    Call then = call;
    then.now = call.now - TimeSpan::FromHours(mail.hoursAgo);
    GrantByMail(then, mail.title, {mail.prize}, mail.body);
  }
}

// The last three were won just now.
void PlayLeague(Call& call, int trophies, const UserRecord& record) {
  // Written before the three matches are settled; done afterwards, it would overwrite whatever
  // they add to it.
  const auto standing = call.account->Kept<LeagueStanding>();
  standing->Trophies = standing->BestTrophies = trophies;
  *standing->Record = record;
  for (const int stadium : {1, 2, 3}) standing->GamesByStadium.Set(stadium, 9 * stadium);
  const auto career = call.account->Kept<Career>();
  career->Class = ClassReachedWith(trophies);
  career->Grade = LeagueGrade::Silver2;
  for (int game = 0; game < 3; ++game) {
    const auto book = OpenMatch(call, BattleMode::Crestmark, 0);
    // The second number is the home side's, so the account wins 2 to 0 on either side.
    book->Situation->Score = book->SideOf(call.account->Suid) == HomeAway::Home ? List<int32_t>{0, 2} : List{2, 0};
    SettleMatch(call.server, *book);
  }
}

void PlayAHundredGames(Call& call) {
  // 61 wins, 4 draws and 32 losses make 97 games; the three that PlayLeague settles bring them to
  // a hundred.
  PlayLeague(call, 2'800, {.Win = 61, .Draw = 4, .Lose = 32, .ContinuousWinBest = 6, .Score = 371, .Homerun = 83});
}

void PlayForThreeWeeks(Call& call) {
  const UserRecord record{.Win = 48, .Draw = 6, .Lose = 27, .ContinuousWinBest = 5, .Score = 214, .Homerun = 47};
  PlayLeague(call, 1'230, record);
  // The season pass counts what was won since the season began, and nothing in its last days.
  Call then = call;
  then.now = Current(call, Cycle::Season).Start();
  const int days = (call.now - then.now).TotalDays();
  // At most two a day, and no more than the record holds: ten days in, 20 wins and 20 losses; from
  // day 14 the losses stop at 27, from day 24 the wins at 48.
  Report(then, AchievementType::CrestmarkWin, std::min(2 * days, record.Win));
  Report(then, AchievementType::CrestmarkLose, std::min(2 * days, record.Lose));
}

// All common cards, and the rarer the fewer of the others. The last of a position, the rarest, is its best.
void CollectForThreeWeeks(Call& call) {
  const auto collection = call.account->Kept<Collection>();
  const auto lineUp = call.account->Kept<LineUp>();
  Dice dice = Dice::For("ThreeWeeks", 0);
  std::vector<CardFacts> cards = CardsInPlay();
  // Stable, so cards of equal rarity keep their order and meet the same dice on each run.
  std::ranges::stable_sort(cards, {}, &CardFacts::rarity);
  for (const CardFacts& card : cards) {
    // Tested against the id below: 12 passes at any rarity, 14 only up to Major.
    const int oneIn = card.rarity <= Rarity::Minor ? 1 : card.rarity == Rarity::Major ? 2 : 6;
    if (card.fromClass > 7 || card.basicId % oneIn != 0) continue;
    // Falls with the square of the rarity number: up to 30 copies at 2, up to 13 at 3.
    Grant(call, {card.Copies(dice.Between(1, 120 / (+card.rarity * +card.rarity)))});
    lineUp->BringIn(card.basicId);
  }
  // Runs only after all cards were brought in, because until then the line-up does not tell which
  // of them play.
  const auto trainAll = [&](const auto& owned) {
    for (const auto& card : owned) {
      const bool plays = lineUp->Has(card->BasicId);
      Coach(*card, dice).Train(plays ? dice.Between(6, 8) : dice.Between(1, 4), plays ? 1 : 0);
    }
  };
  trainAll(collection->Batters);
  trainAll(collection->Pitchers);
}

// What a newcomer is given and asked is behind it.
void OutgrowTheFirstWeek(Call& call) {
  // Only the time gift is asked for as of three weeks ago; the rest is written straight into the
  // kept records.
  Call then = call;
  then.now = call.now - TimeSpan::FromDays(21);
  then.Ask<TimeGiftGetReq>();
  call.account->Kept<CheckIns>()->Count = 21;
  *call.account->Kept<Tutorial>() = {.Step = TutorialStage::End, .HasSeenPowerSwing = true};
  call.account->Kept<WelcomeEvent>()->IsRewarded = true;
  const auto camp = call.account->Kept<CampProgress>();
  for (const auto& mission : Tables().openingMissionTable.All()) camp->Rewarded.Add(mission->OpeningMissionId);
  // A clone, so that a later change to one list does not show in the other.
  camp->Cleared = camp->Rewarded.Clone();
}

// Only grants: modest amounts, as what is left in hand. Nothing is taken away.
void SpendForThreeWeeks(Call& call) {
  using enum ItemType;
  Grant(call, {{Gold, 0, 3'200}, {Gem, 0, 130}, {Clover, 0, 60}, {POMTicket, 0, 2}, {SkillChangeTicket, 0, 1}});
  Grant(call, {{Consumable, 1, 3}, {Consumable, 3, 5}, {RewardBox, 12}});
  for (const int piece : {1112, 1122, 1141, 1142, 1131, 1137}) Grant(call, {{StarPiece, piece, 3}});
}

// Awards boxes as for wins until one is refused, which ends the loop. The stars follow only a box
// that was given.
void FillTrucks(Call& call) {
  while (AwardBoxForAWin(call).box) AwardStars(call, 7);
}

// PlayAbroad is called for the first trip alone, so the second stays as it was sent.
void TravelAbroad(Call& call) {
  SendPlayersAbroad(call, 1);
  PlayAbroad(call, 1, TimeSpan::FromHours(2));
  SendPlayersAbroad(call, 2);
}

void JoinAClub(Call& call) { FoundSampleClub(call, ClubPositionType::Master); }

// All steps see the same time, read once here. Commit is reached only when no step throws.
void PrepareAccount(Server& server, int64_t suid, std::initializer_list<void (*)(Call&)> steps) {
  Transaction all(*server.archive);
  Call call{server, server.Now(), server.accounts.BySuid(suid)};
  for (const auto step : steps) step(call);
  all.Commit();
}

}  // namespace
}  // namespace LocalServer

void SettleAccount(LocalServer::Server& server, int64_t suid) {
  LocalServer::PrepareAccount(server, suid, {LocalServer::PlayTutorial});
}

void EnrichAccount(LocalServer::Server& server, int64_t suid) {
  using namespace LocalServer;
  PrepareAccount(server, suid, {PlayTutorial, CollectCards, CollectClothes, CollectItems, CollectMails});
}

void MakeVeteran(LocalServer::Server& server, int64_t suid) {
  using namespace LocalServer;
  // Commits on its own, so if a step below fails, the account is still left rich.
  EnrichAccount(server, suid);
  PrepareAccount(server, suid, {PlayAHundredGames, FillTrucks, TravelAbroad, JoinAClub});
}

void MakeRegular(LocalServer::Server& server, int64_t suid) {
  using namespace LocalServer;
  // Cards and line-up come before the league matches, and the tutorial before all else.
  PrepareAccount(
      server, suid,
      {PlayTutorial, OutgrowTheFirstWeek, CollectForThreeWeeks, SpendForThreeWeeks, PlayForThreeWeeks, JoinAClub});
}

// Zero while the days are on; otherwise the time to the next change, which is then their start.
TimeSpan TimeToEvent(LocalServer::Server& server, int64_t suid, const LocalServer::EventDays& days) {
  LocalServer::Call call{server, server.Now(), server.accounts.BySuid(suid)};
  return days.AreOn(call) ? TimeSpan() : days.UntilChange(call);
}

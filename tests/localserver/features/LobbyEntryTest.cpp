/*
 * Asks for what a client loads on its way to the lobby and looks through the answers for values a
 * screen could stumble over. The walk uses the type descriptions of the messages, so new fields
 * are covered without a change here. The remaining tests move the clock to chosen days to see the
 * club league, the drills and the gift of the day, and check that an enriched account holds valid
 * cards and mails.
 */
#include <set>

#include "engine/base/Type.h"
#include "localserver/rules/Calendar.h"
#include "protocol/economy/MailMessages.h"
#include "protocol/economy/RewardMessages.h"
#include "protocol/economy/ShopMessages.h"
#include "protocol/economy/TrophyRoadMessages.h"
#include "protocol/league/RankingMessages.h"
#include "protocol/modes/SituationTrainingMessages.h"
#include "protocol/player/LobbyMessages.h"
#include "tables/Items.h"
#include "tests/localserver/features/PlayerTest.h"

namespace {

// Notes what could trip a screen: absent records, countdowns at zero, and items without a row.
void FindGaps(const Type& type, const void* value, const std::string& name, std::set<std::string>& gaps) {
  // A countdown at exactly zero counts as a gap too, not just a negative one.
  if (*type.id == typeid(TimeSpan) && static_cast<const TimeSpan*>(value)->ticks <= 0) gaps.insert(name);
  if (*type.id == typeid(Item)) {
    const Item& item = *static_cast<const Item*>(value);
    if (!IsItem(item.Type, item.BasicId) || item.Count < 1) gaps.insert(name + " is no item");
  }
  // A null reference is a gap, but an empty list is not. What a holder contains keeps the holder's
  // name, so a null entry in a list is reported under the list's field.
  if (type.IsHolder()) {
    const Contents held = type.contents(value);
    if (type.kind == TypeKind::Ref && held.count == 0) gaps.insert(name);
    for (uint32_t i = 0; i < held.count; ++i) FindGaps(type.element(), type.At(held.first, i), name, gaps);
    return;
  }
  for (const Field& field : type.fields) {
    // The name starts anew at each record, so the depth at which a record was found does not show.
    // A type whose name ends in ::WorldLeagueInfo gives WorldLeagueInfo.RewardRemainTime, and
    // repeats fall together in the set. Without a separator find_last_of returns npos, which plus
    // 1 is 0, and the whole name stays.
    const std::string record = type.Name();
    FindGaps(field.type(), field.In(value), record.substr(record.find_last_of(".:") + 1) + "." + field.name, gaps);
  }
}

class ServerLobbyTest : public NewPlayerTest {
 protected:
  std::set<std::string> GapsAtStartUp() {
    using enum ProtocolId;
    std::set<std::string> gaps;
    for (const ProtocolId kind : {EventPopupCheck,
                                  WorldLeagueInfoGet,
                                  RewardBoxesInfoGet,
                                  CrestmarkRewardBoxInfo,
                                  SituationTrainingInfoGet,
                                  TrophyRewardInfosGet,
                                  AdCheck,
                                  TimeGiftGet,
                                  OpeningMissionGet,
                                  PomInfoGet,
                                  HonorShopInfoGet,
                                  SuperPassInfoGet,
                                  SuperPassStateGet,
                                  ConsumableItemSaleInfoGet,
                                  SuperSurvivalInfoGet,
                                  ConfrontationScheduleGet,
                                  LessonDataGet,
                                  ShopInfoGet,
                                  UserDataLoad,
                                  GameReconnect,
                                  LobbyEnter,
                                  LongTermAttendanceCheck,
                                  PomTicketInfoGet}) {
      Ref<Protocol> request;
      // Builds a request of this kind with its default fields, so the answers show what an account
      // gets without any choice made.
      Union::Of<Protocol>().Find(+kind)->make(&request);
      const Ref<ProtocolRes> answer = phone.Send(phone.Envelope(request));
      if (answer->Result != Result::OK) Fail(Format("{0} is refused with {1}", kind, answer->Result));
      // The cast to void* yields the start of the complete object, which is what the description
      // of the concrete answer type must be applied to. A pointer to the base could point
      // elsewhere.
      FindGaps(Union::Of<ProtocolRes>().Find(+kind)->record(), dynamic_cast<void*>(answer.Get()), "", gaps);
    }
    return gaps;
  }
};

// On the day of a reward event.
TEST_F(ServerLobbyTest, StartUpLeavesOutOnlyWhatTheAccountDoesNotHaveEvenAsASeasonEnds) {
  // The sets must match exactly: a gap that has closed fails the test as well, and then has to be
  // taken off this list.
  std::set<std::string> expected = {
      "ConfrontationScheduleGetRes.RosterBuildStartRemainTime",
      "ConsumableItemSlot.RemainTime",
      "MyLeagueRankGetRes.Channel",
      "MyLeagueRankGetRes.MyRank",
      "ShopInfoGetRes.StepPackageInfo",
      "TrophyRewardInfo.SalesItem",
      "UserDataLoadRes.Club",
      "UserDataLoadRes.EquippedShiftIds",
      "WorldLeagueInfo.RewardRemainTime",
  };
  Await(LocalServer::Events().RewardEvents[0]);
  EXPECT_EQ(GapsAtStartUp(), expected);
  EnrichAccount(*server, phone.suid);
  // Stops a fifth of a second before the season ends. Countdowns to that moment are tiny but must
  // still be above zero.
  app.clock.utc = LocalServer::Period::At(LocalServer::Cycle::Season, app.clock.utc + TimeSpan::FromDays(2)).End() -
                  TimeSpan::FromSeconds(0.2);
  // At this later time the reward event and the time gift have nothing to show, so two more gaps
  // are expected.
  expected.insert({"RewardBoxesInfo.RewardEventData", "TimeGiftGetRes.TimeGiftData"});
  EXPECT_EQ(GapsAtStartUp(), expected);
}

TEST_F(ServerLobbyTest, TheEntryTellsWhatTheClubLeagueIsAbout) {
  app.clock.utc = DateTime::FromParts(2030, 1, 7, 12);  // A Monday.
  EXPECT_EQ(phone.Ask(LobbyEnterReq())->ConfrontationState, ConfrontationState::RosterBuild);
  DaysPass(1);
  EXPECT_EQ(phone.Ask(LobbyEnterReq())->ConfrontationState, ConfrontationState::Schedule);
}

TEST_F(ServerLobbyTest, TheListsOfTheEntryDoNotHoldItsGiftYet) {
  // This entry uses up the first day, so that the one after DaysPass brings the gift of a new day.
  phone.Ask(LobbyEnterReq());
  DaysPass(1);
  const auto entry = phone.Ask(LobbyEnterReq());
  EXPECT_EQ(entry->AttendanceCheckRes->Reward->StorageItems.size(), 1);
  EXPECT_TRUE(entry->StorageListGetRes->MailItems.empty());
  // The gift shows up from the next entry on, and entering twice on one day does not add a second.
  EXPECT_EQ(phone.Ask(LobbyEnterReq())->StorageListGetRes->MailItems.size(), 1);
}

TEST_F(ServerLobbyTest, DrillsFollowTheWeekdayAndAchievementsTheDeeds) {
  app.clock.utc = DateTime::FromParts(2030, 1, 6);  // A Sunday.
  const auto sunday = phone.Ask(SituationTrainingInfoGetReq());
  EXPECT_EQ(sunday->SituationTrainingBasicId, 7);
  // Asking again on the same day must not draw other teams.
  EXPECT_THAT(phone.Ask(SituationTrainingInfoGetReq())->Teams, SameAs(sunday->Teams));
  DaysPass(1);
  EXPECT_EQ(phone.Ask(SituationTrainingInfoGetReq())->SituationTrainingBasicId, 1);

  Give({{ItemType::Pitcher, 200001, 5}});
  Restart();
  const auto pitchers = phone.Ask(AchievementInfoGetReq())->Achievements.Find([](const auto& achievement) {
    return achievement->BasicId == +AchievementType::PlayerGetPitcher;
  });
  // Progress counts copies, not different cards: five of the same pitcher add five.
  EXPECT_EQ(pitchers->Progress, 7 + 5);
}

TEST_F(ServerLobbyTest, TheRichAccountHasCardsThatTheTablesAllowAndMailsThatCanBeTaken) {
  EnrichAccount(*server, phone.suid);
  Restart();
  const auto team = Load()->Team;
  EXPECT_GT(team->Batters.size(), Tables().batterBasicTable.Count() / 2);
  EXPECT_LT(team->Batters.size(), Tables().batterBasicTable.Count());
  std::set<int> upgrades, stars;
  for (const auto& card : team->Batters) {
    upgrades.insert(card->Upgrade);
    stars.insert(card->StarGrade);
    for (const int skill : card->PlayerSkillIds) {
      // A 0 is an empty skill slot and has no row in the table.
      if (skill == 0) continue;
      EXPECT_EQ(Tables().skillTable[skill]->Rarity, Tables().batterBasicTable[card->BasicId]->Rarity);
    }
  }
  // Four upgrades and six star grades fit the ranges 0 to 3 and 0 to 5, whose upper ends are where
  // the growth tests are refused.
  EXPECT_EQ(upgrades.size(), 4);
  EXPECT_EQ(stars.size(), 6);
  EXPECT_EQ(phone.Ask(MailBoxListGetReq())->Mails.size(), 12);
  EXPECT_EQ(phone.ResultOf(MailBoxReceiveAllReq()), Result::OK);
  EXPECT_TRUE(phone.Ask(MailBoxListGetReq())->Mails.empty());
}

}  // namespace

/*
 * Finishes one weekly mission and leaves another one step short, then lets the week end. The
 * finished one alone must arrive as a mail with the item it promised, and a second week must not
 * send it again.
 */
#include "localserver/rules/Deeds.h"
#include "protocol/economy/MailMessages.h"
#include "protocol/modes/SuperSevenMessages.h"
#include "tests/localserver/features/PlayerTest.h"

namespace {

TEST_F(SettledPlayerTest, AMissionThatWasDoneAndNotClaimedPaysByMailWhenItsWeekEnds) {
  const auto missions = phone.Ask(SuperSevenGetReq())->Infos;
  Behind([&](LocalServer::Call& call) {
    Report(call, missions[0]->MissionType, missions[0]->MissionValue);
    Report(call, missions[1]->MissionType, missions[1]->MissionValue - 1);
  });
  DaysPass(7);
  const auto mails = phone.Ask(MailBoxListGetReq())->Mails;
  ASSERT_EQ(mails.Count(), 1);
  EXPECT_EQ(mails[0]->MailTitle, MailTitle::UnPaidReward);
  EXPECT_THAT(*mails[0]->Item, SameAs(*missions[0]->Item));
  DaysPass(7);
  EXPECT_EQ(phone.Ask(MailBoxListGetReq())->Mails.Count(), 1);
}

}  // namespace

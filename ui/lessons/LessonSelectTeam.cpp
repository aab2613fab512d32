/*
 * Shows the teams of the chosen stadium and starts a match against the next uncleared one, paid
 * with a normal or a special ticket. OnShow loads teams and clearedIndex, on which the locks,
 * marks and start buttons all depend. Both buttons lead to GameStart, which sends the request;
 * RcvGameStart then sets up the lesson, enters the match and books the ticket. While the normal
 * tickets are at zero, a coroutine watches for a new one so that the colours can change.
 */
#include "ui/lessons/LessonSelectTeam.h"

#include "app/common/Emblems.h"
#include "app/common/Texts.h"
#include "app/lobby/EnterMatch.h"
#include "app/requests/Quintaro2WebClient.h"
#include "core/AudioManager.h"
#include "core/ui/Open.h"
#include "core/widgets/looks/UIColorChanger.h"
#include "core/widgets/numbers/NumberUI.h"
#include "engine/base/Format.h"
#include "engine/scene/Template.h"
#include "engine/widgets/Grid.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Texture.h"
#include "engine/world/Animator.h"
#include "match/modes/LessonRule.h"
#include "model/account/MyLessonData.h"
#include "model/account/UserData.h"
#include "model/team/ModeTeams.h"
#include "protocol/modes/LessonMessages.h"
#include "tables/SysMessageTable.h"
#include "tables/TableManager.h"
#include "tables/match/StadiumTables.h"
#include "tables/modes/LessonTables.h"
#include "ui/lessons/LessonSpecialUsePopup.h"

namespace {

MyLessonData& Lessons() { return *UserData::Instance()->myLessonData; }

}  // namespace

SCREEN(LessonTeamItem, ModeScrollItem, WIDGETS(teamLogo, Clear, TeamOvrObject, TeamOvr))
SCREEN(LessonSelectTeam, ModeScrollIPageUI,
  WIDGETS(item, Step, TeamName, lessonTicket, speciallessonTicket, Stadium, StadiumBg, btnStart, btnSpecialStart, anim)
  WIDGETS(currentProcess)
  EVENTS(OnClickStart, OnClickSpecialStart))

void LessonTeamItem::SetTeam(const QuintaroTable::LessonTeam& team, bool isCleared) {
  teamLogo->picture = Common::GetLogoTexture(team.UniformBasicId);
  TeamOvr->SetView(team.BotOvr);
  // The clear mark and the team's strength share the card by turns: a cleared team shows only the
  // mark, any other only its strength.
  Clear->SetActive(isCleared);
  TeamOvrObject->SetActive(!isCleared);
}

// Every stadium has as many teams, so the cards serve them all.
void LessonSelectTeam::OnCreate() {
  // The cards are counted from lesson 1 and made once. OnShow reaches into items by team index, so
  // no lesson may have more teams than lesson 1.
  const auto count = Tables().lessonTeamTable.All(&QuintaroTable::LessonTeam::LessonBasicId, 1).Count();
  for (int i = 0; i < count; ++i) Make<LessonTeamItem>(item, grid->object);
  onCenterCall = {this, &LessonSelectTeam::OnCentre};
  InitScroll();
}

void LessonSelectTeam::OnShow() {
  const int lessonId = Lessons().selectLessonBasicId;
  teams = Tables().lessonTeamTable.All(&QuintaroTable::LessonTeam::LessonBasicId, lessonId);
  // Must be read before the loop, because IsLock compares against it. With five teams, -1 gives
  // "0/5" and opens only team 0; 1 gives "2/5", with teams 0 and 1 cleared, team 2 next, and 3 and
  // 4 locked.
  clearedIndex = Lessons().ClearedIndex();
  for (int i = 0; i < teams.Count(); ++i) {
    const auto card = items[i].As<LessonTeamItem>();
    card->SetTeam(*teams[i], i <= clearedIndex);
    card->Setting(IsLock(i));
  }
  Step->text = Format("{0}/{1}", clearedIndex + 1, teams.Count());
  for (int i = 0; i < std::ssize(currentProcess); ++i) currentProcess[i]->SetActive(i == clearedIndex + 1);
  const auto lesson = Tables().lessonBasicTable.Get(lessonId);
  const auto stadium = Tables().stadiumBasicTable.GetDataFromBasicID(lesson->StadiumBasicId);
  Stadium->picture = Common::GetStadiumIcon(*stadium);
  StadiumBg->picture = Common::GetStadiumImage(*stadium, "Main");

  ModeScrollIPageUI::OnShow();
  SetAutoScrollIndex(clearedIndex + 1);
  OnCentre(currentIndex);  // The row does not tell of a place that was in the middle before.
  TicketColorSetting();
  // Ends a wait left from an earlier showing, so that two AddTicket loops do not run side by side.
  StopAll();
  if (Lessons().LessonTicket() < 1) Start(AddTicket());
}

// Both start buttons appear only for the team right after the last cleared one. Cleared and locked
// teams can be looked at but not played, which also means that GameStart can take its team from
// currentIndex.
void LessonSelectTeam::OnCentre(int index) {
  const bool isNext = index == clearedIndex + 1;
  TeamName->text = TextOf(teams[index]->NameId);
  anim->Play("PrivateLessonTeamAni");
  btnStart->object->SetActive(isNext);
  btnSpecialStart->SetActive(isNext);
  items[index]->SetEff(isNext);
}

void LessonSelectTeam::TicketColorSetting() {
  const bool canStart = Lessons().LessonTicket() > 0;
  lessonTicket->color = canStart ? Color::White : Common::WarningColor;
  // The tint only makes the button look spent; it is OnClickStart that refuses to start without a
  // ticket. The special button keeps its look, since with no ticket its popup still leads to
  // buying one.
  btnStart->SetColorTint(canStart ? Color{1, 1, 1, 1} : Color{0.5f, 0.5f, 0.5f, 1});
  const bool canStartSpecial = MyLessonData::SpecialTicketCount() > 0;
  speciallessonTicket->color = canStartSpecial ? Color::White : Common::WarningColor;
}

// Looks once a second until a normal ticket is there, then recolours once and ends. The count is
// tested before the first wait.
Sequence LessonSelectTeam::AddTicket() {
  while (Lessons().LessonTicket() < 1) co_await Seconds(1);
  TicketColorSetting();
}

void LessonSelectTeam::OnClickStart() {
  AudioManager::Instance()->PlayUIConfirmClk();
  if (Lessons().LessonTicket() > 0) GameStart(false);
}

void LessonSelectTeam::OnClickSpecialStart() {
  AudioManager::Instance()->PlayUIConfirmClk();
  // The popup can lead to a purchase, so the ticket colours are set again when it closes. The
  // match itself starts only through the callback handed to Setting.
  Open<LessonSpecialUsePopup>({.closed = {this, &LessonSelectTeam::TicketColorSetting}})->Setting({this, [this] {
                                                                                                     GameStart(true);
                                                                                                   }});
}

void LessonSelectTeam::GameStart(bool isSpecialTicket) {
  Lessons().SpecialTicket = isSpecialTicket;
  // Replaces the id that LessonSelectPage::SetTeamPage may have left here, which is that of the
  // last cleared team.
  Lessons().SelectTeamId = teams[currentIndex]->LessonTeamId;
  const auto message = New<ZezGame::LessonGameStartReq>();
  message->SpecialTicket = isSpecialTicket;
  message->LessonTeamId = Lessons().SelectTeamId;
  Quintaro2WebClient::Request(message, true, {this, &LessonSelectTeam::RcvGameStart});
}

// The ticket is booked only once the answer has come, so sending the request alone does not change
// the local count. Which kind to take is read from the request that was sent.
void LessonSelectTeam::RcvGameStart(Ref<ZezGame::LessonGameStartReq> request, Ref<ZezGame::LessonGameStartRes> answer) {
  Lessons().PlayRecordInit();
  LessonRule::LessonModeSetting(MyLessonTeamData::Of(answer->LessonTeamData));
  ChangeToMatch();
  if (request->SpecialTicket) {
    Lessons().TakeSpecialTicket();
  } else {
    Lessons().SetLessonTicket(Lessons().LessonTicket() - 1);
  }
}

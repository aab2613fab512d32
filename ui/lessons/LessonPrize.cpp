/*
 * Fills the prize display once, when it is created, from the lesson data and the last answer if
 * there is one.
 */
#include "ui/lessons/LessonPrize.h"

#include "app/common/Texts.h"
#include "engine/widgets/Label.h"
#include "model/account/MyLessonData.h"
#include "model/account/UserData.h"
#include "protocol/modes/LessonMessages.h"

SCREEN(LessonPrize, Screen, WIDGETS(cards, cardCount) OPTIONAL(total, wins))

void LessonPrize::OnCreate() {
  const MyLessonData& lessons = *UserData::Instance()->myLessonData;
  const int count = lessons.CardsToCome();
  cards->SetActive(count > 0);
  cardCount->text = "+" + Common::GetNumberFormat(count);
  if (total) total->text = "+" + Common::GetNumberFormat(lessons.data->RewardXp);
  const auto record = lessons.res ? lessons.res->TotalRecord : nullptr;
  const auto won = record ? record->GoldGetCount.Find(Zez::WinLoseType::Win) : nullptr;
  // With 3 wins, the marks 0 to 2 light up. Without an answer, a record or a win in it, all stay
  // dark.
  for (int i = 0; i < std::ssize(wins); ++i) wins[i]->SetActive(won && i < won->Count);
}

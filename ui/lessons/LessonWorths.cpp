/*
 * Fills a row of labels with the XP for each batting result, either from the current lesson by
 * itself or through Set.
 */
#include "ui/lessons/LessonWorths.h"

#include "engine/base/Format.h"
#include "engine/widgets/Label.h"
#include "model/account/MyLessonData.h"
#include "model/account/UserData.h"
#include "tables/TableManager.h"
#include "tables/modes/LessonTables.h"

SCREEN(LessonWorths, Screen, WIDGETS(worth) SETTINGS(ofThisMatch))

void LessonWorths::OnCreate() {
  if (!ofThisMatch) return;
  const MyLessonData& lesson = *UserData::Instance()->myLessonData;
  Set(lesson.selectLessonBasicId, lesson.Times());
}

void LessonWorths::Set(int lessonId, int times) {
  for (int i = 0; i < std::ssize(worth); ++i) {
    // The labels must follow the enum order: worth[0] is H1b, and worth[i] the kind i places after
    // it.
    const auto kind = Zez::LessonXpGetType(+Zez::LessonXpGetType::H1b + i);
    // A result worth 10 with times at 3 reads "+30".
    worth[i]->text = Format("+{0}", times * WorthInLesson(Tables().lessonXpTable, lessonId, kind));
  }
}

#include "ui/lessons/LessonGameEnd.h"

#include "core/ui/Open.h"
#include "engine/scene/Sample.h"
#include "samples/Stage.h"
#include "samples/match/MatchStage.h"

SAMPLE(LessonGameEnd) {
  Stage::StartInLobby();
  Stage::EnterMatch({.mode = GameMode::Lesson});
  Open<LessonGameEnd>();
}

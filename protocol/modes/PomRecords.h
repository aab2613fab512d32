// Piece of memory (Pom): what an account has reached, and whom it plays against.
#pragma once

#include "engine/base/Fields.h"
#include "engine/base/List.h"
#include "engine/base/Ref.h"
#include "engine/base/Union.h"
#include "protocol/core/PlayerEnums.h"

namespace ZezGame {

// The result of a stage. Messages name the two classes below, which travel without a tag.
struct PomStage {
  virtual ~PomStage() = default;
  UNION(PomStage, "ZezGame.PomStage")

  int32_t PomId{};   // stage ids run on across chapters, so every seventh is a last stage
  List<bool> Stars;  // one for each of the three missions; the first means cleared
  FIELDS(PomId, Stars)
};

struct PomNormalStage : PomStage {};

// Also says whom the two sentences of the chapter's final article are about; 0 leaves one out.
struct PomLastStage : PomStage {
  // 1 the first to bat a run in, 2 a home-run hitter, 3 the starter, 4 the last reliever
  List<int8_t> FinalArticleTypes;
  List<int32_t> FinalArticlePlayers;  // basic ids
  FIELDS_AFTER(PomStage, FinalArticleTypes, FinalArticlePlayers)
};

struct PomChapter {
  int32_t PomBasicId{};
  List<Ref<PomNormalStage>> NormalStages;
  Ref<PomLastStage> LastStage;  // absent until it has a result
  List<bool> IsStarRewarded;    // the rewards for 7, 14 and 21 stars
  FIELDS(PomBasicId, NormalStages, LastStage, IsStarRewarded)
};

struct PomPlayer {
  int32_t BasicId{};
  Zez::PositionType PositionType{};  // SP or RP for a pitcher
  int8_t Level{};
  int32_t BotStatusId{};
  List<int32_t> Skills;  // the unique skill, then two more
  FIELDS(BasicId, PositionType, Level, BotStatusId, Skills)
};

}  // namespace ZezGame

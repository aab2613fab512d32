// The small diamond on which the runners of a play are followed.
#pragma once

#include <array>

#include "engine/scene/Screen.h"
#include "tables/Table.h"

class Grid;
class Label;
class Sprite;
class StatGaugeIcon;
class Texture;
class UserBatterData;

namespace QuintaroTable {
struct SkillBasic;
}

// The marks of the skills that act on a runner. They go when he does.
class RunnerSkillIcon : public Screen {
 public:
  void Set(const QuintaroTable::SkillBasic& skill);

 private:
  void Fill(Layout& layout) override;
  void OnHide() override;

  Ref<SceneObject> boost, penalty;
  Ref<Grid> grid;
};

// One runner: his face, rarity, team and speed.
class MiniMapRunner : public Screen {
 public:
  void Setting(const UserBatterData& batter);
  // After half a second, however often it is asked.
  void Leave();

  Ref<RunnerSkillIcon> skillIcon;

 private:
  void Fill(Layout& layout) override;
  Sequence Co_Leave();

  Ref<StatGaugeIcon> runnerGague;
  Ref<Sprite> team, GradeCircle, GradeCircleBack;
  Ref<Texture> tex;
  Running leaving;
};

class RunnerScreen : public Screen {
 public:
  void SetOut();
  void SetSkillIcon(int slot, const Row<QuintaroTable::SkillBasic>& skill);

  void OnFrame() override;

 private:
  void Fill(Layout& layout) override;
  void OnShow() override;

  std::array<Ref<MiniMapRunner>, 4> runnerObj;  // By the runners' slots.
  Ref<Label> outCount;
  Vec2 firstBase{228, 228};  // Its place on the map, whose origin is home plate.
};

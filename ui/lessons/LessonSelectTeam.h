// The teams of the chosen stadium, of which always one can be played, and the two kinds of ticket that pay for it.
#pragma once

#include <vector>

#include "engine/base/List.h"
#include "tables/Table.h"
#include "ui/lobby/ModeScrollIPageUI.h"
#include "ui/lobby/ModeScrollItem.h"

class Animator;
class Label;
class NumberUI;
class Template;
class Texture;
class UIColorChanger;

namespace QuintaroTable {
struct LessonTeam;
}

namespace ZezGame {
struct LessonGameStartReq;
struct LessonGameStartRes;
}  // namespace ZezGame

class LessonTeamItem : public ModeScrollItem {
 public:
  void SetTeam(const QuintaroTable::LessonTeam& team, bool isCleared);

 private:
  void Fill(Layout& layout) override;

  Ref<Texture> teamLogo;
  Ref<SceneObject> Clear, TeamOvrObject;
  Ref<NumberUI> TeamOvr;
};

class LessonSelectTeam : public ModeScrollIPageUI {
 private:
  void Fill(Layout& layout) override;
  void OnCreate() override;
  void OnShow() override;
  void OnClick(int) override {}
  bool IsLock(int index) override { return index > clearedIndex + 1; }

  void OnCentre(int index);
  void TicketColorSetting();
  Sequence AddTicket();

  void OnClickStart();
  void OnClickSpecialStart();
  void GameStart(bool isSpecialTicket);
  void RcvGameStart(Ref<ZezGame::LessonGameStartReq> request, Ref<ZezGame::LessonGameStartRes> answer);

  Ref<Template> item;
  Ref<Label> Step, TeamName, lessonTicket, speciallessonTicket;
  Ref<Texture> Stadium, StadiumBg;
  Ref<UIColorChanger> btnStart;
  Ref<SceneObject> btnSpecialStart;
  Ref<Animator> anim;
  std::vector<Ref<SceneObject>> currentProcess;  // The mark of the next team, at the place of each.

  List<Row<QuintaroTable::LessonTeam>> teams;
  int clearedIndex = -1;
};

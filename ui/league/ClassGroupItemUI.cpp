/*
 * Draws one group of classes from ClassId and the player's account: emblem, name, trophies, state
 * flags and the marks of its classes. OnCreate reads it all in one pass, and the marks depend on
 * the lock worked out at its start.
 */
#include "ui/league/ClassGroupItemUI.h"

#include "engine/widgets/Label.h"
#include "engine/widgets/Texture.h"
#include "model/account/UserData.h"
#include "tables/SysMessageTable.h"
#include "tables/TableManager.h"
#include "tables/modes/ClassTables.h"

void ClassGroupItemUI::StepMark::Fill(Layout& layout) { WIDGETS(mark, StepOn, StepOff, number) }

SCREEN(ClassGroupItemUI, Screen,
  WIDGETS(ClassIcon, ClassGroupName, OpenTrophy, Locked, CommingSoon, Me, On, Off, Step)
  SETTINGS(ClassId))

void ClassGroupItemUI::OnCreate() {
  const UserData& user = *UserData::Instance();
  const auto first = Tables().classTable.Get(ClassId);
  // The lock goes by the best class and own by the current one, so a group once reached stays open
  // after a drop. With ClassId 4, a best class of 3 is locked and one of 4 is not.
  const bool locked = user.BestClassId < ClassId, own = user.Class()->ClassGroup == first->ClassGroup;
  ClassIcon->Load("Texture/LeagueEmblem/" + first->ClassGroupResource);
  ClassGroupName->text = TextOf(first->ClassGroupNameId);
  OpenTrophy->text = ToText(first->ClassOpenTrophy);
  Locked->SetActive(locked);
  CommingSoon->SetActive(!first->Uienable);
  Me->SetActive(own);
  On->SetActive(own);
  Off->SetActive(!own);

  const auto classes = Tables().classTable.All(&QuintaroTable::Class::ClassGroup, first->ClassGroup);
  const int shown = locked || !first->Uienable ? 0 : classes.Count();
  // Marks from shown onward are hidden before classes[i] is read: a group of 3 with 5 marks shows
  // marks 0 to 2 and never reads past its end.
  for (int i = 0; i < std::ssize(Step); ++i) {
    Step[i].mark->SetActive(i < shown);
    if (i >= shown) continue;
    Step[i].number->text = classes[i]->ClassNumber;
    Step[i].StepOn->SetActive(classes[i]->ClassId == user.ClassId);
    Step[i].StepOff->SetActive(classes[i]->ClassId != user.ClassId);
  }
}

/*
 * Compares two states of a card and checks the rows in which the list shows the difference: after
 * an upgrade, a level-up, a reset, or for a card just received. MakeList builds a list with the
 * wanted row styles, a Set call fills it, and Read returns the visible rows as plain text. In the
 * calls that compare, the new state is the first argument and the old one the second.
 */
#include "engine/base/Format.h"
#include "engine/scene/Template.h"
#include "engine/widgets/Tween.h"
#include "samples/cards/SampleCard.h"
#include "tables/cards/CardTables.h"
#include "tests/support/ClientTest.h"
#include "ui/cards/CardUpStatListUI.h"

namespace {

class CardUpStatListTest : public ClientTest {
 protected:
  using Rows = std::vector<std::string>;

  CardUpStatListUI& MakeList(const char* statStyle, const char* pitchStyle) {
    const std::string layout = Format(
        "<CardUpStatListUI><widget name='statRows' style='{0}' repeat='5' step='0 60'/>"
        "<widget name='pitchRows' style='{1}' at='0 -60' repeat='6' step='0 -60'/></CardUpStatListUI>",
        statStyle, pitchStyle);
    list = Make<CardUpStatListUI>(Template::Parse(layout), UI().defaultTrans);
    return *list;
  }

  // The rows that show, each as its texts between blanks.
  Rows Read() const {
    Rows rows;
    for (const Ref<SceneObject>& row : list->object->Children()) {
      if (row->IsShown()) rows.push_back(Join(player.Texts(row), " "));
    }
    return rows;
  }

  // Changes a copy of the table row, because the row itself is shared with other cards of the same
  // id. The values go in as power, contact, agility, defence, throwing, but the rows read Power,
  // Contact, Fielding, Throwing, Speed.
  static Ref<UserBatterData> BatterWith(Zez::BatterStatus table, Zez::BatterStatus bonus = {}) {
    const auto card = SampleCard(100009).As<UserBatterData>();
    const auto row = New<QuintaroTable::Batter>(*card->batter);
    std::tie(row->Power, row->Contact, row->Agility, row->Defence, row->Throwing) =
        std::tie(table.Power, table.Contact, table.Agility, table.Defence, table.Throwing);
    card->batter = row;
    *card->bonusStats = bonus;
    return card;
  }

  Ref<CardUpStatListUI> list;
};

TEST_F(CardUpStatListTest, GrowthShowsGainsAndNeverLosses) {
  const auto before = BatterWith({50, 50, 50, 50, 50}, {0, 0, 4, 0, 0});
  const auto after = BatterWith({52, 50, 50, 51, 49}, {0, 3, 1, 2, 0});
  MakeList("GrownStatRow", "GrownStatRow").SetUpgradeStats(*after, *before);
  // An upgrade marks the growth of the bonus alone, so Power gets no +2. A level-up adds the
  // growth of the table value in front: Fielding is 51 + 2 = 53, with +1 from the table and +2
  // from the bonus. Speed falls from 54 to 51, and no loss is shown in either.
  EXPECT_EQ(Read(), (Rows{"Power 52", "Contact 53 +3", "Fielding 53 +2", "Throwing 49", "Speed 51"}));
  list->SetLvUpStats(*after, *before);
  EXPECT_EQ(Read(), (Rows{"Power 52 +2", "Contact 53 +3", "Fielding 53 +1 +2", "Throwing 49", "Speed 51"}));
}

TEST_F(CardUpStatListTest, AResetShowsWhereThePointsWent) {
  MakeList("ResetStatRow", "GrownStatRow")
      .SetResetStats(*BatterWith({}, {2, 4, 1, 0, 0}), *BatterWith({}, {5, 1, 1, 0, 0}));
  // Each row reads old, new, difference. Power goes from 5 to 2, hence -3, and unchanged rows
  // leave the difference out.
  EXPECT_EQ(Read(), (Rows{"Power 5 2 -3", "Contact 1 4 +3", "Fielding 0 0", "Throwing 0 0", "Speed 1 1"}));
}

TEST_F(CardUpStatListTest, PitchesFollowTheirPitcherUpAndOnlyInAResetDown) {
  const auto weak = SampleCard(200011).As<UserPitcherData>(), strong = SampleCard(200011).As<UserPitcherData>();
  *strong->bonusStats = {8, 8, 8, 8, 0};
  const int pitch = weak->GetBallTypeIDFromOrder(0, false);
  const int high = strong->GetBallStatFromID(pitch, E_STATFLAG::ALL);
  const int low = weak->GetBallStatFromID(pitch, E_STATFLAG::ALL);

  MakeList("GrownStatRow", "GrownStatRow").SetLvUpStats(*strong, *weak);
  // Five stat rows and four pitches; the two pitch rows left over must be hidden.
  ASSERT_EQ(Read().size(), 5u + 4u);
  EXPECT_THAT(Read()[5], testing::EndsWith(Format(" {0} +{1}", high, high - low)));
  // The arguments are swapped, so the pitch gets worse. An upgrade then shows the bare value,
  // while the reset below shows the negative difference.
  list->SetUpgradeStats(*weak, *strong);
  EXPECT_THAT(Read()[5], testing::EndsWith(Format(" {0}", low)));
  MakeList("ResetStatRow", "GrownStatRow").SetResetStats(*weak, *strong);
  EXPECT_THAT(Read()[5], testing::EndsWith(Format(" {0} {1}", low, low - high)));
}

TEST_F(CardUpStatListTest, ANewCardMarksItsThreeBestStatsAndThoseFromNinetyOn) {
  MakeList("NewStatRow", "NewStatRow");
  // A star marks the three best values, and an exclamation mark a running tween from 90 on; the
  // two are independent. Ties with the third best are marked too, so five times 89 gives five
  // stars. In the last case 91 is fourth, so it moves without a star.
  const std::pair<Zez::BatterStatus, const char*> cases[] = {{{90, 80, 60, 80, 70}, "*! * * - -"},
                                                             {{89, 89, 89, 89, 89}, "* * * * *"},
                                                             {{60, 95, 99, 91, 97}, "- *! -! *! *!"}};
  for (const auto& [stats, expected] : cases) {
    list->SetCharGet(*BatterWith(stats));
    Rows marks;
    for (int i = 0; i < 5; ++i) {
      const Ref<SceneObject>& row = list->object->Child(i);
      marks.push_back(row->FindBelow("Eff")->IsShown() ? "*" : "-");
      if (row->GetBelow<Tween>()->IsPlaying()) marks.back() += "!";
    }
    EXPECT_EQ(Join(marks, " "), expected);
  }
}

}  // namespace

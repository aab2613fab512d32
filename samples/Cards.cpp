// The players: every card on one sheet, twenty of them beside their figures, and the costumes.
#include "app/common/Cards.h"

#include <algorithm>

#include "engine/base/Format.h"
#include "engine/base/Strings.h"
#include "engine/scene/Sample.h"
#include "engine/scene/Template.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "engine/widgets/Texture.h"
#include "engine/world/Animator.h"
#include "engine/world/Figure.h"
#include "engine/world/Portrait.h"
#include "protocol/core/PlayerEnums.h"
#include "samples/Stage.h"
#include "tables/SysMessageTable.h"
#include "tables/TableManager.h"
#include "tables/cards/CardTables.h"
#include "tables/economy/UniformTables.h"

namespace {

// Batters and pitchers come from two tables with different columns. This common shape lets one
// list hold both, to be sorted and shown alike.
struct ShownCard {
  int id;
  Zez::Rarity rarity;
  PositionType position;
  std::string name, picture;
};

// The rarest first.
std::vector<ShownCard> EveryCard() {
  std::vector<ShownCard> cards;
  for (const auto& row : Tables().batterBasicTable.All()) {
    cards.push_back({row->BatterBasicId, Zez::Rarity(row->Rarity), PositionType(row->DefencePosition),
                     TextOf(row->BatterNameId), std::string(row->ResourceCardThumbnail)});
  }
  for (const auto& row : Tables().pitcherBasicTable.All()) {
    cards.push_back({row->PitcherBasicId, Zez::Rarity(row->Rarity), PositionType(row->PositionType),
                     TextOf(row->PitcherNameId), std::string(row->ResourceCardThumbnail)});
  }
  // The sort is stable, so within one rarity the cards keep the order in which they were gathered:
  // batters in table order, then pitchers.
  std::ranges::stable_sort(cards, std::greater(), &ShownCard::rarity);
  return cards;
}

class CardSample : public Component {
 public:
  void Set(const ShownCard& card) {
    frame->Load("Texture/ThumbnailEtc/Thu_Card_" + ToText(card.rarity));
    portrait->Load("Texture/CardThumbnail/" + card.picture);
    // Frame and mask are both chosen by rarity, so a new rarity needs a picture for each of them.
    portrait->mask = Picture::Named("Texture/ThumbnailEtc/CardMask_" + ToText(card.rarity));
    // Both middle dots become spaces first, so that one split serves all names: "A・B" becomes "A
    // B" and shows "B". A name without a dot or space is shown whole.
    surname->text = Split(Replace(Replace(card.name, "・", " "), "·", " "), ' ').back();  // Japanese, Chinese
    position->image = Common::GetPositionIcon(card.position);
  }

 private:
  void Fill(Layout& layout) override;

  Ref<Texture> frame, portrait;
  Ref<Label> surname;
  Ref<Sprite> position;
};

COMPONENT("CardSample", CardSample, Component,
  WIDGETS(frame, portrait, surname, position))

// Fills its grid with one cell a frame, as a figure takes a while to dress.
class PlayersSample : public Screen {
 public:
  // These cells carry no figure, so the whole sheet is made in one go. The template must have a
  // child "Card" with a CardSample on it.
  void ShowCards() {
    for (const ShownCard& card : EveryCard()) Make(cell, grid)->Find("Card")->Get<CardSample>()->Set(card);
  }

  // Walks the cards and not the wanted ids. So the cells come out rarest first whatever the order
  // in the layout, an id listed twice adds no second cell, and one without a card is passed over.
  Sequence Co_ShowPlayers() {
    for (const ShownCard& card : EveryCard()) {
      if (std::ranges::count(players, card.id) == 0) continue;
      AddFigure(std::to_string(card.id))->Find("Card")->Get<CardSample>()->Set(card);
      co_await NextFrame();
    }
  }

  Sequence Co_ShowCostumes() {
    for (const auto& costume : Tables().costumeBasicTable.All()) {
      // The text names the player first and then what he puts on, in the form that
      // Portrait::DressOf reads.
      Ref<SceneObject> made = AddFigure(Format("{0} wears=Cap costume={1}", costume->BasicId, costume->CostumeBasicId));
      made->Find("Icon")->Get<Texture>()->Load("Texture/Costume/" + std::string(costume->IconResource));
      made->Find("Name")->Get<Label>()->text = TextOf(costume->CostumeNameId);
      co_await NextFrame();
    }
  }

 private:
  void Fill(Layout& layout) override;

  // Makes a cell, then dresses and poses the figure in it. It returns the cell and not the figure,
  // so that the caller can fill in the card or the caption beside it.
  Ref<SceneObject> AddFigure(const std::string& who) {
    Ref<SceneObject> made = Make(cell, grid);
    Dress dress = Portrait::DressOf(who);
    // Those hands are shaped for the portrait's pose.
    std::erase(dress.parts, "OpenHand");
    std::erase(dress.parts, "ShownBall");
    Ref<SceneObject> figure = made->Find("Figure");
    figure->Get<Figure>()->Wear(dress);
    // The dress decides the pose: whoever has no "Bat" among his parts stands as a pitcher.
    figure->Get<Animator>()->SetBool("bPitcher", std::ranges::count(dress.parts, "Bat") == 0);
    figure->Get<Animator>()->Play("BaseLayer.Wait");
    return made;
  }

  Ref<Template> cell;
  Ref<SceneObject> grid;
  // Ids of the cards to show, set in the layout. Only Co_ShowPlayers reads them.
  std::vector<int> players;
};

SCREEN(PlayersSample, Screen,
  WIDGETS(cell, grid) SETTINGS(players))

Ref<PlayersSample> OpenSheet(std::string_view layout) {
  Stage::Start();
  return Make<PlayersSample>(Template::Named(layout));
}

}  // namespace

SAMPLE(cards) { OpenSheet("Samples/Cards")->ShowCards(); }

SAMPLE(players) {
  Ref<PlayersSample> sheet = OpenSheet("Samples/Players");
  // The sequence is started on the sheet, as it fills the sheet's own grid over many frames.
  sheet->Start(sheet->Co_ShowPlayers());
}

SAMPLE(costumes) {
  Ref<PlayersSample> sheet = OpenSheet("Samples/Costumes");
  sheet->Start(sheet->Co_ShowCostumes());
}

#include "engine/widgets/Inspection.h"

#include <algorithm>
#include <cctype>
#include <cmath>
#include <tuple>

#include "engine/base/Format.h"
#include "engine/base/Strings.h"
#include "engine/device/Display.h"
#include "engine/scene/Finally.h"
#include "engine/scene/Hierarchy.h"
#include "engine/scene/Layout.h"
#include "engine/scene/Whereabouts.h"
#include "engine/widgets/Anchor.h"
#include "engine/widgets/Canvas.h"
#include "engine/widgets/Flaw.h"
#include "engine/widgets/InputField.h"
#include "engine/widgets/Overlay.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/ProgressBar.h"
#include "engine/widgets/Sprite.h"
#include "engine/widgets/Survey.h"
#include "engine/widgets/Texture.h"
#include "engine/widgets/Toggle.h"
#include "engine/widgets/TouchRouter.h"

namespace {

constexpr float LeastTextShare = 0.7f;
constexpr float BlankShareOfLine = 0.35f;
constexpr float TextLeeway = 4;        // Units that a text may stand out.
constexpr float ButtonLeeway = 0.25f;  // Of its size: a tab may be tucked under the edge, and areas are often generous.

// How far a rectangle stands out of another, along each axis.
Vec2 Overhang(const Rect& inner, const Rect& outer) {
  return {std::max({outer.min.x - inner.min.x, inner.max.x - outer.max.x, 0.f}),
          std::max({outer.min.y - inner.min.y, inner.max.y - outer.max.y, 0.f})};
}

// For comparing all with all.
bool Meet(const Rect& a, const Rect& b) {
  return a.min.x < b.max.x && b.min.x < a.max.x && a.min.y < b.max.y && b.min.y < a.max.y;
}

// "{0}" or "{0:n0}". "{0" alone may be a team's name.
bool HasPlaceholder(std::string_view text) {
  for (size_t open = text.find('{'); open != text.npos; open = text.find('{', open + 1)) {
    const size_t brace = text.find_first_of("{}", open + 1);
    if (brace != text.npos && text[brace] == '}' && std::isdigit(uint8_t(text[open + 1]))) return true;
  }
  return false;
}

std::string QuotedStart(const Label& label) {
  constexpr size_t Longest = 50;
  const std::string text = Replace(label.PrintedText(), "\n", " ");
  const size_t cut = text.find(' ', Longest);
  return "\"" + (cut == text.npos ? text : text.substr(0, cut) + " ...") + "\"";
}

// A box in nine slices. A bar is none: its caption stands wherever there is room.
Ref<Sprite> PlateOn(const SceneObject& object) {
  Ref<Sprite> sprite = object.Get<Sprite>();
  const bool isPlate = sprite && sprite->IsLive() && sprite->color.a > 0 && sprite->IsSliced();
  return isPlate && !object.GetAbove<ProgressBar>() ? sprite : nullptr;
}

// The plate that a label stands in, or an earlier one beside it that lies behind its middle, whichever is nearer in
// the tree. What a panel clips stays within that panel by itself.
Ref<Sprite> PlateOf(const Label& label) {
  for (const SceneObject* at = label.object.Get(); at->Parent().Get(); at = at->Parent().Get()) {
    if (Ref<Panel> panel = at->Get<Panel>(); panel && panel->Clips()) break;
    const std::vector<Ref<SceneObject>>& siblings = at->Parent()->Children();
    for (int index = at->SiblingIndex() - 1; index >= 0; --index) {
      Ref<Sprite> plate = PlateOn(*siblings[index]);
      if (!plate || plate->object->Get<Button>()) continue;
      if (plate->Bounds().Contains(RectIn(*plate->object, *label.object, label.PrintedBounds()).Centre())) return plate;
    }
    if (Ref<Sprite> plate = PlateOn(*at->Parent())) return plate;
  }
  return {};
}

bool IsEventHeard(const SceneObject& sender, std::string_view event) {
  for (const SceneObject* at = &sender; at; at = at->Parent().Get()) {
    for (const Ref<Component>& component : at->Components()) {
      if (std::ranges::count(Layout(*component).events, event, &Layout::Call::name) > 0) return true;
    }
  }
  return false;
}

// One look, at the display's present shape.
class Inspector {
 public:
  Inspector() {
    for (const Survey::Area& area : survey.areas) {
      if (area.FillsScreen() && area.canvas->space != Canvas::Space::World) covers.push_back(&area);
    }
  }

  void LookAtPlaces() const {
    for (const Survey::Text& text : survey.texts) {
      if (!IsExempt(text)) LookAtFit(text);
    }
    const std::vector<const Survey::Text*> placed = PlacedTexts();
    LookForCrowds(placed);
    for (const Survey::Text* text : placed) LookForOverlay(*text);
    for (const Survey::Area& area : survey.areas) {
      if (IsButton(area) && !IsExempt(area) && !area.moving) LookAtReach(area);
    }
  }

  // These are the same at every shape.
  void LookAtContents() const {
    for (const Survey::Text& text : survey.texts) {
      if (!IsExempt(text) && !IsPlayers(text)) LookAtWords(text);
    }
    for (const Survey::Area& area : survey.areas) {
      if (!IsExempt(area) && area.area->interactable) LookAtBinding(*area.area);
    }
  }

 private:
  static bool IsTyped(const Survey::Text& text) {
    Ref<InputField> field = text.object->GetAbove<InputField>();
    return field && field->label.Get() == text.label;
  }

  // Without markup it's what a player has written.
  static bool IsPlayers(const Survey::Text& text) { return IsTyped(text) || !text.label->markup; }

  static bool IsButton(const Survey::Area& one) {
    if (dynamic_cast<const Button*>(one.area) || dynamic_cast<const InputField*>(one.area)) return !one.FillsScreen();
    return one.area->click && !one.FillsScreen();
  }

  static std::pair<int, int> LayerOf(const Survey::Standing& one) { return {one.canvasRank, one.panel->sortingOrder}; }

  static void ReportAtThisShape(const Survey::Standing& one, Flaw flaw, std::string_view what) {
    const Vec2 size = Display::Current().nativeSize;
    Flaws::Report(*one.object, flaw, Format("{0}, on a screen of {1} by {2}", what, size.x, size.y));
  }

  bool IsExempt(const Survey::Standing& one) const {
    const bool isScrolledAway = one.clip && one.Seen().IsEmpty() && !one.rect.IsEmpty() && BesideScroll(one) == Vec2();
    return one.waiting || isScrolledAway ||
           std::ranges::any_of(covers, [&](const Survey::Area* cover) { return IsPopupOver(*cover, one); });
  }

  // Another screen's cover, or one within the same screen that comes with something of its own to read or press.
  // A bare cover over its own screen is a mistake.
  bool IsPopupOver(const Survey::Area& cover, const Survey::Standing& one) const {
    if (!cover.SharesScreenWith(one)) return LayerOf(cover) > LayerOf(one);
    if (one.object->IsWithin(*cover.object)) return false;
    if (std::pair(LayerOf(cover), cover.turn) < std::pair(LayerOf(one), one.turn)) return false;
    const SceneObject* popup = cover.object;
    while (!one.object->IsWithin(*popup->Parent())) popup = popup->Parent().Get();
    auto isInIt = [&](const Survey::Standing& part) { return part.turn > cover.turn && part.object->IsWithin(*popup); };
    return std::ranges::any_of(survey.texts, isInIt) || std::ranges::any_of(survey.areas, isInIt);
  }

  // How far it stands out of its scroll view, along the axis on which that cannot move.
  static Vec2 BesideScroll(const Survey::Standing& one) {
    if (!one.clip || one.clip->IsEmpty() || one.scrolls == Vec2()) return {};
    return Overhang(one.rect, *one.clip) * (Vec2{1, 1} - one.scrolls);
  }

  static bool LookAtEdges(const Survey::Standing& one, Vec2 leeway) {
    if (one.canvas->space == Canvas::Space::World) return true;
    const Vec2 beside = BesideScroll(one);
    const Vec2 beyond = one.Seen().IsEmpty() ? Vec2() : Overhang(one.Seen(), one.screen) * (Vec2{1, 1} - one.scrolls);
    for (auto [by, of] : {std::pair{beside, "its scroll view"}, {beyond, "the screen"}}) {
      if (by.x <= leeway.x && by.y <= leeway.y) continue;
      ReportAtThisShape(one, Flaw::OffScreen, Format("stands {0:0} out of {1}", std::max(by.x, by.y), of));
      return false;
    }
    return true;
  }

  static void LookAtWords(const Survey::Text& text) {
    const Label& label = *text.label;
    if (HasPlaceholder(label.text)) Flaws::Report(*text.object, Flaw::Unfilled, "shows " + QuotedStart(label));
    if (const std::string& lacking = label.LackingInItsFont(); !lacking.empty()) {
      Flaws::Report(*text.object, Flaw::Unprinted, Format("leaves \"{0}\" out of {1}", lacking, QuotedStart(label)));
    }
  }

  // Whether the later text stands on a picture of its own that hides the earlier one.
  static bool Hides(const Survey::Text& later, const Survey::Text& earlier, Vec2 place) {
    for (const SceneObject* at = later.object; !earlier.object->IsWithin(*at); at = at->Parent().Get()) {
      const Ref<Sprite> sprite = at->Get<Sprite>();
      if (sprite && sprite->color.a > 0 && RectThrough(at->WorldMatrix(), sprite->Bounds()).Contains(place))
        return true;
    }
    return false;
  }

  std::vector<const Survey::Text*> PlacedTexts() const {
    std::vector<const Survey::Text*> placed;
    for (const Survey::Text& text : survey.texts) {
      if (!text.moving && !text.Seen().IsEmpty() && !IsExempt(text)) placed.push_back(&text);
    }
    return placed;
  }

  // Two texts of one screen that lie over each other. Letters fill about two thirds of a line's height. A text that
  // stands twice at one place is one with an effect.
  static void LookForCrowds(const std::vector<const Survey::Text*>& placed) {
    for (size_t i = 0; i < placed.size(); ++i) {
      for (size_t j = 0; j < i; ++j) {
        const Survey::Text &text = *placed[i], &earlier = *placed[j];
        const Rect both = text.Seen().Overlap(earlier.Seen());
        const Vec2 shared = both.Size();
        const float line = std::min(LineHeight(text), LineHeight(earlier));
        if (shared.x <= TextLeeway || shared.y <= line * BlankShareOfLine || !text.SharesScreenWith(earlier)) continue;
        if (text.label->text == earlier.label->text || Hides(text, earlier, both.Centre())) continue;
        ReportAtThisShape(
            text, Flaw::Crowded,
            Format("runs {0:0} into {1} with {2}", shared.x, Whereabouts(*earlier.object), QuotedStart(*text.label)));
      }
    }
  }

  // A text can be scrolled out from under whatever lies over the end of its list. What stands below the text in the
  // tree adorns it, as the line through an old price does.
  void LookForOverlay(const Survey::Text& text) const {
    if (text.canvas->space == Canvas::Space::World) return;
    std::vector<const Survey::Painting*> above;
    for (const Survey::Painting& painting : survey.paintings) {
      if (!Meet(painting.rect, text.rect) || painting.moving || painting.waiting) continue;
      if (!painting.SharesScreenWith(text) || painting.object->IsWithin(*text.object) ||
          (text.scrolls != Vec2() && painting.clip != text.clip) || Flaws::IsExcused(*painting.object, Flaw::Overlaid))
        continue;
      const bool samePanel = painting.panel == text.panel;
      auto orderOf = [&](const Survey::Standing& one, const Widget& widget) {
        return std::tuple(LayerOf(one), samePanel ? widget.depth : 0, one.turn);
      };
      if (orderOf(painting, *painting.widget) > orderOf(text, *text.label)) above.push_back(&painting);
    }
    if (above.empty()) return;
    if (const Survey::Painting* hider = Overlay::HiderOf(text, above)) {
      ReportAtThisShape(
          text, Flaw::Overlaid,
          Format("lies partly below {0} with {1}", Whereabouts(*hider->object), QuotedStart(*text.label)));
    }
  }

  static float LineHeight(const Survey::Text& text) {
    const Vec2 printed = text.label->PrintedSize();
    return printed.y > 0 ? text.rect.Size().y * text.label->PrintedFontSize() / printed.y : 0;
  }

  static void LookAtFit(const Survey::Text& text) {
    const Label& label = *text.label;
    if (IsTyped(text)) return;
    if (label.PrintedFontSize() < label.fontSize * LeastTextShare) {
      ReportAtThisShape(
          text, Flaw::Shrunk,
          Format("shrinks from {0} to {1:0} to hold {2}", label.fontSize, label.PrintedFontSize(), QuotedStart(label)));
    }
    if (label.IsCut() && label.markup) ReportAtThisShape(text, Flaw::Cut, "is cut to " + QuotedStart(label));
    if (text.moving || !LookAtEdges(text, {TextLeeway, TextLeeway})) return;
    Ref<Sprite> plate = PlateOf(label);
    const Vec2 by =
        plate ? Overhang(RectIn(*plate->object, *text.object, label.PrintedBounds()), plate->Bounds()) : Vec2();
    if (std::max(by.x, by.y) <= TextLeeway) return;
    ReportAtThisShape(text, Flaw::OffPlate,
                      Format("stands {0:0} out of {1} with {2}", std::max(by.x, by.y), Whereabouts(*plate->object),
                             QuotedStart(label)));
  }

  void LookAtReach(const Survey::Area& button) const {
    if (button.rect.IsEmpty()) return ReportAtThisShape(button, Flaw::OffScreen, "has no size to be touched by");
    if (!LookAtEdges(button, button.rect.Size() * ButtonLeeway)) return;
    // One that is partly scrolled away may be brought out from under whatever lies over the end of its list.
    if (button.clip && Overhang(button.rect, *button.clip) != Vec2()) return;
    const Survey::Area* taker = TakerOver(button);
    if (!taker || taker->moving || taker->waiting || Flaws::IsExcused(*taker->object, Flaw::Covered)) return;
    const bool isPopup = taker->canvas != button.canvas || taker->band >= *Inspection::popupDepth;
    if (isPopup && !taker->SharesScreenWith(button)) return;
    ReportAtThisShape(button, Flaw::Covered, "lies below " + Whereabouts(*taker->object));
  }

  // What takes a touch on its middle instead, on the same canvas. The router is slow, so it is asked only in doubt.
  const Survey::Area* TakerOver(const Survey::Area& button) const {
    const Vec2 middle = button.rect.Centre();
    auto mayTake = [&](const Survey::Area& other) {
      if (other.canvas != button.canvas || !other.Seen().Contains(middle)) return false;
      if (other.object->IsWithin(*button.object) || LayerOf(other) < LayerOf(button)) return false;
      return other.panel != button.panel ||
             std::pair(other.area->Depth(), other.turn) > std::pair(button.area->Depth(), button.turn);
    };
    if (std::ranges::none_of(survey.areas, mayTake)) return nullptr;
    const Vec3 world = ToVec3(middle, button.object->WorldPosition().z);
    const Ref<TouchArea> picked = TouchRouter::Pick(button.canvas->ToPixel(world));
    const auto taker = std::ranges::find(survey.areas, picked.Get(), &Survey::Area::area);
    return taker != survey.areas.end() && mayTake(*taker) ? &*taker : nullptr;
  }

  // A toggle needs no handler: it may be read when the form is sent.
  static void LookAtBinding(const TouchArea& area) {
    const SceneObject& object = *area.object;
    if (const std::string* click = object.source ? object.source->Find("click") : nullptr) {
      const std::string event = click->substr(0, click->find(' '));
      if (!IsEventHeard(object, event)) Flaws::Report(object, Flaw::Unbound, "sends " + event + ", which nobody hears");
    }
    if (!dynamic_cast<const Button*>(&area) || dynamic_cast<const Toggle*>(&area) || area.click) return;
    if (area.pressed.empty() && area.released.empty() && area.dragged.empty() && area.doubleTapped.empty()) {
      Flaws::Report(object, Flaw::Unbound, "is a button without a handler");
    }
  }

  const Survey survey = Survey::Take();
  std::vector<const Survey::Area*> covers;
};

// Stretched widgets follow the display by themselves; anchors have to be told, and are put back.
void InspectAsIf(Vec2 shape) {
  std::vector<std::pair<Ref<Anchor>, Vec3>> anchors;
  for (const Ref<SceneObject>& root : App::Current().hierarchy->roots) {
    for (const Ref<Anchor>& anchor : root->GetAllBelow<Anchor>(SceneObject::Hidden::Skip)) {
      if (anchor->IsLive()) anchors.emplace_back(anchor, anchor->object->position);
    }
  }
  const Vec2 before = std::exchange(Display::Current().nativeSize, shape);
  Finally putBack([&] {
    Display::Current().nativeSize = before;
    for (const auto& [anchor, position] : anchors) anchor->object->position = position;
  });
  for (const auto& [anchor, position] : anchors) anchor->Place();
  Inspector().LookAtPlaces();
}

}  // namespace

void Inspection::Run() {
  for (const Ref<SceneObject>& root : App::Current().hierarchy->roots) LookForStandIns(*root);
  const Inspector inspector;
  inspector.LookAtContents();
  inspector.LookAtPlaces();

  const Vec2 size = Display::Current().nativeSize;
  if (std::fabs(size.x / size.y - Shapes[0].x / Shapes[0].y) > 0.01f) return;
  for (Vec2 shape : std::span(Shapes).subspan(1)) InspectAsIf(shape);
}

void Inspection::LookForStandIns(const SceneObject& root) {
  for (const Ref<Widget>& widget : root.GetAllBelow<Widget>()) {
    Ref<Picture> picture;
    if (Ref<Sprite> sprite = widget.As<Sprite>()) picture = sprite->ShownPicture();
    if (Ref<Texture> texture = widget.As<Texture>()) picture = texture->picture;
    if (picture && picture->isStandIn) Flaws::ReportStandIn(*widget->object, picture->name);
  }
}

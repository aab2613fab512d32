// The widgets of core/widgets and the app-wide effects at work. Their layouts are content/Samples/Widgets*.xml.
#include "app/global/ScreenEffects.h"
#include "core/pools/GlobalGoPool.h"
#include "core/settings/FontFamily.h"
#include "core/settings/LanguageSettings.h"
#include "core/settings/ResourceManager.h"
#include "core/widgets/CustomToggleTap.h"
#include "core/widgets/looks/UIColorChanger.h"
#include "core/widgets/looks/UIWidgetColorSet.h"
#include "core/widgets/numbers/MultyLineProgressBar.h"
#include "core/widgets/numbers/NumberCounter.h"
#include "core/widgets/numbers/NumberUI.h"
#include "core/widgets/numbers/ProgressAnimation.h"
#include "core/widgets/numbers/ProgressLabel.h"
#include "core/widgets/numbers/UILoading.h"
#include "core/widgets/numbers/UINumber.h"
#include "core/widgets/scroll/ReuseScrollView.h"
#include "engine/scene/Sample.h"
#include "engine/widgets/Grid.h"
#include "engine/widgets/Texture.h"
#include "samples/Stage.h"
#include "tables/TableManager.h"
#include "ui/lobby/ModeScrollIPageUI.h"
#include "ui/lobby/ModeScrollItem.h"

using namespace CustomReuseScroll;

namespace {

// Play runs at the start and again as an event of the layout. It gives fixed starting values to
// whatever it counts or fills, so it can be repeated at any moment.
class NumbersSample : public Screen {
  void Fill(Layout& layout) override;
  void OnStart() override { Play(); }

  void Play() {
    // The format groups the digits and drops decimals, so the count ends at 1,250,000.
    NumberCounter::Begin(counted, 0, 1'250'000, 1.5f, "{0:n0}");
    NumberCounter::Begin(score, 0, 48'200, 1.5f, "{0:n0}");
    NumberCounter::Begin(factor, 1, 2500, 1.5f);
    // The ratings step up by 17: 61, 78, 95 and so on, for as many as the layout has.
    for (int i = 0; i < std::ssize(ratings); ++i) ratings[i]->SetAni(61 + 17 * i);
    bonus->SetView(12.5f);
    time->SetTime(12305);
    // The label is passed in as the listener, so the percentage follows the bar and needs no
    // animation of its own.
    ProgressAnimation::Go(bar, 0, 0.72f, 1.5f, {percent, &ProgressLabel::OnProgressValueToPercentage});
    MultyLineProgressAnimation::Go(laps, 0, 0.85f, 1.5f, {loading, &UILoading::LoadingPercent});
  }

  Ref<Label> counted;
  Ref<NumberUI> score;
  std::vector<Ref<NumberUI>> ratings;
  Ref<UINumber> bonus, time, factor;
  Ref<ProgressLabel> percent;
  Ref<ProgressBar> bar;
  Ref<MultyLineProgressBar> laps;
  Ref<UILoading> loading;
};

SCREEN(NumbersSample, Screen,
  WIDGETS(counted, score, ratings, bonus, time, factor, percent, bar, laps, loading)
  EVENTS(Play))

class TabsSample : public Screen {
  void Fill(Layout& layout) override;

  void OnStart() override {
    // Each row of tabs is initialised before one of its tabs is chosen.
    tabs->Init();
    tabs->SetTap(0);
    language->Init({this, &TabsSample::ChooseLanguage});
    // Turns the current language into its place in the list, so the row opens on the language in
    // use.
    language->SetTap(LanguageSettings::GetIndex(LanguageSettings::Current()));
    tinted->SetColorTint({1, 0.75f, 0.4f});
    coloured->SetColor(1);
  }

  // The language changes first, because the font, the tables and the name are fetched for the
  // current one. Reshow comes last, when all of them are ready. An index outside the list makes
  // at() throw.
  void ChooseLanguage(int index) {
    LanguageSettings::SetCurrent(LanguageSettings::LanguageList.at(index));
    FontFamily::ResetFont();
    TableManager::Instance()->Load();
    languageName->text = LanguageSettings::GetName(LanguageSettings::Current());
    object->Reshow();
  }

  Ref<CustomToggleTap> tabs;
  Ref<EnableToggleTap> language;
  Ref<Label> languageName;
  Ref<UIColorChanger> tinted;
  Ref<UIWidgetColorSet> coloured;
};

SCREEN(TabsSample, Screen, WIDGETS(tabs, language, languageName, tinted, coloured))

struct Ranking {
  std::string nickname;
  int points = 0;
};

class RankingCell : public ReuseScrollItem {
  void Fill(Layout& layout) override;

  // Cells are reused as the list scrolls, so all four widgets are written each time and nothing of
  // the former row is left. The base comes first, since Data() takes no argument and relies on the
  // link given there.
  void UpdateItem(int idx, const Ref<ScrollItemLink>& link) override {
    ReuseScrollItem::UpdateItem(idx, link);
    const Ranking ranking = Data<Ranking>();
    rank->SetView(idx + 1);
    // Twelve faces take turns, from Bot_m_000 to Bot_m_011, and index 12 begins again with 000.
    face->Load(Format("Texture/BotPhoto/Bot_m_{0:D3}", idx % 12));
    nickname->text = ranking.nickname;
    points->text = Format("{0:n0} points", ranking.points);
  }

  Ref<NumberUI> rank;
  Ref<Texture> face;
  Ref<Label> nickname, points;
};

SCREEN(RankingCell, ReuseScrollItem, WIDGETS(rank, face, nickname, points))

class ListSample : public Screen {
  static constexpr int Famous = 3, Players = 5000;
  // Each row lies 82 below the one before.
  static constexpr Vec2 Step{0, -82};

  void Fill(Layout& layout) override;

  // Works a row out from its index, so 5000 players need no storage and an index gives the same
  // row each time. Index 8 is "Ace96" with 98,848 points: 8 % 7 is 1, 296 % 100 is 96, and 19 * 8
  // is 152. The last index, 4999, still has 4,019 points.
  static Ranking RankingAt(int index) {
    constexpr std::array Names{"Slugger", "Ace", "Rookie", "Closer", "Skipper", "Southpaw", "Speedster"};
    return {Format("{0}{1}", Names[index % Names.size()], index * 37 % 100), 99'000 - 19 * index};
  }

  void OnStart() override {
    Action<int> choose{this, [this](int index) { chosen->text = RankingAt(index).nickname; }};
    // The getter is in place before Initialize, which may already ask for rows.
    list->SetReuseDataGetter(0, New<ScrollItemLinkData<Ranking>>(RankingAt, choose));

    ReuseDataGropVertical famous({0, 180}, Step, 1, Famous);
    // The second header takes up one step below the first group, and the other players begin one
    // step below that.
    Vec2 secondHeader = famous.EndItemPos().XY() + Step;
    // Holds the remaining 4997 players and starts at index 3, so the ranks run on across the
    // header.
    ReuseDataGropVertical others(secondHeader + Step, Step, 1, Players - Famous, Famous);
    std::vector<ReuseBaseData> entries{{ReuseBaseData::E_TYPE::FIXED, 0, -1, {0, 255}},
                                       {ReuseBaseData::E_TYPE::FIXED, 1, -1, ToVec3(secondHeader)}};
    // The two headers come first in the list, then the rows of both groups. Their positions, not
    // this order, put the second header between the groups.
    for (const auto* group : {&famous, &others}) std::ranges::copy(group->GetReuseDataList(), back_inserter(entries));
    list->Initialize(entries);
  }

  void Go(int index) { list->MoveScrollFromIdx(index, true); }

  Ref<ReuseScrollView> list;
  Ref<Label> chosen;
};

SCREEN(ListSample, Screen, WIDGETS(list, chosen) EVENTS(Go))

class StadiumCard : public ModeScrollItem {
 public:
  void Fill(Layout& layout) override;

  // Public, because PagesSample fills the picture and the caption after making a card.
  Ref<Texture> view;
  Ref<Label> caption;
};

SCREEN(StadiumCard, ModeScrollItem, WIDGETS(view, caption))

class PagesSample : public ModeScrollIPageUI {
  // The order counts: an index here is also the card's index, and one less than the number of its
  // picture.
  static constexpr std::array Leagues{"Sandlot", "Rookie League", "Minor League", "Major League", "All-Stars"};

  void Fill(Layout& layout) override;
  // Locks the last two, Major League and All-Stars.
  bool IsLock(int index) override { return index >= 3; }
  void OnClick(int idx) override { UIManager::Instance()->ShowAlert(IsLock(idx) ? "Not yet!" : "Play ball!", 1); }

  void OnStart() override {
    // The cards are made before InitScroll, so that it finds them in the grid. Pictures count from
    // 1, so the first card shows Thu_Stadium01.
    for (int i = 0; i < std::ssize(Leagues); ++i) {
      Ref<StadiumCard> made = Make<StadiumCard>(card, grid->object);
      made->view->Load(Format("Texture/StadiumImage/Thu_Stadium{0:D2}", i + 1));
      made->caption->text = Leagues[i];
      made->Setting(IsLock(i));
    }
    // Set before the scroll is initialised and sent to index 2, so the title can follow from the
    // first page that is centred.
    onCenterCall = {this, [this](int index) { title->text = Leagues[index]; }};
    InitScroll();
    SetAutoScrollIndex(2);
  }

  Ref<Template> card;
  Ref<Label> title;
};

SCREEN(PagesSample, ModeScrollIPageUI, WIDGETS(card, title))

class EffectsSample : public Screen {
  static constexpr int Pieces = 24, Gained = 1200;

  void Fill(Layout& layout) override;

  void OnStart() override {
    pools = ResourceManager::CreateSceneObject("Effect/GlobalGoPool", false)->Get<GlobalGoPool>();
    ScreenEffects::Current().globalGoPool = pools;
    // The pools are initialised before the two calls of Gain below take effects from them.
    pools->Init();
    Gain(0);
    Gain(1);
  }

  // 0 is gold, 1 is gems.
  void Gain(int kind) {
    // exchange returns the old amount and stores the new one, which the second variable then
    // reads: 0 and 1200 at first, 1200 and 2400 next. The wallet is right at once, so another gain
    // during the effect starts from the correct sum.
    double before = std::exchange(wallet[kind], wallet[kind] + Gained), after = wallet[kind];
    // The amounts are captured by value, as the action can run after this call has returned.
    Action<> count{this, [=, this] { NumberCounter::Begin(amounts[kind], before, after, 0.5f, "{0:n0}"); }};
    // Both sides are turned into the same Ref type, so that the conditional has one type to give.
    Ref<BoomPool> pool = kind == 0 ? Ref<BoomPool>(pools->goldBooms) : Ref<BoomPool>(pools->jamBooms);
    // Sends 24 pieces from the button to the icon, and hands over the action that makes the label
    // count.
    pool->MakeEffect(buttons[kind]->WorldPosition(), icons[kind]->WorldPosition(), count, Pieces,
                     UIManager::Instance()->effectTopPanel);
  }

  Ref<GlobalGoPool> pools;
  // Index 0 belongs to gold and 1 to gems, here and in the two arrays below.
  std::array<Ref<SceneObject>, 2> buttons, icons;
  std::array<Ref<Label>, 2> amounts;
  std::array<int, 2> wallet{};
};

SCREEN(EffectsSample, Screen, WIDGETS(buttons, icons, amounts) EVENTS(Gain))

void OpenPage(std::string_view layout) {
  // The stage has to stand before Open can put a page on it.
  Stage::Start();
  Open({.path = layout, .layer = UIPanelName::Default});
}

}  // namespace

SAMPLE(NumberUI) { OpenPage("Samples/WidgetsNumbers"); }
SAMPLE(CustomToggleTap) { OpenPage("Samples/WidgetsTabs"); }
SAMPLE(ReuseScrollView) { OpenPage("Samples/WidgetsList"); }
SAMPLE(ModeScrollIPageUI) { OpenPage("Samples/WidgetsPages"); }
SAMPLE(GlobalGoPool) { OpenPage("Samples/WidgetsEffects"); }

/*
 * Fills the promotion screen from the account's present class, then reveals up to three blocks in
 * turn: the player, the stadiums and the world league. SetStadiums and SetWorldLeague each fill
 * their block and report whether it has anything to show, and that answer decides if it takes
 * part. OnCreate raises a guard against early taps, and once it is down OnClickTouch runs the
 * action that Setting stored.
 */
#include "ui/ending/ClassPromoteUI.h"

#include "app/common/Emblems.h"
#include "app/common/Texts.h"
#include "core/AudioManager.h"
#include "core/settings/ResourceManager.h"
#include "engine/widgets/Grid.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Texture.h"
#include "engine/world/Animator.h"
#include "model/account/UserData.h"
#include "tables/SysMessageTable.h"
#include "tables/TableManager.h"
#include "tables/match/StadiumTables.h"
#include "tables/modes/ClassTables.h"
#include "tables/modes/WorldLeagueTables.h"

SCREEN(ClassPromoteUI, Screen,
  WIDGETS(classTexture_before, classTexture, className, classTrophy, classWinGold, classDefeatGold)
  WIDGETS(grid, playerAni, stadiumAni, worldLeagueAni)
  WIDGETS(earnedPlayer, worldLeagueName, stadium1, stadium2_1, stadium2_2, worldLeague)
  EVENTS(OnClickTouch))
SCREEN_PATH(ClassPromoteUI, "UI/Prefabs/ending/ClassUp")

void ClassPromoteUI::OnCreate() {
  constexpr float SecondsOfShow = 3;
  showGuard.Raise(SecondsOfShow);
  AudioManager::Instance()->PauseBGM();
  AudioManager::Instance()->PlaySFX("Sound/FX/Effect_ClassUp");
}

void ClassPromoteUI::Setting(Action<> end) {
  destroyCallback = end;
  const QuintaroTable::Class& reached = *UserData::Instance()->Class();
  const int classId = reached.ClassId;
  const std::string name = TextOf(reached.ClassNameId);
  // The class before is found by number, so class 5 is shown rising from 4. The reached class
  // therefore needs a row directly below it.
  classTexture_before->picture = Common::GetClassEmblem(*Tables().classTable.Get(classId - 1));
  classTexture->picture = Common::GetClassEmblem(reached);
  className->text = name;
  classTrophy->text = Common::GetNumberFormat(reached.ClassOpenTrophy);
  classWinGold->text = Common::GetNumberFormat(reached.WinGold);
  classDefeatGold->text = Common::GetNumberFormat(reached.DefeatGold);
  earnedPlayer->text = Format(TextOf(SysMessageType::MainLobby_ClassUpGetIt), name);

  constexpr float Beat = 0.5f;
  // Building this array is what fills the stadium and league blocks, so both are ready before the
  // loop shows them.
  const std::pair<Ref<Animator>, bool> blocks[] = {
      {playerAni, true}, {stadiumAni, SetStadiums(classId)}, {worldLeagueAni, SetWorldLeague(classId)}};
  float delay = 0;
  for (const auto& [block, opens] : blocks) {
    block->object->SetActive(opens);
    // The exchange hands over the current delay and stores the next, so a closed block costs no
    // beat. With all three open they start at 0, 0.5 and 1 second; without stadiums the league
    // starts at 0.5.
    if (opens) Start(Co_Reveal(block, std::exchange(delay, delay + Beat)));
  }
  // Laid out last, when it is settled which blocks are on.
  grid->Reposition();
}

bool ClassPromoteUI::SetStadiums(int classId) {
  using QuintaroTable::StadiumBasic;
  std::vector<Row<StadiumBasic>> opened;
  for (const Row<StadiumBasic>& row : Tables().stadiumBasicTable.All(&StadiumBasic::ClassIdStadiumOpen, classId)) {
    const auto isSame = [&](const Row<StadiumBasic>& other) { return other->StadiumBasicId == row->StadiumBasicId; };
    if (!row->Enable || std::ranges::none_of(opened, isSame)) opened.push_back(row);
  }
  const auto show = [&](const Ref<Texture>& frame, bool shown, size_t which) {
    frame->object->SetActive(shown);
    // The index is read only for a shown frame, so a list that is too short is never reached into.
    if (shown) frame->picture = Common::GetStadiumIcon(*opened[which]);
  };
  // A single stadium has a frame of its own, and two or more use the pair. With three in the list,
  // the first two are shown.
  show(stadium1, opened.size() == 1, 0);
  show(stadium2_1, opened.size() > 1, 0);
  show(stadium2_2, opened.size() > 1, 1);
  return !opened.empty();
}

bool ClassPromoteUI::SetWorldLeague(int classId) {
  using QuintaroTable::WorldLeagueBasic;
  const Row<WorldLeagueBasic> league =
      Tables().worldLeagueBasicTable.First(&WorldLeagueBasic::OpenClassId, classId, &WorldLeagueBasic::Enable, true);
  // The labels are left untouched here, since the caller hides the whole block.
  if (!league) return false;
  worldLeague->picture =
      ResourceManager::LoadResource<Picture>("Texture/ClassTrophy/RewardTrophy_" + league->WorldLeagueResource);
  worldLeagueName->text = TextOf(league->WorldLeagueNameId);
  return true;
}

Sequence ClassPromoteUI::Co_Reveal(Ref<Animator> block, float delay) {
  co_await Seconds(delay);
  block->Play("ClassUpListAni");
}

void ClassPromoteUI::OnClickTouch() {
  if (!showGuard.IsUp()) destroyCallback();
}

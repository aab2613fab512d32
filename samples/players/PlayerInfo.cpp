// A card's details, alone and beside who could take its place.
#include "core/ui/Open.h"
#include "core/ui/UIManager.h"
#include "core/widgets/CustomToggleTap.h"
#include "engine/base/Strings.h"
#include "engine/scene/Sample.h"
#include "engine/scene/Template.h"
#include "engine/widgets/TouchArea.h"
#include "model/account/UserData.h"
#include "model/cards/UserPitcherData.h"
#include "model/team/ConfrontationTeamManager.h"
#include "model/team/UserTeamData.h"
#include "samples/Stage.h"
#include "samples/players/SampleRoster.h"
#include "ui/players/PlayerChangePop.h"
#include "ui/players/PlayerInfoLeagueUI.h"
#include "ui/players/PlayerInfoSimpleUI.h"
#include "ui/players/PlayerInfoStatUI.h"

namespace {

Ref<UserTeamData> Team() { return UserData::Instance()->team; }

// Who has grown most of those that are not playing.
Ref<UserPlayerData> BestOnTheBench(PlayerType kind) {
  // Stays empty if no card of the kind is off the deck. AbilityInfo reads the result's position at
  // once, so the account must have a batter to spare.
  Ref<UserPlayerData> best;
  for (const auto& card : Team()->AllPlayers()) {
    const bool isThere =
        card->GetPlayerType() == kind && !Team()->GetCurrentDeck()->IsEquippedPlayer(card->basicId, kind);
    // The comparison is strict, so the first of equals is kept: of 70, 75 and 75 it is the second
    // card.
    if (isThere && (!best || card->OVR() > best->OVR())) best = card;
  }
  return best;
}

// As a tap on it would.
void Press(std::string_view path) {
  // Starts from the popup that is current at the time of the call, so one must be open already.
  // Each name is sought below the one before it: "leftInfoParent/storyObj" finds the left side
  // first, and then storyObj within that side only. Every name on the path has to exist.
  Ref<SceneObject> found = UIManager::Instance()->GetCurrentPopup();
  for (const std::string& name : Split(path, '/')) found = found->FindBelow(name);
  found->GetBelow<TouchArea>()->Tap();
}

}  // namespace

SAMPLE(PlayerChangePop) {
  Stage::StartInLobby();
  Open<PlayerChangePop>()->SetPopList(Team()->GetHitterData(3));
}

SAMPLE(PlayerInfoUI) {
  Stage::StartInLobby();
  Open<PlayerChangePop>()->SetPopTarget(BestOnTheBench(PlayerType::Batter));
  Press("leftInfoParent/storyObj");
}

SAMPLE(PitcherInfo) {
  Stage::StartInLobby();
  // Cut before the popup opens, so the starter's lower count is in place when SetPopTarget runs.
  Team()->GetCurrentStartPitcher()->pitchAbleCount /= 2;
  Open<PlayerChangePop>()->SetPopTarget(BestOnTheBench(PlayerType::Pitcher));
}

SAMPLE(AbilityInfo) {
  Stage::StartInLobby();
  const auto rival = BestOnTheBench(PlayerType::Batter);
  // The card that plays where the rival would. The skill and the progress are set on this one, not
  // on the rival, and before the popup is given its target.
  const auto card = Team()->CurrentHitterDefence(rival->cardPosition);
  card->UniqueSkillActive = true;
  card->MissionProgress = 4;
  Open<PlayerChangePop>()->SetPopTarget(rival);
  Press("btn_Ability");
  // Press asks for the current popup anew, so if the first tap has opened another one, this button
  // is sought there.
  Press("btn_Levels");
}

SAMPLE(SkillInfo) {
  Stage::StartInLobby();
  Open<PlayerChangePop>()->SetPopTarget(BestOnTheBench(PlayerType::Batter));
  Press("rightInfoParent/skillUIList");
}

SAMPLE(PitchInfo) {
  Stage::StartInLobby();
  Open<PlayerChangePop>()->SetPopTarget(BestOnTheBench(PlayerType::Pitcher));
  // Each side has tabs of its own, so both are switched. The right one must be on tab 1 before its
  // ballRows are pressed below.
  for (const char* side : {"leftInfoParent", "rightInfoParent"}) {
    const auto tabs = UIManager::Instance()->GetCurrentPopup()->FindBelow(side)->GetBelow<PlayerInfoPitcherUI>();
    tabs->object->GetBelow<CustomToggleTap>()->SetTap(1);
  }
  Press("rightInfoParent/ballRows");
}

SAMPLE(RosterChange) {
  Stage::StartInLobby();
  // Has to come between the two: it reads the player's id from UserData, and it gives the manager
  // the team whose line-up is read next.
  SampleRoster();
  Open<PlayerChangePop>()->SetPopListConfrontation(
      ConfrontationTeamManager::LineUpOf(**ConfrontationTeamManager::team)[4], {});
}

SAMPLE(PlayerInfoSimpleUI) {
  Stage::StartInLobby();
  const auto card = BestOnTheBench(PlayerType::Batter), pitcher = BestOnTheBench(PlayerType::Pitcher);
  const auto small = Template::Parse(R"(
    <panel>
      <use layout="UI/Prefabs/players/PlayerInfoSimpleUI" name="batter" at="-280 150"/>
      <use layout="UI/Prefabs/players/PlayerInfoSimpleUI" name="pitcher" at="280 150"/>
      <use layout="UI/Prefabs/players/PlayerInfoLeagueUI" name="career" at="0 -260"/>
    </panel>)");
  // Hides what the lobby shows there, as the sheet goes under popupTrans and does not replace it.
  UIManager::Instance()->defaultTrans->Hide();
  const auto sheet = Make(small, UIManager::Instance()->popupTrans);
  // The names given in the template above are the only link to these calls, so change both
  // together. The batter's card serves twice, here and for the career.
  sheet->Find("batter")->Get<PlayerInfoSimpleUI>()->SetInfo(card, {}, {});
  sheet->Find("pitcher")->Get<PlayerInfoSimpleUI>()->SetInfo(pitcher, {}, {});
  sheet->Find("career")->Get<PlayerInfoLeagueUI>()->SetInfo(card);
}

/*
 * Drives one player's card through search, greeting and result. ChangeState is the centre: it
 * stores the state and team, switches the parts that fit, and builds, poses or removes the figure.
 * The photo scroll runs beside it: PhotoScrollSelectAni only notes the chosen team, and the
 * scroll's own events bring it to rest and call back. Init has to come before a new search,
 * because it clears the flags that those events go by. Parts may be absent from a layout, so they
 * are tested before use.
 */
#include "ui/pairing/BattleMatchUser.h"

#include <numeric>

#include "app/common/Emblems.h"
#include "app/common/Grades.h"
#include "app/common/LobbyModels.h"
#include "app/common/Texts.h"
#include "core/common/Chance.h"
#include "core/widgets/numbers/NumberUI.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Texture.h"
#include "engine/world/Animator.h"
#include "match/character/CharacterManager.h"
#include "model/account/UserData.h"
#include "model/progress/UserRewardBoxesData.h"
#include "model/team/BattleTeamData.h"
#include "tables/SysMessageTable.h"
#include "tables/economy/UniformTables.h"
#include "ui/cards/UIModelView.h"
#include "ui/common/PhotoUI.h"
#include "ui/pairing/BattleMatchWinningStreakUI.h"
#include "ui/pairing/MatchFacts.h"

namespace {

constexpr int StockPhotoCount = 121;  // Of women, and of men.

// A scene object is switched itself; for a widget it is the object that carries it. An absent part
// is passed over.
template <class Part>
void ShowPart(const Ref<Part>& part, bool shown) {
  if (!part) return;
  if constexpr (std::same_as<Part, SceneObject>) {
    part->SetActive(shown);
  } else {
    part->object->SetActive(shown);
  }
}

void WritePart(const Ref<Label>& label, const std::string& text) {
  if (label) label->text = text;
}

}  // namespace

SCREEN(BattleMatchUser, Screen,
  OPTIONAL(modelView, emptyCharacter, info, nickname, clubname, ovr, photo, photoScroll, photoList, flagFrame, speech,
           speechLabel, Wait, resultText, starCount, boxFull, effWin, effDefeat, globalRankIcon, winningStreak, Trophy,
           Logo)
  SETTINGS(taunts)
  EVENTS(PhotoScrollEvent))

void BattleMatchUser::Init() {
  // A `scrollSelect` left over from the last search would stop the new scroll at its first event.
  scrollSelect = scrollEndAni = rematch = false;
  ShowPart(speech, false);
}

void BattleMatchUser::ChangeState(State newState, const Ref<BattleTeamData>& team, bool my) {
  state = newState;
  teamData = team;
  const Ref<UserData> user = UserData::Instance();
  // A team is needed only in these states; None and Out never read it here, so an empty one may be
  // passed.
  const bool isHere = state != State::None && state != State::Out;

  // Unlike the rest of the plate, the photo stays on in None, as the search scrolls pictures
  // there.
  ShowPart(photo, state != State::Out);
  ShowPart(flagFrame, isHere);
  ShowPart(info, isHere);
  ShowPart(emptyCharacter, !isHere);
  ShowPart(boxFull, my && user->rewardBoxesData && user->rewardBoxesData->IsFull());
  if (isHere) {
    LoadCharacter();
    SettingInfo(*team);
    if (my) WritePart(Trophy, ToText(user->CurrentTrophy));
  } else {
    // The streak is only hidden here, never shown; SetWinningStreak has to bring it back for the
    // next player.
    ShowPart(winningStreak, false);
    RemoveCharacter();
  }

  using enum SysMessageType;
  WritePart(Wait, isHere ? "" : TextOf(state == State::None ? Crestmak_Searching : Crestmak_MatchPlayerOut));
  if (state == State::Out) SetSpeech(TextOf(Crestmak_MatchPlayerOut2));
  if (state == State::Ready) SetSpeech(TextOf(+MatchView_1 + Common::Rand(0, taunts)));
  ShowResult(my);
}

void BattleMatchUser::ShowResult(bool my) {
  const bool hasBanner = state == State::Win || state == State::Draw;
  const bool isOver = hasBanner || state == State::Lose;
  ShowPart(resultText, hasBanner);
  if (resultText && hasBanner) resultText->Play(Format("GameEnd_{0}{1}", state, my ? "L" : ""));
  ShowPart(effWin, state == State::Win);
  // A draw gets the same effect as a defeat, though unlike a defeat it has a banner.
  ShowPart(effDefeat, isOver && state != State::Win);
  ShowPart(globalRankIcon, isOver);
  ShowPart(starCount, isOver);
  // The league result is read only past this point, since there is none before a match has ended.
  if (!isOver) return;

  const ZezBattle::GameEndResult& result = LeagueResult();
  WritePart(starCount, ToText(my ? result.MyRewardStar : result.OtherRewardStar));
  if (globalRankIcon) Common::SetGlobalRankEmblem(my ? result.MyGlobalRank : result.OtherGlobalRank, globalRankIcon);
}

Ref<UserPlayerData> BattleMatchUser::FaceOf(const BattleTeamData& team) const { return team.GetMainChar(); }

void BattleMatchUser::LoadCharacter() {
  const Ref<UserPlayerData> player = FaceOf(*teamData);
  if (!modelView || !player) return;
  // The figure is built once and kept while states change; later calls only set its hand and pose.
  // To show another player's figure, the card must first drop this one through None, Out or
  // hiding.
  if (!charObj) {
    // Any place will do: each card's camera sees a layer of its own.
    modelView->Init(UIModelView::E_DEPTH::DEPTH3);
    modelView->ModelSet(player, teamData->currentUniform->UniformBasicId);
    modelView->object->Reshow();
    charObj = modelView->GetModelObj();
  }
  Common::SetLobbyCharHand(*player, charObj);
  Pose();
}

void BattleMatchUser::Pose() {
  const Ref<CharacterManager> character = modelView->GetCharacterManager();
  character->SetAnimatorLayer("");
  if (state != State::Idle) character->SetParam("IdleType", static_cast<float>(Common::Rand(0, 2)));
  // Ready plays the taunt and a draw borrows the loser's pose; other states use the clip of their
  // own name.
  character->SetLobbyAni(state == State::Ready ? "Provoke" : ToText(state == State::Draw ? State::Lose : state));
}

void BattleMatchUser::RemoveCharacter() {
  // The member is emptied before the figure is destroyed, so a second call, such as from OnHide
  // after Out, finds nothing to do.
  if (charObj) std::exchange(charObj, {})->DestroyNow();
}

void BattleMatchUser::SettingInfo(const BattleTeamData& team) {
  WritePart(nickname, team.nickname);
  if (clubname) Common::SetClubName(team.clubName, clubname);
  if (ovr) Common::SetOvrNumberUI(ovr, team.CurrentDeckOvr());
  if (photo) photo->Setting(team);
  if (Logo) Logo->picture = Common::GetLogoTexture(team.CurrentLogoID);
}

void BattleMatchUser::SetSpeech(const std::string& text) {
  WritePart(speechLabel, text);
  if (speech) speech->Reshow();
}

void BattleMatchUser::SetWinningStreak(int before, int current) {
  if (winningStreak) winningStreak->Setting(before, current);
}

void BattleMatchUser::PhotoScrollStart() {
  if (photo) photo->SetNationPlayer(false);
  if (photoScroll) photoScroll->Play("MatchLoad_Face");
}

void BattleMatchUser::PhotoScrollStop() {
  ShowPart(photo, false);
  WritePart(Wait, "");
}

// Fills the scroll with stock photos, no number twice. Each pick is swapped to the end and popped:
// from 0, 1, 2, 3, picking 1 leaves 0, 3, 2. The prefix is drawn separately, so a number used for
// one sex is not used for the other either. The list can hold at most StockPhotoCount pictures,
// because the pool would run empty.
void BattleMatchUser::SetPhotoList() {
  if (!photoList) return;
  std::vector<int> unused(StockPhotoCount);
  std::iota(unused.begin(), unused.end(), 0);
  for (const Ref<Texture>& picture : photoList->GetAllBelow<Texture>()) {
    std::swap(unused.at(Common::Rand(0, static_cast<int>(unused.size()))), unused.back());
    picture->Load(Format("Texture/BotPhoto/Bot_{0}{1:D3}", Common::RandRatio(50) ? "f_" : "m_", unused.back()));
    unused.pop_back();
  }
}

void BattleMatchUser::PhotoScrollSelectAni(const Ref<BattleTeamData>& team, Action<bool> end) {
  // Nothing stops yet: the next PhotoScrollEvent sees the flag and starts the closing clip.
  scrollSelect = true;
  teamData = team;
  scrollEnd = std::move(end);
}

// At the end of every round of the photos, and of their coming to rest.
void BattleMatchUser::PhotoScrollEvent() {
  if (!scrollSelect) return;
  // The first event after the choice starts the closing clip and puts the real photo in; the one
  // at the end of that clip comes through here and tells the caller, with false for no rematch.
  if (scrollEndAni) return scrollEnd(false);
  scrollEndAni = true;
  photoScroll->Play("MatchComplete_Face");
  if (photo) photo->Setting(*teamData);
}

void BattleMatchUser::Rematch(bool oppRematch) {
  // A card without a figure neither speaks nor asks, and GetRematch keeps its value.
  if (!charObj) return;
  SetSpeech(TextOf(oppRematch ? SysMessageType::Crestmak_PartyRematch : SysMessageType::Crestmak_RematchPlayer));
  rematch = true;
}

// The plate is the target; a layout without one uses the card's own place.
Vec3 BattleMatchUser::GetGoldPosition() const { return (info ? info : object)->WorldPosition(); }

// The search for a real-time match, in the league or among the clubs: it listens to the battle server, spins the photos
// until an opponent is found, presents the two sides and enters the match.
#pragma once

#include <array>

#include "engine/scene/Screen.h"

class Animator;
class BattleMatchUser;
class BattleSession;
class BattleTeamData;
class EmoticonUI;
enum class E_PVPMODE : int32_t;

namespace ZezBattle {
class BattleClient;
struct BattleMatch;
struct Protocol;
}  // namespace ZezBattle

class MatchSearchUI : public Screen {
 protected:
  explicit MatchSearchUI(E_PVPMODE mode) : mode(mode) {}

  void Fill(Layout& layout) override;
  void OnShow() override;
  void OnStart() override;
  void OnHide() override { ResetOnProcess(); }
  // It leaves the search, while that can be done.
  bool OnBackKey() override;

  BattleSession& Link() const;
  static bool IsOverAMatch();
  void StartSearch(const Ref<BattleTeamData>& mine);
  // Every message that the client leaves to its listeners, while the screen is shown.
  virtual void OnProcess(Ref<ZezBattle::Protocol> message);
  // Of the session's own kind. It sets the match up.
  virtual void OnBattleMatch(const ZezBattle::BattleMatch& match);
  // Presents the match that has been set up, and enters it three seconds later.
  virtual void MatchComplete(bool rematch);
  // From the lobby, or anew from a match; not after the link has failed.
  virtual void GoInGame();
  // The search has been left.
  virtual void CheckOut() { GoLobby(); }
  virtual void GoLobby();

  std::array<Ref<BattleMatchUser>, 2> matchUser;  // The player's card and the opponent's.
  Ref<SceneObject> btnTryLeave, tip;
  Ref<Animator> versus;
  Ref<EmoticonUI> emoticonUI;

 private:
  void AddOnProcess();
  void ResetOnProcess();
  void OnClickTryLeave();
  void GiveUpSearch();
  Sequence MatchCompleteAni();

  const E_PVPMODE mode;
  Ref<ZezBattle::BattleClient> heard;
  bool isSearching = false;
  Running presentation;
};

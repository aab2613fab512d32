/*
 * Sets up a new account from the content of ServerStart and leads it through the tutorial.
 * BeginOnce gives the profile, cards, line-up and gifts and moves the step from NoAccount to
 * FirstMatch. From then on the handlers share the kept Tutorial: the team is founded at
 * FirstMatch, the key player is chosen at KeyPlayer, and the other steps are taken one by one on
 * request. That step decides which of these requests are accepted.
 */
#include "localserver/features/player/FirstSteps.h"

#include "engine/base/Format.h"
#include "localserver/features/player/LineUp.h"
#include "localserver/features/player/Profile.h"
#include "localserver/rules/Belongings.h"
#include "localserver/rules/Cards.h"
#include "localserver/rules/Chance.h"
#include "localserver/rules/Content.h"
#include "localserver/rules/Grant.h"
#include "protocol/modes/BeginnerMessages.h"
#include "protocol/player/TeamSettingMessages.h"
#include "protocol/player/UserSettingMessages.h"
#include "tables/economy/ItemTables.h"
#include "tables/economy/ShopTables.h"
#include "tables/match/ShiftTables.h"

namespace LocalServer {
namespace {

struct StartingKit {
  static constexpr char File[] = "ServerStart";

  Text Name;
  Text Country;
  Text Photo;
  int32_t LogoUniformBasicId{};
  int16_t StadiumBasicId{};
  List<int32_t> BatterBasicIds;
  List<int32_t> StartingPitcherBasicIds;
  List<int32_t> RelayPitcherBasicIds;
  int32_t CaptainBatterBasicId{};
  List<int32_t> ShiftBasicIds;
  List<int32_t> EmoticonIds;
  List<Prize> Gifts;
  List<Prize> KeyPlayers;
  FIELDS(Name, Country, Photo, LogoUniformBasicId, StadiumBasicId, BatterBasicIds, StartingPitcherBasicIds,
         RelayPitcherBasicIds, CaptainBatterBasicId, ShiftBasicIds, EmoticonIds, Gifts, KeyPlayers)
};

// Four digits, or six once those have become hard to find.
void DrawNickname(Call& call, const std::string& stem) {
  Dice dice = Dice::Of(call);
  for (int tries = 0;; ++tries) {
    // Tries 0 to 19 draw from the 9,000 numbers of four digits, later ones from 900,000 of six.
    // The loop ends only when ClaimNickname accepts a name.
    const int number = tries < 20 ? dice.Between(1'000, 9'999) : dice.Between(100'000, 999'999);
    if (ClaimNickname(call, Format("{0}{1}", stem, number))) return;
  }
}

void BeginProfile(Call& call, const StartingKit& kit) {
  const auto profile = call.account->Kept<Profile>();
  DrawNickname(call, kit.Name);
  // A country that the profile already has is kept; the kit only fills a gap.
  if (profile->Country.empty()) profile->Country = kit.Country;
  profile->Photo = kit.Photo;
  profile->LogoId = kit.LogoUniformBasicId;
  profile->StadiumId = kit.StadiumBasicId;
  profile->Emoticons = kit.EmoticonIds.Clone();
  for (const auto& row : Tables().emoticonTable.All()) call.account->Kept<Locker>()->Emoticons.Add(row->EmoticonId);
}

void BeginTeam(Call& call, const StartingKit& kit) {
  List<Prize> prizes;
  for (const auto& cards : {kit.BatterBasicIds, kit.StartingPitcherBasicIds, kit.RelayPitcherBasicIds}) {
    for (const int32_t id : cards) prizes.Add(FactsOf(id).Copies(1));
  }
  // Every formation in the table is granted, while the line-up below equips only those of the kit.
  for (const auto& row : Tables().shiftBasicTable.All()) prizes.Add({ItemType::Shift, row->ShiftBasicId});
  Grant(call, prizes);
  *call.account->Kept<LineUp>() = {.BattingOrder = kit.BatterBasicIds.Clone(),
                                   .Fielders = kit.BatterBasicIds.Clone(),
                                   .Starters = kit.StartingPitcherBasicIds.Clone(),
                                   .Relievers = kit.RelayPitcherBasicIds.Clone(),
                                   .Captain = kit.CaptainBatterBasicId,
                                   .Shifts = kit.ShiftBasicIds.Clone()};
}

void RequireStep(Call& call, TutorialStage step) {
  if (call.account->Kept<Tutorial>()->Step != step) Refuse(Result::InvalidTime);
}

// Its answer may be lost, and the page has no other way on. So until the first match is over it can be founded again,
// and what was chosen last holds.
void FoundTeam(Call& call, const TeamSettingReq& request, TeamSettingRes& answer) {
  const auto profile = call.account->Kept<Profile>();
  RequireStep(call, TutorialStage::FirstMatch);
  if (!Tables().startingUniformTable.First(&QuintaroTable::StartingUniform::UniformBasicId, request.UniformBasicId)) {
    Refuse(Result::UniformNotExists);
  }
  // A second founding takes back the first choice, so the account does not collect starting
  // uniforms. This comes before the grant, so that choosing the same one again still ends with
  // owning it.
  call.account->Kept<Locker>()->Uniforms.Remove(profile->UniformId);
  Grant(call, {{ItemType::Uniform, request.UniformBasicId}});
  profile->UniformId = profile->LogoId = request.UniformBasicId;
  MoveHome(call, request.StadiumBasicId);
  // Founding again under the same name skips Rename, so it is no change and leaves the count
  // alone.
  if (request.Nickname != profile->Nickname) {
    profile->NicknameChanges = 0;  // The first name is free, also the second time.
    Rename(call, request.Nickname);
  }

  answer.UniformBasicId = profile->UniformId;
  answer.StadiumBasicId = profile->StadiumId;
  answer.Nickname = profile->Nickname;
  answer.NicknameChangeCount = profile->NicknameChanges;
}

// One step at a time. One that lies behind changes nothing, and only choosing a key player leads past that step.
void AdvanceTutorial(Call& call, const TutorialStepChangeReq& request, TutorialStepChangeRes& answer) {
  const auto tutorial = call.account->Kept<Tutorial>();
  // From Box a request for StarBox moves on, one for End is refused because it skips a step, and
  // one for League just gets Box back as the answer.
  if (request.Step > +tutorial->Step) {
    if (request.Step != +tutorial->Step + 1 || request.Step > +TutorialStage::End) Refuse(Result::InvalidValue);
    // Without a team the first match cannot be left behind, since FoundTeam works at that step
    // alone and the account could not found one later.
    const bool isHeldUp = !call.account->Kept<Profile>()->HasTeam() || tutorial->Step == TutorialStage::KeyPlayer;
    if (isHeldUp) Refuse(Result::InvalidTime);
    tutorial->Step = TutorialStage(request.Step);
  }
  answer.Step = +tutorial->Step;
}

void ListKeyPlayers(Call& call, const KeyPlayerListGetReq&, KeyPlayerListGetRes& answer) {
  RequireStep(call, TutorialStage::KeyPlayer);
  for (const Prize& card : Content<StartingKit>().KeyPlayers) answer.KeyPlayers.Add(card.AsItem());
}

void TakeKeyPlayer(Call& call, int32_t cardId) {
  RequireStep(call, TutorialStage::KeyPlayer);
  // The choice is checked against the same list that ListKeyPlayers tells, and what is granted
  // comes from the content, not from the request.
  const List<Prize> chosen =
      Content<StartingKit>().KeyPlayers.FindAll([&](const Prize& card) { return card.BasicId == cardId; });
  if (chosen.empty()) Refuse(Result::PlayerNotExists);
  Grant(call, chosen);

  const auto lineUp = call.account->Kept<LineUp>();
  // Brought in first, because the captain has to be one of the line-up, as ChangeCaptain demands
  // too.
  lineUp->BringIn(cardId);
  lineUp->Captain = cardId;
  call.account->Kept<Tutorial>()->Step = TutorialStage::League;
}

// Whoever has chosen gets the same answer again, for this page has no other way on either.
void ChooseKeyPlayer(Call& call, const KeyPlayerSelectReq& request, KeyPlayerSelectRes& answer) {
  // At League the id in the request is ignored, and the answer shows the present captain, whom
  // TakeKeyPlayer has set. At any other step TakeKeyPlayer itself refuses unless it is KeyPlayer.
  if (call.account->Kept<Tutorial>()->Step != TutorialStage::League) TakeKeyPlayer(call, request.BasicId);
  const Ref<Player> card = call.account->Kept<Collection>()->Find(call.account->Kept<LineUp>()->Captain);
  answer.Batter = card.As<Batter>();
  answer.Pitcher = card.As<Pitcher>();
  answer.TutorialStep = +TutorialStage::League;
  answer.Deck = DeckOf(*call.account);
}

void NotePowerSwing(Call& call, const PowerTutorialViewReq&, PowerTutorialViewRes&) {
  call.account->Kept<Tutorial>()->HasSeenPowerSwing = true;
}

SERVE(FoundTeam, AdvanceTutorial, ListKeyPlayers, ChooseKeyPlayer, NotePowerSwing)

}  // namespace

void BeginOnce(Call& call) {
  const auto tutorial = call.account->Kept<Tutorial>();
  // A fresh Tutorial stands at NoAccount. Once the step has moved on, later calls return here and
  // nothing is granted twice.
  if (tutorial->Step != TutorialStage::NoAccount) return;
  tutorial->Step = TutorialStage::FirstMatch;

  const StartingKit& kit = Content<StartingKit>();
  BeginProfile(call, kit);
  BeginTeam(call, kit);
  Grant(call, kit.Gifts);
}

}  // namespace LocalServer

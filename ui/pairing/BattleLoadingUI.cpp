/*
 * Fills the loading screen with the name, pictures and field lengths of the match's stadium, and
 * with the home bonus where it applies. Setting() runs at each showing. OnHide() lets go of both
 * pictures, so the screen does not hold them while hidden, and the next showing loads them again.
 */
#include "ui/pairing/BattleLoadingUI.h"

#include "engine/widgets/Label.h"
#include "engine/widgets/Texture.h"
#include "match/Match.h"
#include "model/account/UserData.h"
#include "tables/SysMessageTable.h"
#include "tables/SysMessageTableHelper.h"
#include "ui/pairing/MatchFacts.h"

namespace {

// "Thu_Stadium01" has the sisters "Loading_Stadium01" and "Info_Stadium011".
std::string StadiumPicture(std::string icon, std::string_view kind) {
  // Only the first "Thu" is exchanged, and the folder is put in front:
  // "Texture/StadiumImage/Loading_Stadium01". An icon without "Thu" keeps its name.
  constexpr std::string_view Thumbnail = "Thu";
  if (const size_t at = icon.find(Thumbnail); at != std::string::npos) icon.replace(at, Thumbnail.size(), kind);
  return "Texture/StadiumImage/" + icon;
}

}  // namespace

SCREEN(BattleLoadingUI, Screen,
  WIDGETS(stadiumName, left, center, right, max, leftSize, centerSize, rightSize, maxLenth, stadiumMainTexture,
          stadiumTexture, homeBuff, homeBuffPer))

// The layout is made before there are any texts, so it names none.
void BattleLoadingUI::Setting() {
  const QuintaroTable::StadiumBasic& stadium = *StadiumOfMatch();
  stadiumName->text = TextOf(stadium.StaduimNameId);
  stadiumMainTexture->Load(StadiumPicture(stadium.StadiumIcon, "Loading"));
  stadiumTexture->Load(StadiumPicture(stadium.StadiumIcon, "Info") + "1");

  left->text = TextOf(SysMessageType::Stadium_LeftLength);
  center->text = TextOf(SysMessageType::Stadium_CenterLength);
  right->text = TextOf(SysMessageType::Stadium_RightLength);
  max->text = TextOf(SysMessageType::Stadium_LongestLength);
  // The table holds the lengths as text, so they are shown as written there, without any
  // formatting.
  leftSize->text = ": " + std::string(stadium.LeftLength);
  centerSize->text = ": " + std::string(stadium.CenterLength);
  rightSize->text = ": " + std::string(stadium.RightLength);
  maxLenth->text = ": " + std::string(stadium.LongestLength);

  // Shown only in a league match, and only if it is played in the player's own home stadium. The
  // text below is set in either case, as it is not seen while its object is hidden.
  homeBuff->SetActive(Game().IsLeagueMatch() && UserData::Instance()->HomeBasicStadiumID == stadium.StadiumBasicId);
  homeBuffPer->text = HomeBonusText(SysMessageType::Crestmak_WinGold);
}

void BattleLoadingUI::OnHide() { stadiumMainTexture->picture = stadiumTexture->picture = {}; }

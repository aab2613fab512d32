#include "match/actors/ParkScoreboard.h"

#include "engine/base/Strings.h"
#include "engine/paint/RecipeBook.h"
#include "engine/world/MeshRenderer.h"
#include "match/TeamNames.h"
#include "tables/TableManager.h"
#include "tables/economy/UniformTables.h"

SCREEN(ParkScoreboard, Screen, SETTINGS(scoreboardMaterial))

namespace {

void WriteSide(Painting::Scope& values, const std::string& side, HomeAway which) {
  constexpr std::string_view World = "World";
  const BattleTeamData& team = *Game().GetTeam(which);
  const auto uniform = Tables().uniformTable.Get(team.CurrentLogoID);
  const std::string logo(uniform ? uniform->LogoResource : Text("0"));
  const bool isOfTheWorld = logo.starts_with(World);
  values.Set(side + "Team", ShownName(team));
  values.Set(side + "Crest", isOfTheWorld ? "WorldCrest" : "ClubCrest");
  values.Set(side + "Logo", logo.substr(isOfTheWorld ? World.size() : 0));
  values.Set(side + "Runs", std::to_string(Game().GetTeamScore(which)));
}

}  // namespace

void ParkScoreboard::OnFrame() {
  const GameManager& game = Game();
  if (!game.GetAwayTeam() || !game.GetHomeTeam()) return;
  const PlayData& now = game.m_data;
  const std::array state{game.GetTeamScore(HomeAway::Away),
                         game.GetTeamScore(HomeAway::Home),
                         now.m_rotationCount,
                         now.m_ballCount,
                         now.m_strikeCount,
                         now.m_outCount};
  if (shown == state) return;
  shown = state;
  for (const Ref<Material>& material : object->Get<MeshRenderer>()->materials) {
    if (material->name != scoreboardMaterial) continue;
    const Ref<Picture> picture = Paint();
    picture->meanwhile = std::exchange(material->textures["_MainTex"], picture);
    picture->meanwhile->meanwhile = nullptr;  // Or every count of the match would be kept.
  }
}

Ref<Picture> ParkScoreboard::Paint() const {
  constexpr int Width = 768, Height = 384;
  const PlayData& now = Game().m_data;
  Painting::Recipe recipe = Painting::RecipeBook::Shipped().OfPart("MatchScoreboard", Height);
  recipe.width = Width;
  WriteSide(recipe.values, "away", HomeAway::Away);
  WriteSide(recipe.values, "home", HomeAway::Home);
  recipe.values.Set("inning", std::to_string(Game().GetNowInning() + 1));
  recipe.values.Set("bottom", std::to_string(+Game().GetHomeAwayAttack()));
  recipe.values.Set("balls", std::to_string(now.m_ballCount));
  recipe.values.Set("strikes", std::to_string(now.m_strikeCount));
  recipe.values.Set("outs", std::to_string(now.m_outCount));
  return Picture::Painted("MatchScoreboard", Width, Height,
                          [recipe] { return Painting::RecipeBook::Shipped().Prepare(recipe); });
}

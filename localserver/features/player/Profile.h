// What others see of a player, and the rules of changing it.
#pragma once

#include "localserver/Feature.h"

namespace LocalServer {

struct Profile {
  static constexpr char KeptAs[] = "Profile";

  bool HasTeam() const { return UniformId != 0; }

  Text Nickname;
  int32_t NicknameChanges{};
  Text Country;
  int32_t CountryChanges{};
  Text Photo;
  int32_t UniformId{};  // 0 until the team is founded.
  int32_t LogoId{};     // The uniform that it belongs to.
  int16_t StadiumId{};
  List<int32_t> Emoticons;  // The equipped ones, by slot.
  FIELDS(Nickname, NicknameChanges, Country, CountryChanges, Photo, UniformId, LogoId, StadiumId, Emoticons)
};

// The ResetType of the table ResetCost.
enum class PricedChange { Nickname = 1, Country };

// Counts one more change of its kind, and takes what that one costs.
void PayForChange(Call& call, PricedChange kind, int32_t& changes, Result lacking);

// False when another account has it, in whatever case. It is neither checked nor paid for.
[[nodiscard]] bool ClaimNickname(Call& call, const std::string& nickname);

// As the player asks for them: each may refuse.
void Rename(Call& call, const std::string& nickname);
void MoveHome(Call& call, int16_t stadiumId);

}  // namespace LocalServer

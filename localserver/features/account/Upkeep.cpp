// The keep-alive, the player's language and the usage counts. Advertising ids and push tokens get the plain answer, and
// are not kept.
#include "localserver/features/account/Upkeep.h"

#include "localserver/Feature.h"
#include "localserver/rules/Texts.h"
#include "protocol/account/SessionMessages.h"
#include "protocol/player/UserSettingMessages.h"

namespace LocalServer {
namespace {

// Anybody may send a key, without signing in.
constexpr size_t MostKeys = 500;
constexpr size_t LongestKey = 200;

void KeepAlive(Call& call, const AliveReq& request, AliveRes& answer) {
  if (call.server.notice) answer = *call.server.notice(request.Language);
}

void CountKey(Call& call, const KeyCountReq& request, KeyCountRes&) {
  auto& counts = call.server.accounts.Kept<KeyCounts>()->ByKey;
  const bool fits = counts.Contains(request.Key) || counts.size() < MostKeys;
  if (request.Key.empty() || request.Key.size() > LongestKey || !fits) Refuse(Result::InvalidParameter);
  counts.Set(request.Key, counts.Find(request.Key) + 1);
}

void NoteLanguage(Call& call, const LanguageSetReq& request, LanguageSetRes&) {
  call.account->Kept<SpokenLanguage>()->Language = request.Language;
}

SERVE(KeepAlive, CountKey, NoteLanguage)

}  // namespace
}  // namespace LocalServer

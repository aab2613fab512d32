// Global's small services: key counts, the heartbeat, pictures from the web, and what it keeps in the store.
#include "app/common/Graphics.h"
#include "app/global/Global.h"
#include "app/requests/Quintaro2WebClient.h"
#include "core/common/Maths.h"
#include "core/settings/ResourceManager.h"
#include "core/settings/SaveData.h"
#include "engine/base/Strings.h"
#include "engine/device/Device.h"
#include "engine/device/Store.h"
#include "engine/paint/Picture.h"
#include "engine/transport/Network.h"
#include "engine/widgets/Texture.h"
#include "model/account/UserData.h"
#include "net/ThreadSafeDispatcher.h"
#include "net/native/AssetBundleUtility.h"
#include "protocol/account/SessionMessages.h"
#include "protocol/player/ProfileMessages.h"
#include "tables/match/ShiftPositionTables.h"

namespace {

// The pause between two beats of Co_Alive. Co_Alive looks at isAlive only after this pause, so it
// is also the longest time that a stopped heartbeat takes to end.
constexpr float HeartbeatSeconds = 2;
constexpr float ResolutionStepSeconds = 0.1f;
constexpr char DefaultFace[] = "Texture/Face/char_default";
// 4 << 20 is 4 * 1,048,576 = 4,194,304. RequsetWebImage hands it to the request as its sizeLimit.
constexpr size_t LargestPictureFile = 4 << 20;

constexpr char NoticeKey[] = "";
constexpr char EmoticonMuteKey[] = "emoticonMute";
constexpr char EmoticonOpenKey[] = "emoticonOpen";
constexpr char FirstLoginKey[] = "AccountId_firstLogin";
constexpr char ReviewCountKey[] = "reviewCount";

// The flag is set before the requests go out and no answer is waited for, so a second call sends
// nothing, even if the first requests failed. Each event is counted under two keys, the second
// with the phone's model added: "platform.event" and "platform.event.model".
void CountOnce(const std::string& flag, const std::string& event) {
  if (Store::Current().GetInt(flag) != 0) return;
  Store::Current().SetInt(flag, 1);
  std::string key = Vastel::AssetBundleUtility::GetPlatformName() + "." + event;
  for (const std::string& counted : {key, key + "." + Device::Current().model}) {
    auto message = New<ZezGame::KeyCountReq>();
    message->Key = counted;
    Quintaro2WebClient::Request(message, false);
  }
}

// The account id signs its holder in, so the store gets only a fingerprint of it: 32 bits of FNV-1a.
std::string Fingerprint(std::string_view accountId) {
  // The unsigned types matter: the product wraps at 32 bits, and a byte above 127 would, as a
  // signed char, flip the upper bits of the hash as well. The result is part of stored flag names,
  // so a change to this sum makes events that were already counted count again.
  uint32_t hash = 2166136261u;
  for (unsigned char byte : accountId) hash = (hash ^ byte) * 16777619u;
  return std::to_string(hash);
}

// Polar to flat coordinates with y at 0: angle 0 points along x and 90 along z. The pitcher's 90
// and 18 give about (0, 0, 18), and the catcher's 270 and 2 give about (0, 0, -2).
Vec3 OnField(float angle, float distance) { return {Common::Cos(angle) * distance, 0, Common::Sin(angle) * distance}; }

// A template, because the two table types share their field names but are passed as different
// types. Pitcher and catcher have fixed spots and ignore the table; a position outside the nine
// gets a default Vec3 instead of an error.
Vec3 SpotOf(DefencePosition def, const auto& t) {
  using enum DefencePosition;
  switch (def) {
    case P: return OnField(90, 18);
    case C: return OnField(270, 2);
    case B1: return OnField(t.DefencePosition1BAngle, t.DefencePosition1BDistance);
    case B2: return OnField(t.DefencePosition2BAngle, t.DefencePosition2BDistance);
    case B3: return OnField(t.DefencePosition3BAngle, t.DefencePosition3BDistance);
    case SS: return OnField(t.DefencePositionSsAngle, t.DefencePositionSsDistance);
    case LF: return OnField(t.DefencePositionLfAngle, t.DefencePositionLfDistance);
    case CF: return OnField(t.DefencePositionCfAngle, t.DefencePositionCfDistance);
    case RF: return OnField(t.DefencePositionRfAngle, t.DefencePositionRfDistance);
    default: return {};
  }
}

}  // namespace

// The fingerprint goes into the flag only, so a second account on the same phone is counted again,
// while the server sees the plain event name.
void Global::RequestKeyCount(const std::string& str) {
  CountOnce(str + Fingerprint(Vastel::Account::GetAccountId()), str);
}

void Global::RequestKeyCount3(const std::string& str) { CountOnce(str, str); }

void Global::RequestTutorialStepChange(int8_t step) {
  const auto message = New<ZezGame::TutorialStepChangeReq>();
  message->Step = step;
  // TutorialStep changes here only once the answer is in, so code that runs before then still
  // reads the old step.
  auto changed = [](Ref<ZezGame::TutorialStepChangeRes> answer) { UserData::Instance()->TutorialStep = answer->Step; };
  Quintaro2WebClient::Request(message, true, {Nobody, changed});
}

void Global::StartAlive(Action<> send) {
  // Set before the sequence starts, because Co_Alive tests it ahead of its first beat and would
  // end without sending.
  isAlive = true;
  Restart(aliveCoroutine, Co_Alive(std::move(send)));
}

// send is taken by value so that it lives in the sequence across the waits, after StartAlive has
// returned.
Sequence Global::Co_Alive(Action<> send) {
  while (isAlive) {
    send();
    co_await Seconds(HeartbeatSeconds);
  }
}

void Global::RequsetEventImage(const std::string& url, Action<Ref<Picture>> callback) {
  if (url.empty()) return callback({});
  Vastel::ThreadSafeDispatcher::Instance()->LoadImageFromUrl(url, std::move(callback));
}

// The first source that applies wins: a picture already at hand, the default face if there is no
// url, and only then the web. In the first two cases the callback runs before this method returns.
void Global::RequsetWebImage(Ref<Picture> tex, const std::string& url, Ref<Texture> ui, Action<Ref<Picture>> callback) {
  auto show = [ui, callback = Pending(std::move(callback))](Ref<Picture> picture) {
    // Without a new picture the widget keeps the one it has, and the callback is given that one.
    // With no widget the callback gets the picture itself, which is null after a failed request.
    if (picture && ui) ui->picture = picture;
    callback(ui ? ui->picture : picture);
  };
  if (tex) return show(tex);
  if (url.empty()) return show(ResourceManager::LoadResource<Picture>(DefaultFace));

  HttpRequest request = HttpRequest::Get(url);
  request.sizeLimit = LargestPictureFile;
  // A failed request and an unreadable picture end differently: the first leaves the widget as it
  // is, the second puts the default face there.
  auto fetched = [show](const HttpResult& result) {
    if (!result.Succeeded()) return show({});
    std::optional<Image> image = Image::Decode(result.response.body);
    show(image ? Picture::FromImage(std::move(*image)) : ResourceManager::LoadResource<Picture>(DefaultFace));
  };
  Network::Current().Send(std::move(request), {Nobody, fetched});
}

Vec3 Global::GetFormationPos(DefencePosition def, const QuintaroTable::ShiftStadium& t) { return SpotOf(def, t); }
Vec3 Global::GetFormationPos(DefencePosition def, const QuintaroTable::ShiftPosition& t) { return SpotOf(def, t); }

// Any difference counts as news, not just a later time. The stored text must have the form that
// SaveNoticeTime writes, or the notice would seem new every time.
bool Global::CheckNoticeUpdated() const {
  return !noticeUrl.empty() && Store::Current().GetText(NoticeKey) != ToText(noticeTime);
}

void Global::SaveNoticeTime() { Store::Current().SetText(NoticeKey, ToText(noticeTime)); }

// Two names are matched whole, LG by a part of the name: "LG U+" becomes "LG". Any other name is
// returned unchanged.
std::string Global::GetNetworkOper() {
  const std::string& name = Device::Current().operatorName;
  if (name == "SKTelecom") return "SK";
  if (name == "olleh") return "KT";
  return Contains(name, "LG") ? "LG" : name;
}

// The chosen value is read after the second wait, so a choice saved during these 0.2 seconds is
// the one that takes effect. The medium step is not written to SaveData.
Sequence Global::RestoreResolution() {
  co_await Seconds(ResolutionStepSeconds);
  Common::SetResolution(GraphicsOption::Medium);
  co_await Seconds(ResolutionStepSeconds);
  Common::SetResolution(SaveData::Instance()->Graphic());
}

// The defaults decide what a new installation sees: emoticons not muted and their panel flag on.
// Both flags are stored as 0 or 1, and only 1 reads as true.
bool Global::EmoticonMute() { return Store::Current().GetInt(EmoticonMuteKey, 0) == 1; }
void Global::SetEmoticonMute(bool mute) { Store::Current().SetInt(EmoticonMuteKey, mute); }
bool Global::EmoticonOpen() { return Store::Current().GetInt(EmoticonOpenKey, 1) == 1; }
void Global::SetEmoticonOpen(bool open) { Store::Current().SetInt(EmoticonOpenKey, open); }
// -1 means that nothing has been stored yet, which keeps a stored 0 distinct from no value.
int Global::FirstLogin() { return Store::Current().GetInt(FirstLoginKey, -1); }
void Global::SetFirstLogin(int firstLogin) { Store::Current().SetInt(FirstLoginKey, firstLogin); }
int Global::ReviewCount() { return Store::Current().GetInt(ReviewCountKey, 0); }
void Global::SetReviewCount(int reviewCount) { Store::Current().SetInt(ReviewCountKey, reviewCount); }

/*
 * Packs what goes out with the message table of the line's mode, and sorts what comes in: until
 * suid is set, each payload goes unread to SignIn, and afterwards it is unpacked and passed to
 * Hear.
 */
#include "localserver/battle/Line.h"

#include "core/util/Base62.h"
#include "engine/base/MessagePackError.h"
#include "localserver/battle/BattleServer.h"

namespace LocalServer {

std::string Line::NewKey() {
  std::array<uint8_t, sizeof(G::Util::XXTea::Words)> key;
  Random::FillUnpredictably(key);
  return G::Util::Base62::ToBase62(key);
}

// The best that the client has.
KeyIndex Line::Slot() const { return KeyChain.Get(KeyIndex::Remote) ? KeyIndex::Remote : KeyIndex::Common; }

void Line::Say(const Ref<BattleMessage>& message) { Send(Competition::Of(mode).Messages().Pack(message), Slot()); }

void Line::SayEnd(const Seat& seat) {
  // UntoldEnd is already packed, so it goes out without Pack. An empty one means that nothing is
  // left to tell.
  if (seat.UntoldEnd.empty()) return Drop(Result::ReconnectBattleFinished);
  Send(seat.UntoldEnd.ToVector(), Slot());
}

void Line::Drop(Result reason) {
  // Before Disconnect, or the reason could no longer be sent.
  Say(Saying<ZezBattle::Error>(&ZezBattle::Error::Result, reason));
  Disconnect();
}

bool Line::OnProcess(ByteView payload, KeyIndex decipheredBy) {
  if (suid == 0) return server.SignIn(*this, payload);

  Ref<BattleMessage> message;
  try {
    message = Competition::Of(mode).Messages().Unpack(payload);
  } catch (const MessagePack::Error&) {
    return false;
  }
  // Anybody on the way could write a plain one.
  if (!message || (decipheredBy == KeyIndex::None && !message.As<ZezBattle::AliveQ>())) return false;
  return Guard([&] { server.Hear(*this, message); });
}

}  // namespace LocalServer

/*
 * Passes bytes between a PipePair and the owner's callbacks; `line` is null once the socket is
 * closed.
 */
#include "engine/transport/Socket.h"

#include "engine/base/Log.h"
#include "engine/transport/Carrier.h"

Socket::Socket(const PipePair& line) : line(std::make_unique<PipePair>(line)) {}
Socket::~Socket() { Close(); }

void Socket::Send(ByteView bytes) {
  // Ending the incoming pipe after a refused write lets Poll find it drained, close and call
  // onClosed.
  if (line && !line->out->Write(bytes)) line->in->End();
}

void Socket::Close() {
  if (!line) return;
  line->in->End();
  line->in->Read();  // Nobody wants it any more.
  line->out->End();
  line = nullptr;
}

void Socket::Poll() {
  if (!line) return;
  Bytes bytes = line->in->Read();
  // A callback may call Close, so `line` is checked before each piece. 40000 bytes arrive as
  // 16384, 16384 and 7232.
  for (size_t start = 0; line && start < bytes.size(); start += ReceiveSize) {
    Guard([&] { onReceived(ByteView(bytes).subspan(start, std::min(ReceiveSize, bytes.size() - start))); });
  }
  if (!line || !line->in->IsDrained()) return;
  // Closing first makes IsOpen false inside onClosed.
  Close();
  Guard(onClosed);
}

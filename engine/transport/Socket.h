// One end of a stream connection, without delay for small writes. Dropping it closes it.
#pragma once

#include <memory>

#include "engine/base/Action.h"
#include "engine/base/Bytes.h"

struct PipePair;

class Socket {
 public:
  static constexpr size_t ReceiveSize = 16384;

  explicit Socket(const PipePair& line);
  ~Socket();

  // Does nothing once closed. A peer that falls megabytes behind loses the connection.
  void Send(ByteView bytes);
  // What was sent before still arrives. Nothing is heard afterwards, `onClosed` included.
  void Close();
  bool IsOpen() const { return line != nullptr; }

  // In order, in pieces of any size up to ReceiveSize.
  Action<ByteView> onReceived;
  // Once, after the last bytes, when the peer has closed or the connection has broken.
  Action<> onClosed;

 private:
  friend class Network;

  void Poll();

  std::unique_ptr<PipePair> line;
};

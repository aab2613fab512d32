// One battle connection, at either end: payloads in frames, each enciphered by a slot of the key chain.
//
// A frame is its whole length in two bytes, the low one first; the slot in one; and the payload. Whatever goes wrong
// closes the connection: a frame too short or too long, a full buffer, an OnProcess that throws.
#pragma once

#include <string>

#include "net/battle/KeyChain.h"
#include "net/battle/LinearBufferStream.h"

class Socket;

namespace G::Network {

ENUM(TcpState, int32_t, Connecting, Connected, Disconnecting, Disconnected)

class TcpClient : public Object {
 public:
  static constexpr size_t BufferSize = 16384, HeaderSize = 3;

  // Waits three seconds at most. False also while there is a connection.
  bool Connect(const std::string& host, int port);
  // A server's end.
  void Accept(Ref<Socket> caller);
  void Disconnect();

  // Plain if the slot is empty, and dropped without a connection.
  void Send(ByteView payload, KeyIndex index);
  // Hands on every whole frame that has arrived.
  void Process();

  TcpState State = TcpState::Disconnected;
  bool AutoProcess = true;  // Or they wait for Process.
  Util::KeyChain KeyChain;

 protected:
  virtual void OnConnect(int error) {}
  virtual void OnDisconnect() {}
  // `decipheredBy` is None for a payload that is handed on as it came. False closes the connection.
  virtual bool OnProcess(ByteView payload, KeyIndex decipheredBy) { return true; }

 private:
  void OnReceived(ByteView bytes);
  void OnPeerClosed();
  bool ProcessFrame(size_t length, Bytes& workBuffer);
  void CloseFor(std::string_view reason);

  Ref<Socket> socket;
  LinearBufferStream recvStream{BufferSize};
  bool hasPeerClosed = false;  // What it sent before is still handed on.
};

}  // namespace G::Network

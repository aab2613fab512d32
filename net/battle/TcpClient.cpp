/*
 * Runs one framed and enciphered connection over a socket. Arriving bytes gather in recvStream,
 * Process cuts whole frames out of them, and ProcessFrame deciphers each one for OnProcess; Send
 * builds the same frames in the other direction. A handler may close or replace the connection
 * while a loop is running, so each loop remembers the socket it began with and stops once the
 * member differs.
 */
#include "net/battle/TcpClient.h"

#include "core/toolbox/MemoryPool.h"
#include "core/util/Singleton.h"
#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "engine/scene/Finally.h"
#include "engine/transport/Network.h"

namespace G::Network {

bool TcpClient::Connect(const std::string& host, int port) {
  if (State != TcpState::Disconnected) return false;
  Ref<Socket> made;
  try {
    made = ::Network::Current().Connect(host, port);
  } catch (const std::exception& failure) {
    Log::Warning(Format("No battle connection: {0}", failure.what()));
    OnDisconnect();
    return false;
  }
  Accept(made);
  return true;
}

void TcpClient::Accept(Ref<Socket> caller) {
  socket = std::move(caller);
  socket->onReceived = {this, &TcpClient::OnReceived};
  socket->onClosed = {this, &TcpClient::OnPeerClosed};
  recvStream.Reset();
  hasPeerClosed = false;
  State = TcpState::Connected;
  // Comes last, so that a handler which sends or disconnects at once finds a connected client with
  // an empty buffer.
  OnConnect(0);
}

void TcpClient::Disconnect() {
  if (State != TcpState::Connected) return;
  // The member is emptied before Close, so a Process loop further up the stack sees that its
  // socket is gone.
  std::exchange(socket, nullptr)->Close();
  State = TcpState::Disconnected;
  OnDisconnect();
}

void TcpClient::CloseFor(std::string_view reason) {
  Log::Warning(Format("The battle connection is closed: {0}", reason));
  Disconnect();
}

void TcpClient::Send(ByteView payload, KeyIndex index) {
  if (State != TcpState::Connected) return;
  const std::optional<Bytes> enciphered = KeyChain.Encrypt(index, payload);
  // The view now points into enciphered, which must outlive the copy into the frame.
  if (enciphered) payload = *enciphered;
  const size_t length = HeaderSize + payload.size();
  if (length > BufferSize) return CloseFor("SendBuffer Full");
  // The length counts the header too: 297 payload bytes make 300, sent as 44 and then 1.
  Bytes frame{uint8_t(length), uint8_t(length >> 8), uint8_t(+index)};
  frame.insert(frame.end(), payload.begin(), payload.end());
  socket->Send(frame);
}

void TcpClient::OnReceived(ByteView bytes) {
  const Pin staying(life);
  const Ref<Socket> line = socket;
  // Processing makes room for the rest.
  while (AutoProcess && !bytes.empty() && socket == line && recvStream.Writable() > 0) {
    // With 16000 bytes waiting and 1000 arriving, 384 go in first, and the other 616 follow once
    // Process has made room.
    const size_t fitting = std::min(bytes.size(), recvStream.Writable());
    recvStream.Write(bytes.first(fitting));
    bytes = bytes.subspan(fitting);
    Process();
  }
  if (socket != line) return;
  // Reached with a full buffer when a frame declares more than 16384 bytes and so can never be
  // whole, or when AutoProcess is off and too much waits.
  if (bytes.size() > recvStream.Writable()) {
    CloseFor("Buffer is Full : recvStream");
  } else {
    recvStream.Write(bytes);
  }
}

void TcpClient::OnPeerClosed() {
  hasPeerClosed = true;
  if (AutoProcess) Process();
}

// A handler may drop this client, close its connection, or make a new one.
void TcpClient::Process() {
  const Pin staying(life);
  const Ref<Socket> line = socket;
  Util::MemoryPool& pool = *Util::Singleton<Util::MemoryPool>::Instance();
  Bytes payload = pool.CheckOut16384();
  Finally handBack([&] { pool.CheckIn(std::move(payload)); });
  while (line && socket == line && recvStream.Readable() >= HeaderSize) {
    const ByteView waiting = recvStream.ReadableArraySegment();
    const size_t length = waiting[0] | waiting[1] << 8;
    // Without this check, length - HeaderSize would wrap around in ProcessFrame, and a length of 0
    // would never move the stream on.
    if (length < HeaderSize) return CloseFor("A frame is shorter than its header");
    if (length > waiting.size()) break;
    try {
      if (!ProcessFrame(length, payload)) return Disconnect();
    } catch (const std::exception& failure) {
      return CloseFor(failure.what());
    }
  }
  recvStream.Optimize();
  // Accept clears the flag, so a connection that a handler has just made is not closed for the end
  // of the old one.
  if (hasPeerClosed) Disconnect();
}

bool TcpClient::ProcessFrame(size_t length, Bytes& workBuffer) {
  const ByteView frame = recvStream.ReadableArraySegment().first(length);
  const auto index = KeyIndex(frame[2]);
  const ByteView payload = ByteView(workBuffer).first(length - HeaderSize);
  std::ranges::copy(frame.subspan(HeaderSize), workBuffer.begin());
  // The payload is copied and the frame marked as read before OnProcess runs, because a handler
  // that calls Process or reconnects changes recvStream.
  recvStream.OnRead(length);
  const std::optional<Bytes> deciphered = KeyChain.Decrypt(index, payload);
  return deciphered ? OnProcess(*deciphered, index) : OnProcess(payload, KeyIndex::None);
}

}  // namespace G::Network

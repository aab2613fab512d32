// One phone's way into a MemoryCarrier. What goes over its sockets takes a changing time, and comes in pieces of any
// size. Requests pass at once.
#pragma once

#include <deque>

#include "engine/base/Random.h"
#include "engine/scene/Clock.h"
#include "engine/transport/MemoryCarrier.h"

// Each connection becomes two Ways, one for each direction, which read from one pipe and write to
// another after a delay. Nothing moves by itself: bytes and endings pass only when Carry is
// called, with times that do not go back.
class SlowLine : public Carrier {
 public:
  SlowLine(std::shared_ptr<MemoryCarrier> network, uint64_t seed) : network(std::move(network)), lot(seed) {}

  // Moves what is due by then.
  void Carry(TimeSpan now) {
    if (now >= nextChange) {
      // The delay wanders by one random step at most once a second, within its limits. At 0.28, a
      // step of 0.05 ends at the longest delay of 0.3.
      delay = std::clamp(delay + lot.Range(-changeInASecond, changeInASecond), 0.0f, longestDelay);
      nextChange = now + TimeSpan::FromSeconds(1);
    }
    for (Way& way : ways) Carry(way, now);
    // The end has been passed on by the Carry above, so a finished way can go.
    std::erase_if(ways, [](const Way& way) { return way.from->IsDrained() && way.underWay.empty(); });
  }

  void Cut() {
    // The ways are taken out first, and what was still under way is lost with them. Both ends of
    // each learn that it is over.
    for (const Way& way : std::exchange(ways, {})) {
      way.from->End();
      way.to->End();
    }
  }

  float delay = 0, longestDelay = 0.3f, changeInASecond = 0;  // Seconds, each way.
  // While set, bytes are still read and queued, but none come out; they follow once it is cleared.
  bool isStalled = false;
  std::function<void(ByteView)> tapped = [](ByteView) {};  // Hears what the phone sends.

  bool IsReachable() override { return network->IsReachable(); }
  void Send(const Url& url, std::shared_ptr<HttpDelivery> delivery) override { network->Send(url, delivery); }
  std::string Resolve(const std::string& host) override { return network->Resolve(host); }
  std::shared_ptr<Door> OpenForHttp(const std::string& host, int port) override {
    return network->OpenForHttp(host, port);
  }
  std::shared_ptr<Door> OpenForSockets(const std::string& host, int port) override {
    return network->OpenForSockets(host, port);
  }
  PipePair Connect(const std::string& host, int port, TimeSpan limit) override {
    // The caller holds near and the network's side is far; only the ways join them.
    const PipePair far = network->Connect(host, port, limit), near;
    ways.push_back({.from = near.out, .to = far.out, .isOutward = true});
    ways.push_back({.from = far.in, .to = near.in});
    return near;
  }

 private:
  struct Piece {
    TimeSpan due;
    Bytes bytes;
  };
  struct Way {
    std::shared_ptr<Pipe> from, to;
    bool isOutward = false;
    std::deque<Piece> underWay;
  };

  void Carry(Way& way, TimeSpan now) {
    constexpr float Jitter = 0.02f;
    const Bytes bytes = way.from->Read();
    if (way.isOutward && !bytes.empty()) tapped(bytes);
    for (auto start = bytes.begin(); start != bytes.end();) {
      // The upper bound is left out, hence the + 1: a piece has from 1 byte to all that remain.
      // Five bytes may go as 2 and 3.
      const auto end = start + lot.Range(1, int(bytes.end() - start) + 1);
      const float seconds = std::min(delay + lot.Range(0.0f, Jitter), longestDelay);
      way.underWay.push_back({now + Clock::Span(seconds), {start, end}});
      start = end;
    }
    // Only the front is looked at, which keeps the bytes in order. If the first piece is due at
    // 0.12 and the next, with less jitter, at 0.105, the next one waits for it.
    for (; !isStalled && !way.underWay.empty() && way.underWay.front().due <= now; way.underWay.pop_front())
      way.to->Write(way.underWay.front().bytes);
    // The end is held back until the last piece is out, or the receiver would lose it.
    if (way.from->IsDrained() && way.underWay.empty()) way.to->End();
  }

  const std::shared_ptr<MemoryCarrier> network;
  Random lot;
  std::vector<Way> ways;
  TimeSpan nextChange;
};

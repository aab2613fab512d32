// What moves the bytes under a Network: the machine's real one, or memory. The game never calls it.
//
// Carrier and Network meet in the small lockable things below. They hold only bytes, so any thread may touch them.
#pragma once

#include <functional>
#include <memory>
#include <mutex>
#include <optional>
#include <string>
#include <vector>

#include "engine/transport/Http.h"
#include "engine/transport/Url.h"

// One HTTP request and the place for its result.
class HttpDelivery {
 public:
  explicit HttpDelivery(HttpRequest request) : request(std::move(request)) {}

  // The first result counts, whichever side gives it.
  void Finish(HttpResult result);
  void Report(HttpProgress progress);

  bool IsFinished() const;
  HttpProgress Progress() const;
  // Nothing if there is no result yet.
  std::optional<HttpResult> TakeResult();

  const HttpRequest request;
  // Called when it is finished. Set it before the delivery is shared.
  std::function<void()> wake = [] {};

 private:
  mutable std::mutex mutex;
  std::optional<HttpResult> result;
  HttpProgress progress;
};

// One direction of a connection.
class Pipe {
 public:
  static constexpr size_t Capacity = 4 << 20;

  // False, and the pipe ends, when the reader has fallen behind by more than the capacity.
  bool Write(ByteView bytes);
  // What was written before can still be read.
  void End();

  Bytes Read();
  bool IsDrained() const;  // Ended and empty.

  // Called after each write and at the end. Set it before the pipe is shared.
  std::function<void()> wake = [] {};

 private:
  mutable std::mutex mutex;
  Bytes held;
  bool ended = false;
};

// One end of a connection.
struct PipePair {
  std::shared_ptr<Pipe> in = std::make_shared<Pipe>();
  std::shared_ptr<Pipe> out = std::make_shared<Pipe>();
};

// An open port, where callers wait to be served. It is open as long as it exists.
class Door {
 public:
  struct Callers {
    std::vector<std::shared_ptr<HttpDelivery>> requests;
    std::vector<PipePair> lines;
  };

  // Turns away those who still wait.
  virtual ~Door();

  void Admit(std::shared_ptr<HttpDelivery> request);
  void Admit(PipePair line);
  Callers TakeCallers();

  int port = 0;

 private:
  std::mutex mutex;
  Callers waiting;
};

class Carrier {
 public:
  virtual ~Carrier() = default;

  virtual bool IsReachable() = 0;
  virtual void Send(const Url& url, std::shared_ptr<HttpDelivery> delivery) = 0;

  // These throw when they fail.
  virtual std::string Resolve(const std::string& host) = 0;
  virtual PipePair Connect(const std::string& host, int port, TimeSpan limit) = 0;
  virtual std::shared_ptr<Door> OpenForHttp(const std::string& host, int port) = 0;
  virtual std::shared_ptr<Door> OpenForSockets(const std::string& host, int port) = 0;
};

// A thread that runs Asio's handlers. One that throws is logged, and the others go on.
#pragma once

#include <asio/executor_work_guard.hpp>
#include <asio/io_context.hpp>

#include <future>

class IoLoop {
 public:
  IoLoop();
  ~IoLoop() { Stop(); }

  // Gives what is in flight a moment to finish. No handler runs afterwards.
  void Stop();

  asio::io_context context;

 private:
  asio::executor_work_guard<asio::io_context::executor_type> stay = asio::make_work_guard(context);
  std::future<void> thread;
};

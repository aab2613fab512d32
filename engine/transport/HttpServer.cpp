#include "engine/transport/HttpServer.h"

// As Debian built the library: its classes differ with these.
#define CPPHTTPLIB_OPENSSL_SUPPORT
#define CPPHTTPLIB_ZLIB_SUPPORT
#define CPPHTTPLIB_BROTLI_SUPPORT
#include <httplib.h>

#include <future>

#include "engine/base/Failure.h"

namespace {

constexpr size_t ThreadCount = 16;
constexpr size_t RequestSizeLimit = 16 << 20;
constexpr TimeSpan Patience = {60 * TimeSpan::TicksPerSecond};  // Then an unanswered request gives up its thread.
constexpr TimeSpan Glance = {20 * TimeSpan::TicksPerMillisecond};

HttpRequest Translate(const httplib::Request& request) {
  return {.method = request.method,
          .url = request.target,
          .headers = {{request.headers.begin(), request.headers.end()}},
          .body = ToBytes(request.body),
          .sizeLimit = SIZE_MAX};
}

void Write(const HttpResponse& answer, httplib::Response& response) {
  response.status = answer.status;
  response.headers.insert(answer.headers.lines.begin(), answer.headers.lines.end());
  std::string type = answer.headers.Get("Content-Type");
  if (type.empty()) type = "application/octet-stream";
  std::string body(AsText(answer.body));
  if (answer.lengthDeclared) return response.set_content(body, type);
  response.headers.erase("Content-Type");
  response.set_chunked_content_provider(type, [body](size_t, httplib::DataSink& sink) {
    if (!body.empty()) sink.write(body.data(), body.size());
    sink.done();
    return true;
  });
}

// Promises a byte and hangs up.
void Cut(httplib::Response& response) {
  response.set_content_provider(1, "application/octet-stream",
                                [](size_t, size_t, httplib::DataSink&) { return false; });
}

class HttpServer : public Door {
 public:
  HttpServer(const std::string& address, int wanted) {
    Configure();
    port = wanted == 0 ? server.bind_to_any_port(address) : server.bind_to_port(address, wanted) ? wanted : -1;
    if (port < 0) Fail("Cannot listen on port " + std::to_string(wanted));
    listening = std::async(std::launch::async, [this] { server.listen_after_bind(); });
    // A server that is not running yet would not hear stop().
    while (!server.is_running() && listening.wait_for(std::chrono::milliseconds(1)) != std::future_status::ready) {
    }
  }

  ~HttpServer() override {
    closing = true;
    server.stop();
    listening.wait();
  }

 private:
  void Configure() {
    server.new_task_queue = [] { return new httplib::ThreadPool(ThreadCount); };
    server.set_keep_alive_max_count(1);  // An idle connection would hold a thread.
    server.set_keep_alive_timeout(1);
    server.set_payload_max_length(RequestSizeLimit);
    server.set_tcp_nodelay(true);
    // The library's own choice lets two servers share a port unnoticed.
    server.set_socket_options([](socket_t socket) {
      int yes = 1;
      setsockopt(socket, SOL_SOCKET, SO_REUSEADDR, &yes, sizeof yes);
    });
    auto serve = [this](const httplib::Request& request, httplib::Response& response) { Serve(request, response); };
    server.Get(".*", serve);
    server.Post(".*", httplib::Server::Handler(serve));
  }

  void Serve(const httplib::Request& request, httplib::Response& response) {
    auto delivery = std::make_shared<HttpDelivery>(Translate(request));
    Admit(delivery);
    std::optional<HttpResult> result;
    for (TimeSpan waited; !result && !closing && waited < Patience; waited += Glance) {
      result = delivery->TakeResult(Glance);
    }
    if (result && result->outcome == HttpOutcome::Answered) return Write(result->response, response);
    Cut(response);
  }

  httplib::Server server;
  std::atomic<bool> closing = false;
  std::future<void> listening;
};

}  // namespace

std::shared_ptr<Door> OpenHttpServer(const std::string& address, int port) {
  return std::make_shared<HttpServer>(address, port);
}

/*
 * Drives libcurl's multi interface from one thread. Send queues a request and wakes the thread,
 * which makes a Transfer of it, lets curl move the bytes and finishes the delivery with the
 * outcome. Each round ends by destroying the transfers whose delivery is finished, by whichever
 * side. The mutex guards only the queue and the neighbour's address, which is remembered from its
 * last answer so that later requests need no look-up.
 */
#include "engine/transport/HttpThread.h"

#include <curl/curl.h>

#include <cstring>

#include "engine/base/Failure.h"
#include "engine/base/Log.h"

namespace {

constexpr long ConnectionsPerServer = 10;
constexpr long MaxRedirects = 5;
constexpr long ConnectMilliseconds = 6000;  // Half of them for the first of several addresses, which may be silent.
constexpr int BusyWaitMilliseconds = 50;    // How soon an abort is noticed.
constexpr int IdleWaitMilliseconds = 60'000;

}  // namespace

// One request as curl knows it. The handle joins the multi handle on construction and leaves it on
// destruction. Curl holds pointers to this object and its error buffer meanwhile, so it must stay
// where it was made; the map therefore owns it through a pointer.
class HttpThread::Transfer {
 public:
  Transfer(CURLM* multi, const Url& url, std::shared_ptr<HttpDelivery> given)
      : delivery(std::move(given)), multi(multi) {
    Aim(url);
    Fill(delivery->request);
    curl_easy_setopt(easy, CURLOPT_NOSIGNAL, 1L);
    curl_easy_setopt(easy, CURLOPT_CONNECTTIMEOUT_MS, ConnectMilliseconds);
    curl_easy_setopt(easy, CURLOPT_QUICK_EXIT, 1L);  // A look-up that hangs is left behind, and holds up no other.
    curl_easy_setopt(easy, CURLOPT_ERRORBUFFER, why);
    curl_easy_setopt(easy, CURLOPT_WRITEFUNCTION, &Transfer::OnBytes);
    curl_easy_setopt(easy, CURLOPT_WRITEDATA, this);
    curl_multi_add_handle(multi, easy);
  }

  ~Transfer() {
    // The handle must leave the multi handle before its cleanup, and the lists must last as long
    // as the handle that refers to them.
    curl_multi_remove_handle(multi, easy);
    curl_easy_cleanup(easy);
    curl_slist_free_all(headers);
    curl_slist_free_all(route);
  }

  // Without looking the host's name up. A server that has moved is to be missed before the gate's check ends.
  void GoTo(const std::string& address, const Url& url) {
    // For the host "box" and port 8400 this reads "box:8400:", the address and a last colon. No
    // port follows that, so the port stays the same. The URL keeps its name, by which the
    // certificate is still checked.
    route = curl_slist_append(nullptr, (url.host + ":" + std::to_string(url.port) + ":" + address + ":").c_str());
    curl_easy_setopt(easy, CURLOPT_CONNECT_TO, route);
    curl_easy_setopt(easy, CURLOPT_CONNECTTIMEOUT_MS, ConnectMilliseconds / 2);
  }

  void Finish(CURLcode code) {
    // Whatever its status, a complete answer arrives as CURLE_OK.
    if (code == CURLE_OK) return delivery->Finish({HttpOutcome::Answered, TakeResponse()});
    // Asked before the codes, because a body refused by Keep ends as a mere write error, which
    // does not tell the size was to blame.
    if (tooLarge) return delivery->Finish({HttpOutcome::TooLarge});
    if (code == CURLE_PARTIAL_FILE) return delivery->Finish({HttpOutcome::CutShort});
    if (code == CURLE_PEER_FAILED_VERIFICATION) return delivery->Finish({HttpOutcome::Untrusted, {.status = 0}, why});
    delivery->Finish({.outcome = HttpOutcome::Failed, .detail = curl_easy_strerror(code)});
  }

  CURL* easy = curl_easy_init();
  std::shared_ptr<HttpDelivery> delivery;
  bool isToNeighbour = false;

 private:
  void Aim(const Url& url) {
    curl_easy_setopt(easy, CURLOPT_URL, url.text.c_str());
    curl_easy_setopt(easy, CURLOPT_SSL_VERIFYPEER, 1L);
    curl_easy_setopt(easy, CURLOPT_SSL_VERIFYHOST, 2L);
    // A redirect may lead from http to https, but not from https back to http.
    curl_easy_setopt(easy, CURLOPT_REDIR_PROTOCOLS_STR, url.secure ? "https" : "http,https");
    curl_easy_setopt(easy, CURLOPT_MAXREDIRS, MaxRedirects);
  }

  void Fill(const HttpRequest& request) {
    for (const auto& [name, value] : request.headers.lines) {
      headers = curl_slist_append(headers, (name + ": " + value).c_str());
    }
    headers = curl_slist_append(headers, "Expect:");  // Or a long body would first ask for leave.
    curl_easy_setopt(easy, CURLOPT_HTTPHEADER, headers);
    // A POST is not sent on to another place; its sender gets the redirect's status as the answer.
    curl_easy_setopt(easy, CURLOPT_FOLLOWLOCATION, long(request.method == "GET"));
    if (request.method != "POST") return;
    // Curl does not copy the body. It stays valid because the request is const and the transfer
    // holds its delivery. The size is given separately since a body may contain zero bytes.
    curl_easy_setopt(easy, CURLOPT_POSTFIELDSIZE_LARGE, curl_off_t(request.body.size()));
    curl_easy_setopt(easy, CURLOPT_POSTFIELDS, request.body.empty() ? "" : AsText(request.body).data());
  }

  static size_t OnBytes(char* bytes, size_t, size_t size, void* transfer) {
    bool kept = false;
    // No exception may pass through curl, which is C. If Guard catches one, kept stays false and
    // the transfer ends.
    Guard([&] { kept = static_cast<Transfer*>(transfer)->Keep(AsBytes({bytes, size})); });
    return kept ? size : CURL_WRITEFUNC_ERROR;
  }

  bool Keep(ByteView bytes) {
    int64_t expected = std::max<int64_t>(DeclaredLength(), 0);
    // The declared length counts too: with a limit of 16 MiB, an answer that announces 20 MiB ends
    // at its first bytes. A body of exactly the limit is accepted.
    tooLarge = std::max(size_t(expected), body.size() + bytes.size()) > delivery->request.sizeLimit;
    if (tooLarge) return false;
    body.insert(body.end(), bytes.begin(), bytes.end());
    delivery->Report({int64_t(body.size()), expected});
    return true;
  }

  // Below 0 when there is none.
  int64_t DeclaredLength() const {
    curl_off_t length = -1;
    curl_easy_getinfo(easy, CURLINFO_CONTENT_LENGTH_DOWNLOAD_T, &length);
    return length;
  }

  HttpResponse TakeResponse() {
    long status = 0;
    curl_easy_getinfo(easy, CURLINFO_RESPONSE_CODE, &status);
    HttpResponse response = {.status = int(status), .body = std::move(body), .lengthDeclared = DeclaredLength() >= 0};
    // The -1 picks the last request of a chain, so headers from redirects on the way are not mixed
    // in.
    for (curl_header* header = nullptr; (header = curl_easy_nextheader(easy, CURLH_HEADER, -1, header));) {
      response.headers.lines.emplace_back(header->name, header->value);
    }
    return response;
  }

  CURLM* multi;
  curl_slist *headers = nullptr, *route = nullptr;
  Bytes body;
  bool tooLarge = false;
  char why[CURL_ERROR_SIZE] = "";
};

HttpThread::HttpThread(std::string given) : neighbour(std::move(given)), neighbourAddress(neighbour) {
  if (curl_global_init(CURL_GLOBAL_DEFAULT) != CURLE_OK || !(multi = curl_multi_init())) Fail("Cannot start HTTP");
  curl_multi_setopt(multi, CURLMOPT_MAX_HOST_CONNECTIONS, ConnectionsPerServer);
  // Started last, as Run uses the multi handle at once.
  thread = std::jthread([this](std::stop_token stop) { Run(stop); });
}

// The wakeup cuts short a wait that could last a minute. Only after the join may the running
// transfers be touched from here, and they have to go before the multi handle that they leave in
// their destructors.
HttpThread::~HttpThread() {
  thread.request_stop();
  curl_multi_wakeup(multi);
  thread.join();
  running.clear();
  curl_multi_cleanup(multi);
  curl_global_cleanup();
}

void HttpThread::Send(const Url& url, std::shared_ptr<HttpDelivery> delivery) {
  std::lock_guard lock(mutex);
  waiting.emplace_back(url, std::move(delivery));
  // Unlike curl's other multi functions, this one may be called from any thread. If the thread is
  // not waiting just now, its next poll returns at once, so the request is not overlooked.
  curl_multi_wakeup(multi);
}

std::string HttpThread::AddressOf(const std::string& host) {
  std::lock_guard lock(mutex);
  return host == neighbour ? neighbourAddress : host;
}

void HttpThread::Run(std::stop_token stop) {
  while (!stop.stop_requested()) {
    StartNew();
    int unfinished = 0;
    curl_multi_perform(multi, &unfinished);
    FinishEnded();
    // Nobody wakes the thread when a delivery is finished elsewhere, so it looks every 50 ms while
    // something runs. When idle it has only Send and the destructor to wait for, and both wake it.
    curl_multi_poll(multi, nullptr, 0, running.empty() ? IdleWaitMilliseconds : BusyWaitMilliseconds, nullptr);
  }
}

void HttpThread::StartNew() {
  // Held through the loop, which also reads the neighbour's address.
  std::lock_guard lock(mutex);
  for (auto& [url, delivery] : std::exchange(waiting, {})) {
    auto transfer = std::make_unique<Transfer>(multi, url, delivery);
    void* key = transfer->easy;
    transfer->isToNeighbour = url.host == neighbour;
    if (IsLoopback(url.host) || transfer->isToNeighbour) curl_easy_setopt(key, CURLOPT_PROXY, "");
    if (transfer->isToNeighbour && neighbourAddress != neighbour) transfer->GoTo(neighbourAddress, url);
    // Filed under curl's own handle, which is what a message names when the transfer ends.
    running[key] = std::move(transfer);
  }
}

void HttpThread::FinishEnded() {
  int left = 0;
  // Transfers are finished here but destroyed only after the loop, because a message does not
  // survive the removal of its handle.
  while (CURLMsg* message = curl_multi_info_read(multi, &left)) {
    if (message->msg != CURLMSG_DONE) continue;
    Transfer& transfer = *running.at(message->easy_handle);
    // Noted before the delivery is finished, so that whoever sees the result already gets the new
    // address from AddressOf.
    if (transfer.isToNeighbour) NoteAddress(transfer.easy, message->data.result == CURLE_OK);
    transfer.Finish(message->data.result);
  }
  // Takes those finished just now and those that were aborted or timed out elsewhere.
  std::erase_if(running, [](const auto& entry) { return entry.second->delivery->IsFinished(); });
}

// One of IPv6 may lack its scope.
void HttpThread::NoteAddress(void* easy, bool hasAnswered) {
  const char* address = nullptr;
  long redirects = 0;
  curl_easy_getinfo(easy, CURLINFO_PRIMARY_IP, &address);
  curl_easy_getinfo(easy, CURLINFO_REDIRECT_COUNT, &redirects);
  std::lock_guard lock(mutex);
  // After a redirect the address may be another server's, so it is not kept. A failure brings back
  // the name, and the next request looks it up afresh.
  neighbourAddress = hasAnswered && redirects == 0 && !std::strchr(address, ':') ? address : neighbour;
}

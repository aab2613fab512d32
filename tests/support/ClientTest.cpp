/*
 * Starts the client and records its sounds; the destructor clears the listeners, because theirs
 * holds the test's own pointer.
 */
#include "tests/support/ClientTest.h"

ClientTest::ClientTest() { StartClient(); }

ClientTest::~ClientTest() { Speaker::Current().started.Clear(); }

void ClientTest::StartClient() {
  Speaker::Current().started.Add({Nobody, [this](const std::string& name) { heard.push_back(name); }});
  Vastel::TextManager::Initialize("English");
  AppStarter::AppStart();
  Onlooker::Attend();
}

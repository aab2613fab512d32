// How a program gets its local server.
#pragma once

#include <string>

namespace LocalServer {

class Post;

// Only for a server inside the game: whoever holds this phone owns all of its accounts.
void ShowMailOnPhone(Post& post);

// Starts the current App's server on a free port of 127.0.0.1, unless it runs already, and gives the gate's address.
// It runs until the App ends, shows its mails on the phone, and lets a phone that has lost its guest find them again.
// For real HTTP, give the App's Network a RealCarrier first.
std::string StartForThisApp(int port = 0);

}  // namespace LocalServer

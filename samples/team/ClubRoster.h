// A club's team for the club league, without a server: nine batters from several members and two default players.
#pragma once

void TakeSampleRoster();

// What the client believes about the player, in words that can be compared.
#pragma once
#include <map>
#include <string>

using Beliefs = std::map<std::string, std::string>;  // "item 1002": "3"

Beliefs WhatTheClientBelieves();

// What the client believes about things that only open windows request. They do so anew after a
// restart, so this has to be compared while they are open.
Beliefs WhatOpenWindowsBelieve();

// Requests what neither the login nor a push brings. Beliefs can be compared once the answers are
// in.
void AskWhatWindowsAsk();

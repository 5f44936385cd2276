// What the client takes to be the player's, in words that can be compared.
#pragma once
#include <map>
#include <string>

using Beliefs = std::map<std::string, std::string>;  // "item 1002": "3"

Beliefs WhatTheClientBelieves();

// What open windows hold of that which only they ask for. It has to be true before it is asked for
// again.
Beliefs WhatOpenWindowsBelieve();

// What neither a login nor a push tells. Its answers must come before the look.
void AskWhatWindowsAsk();

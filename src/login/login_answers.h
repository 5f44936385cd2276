#pragma once

#include "net/bytes.h"

// Takes the server's answer to a login, or to the creation of an account or a character.
void TakeLoginAnswer(Body answer);

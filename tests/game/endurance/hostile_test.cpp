#include "game/endurance/round.h"

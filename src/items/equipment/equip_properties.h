// What a piece of equipment adds, as a list of signs with numbers. The list's template holds a
// sprite and a label "Num".
#pragma once
#include "config/tables/item_tables.h"
#include "shell/engine_names.h"

// "+3" for the first four, named Property1 ...
void ShowProperties(List& list, const EquipInfo& equip);
// "+3%", with a label "Name" where the template has one. There is room for exactly three: a piece
// with another number shows none.
void ShowNamedProperties(List& list, const EquipInfo& equip);

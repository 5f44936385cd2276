// The bonuses of a piece of equipment, as a list of icons with numbers. The list's template holds a
// sprite and a label "Num".
#pragma once
#include "config/tables/item_tables.h"
#include "shell/engine_names.h"

// Shows "+3" for each of the first four, in rows named Property1 ...
void ShowProperties(List& list, const EquipInfo& equip);
// Shows "+3%", and the bonus's name if the template has a label "Name". There is room for exactly
// three: a piece with any other number shows none.
void ShowNamedProperties(List& list, const EquipInfo& equip);

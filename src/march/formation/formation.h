// A formation has six places: two rows of three, row 0 in front. On the wire it is a list of
// ArmyDeploy, which SoldierManager::ArmyUnitToDeploy produces.
#pragma once
#include <optional>
#include <string>
#include <string_view>

#include "army/soldier_manager.h"

std::optional<int32_t> PlaceOf(uint32_t row, uint32_t column);  // nullopt if there is no such place

// Entries outside the six places are skipped. If two name the same place, the last one wins.
Formation DeployToFormation(const std::vector<ArmyDeploy>& army);

uint64_t LoadOf(const Formation& formation);  // how much the formation can carry

// As text for the settings: "place*type*level*count", joined by ":". Malformed pieces are skipped.
std::string FormationToText(const Formation& formation);
Formation TextToFormation(std::string_view text);

// The numbers in a text such as "3*12". Empty if any piece is not a number.
std::vector<uint32_t> StarredNumbers(std::string_view text);

// A formation has six places: two rows of three, row 0 in front. On the wire it is a list of
// ArmyDeploy, which SoldierManager::ArmyUnitToDeploy makes of it.
#pragma once
#include <optional>
#include <string>
#include <string_view>

#include "army/soldier_manager.h"

std::optional<int32_t> PlaceOf(uint32_t row, uint32_t column);  // none: there is no such place

// Rows outside the six places are skipped; of two for one place the last holds.
Formation DeployToFormation(const std::vector<ArmyDeploy>& army);

uint64_t LoadOf(const Formation& formation);  // what it can carry

// As the settings keep it: "place*type*level*count", joined by ":". Bad pieces are left out.
std::string FormationToText(const Formation& formation);
Formation TextToFormation(std::string_view text);

// The numbers of "3*12"; a piece that is no number gives none at all.
std::vector<uint32_t> StarredNumbers(std::string_view text);

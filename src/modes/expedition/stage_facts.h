// What the tables say about a stage of the expeditions, as its windows show it.
#pragma once
#include <cstdint>
#include <string>

uint32_t ExpeditionLevelForce(uint32_t stage, uint32_t level);  // of the enemy at full strength
std::string ExpeditionForceText(uint32_t stage);                // "Power 12K", all levels together
std::string ExpeditionTitle(uint32_t stage);

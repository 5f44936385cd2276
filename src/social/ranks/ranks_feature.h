#pragma once

void AddRanksFeature();

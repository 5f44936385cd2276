#pragma once

void AddDragonSummonFeature();

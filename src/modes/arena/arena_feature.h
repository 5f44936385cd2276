#pragma once

void AddArenaFeature();

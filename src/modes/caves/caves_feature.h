#pragma once

void AddCavesFeature();

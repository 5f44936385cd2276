#pragma once

void AddDragonTamerFeature();

// Makes every feature known to the engine and to the network, before the first scene.
#pragma once

void RegisterFeatures();

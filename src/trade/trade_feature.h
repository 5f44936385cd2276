#pragma once

// Makes the market's classes and replies known.
void AddTradeFeature();

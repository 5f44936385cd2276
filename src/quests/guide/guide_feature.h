#pragma once

void AddGuideFeature();

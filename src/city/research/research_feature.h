#pragma once

void AddResearchFeature();

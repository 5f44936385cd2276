#pragma once

void AddMailFeature();

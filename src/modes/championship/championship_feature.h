#pragma once

void AddChampionshipFeature();

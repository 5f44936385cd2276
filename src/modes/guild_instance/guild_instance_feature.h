#pragma once

void AddGuildInstanceFeature();

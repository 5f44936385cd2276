#pragma once

void AddQuestsFeature();

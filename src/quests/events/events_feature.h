#pragma once

void AddEventsFeature();

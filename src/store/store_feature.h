#pragma once

// Diamond packs, the timed store, the lottery, free diamonds, VIP and reminders.
void AddStoreFeature();

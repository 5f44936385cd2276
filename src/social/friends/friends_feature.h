#pragma once

void AddFriendsFeature();

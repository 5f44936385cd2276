#pragma once

void AddChatFeature();

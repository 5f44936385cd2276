#pragma once

// Registers this folder's classes and the handlers of their replies.
void AddGuildFeature();

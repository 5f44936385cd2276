#pragma once

// Registers the classes of this folder, and sets the network's hooks that concern the login.
void AddLoginFeature();

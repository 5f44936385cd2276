#pragma once

// Registers the classes of this folder, and tells the network which account plays on which server.
void AddLoginFeature();

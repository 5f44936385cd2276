#pragma once

// Makes the classes of this folder known, and tells the network who plays and where.
void AddLoginFeature();

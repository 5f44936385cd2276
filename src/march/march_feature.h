#pragma once

// Makes the classes and replies of marches, deployment and defence known.
void AddMarchFeature();
void AddAttacksFeature();  // with sieges and reinforcements

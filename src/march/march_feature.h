#pragma once

// Registers the classes and replies of marches, deployment and defence.
void AddMarchFeature();
void AddAttacksFeature();  // with sieges and reinforcements

#pragma once

// Makes the classes of this folder known and takes their replies.
void AddWorkshopFeature();

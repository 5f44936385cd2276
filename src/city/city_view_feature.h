#pragma once

// Makes the classes of the city's and the farm's views known.
void AddCityViewFeature();

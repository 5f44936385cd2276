// What the features do, and in which order, once the player is logged in.
#pragma once

// To be called when everything that the main scene asked for has arrived, or has taken too long.
void AfterLogin();

// To be called when a lost connection has been restored: requests everything that may have changed.
void AfterNewLogin();

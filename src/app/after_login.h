// What the features do, and in which order, once the player is in.
#pragma once

// All that the main scene asked for has come, or was awaited too long.
void AfterLogin();

// The connection was lost and stands again: all that may have changed is asked for anew.
void AfterNewLogin();

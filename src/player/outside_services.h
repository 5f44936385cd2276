// Services outside the game, which count installs and reward players for watching videos and trying
// offers. The servers switch each of them on, before the login or once the player is known.
#pragma once

void StartServicesBeforeLogin();
void StartServicesOfPlayer();
void SetInstallUser();

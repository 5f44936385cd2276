// Services outside the game, which count installs and pay for watching and trying things. The
// servers switch each of them on, at the start of the game or once the player is known.
#pragma once

void StartServicesBeforeLogin();
void StartServicesOfPlayer();
void NameInstallAfterPlayer();

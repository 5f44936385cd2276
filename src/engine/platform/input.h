// From the window's events to what the game understands: touches, text, pause and quit.
#pragma once
namespace engine {

void ReadInput();  // all that has come in since; before each frame

void LeaveWindow();  // for good: the game is told as if it were put away

bool PutAway();                       // the window is an icon: nobody would see a picture
bool OnlyWatched();                   // nothing has come in for some seconds
void WaitForInput(int milliseconds);  // at most

}  // namespace engine

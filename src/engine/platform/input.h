// Turns the window's events into what the game understands: touches, text, pause and quit.
#pragma once
namespace engine {

void ReadInput();  // handles all events that have come in; call it before each frame

void LeaveWindow();  // call it at the end: the game is told the same as when it is minimised

bool IsMinimized();                   // the window is minimised: nobody would see a frame
bool IsIdle();                        // no input for some seconds
void WaitForInput(int milliseconds);  // returns earlier if any comes

}  // namespace engine

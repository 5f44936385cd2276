// Windows: built from their layout when opened, then kept up to date, and destroyed when dismissed.
//
//   class CastleInfoWin : public Window {
//    public:
//     static constexpr const char* kPath = "Building/CastleInfoWin";
//     void InitialData(const BuildingStateInfo& state);
//     ...
//   OpenWindow<CastleInfoWin>().InitialData(state);
//   if (auto* window = engine::FindFirst<CastleInfoWin>()) window->Refresh();  // null if closed
//   Dismiss<CastleInfoWin>();
#pragma once
#include <string>
#include <vector>

#include "net/game_logic.h"
#include "shell/engine_names.h"

class Window : public Component {
 public:
  virtual void DismissPanel();
  // Draws the window again from what the client knows by now, keeping what the player has chosen.
  // Called in the frame of each message except chat lines, but never while a reply is awaited or a
  // finger is about to tap. Don't ask the server from here each time: its reply leads here again.
  virtual void Refresh() {}
  // Asks the server again for what the window shows, keeping what the player has chosen. Called for
  // all open windows after a lost connection and when a new day has begun; the replies draw them.
  virtual void AskAgain() {}
  void SetTitle(const std::string& title);
  void OpenRechargeWin();  // the store for diamonds
  void LateUpdate() override;
  BOOST_DESCRIBE_CLASS(Window, (), (DismissPanel, OpenRechargeWin), (), ())

 private:
  uint64_t messages_shown_ = GameLogicMsg::messages;
};

namespace PelmCmn {

// Returns the shown object named `path`, or else builds it from the layout of that name. Null if
// the layout is missing or broken, which is logged.
Object* GetObjFromPrefab(const std::string& path);
// Opens a window or brings it to the front, at the next depth.
Object* OpenWindow(const std::string& path);
std::vector<Ref<Window>> OpenWindows();  // all that are open

using engine::SendMessage;

}  // namespace PelmCmn

template <class T>
T& OpenWindow() {
  Object* window = PelmCmn::OpenWindow(T::kPath);
  T* part = window ? window->Get<T>() : nullptr;
  return part ? *part : engine::Blank<T>();
}

template <class... T>
void Dismiss() {  // all of these windows that are open
  (PelmCmn::SendMessage(T::kPath, "DismissPanel"), ...);
}

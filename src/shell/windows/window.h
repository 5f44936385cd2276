// Windows: made from their path's layout when opened, true while they are, gone when dismissed.
//
//   class CastleInfoWin : public Window {
//    public:
//     static constexpr const char* kPath = "Building/CastleInfoWin";
//     void InitialData(const BuildingStateInfo& state);
//     ...
//   OpenWindow<CastleInfoWin>().InitialData(state);
//   PelmCmn::SendMessage(CastleInfoWin::kPath, "DismissPanel");  // nothing when it is closed
#pragma once
#include <string>
#include <vector>

#include "net/game_logic.h"
#include "shell/engine_names.h"

class Window : public Component {
 public:
  virtual void DismissPanel();
  // Shows what the client knows by now, and keeps what the player has chosen. That happens by
  // itself in the frame of each message, but not while an answer is awaited; none comes under a
  // finger. The answer leads here again, so whoever asks the server from here does it only once.
  virtual void Refresh() {}
  // Asks the server for what the window shows, and keeps what the player has chosen. All that are
  // open do so after a lost connection and when a new day has begun; the replies draw them.
  virtual void AskAgain() {}
  void SetTitle(const std::string& title);
  void OpenRechargeWin();  // the store for diamonds
  void LateUpdate() override;
  BOOST_DESCRIBE_CLASS(Window, (), (DismissPanel, OpenRechargeWin), (), ())

 private:
  uint64_t messages_shown_ = GameLogicMsg::messages;
};

namespace PelmCmn {

// The shown object of that path, or a new one from its layout. Null when there is no such layout or
// it is broken, which is logged.
Object* GetObjFromPrefab(const std::string& path);
// Opens a window or brings it to the front, under the next depth.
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

// Windows: made from the layout of their path when opened, refreshed by name, gone when dismissed.
//
//   class CastleInfoWin : public Window {
//    public:
//     static constexpr const char* kPath = "Building/CastleInfoWin";
//     void InitialData(const BuildingStateInfo& state);
//     ...
//   OpenWindow<CastleInfoWin>().InitialData(state);
//   PelmCmn::SendMessage(CastleInfoWin::kPath, "InitialData");  // nothing when it is closed
#pragma once
#include <string>

#include "shell/engine_names.h"

class Window : public Component {
 public:
  virtual void DismissPanel();
  void SetTitle(const std::string& title);
  void OpenRechargeWin();  // the store for diamonds
  BOOST_DESCRIBE_CLASS(Window, (), (DismissPanel, OpenRechargeWin), (), ())
};

namespace PelmCmn {

// The shown object of that path, or a new one from its layout. Null when there is no such layout or
// it is broken, which is logged.
Object* GetObjFromPrefab(const std::string& path);
// Opens a window or brings it to the front, under the next depth.
Object* OpenWindow(const std::string& path);

using engine::SendMessage;

}  // namespace PelmCmn

template <class T>
T& OpenWindow() {
  Object* window = PelmCmn::OpenWindow(T::kPath);
  T* part = window ? window->Get<T>() : nullptr;
  return part ? *part : engine::Blank<T>();
}

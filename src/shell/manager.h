// A feature's manager: the one in the scene, or one made on first use that outlives scenes.
//
//   class BuildingManager : public Manager<BuildingManager> { ... };
//   BuildingManager::instance().ReqBuild(type, slot);
//
// Its object has the name of the class, so that others can call its methods by name. A manager that
// was made on first use has no widgets; using its Fields then does nothing. ForgetLogin() destroys
// it, and with it all that its members hold.
#pragma once
#include "shell/engine_names.h"
#include "shell/login_state.h"

template <class T>
class Manager : public Component {
 public:
  static T& instance() {
    if (T* present = engine::FindFirst<T>()) return *present;
    const engine::Class* known = engine::FindClass(typeid(T));
    Object& object = engine::Canvas().Add(known ? known->name : "");
    object.Keep();
    return object.Add<T>();
  }
};

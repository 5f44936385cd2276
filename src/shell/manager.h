// A feature's manager: the one in the scene, or one made on first use that outlives scenes.
//
//   class BuildingManager : public Manager<BuildingManager> { ... };
//   BuildingManager::instance().ReqBuild(type, slot);
//
// Its object bears the name of the class, so that others can call its methods by name. One that was
// made on first use has no widgets; its fields take that in silence. ForgetLogin() takes it away,
// and so all that it keeps in members.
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

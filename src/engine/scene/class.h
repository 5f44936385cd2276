// What the engine knows about a class that layouts or other code reach by name. A light header, as
// those of all windows include it. engine/scene/register.h fills it in from a class's description.
#pragma once
#include <any>
#include <boost/describe/class.hpp>
#include <map>
#include <memory>
#include <set>
#include <string>
#include <string_view>
#include <typeindex>

#include "engine/scene/routine.h"

namespace engine {

class Component;
struct FieldBase;

struct Class {
  // Plain function pointers: std::function would double the compile time of every window.
  using Method = void (*)(Component&, const std::any& argument);
  using Start = Routine (*)(Component&, const std::any& argument);
  using Binder = FieldBase& (*)(Component&);

  std::string name;
  std::unique_ptr<Component> (*make)() = nullptr;
  std::map<std::string, Method, std::less<>> methods;
  std::map<std::string, Start, std::less<>> routines;
  std::map<std::string, Binder, std::less<>> fields;
  std::set<std::string, std::less<>> with_argument;  // methods and routines that take an argument

  void Add(const char* n, Method m) { methods[n] = m; }
  void Add(const char* n, Start s) { routines[n] = s; }
  void Add(const char* n, Binder b) { fields[n] = b; }
};

const Class* FindClass(std::string_view name);
const Class* FindClass(std::type_index type);
Class& NewClass(const std::string& name, std::type_index type);
// Logs that the method was called by name with an argument of the wrong type.
void ReportArgument(const Component& target, const char* method);

}  // namespace engine

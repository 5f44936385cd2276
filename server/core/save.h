#pragma once

#include <boost/json/array.hpp>
#include <boost/json/object.hpp>
#include <boost/json/value.hpp>
#include <boost/pfr/core.hpp>
#include <cmath>
#include <map>
#include <memory>
#include <optional>
#include <ranges>
#include <set>
#include <string>
#include <vector>

#include "net/text.h"

// Turns plain structs into JSON and back: numbers, texts, bytes, the usual containers, records and
// structs of these. A field is saved under its own name, so never rename one: every player would
// lose its value. A field that a file lacks keeps its initial value, so structs may gain fields.
namespace server {

namespace field_names {

template <class T>
struct Holder {
  T value;
};
template <class T>
extern const Holder<T> sample;  // never defined: only the addresses of its fields are used

template <auto* Field>
constexpr std::string_view FieldName() {
  // "... [with auto* Field = (& sample<City>.Holder<City>::value.City::level); ..."
  std::string_view name = __PRETTY_FUNCTION__;
  name = name.substr(0, name.find(");", name.find("[with")));
  return name.substr(name.rfind(':') + 1);
}

template <class T, size_t I>
constexpr std::string_view name = FieldName<std::addressof(boost::pfr::get<I>(sample<T>.value))>();

}  // namespace field_names

template <class T>
concept Number = std::is_arithmetic_v<T> || std::is_enum_v<T>;
template <class T>
concept Struct = std::is_aggregate_v<T> && !std::ranges::range<T>;

template <Number T>
boost::json::value ToJson(const T& number) {
  if constexpr (std::is_enum_v<T>) {
    return static_cast<std::underlying_type_t<T>>(number);
  } else if constexpr (std::is_floating_point_v<T>) {
    return std::isfinite(number) ? number : 0;  // JSON has no infinity or NaN
  } else {
    return number;
  }
}
inline boost::json::value ToJson(const std::string& text) { return boost::json::value(text); }
template <size_t N>
boost::json::value ToJson(const Text<N>& text) {
  return ToJson(DataConvert::BytesToStr(text));
}
boost::json::value ToJson(const Bytes& bytes);
template <std::ranges::range List>
boost::json::value ToJson(const List& list);
template <class T>
boost::json::value ToJson(const std::optional<T>& maybe);
template <class A, class B>
boost::json::value ToJson(const std::pair<A, B>& pair);
template <Struct T>
boost::json::value ToJson(const T& record);

template <std::ranges::range List>
boost::json::value ToJson(const List& list) {
  boost::json::array json;
  for (const auto& each : list) json.push_back(ToJson(each));
  return json;
}
template <class T>
boost::json::value ToJson(const std::optional<T>& maybe) {
  return maybe ? ToJson(*maybe) : nullptr;
}
template <class A, class B>
boost::json::value ToJson(const std::pair<A, B>& pair) {
  return boost::json::array{ToJson(pair.first), ToJson(pair.second)};
}
template <Struct T>
boost::json::value ToJson(const T& record) {
  boost::json::object json;
  [&]<size_t... I>(std::index_sequence<I...>) {
    ((json[field_names::name<T, I>] = ToJson(boost::pfr::get<I>(record))), ...);
  }
  (std::make_index_sequence<boost::pfr::tuple_size_v<T>>());
  return json;
}

// These throw if the JSON has the wrong type.
template <Number T>
void FromJson(const boost::json::value& json, T& number) {
  if constexpr (std::is_enum_v<T>) {
    number = static_cast<T>(json.to_number<std::underlying_type_t<T>>());
  } else if constexpr (std::is_same_v<T, bool>) {
    number = json.as_bool();
  } else {
    number = json.to_number<T>();
  }
}
inline void FromJson(const boost::json::value& json, std::string& text) {
  text = std::string(json.as_string());
}
template <size_t N>
void FromJson(const boost::json::value& json, Text<N>& text) {
  text = std::string_view(json.as_string());
}
void FromJson(const boost::json::value& json, Bytes& bytes);
template <class T>
void FromJson(const boost::json::value& json, std::vector<T>& list);
template <class T>
void FromJson(const boost::json::value& json, std::set<T>& set);
template <class T, size_t N>
void FromJson(const boost::json::value& json, std::array<T, N>& list);
template <class T>
void FromJson(const boost::json::value& json, std::optional<T>& maybe);
template <class A, class B>
void FromJson(const boost::json::value& json, std::pair<A, B>& pair);
template <class K, class T>
void FromJson(const boost::json::value& json, std::map<K, T>& map);
template <Struct T>
void FromJson(const boost::json::value& json, T& record);

template <class T>
void FromJson(const boost::json::value& json, std::vector<T>& list) {
  list.clear();
  for (const auto& each : json.as_array()) FromJson(each, list.emplace_back());
}
template <class T>
void FromJson(const boost::json::value& json, std::set<T>& set) {
  std::vector<T> list;
  FromJson(json, list);
  set = std::set<T>(list.begin(), list.end());
}
template <class T, size_t N>
void FromJson(const boost::json::value& json, std::array<T, N>& list) {
  for (size_t i = 0; i < N; ++i) FromJson(json.as_array().at(i), list[i]);
}
template <class T>
void FromJson(const boost::json::value& json, std::optional<T>& maybe) {
  maybe.reset();
  if (!json.is_null()) FromJson(json, maybe.emplace());
}
template <class A, class B>
void FromJson(const boost::json::value& json, std::pair<A, B>& pair) {
  FromJson(json.as_array().at(0), pair.first);
  FromJson(json.as_array().at(1), pair.second);
}
template <class K, class T>
void FromJson(const boost::json::value& json, std::map<K, T>& map) {
  map.clear();
  for (const auto& each : json.as_array()) {
    K key{};
    FromJson(each.as_array().at(0), key);
    FromJson(each.as_array().at(1), map[key]);
  }
}
template <Struct T>
void FromJson(const boost::json::value& json, T& record) {
  const boost::json::object& fields = json.as_object();
  [&]<size_t... I>(std::index_sequence<I...>) {
    [[maybe_unused]] const auto read = [&fields](std::string_view name, auto& field) {
      if (const auto* found = fields.if_contains(name)) FromJson(*found, field);
    };
    (read(field_names::name<T, I>, boost::pfr::get<I>(record)), ...);
  }
  (std::make_index_sequence<boost::pfr::tuple_size_v<T>>());
}

}  // namespace server

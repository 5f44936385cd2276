// Makes a class known by name, with the methods, routines and fields that it describes:
//
//   Register<BarracksWin>("BarracksWin");
//
// A heavy header, so only one .cpp of each feature includes it.
#pragma once
#include <boost/describe/members.hpp>
#include <boost/mp11/algorithm.hpp>

#include "engine/scene/object.h"

namespace engine {

// Converts what was given to what a method takes: any number to any other, and literals to any kind
// of text. If nothing was given, returns the type's default value; none: it doesn't fit.
template <class P>
std::optional<P> Convert(const std::any& given) {
  if (!given.has_value()) return P{};
  if (auto* same = std::any_cast<P>(&given)) return *same;
  std::optional<P> made;
  if constexpr (std::is_arithmetic_v<P> || std::is_enum_v<P>) {
    const auto from = [&]<class T>(T) {
      if (auto* v = std::any_cast<T>(&given)) made = static_cast<P>(*v);
    };
    from(0), from(0u), from(0.f), from(0.0), from(false), from(int64_t{}), from(uint64_t{}),
        from(uint8_t{}), from(int16_t{}), from(uint16_t{});
  } else if constexpr (std::is_constructible_v<P, std::string_view>) {
    if (auto* literal = std::any_cast<const char*>(&given)) made = P(std::string_view(*literal));
    if (auto* text = std::any_cast<std::string>(&given)) made = P(std::string_view(*text));
    if (auto* view = std::any_cast<std::string_view>(&given)) made = P(*view);
  }
  return made;
}

template <class R, class... A>
struct Signature {
  static_assert(sizeof...(A) <= 1, "a method called by name takes one argument or none");
  static constexpr bool kWithArgument = sizeof...(A) == 1;
  using Out = std::conditional_t<std::is_same_v<R, Routine>, Routine, void>;

  template <class C, class M>
  static Out Call(C& target, M method, const char* name, const std::any& given) {
    if constexpr (sizeof...(A) == 0) {
      return static_cast<Out>((target.*method)());
    } else {
      static_assert(!std::is_same_v<R, Routine> || (!std::is_reference_v<A> && ...),
                    "a routine takes its argument by value: the caller's is gone after a wait");
      using P = std::tuple_element_t<0, std::tuple<std::remove_cvref_t<A>...>>;
      if constexpr (std::is_base_of_v<Living, P>) {
        auto argument = Convert<P*>(given);
        if (argument)
          return static_cast<Out>((target.*method)(*argument ? **argument : Blank<P>()));
      } else {
        auto argument = Convert<P>(given);
        if (argument) return static_cast<Out>((target.*method)(*argument));
      }
      ReportArgument(target, name);
      if constexpr (std::is_same_v<R, Routine>) return Routine({});
    }
  }
};
template <class B, class R, class... A>
Signature<R, A...> SignatureOf(R (B::*)(A...));
template <class B, class R, class... A>
Signature<R, A...> SignatureOf(R (B::*)(A...) const);

template <class C>
void Register(const char* class_name) {
  using namespace boost::describe;
  Class& made = NewClass(class_name, typeid(C));
  made.make = []() -> std::unique_ptr<Component> { return std::make_unique<C>(); };
  if constexpr (has_describe_members<C>::value) {
    boost::mp11::mp_for_each<describe_members<C, mod_any_access | mod_function | mod_inherited>>(
        [&](auto method) {
          using Method = decltype(method);
          using S = decltype(SignatureOf(Method::pointer));
          if (S::kWithArgument) made.with_argument.emplace(method.name);
          made.Add(
              method.name, +[](Component& target, const std::any& given) -> typename S::Out {
                return S::Call(static_cast<C&>(target), Method::pointer, Method::name, given);
              });
        });
    boost::mp11::mp_for_each<describe_members<C, mod_any_access | mod_inherited>>([&](auto field) {
      made.Add(
          field.name, +[](Component& target) -> FieldBase& {
            return static_cast<C&>(target).*decltype(field)::pointer;
          });
    });
  }
}

}  // namespace engine

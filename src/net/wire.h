#pragma once

#include <bit>
#include <boost/pfr/core.hpp>
#include <cstring>
#include <string_view>
#include <type_traits>
#include <utility>

#include "net/bytes.h"

// How records are laid out on the wire, field by field. The codec is built on this.
namespace wire {

static_assert(std::endian::native == std::endian::little);

template <class F>
struct Field {
  static_assert((std::is_integral_v<F> && !std::is_same_v<F, bool>) || std::is_same_v<F, float>,
                "a field of a record is an integer, a float, a Text or a counted array");
  static constexpr bool counted = false;
  static constexpr size_t size = sizeof(F);
};
template <size_t N>
struct Field<Text<N>> {
  static constexpr bool counted = false;
  static constexpr size_t size = N;
};
template <class E>
struct Field<std::vector<E>> {
  static_assert(std::is_integral_v<E>);
  static constexpr bool counted = true;
  static constexpr size_t size = 0;
};

template <class T, size_t I>
using FieldAt = std::remove_cvref_t<boost::pfr::tuple_element_t<I, T>>;

template <class T, size_t... I>
constexpr size_t FixedSize(std::index_sequence<I...>) {
  return (size_t{0} + ... + Field<FieldAt<T, I>>::size);
}
template <class T, size_t... I>
constexpr bool HasArrays(std::index_sequence<I...>) {
  return (false || ... || Field<FieldAt<T, I>>::counted);
}

template <class T>
using Places = std::make_index_sequence<boost::pfr::tuple_size_v<T>>;

// The size of a T with empty counted arrays, in bytes.
template <class T>
constexpr size_t fixed_size = FixedSize<T>(Places<T>());
template <class T>
constexpr bool has_arrays = HasArrays<T>(Places<T>());

// Calls visit(field, count) for each field in turn. For a counted array, `count` is the value of
// the field before it.
template <class T, class Visit>
void ForEachField(T& record, Visit visit) {
  int32_t count = 0;
  boost::pfr::for_each_field(record, [&](auto& field, auto place) {
    using F = std::remove_cvref_t<decltype(field)>;
    if constexpr (Field<F>::counted) {
      static_assert(std::is_same_v<FieldAt<std::remove_cv_t<T>, place - 1>, int32_t>,
                    "a counted array stands behind its int32_t count");
    }
    visit(field, count);
    if constexpr (std::is_same_v<F, int32_t>) count = field;
  });
}

// A run: neighbouring fields that lie in memory as on the wire, so that they can be copied
// together. A record without counted arrays has a few runs; the rest of the list is empty.
struct Run {
  size_t memory = 0, wire = 0, size = 0;
};

template <class T, size_t... I>
constexpr auto FindRuns(std::index_sequence<I...>) {
  std::array<Run, sizeof...(I)> runs{};
  size_t last = 0, memory = 0, wire = 0;
  [[maybe_unused]] const auto add = [&](size_t align, size_t size) {
    const size_t gap = (align - memory % align) % align;
    memory += gap;
    if (gap > 0) ++last;
    if (runs[last].size == 0) runs[last] = {memory, wire, 0};
    runs[last].size += size;
    memory += size;
    wire += size;
  };
  (add(alignof(FieldAt<T, I>), sizeof(FieldAt<T, I>)), ...);
  return runs;
}
template <class T>
constexpr auto runs = FindRuns<T>(Places<T>());

template <class T, size_t... I>
void CopyToWire([[maybe_unused]] const uint8_t* record, [[maybe_unused]] uint8_t* to,
                std::index_sequence<I...>) {
  (std::memcpy(to + runs<T>[I].wire, record + runs<T>[I].memory, runs<T>[I].size), ...);
}
template <class T, size_t... I>
void CopyFromWire([[maybe_unused]] const uint8_t* from, [[maybe_unused]] uint8_t* record,
                  std::index_sequence<I...>) {
  (std::memcpy(record + runs<T>[I].memory, from + runs<T>[I].wire, runs<T>[I].size), ...);
}

template <class T>
size_t Size(const T& record) {
  size_t size = fixed_size<T>;
  if constexpr (has_arrays<T>) {
    ForEachField(record, [&](const auto& field, int32_t count) {
      using F = std::remove_cvref_t<decltype(field)>;
      if constexpr (Field<F>::counted) {
        constexpr size_t width = sizeof(typename F::value_type);
        // Missing bytes are sent as zeros, but missing elements of a wider type are an error.
        if (width > 1 && (count < 0 || static_cast<size_t>(count) > field.size())) {
          throw BadMessage("array shorter than its count");
        }
        if (count > 0) size += width * count;
      }
    });
  }
  return size;
}

// Writes to a buffer of at least Size(record) bytes, all zero; returns the end of what was written.
template <class T>
uint8_t* Write(const T& record, uint8_t* to) {
  if constexpr (has_arrays<T>) {
    ForEachField(record, [&](const auto& field, int32_t count) {
      using F = std::remove_cvref_t<decltype(field)>;
      if constexpr (Field<F>::counted) {
        constexpr size_t width = sizeof(typename F::value_type);
        if (count <= 0) return;
        const size_t held = std::min<size_t>(count, field.size());
        if (held > 0) std::memcpy(to, field.data(), width * held);
        to += width * count;
      } else {
        std::memcpy(to, &field, Field<F>::size);
        to += Field<F>::size;
      }
    });
    return to;
  } else {
    CopyToWire<T>(reinterpret_cast<const uint8_t*>(&record), to, Places<T>());
    return to + fixed_size<T>;
  }
}

// Reads from the front of `rest`, which holds at least fixed_size<T> bytes; returns what follows.
template <class T>
Body Read(T& record, Body rest) {
  if constexpr (has_arrays<T>) {
    const uint8_t* from = rest.data();
    size_t spare = rest.size() - fixed_size<T>;
    ForEachField(record, [&](auto& field, int32_t count) {
      using F = std::remove_cvref_t<decltype(field)>;
      if constexpr (Field<F>::counted) {
        constexpr size_t width = sizeof(typename F::value_type);
        if (count < 0 || static_cast<size_t>(count) > spare / width) {
          throw BadMessage("message ends inside an array");
        }
        if (count == 0) return;
        field.resize(count);
        std::memcpy(field.data(), from, width * count);
        from += width * count;
        spare -= width * count;
      } else {
        std::memcpy(&field, from, Field<F>::size);
        from += Field<F>::size;
      }
    });
    return rest.subspan(from - rest.data());
  } else {
    CopyFromWire<T>(rest.data(), reinterpret_cast<uint8_t*>(&record), Places<T>());
    return rest.subspan(fixed_size<T>);
  }
}

// Whether the last field's name contains "Num". GCC spells it "... = (& sample<T>.T::nNum2)]".
template <class T>
extern const T sample;
template <auto* Field>
constexpr bool NamesNumber() {
  constexpr std::string_view spelled = __PRETTY_FUNCTION__;
  return spelled.find("Num", spelled.rfind("::")) != std::string_view::npos;
}
template <class T>
constexpr bool ends_in_number =
    NamesNumber<&boost::pfr::get<boost::pfr::tuple_size_v<T> - 1>(sample<T>)>();

// How many rows follow the head of a reply, whose last field is their number. After a refusal there
// are none, whatever that field says.
template <class Head>
int64_t RowCount(const Head& head) {
  static_assert(ends_in_number<Head>, "the number of the rows is the head's last field: n...Num2");
  if constexpr (requires { Head::RST_OK; })
    static_assert(Head::RST_OK == 0, "any other number than 0 is a refusal");
  if constexpr (requires { head.nRst1; }) {
    if (head.nRst1 != 0) return 0;
  }
  return boost::pfr::get<boost::pfr::tuple_size_v<Head> - 1>(head);
}

}  // namespace wire

#pragma once

#include "net/bytes.h"
#include "net/wire.h"

namespace PelmCmn {

// The size of a T with empty counted arrays, in bytes: where the rows after a reply begin.
template <class T>
constexpr int32_t GetSizeofSimpleStructure() {
  return wire::fixed_size<T>;
}

}  // namespace PelmCmn

namespace DataConvert {

template <class T>
Bytes StructArrayToByte(std::span<const T> records) {
  size_t size = 0;
  for (const T& record : records) size += wire::Size(record);
  Bytes bytes(size, 0);
  uint8_t* to = bytes.data();
  for (const T& record : records) to = wire::Write(record, to);
  return bytes;
}
template <class T>
Bytes StructArrayToByte(const std::vector<T>& records) {
  return StructArrayToByte(std::span(records));
}
template <class T>
Bytes StructToByte(const T& record) {
  Bytes bytes(wire::Size(record), 0);
  wire::Write(record, bytes.data());
  return bytes;
}

// Fills a counted array and its count: SetArray(request.nTextLen5, request.szText6, text).
template <class E, class Range>
void SetArray(int32_t& count, std::vector<E>& array, const Range& values) {
  array.assign(std::begin(values), std::end(values));
  count = static_cast<int32_t>(array.size());
}

// Reading. All of these throw BadMessage if the bytes hold less than they claim, before anything is
// allocated for it. Bytes beyond what is read are ignored.

// Takes a record, or `count` of them, off the front of `rest`.
template <class T>
T Take(Body& rest) {
  if (rest.size() < wire::fixed_size<T>) throw BadMessage("message too short");
  T record;
  rest = wire::Read(record, rest);
  return record;
}
template <class T>
std::vector<T> TakeRows(Body& rest, int64_t count) {
  static_assert(wire::fixed_size<T> > 0);
  if (count < 0 || static_cast<uint64_t>(count) > rest.size() / wire::fixed_size<T>) {
    throw BadMessage("message holds fewer rows than it says");
  }
  std::vector<T> rows(count);
  Body left = rest;
  for (T& row : rows) {
    if (wire::has_arrays<T> && left.size() < wire::fixed_size<T>) {
      throw BadMessage("message too short");
    }
    left = wire::Read(row, left);
  }
  rest = left;
  return rows;
}

template <class T>
T ByteToStruct(Body body) {
  return Take<T>(body);
}
template <class T>
T ByteToStruct(Body body, int32_t& size) {
  Body rest = body;
  T record = Take<T>(rest);
  size = static_cast<int32_t>(body.size() - rest.size());
  return record;
}
template <class T>
std::vector<T> ByteToStructArray(Body body, int64_t num) {
  return TakeRows<T>(body, num);
}
template <class T>  // given
std::vector<T> ByteToStructArrayByOffset(Body body, int64_t num, int64_t offset) {
  if (offset < 0 || offset > static_cast<int64_t>(body.size())) throw BadMessage("bad offset");
  return ByteToStructArray<T>(body.subspan(offset), num);
}

template <class Head, class Row>
struct Reply {
  Head head;
  std::vector<Row> rows;
};

// A reply and the rows after it; a refusal has none:
//   const auto [head, rows] = DecodeRows<Head, Row>(body);
template <class Head, class Row>
Reply<Head, Row> DecodeRows(Body body) {
  Head head = Take<Head>(body);
  return {head, TakeRows<Row>(body, wire::RowCount(head))};
}

// For the few replies that may hold fewer rows than they claim: takes the rows that are complete.
template <class Head, class Row>
Reply<Head, Row> DecodeWholeRows(Body body) {
  static_assert(!wire::has_arrays<Row>);
  Head head = Take<Head>(body);
  const int64_t whole = body.size() / wire::fixed_size<Row>;
  return {head, TakeRows<Row>(body, std::clamp<int64_t>(wire::RowCount(head), 0, whole))};
}

}  // namespace DataConvert

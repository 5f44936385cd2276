// What a hostile server makes of a valid message: cut, flipped, with lying counts, extreme values
// and broken texts. This knows no records, but takes every four bytes for a field, as most fields
// have four.
#pragma once
#include <random>
#include <vector>

#include "net/bytes.h"

// Damages the body in one way. `turn` selects the kind: the first five are a cut, flips, a count,
// extreme values and a text.
Bytes Damaged(Bytes body, size_t turn, std::mt19937& dice);

// The body with a result that no request knows. A client must not repeat a refused request: it
// would never stop.
Bytes Refused(Bytes body);

// The body once for each of its first fields and each of the worst values.
std::vector<Bytes> WithEachFieldExtreme(const Bytes& body);

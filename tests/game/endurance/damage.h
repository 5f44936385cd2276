// What a hostile server makes of a valid message: cut, flipped, with lying counts, extreme values
// and broken texts. It knows no record; most fields are of four bytes, so it goes by those.
#pragma once
#include <random>
#include <vector>

#include "net/bytes.h"

// One damage. The kinds take turns; the first five are a cut, flips, a count,
// extreme values and a text.
Bytes Damaged(Bytes body, size_t turn, std::mt19937& dice);

// With a result that no request knows: who asks again after a refusal never stops.
Bytes Refused(Bytes body);

// The body once for each of its first fields and each of the worst values.
std::vector<Bytes> WithEachFieldExtreme(const Bytes& body);

#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

// How a cell becomes a value. Without a rule an absent cell gives 0 or an empty text.
struct CellRule {
  enum Kind : uint8_t { kWhole, kPiece, kAllPieces, kEvenPieces, kOddPieces };
  Kind kind = kWhole;
  bool required = false;   // an absent cell fails the load
  bool zero_text = false;  // an absent text is "0"
  bool optional = false;   // tables without the column load too
  uint8_t piece = 0;       // which piece of a cell such as "8000*5", from 0
  uint8_t pieces = 0;      // cells with another number of pieces give 0
};

inline constexpr CellRule kRequired{.required = true};
inline constexpr CellRule kZeroText{.zero_text = true};
inline constexpr CellRule kOptional{.optional = true};

// Lists such as "5*100*6*200". Pieces count from 0: kEvenPieces reads 5 and 6, kOddPieces 100 and
// 200. Each piece that is read must be a number. An absent cell is a single empty piece, so it
// fails with all of these except kOddPieces.
inline constexpr CellRule kAllPieces{.kind = CellRule::kAllPieces};
inline constexpr CellRule kEvenPieces{.kind = CellRule::kEvenPieces};
inline constexpr CellRule kOddPieces{.kind = CellRule::kOddPieces};

constexpr CellRule Piece(uint8_t piece, uint8_t pieces, bool required = false) {
  return {.kind = CellRule::kPiece, .required = required, .piece = piece, .pieces = pieces};
}

std::vector<std::string_view> SplitCell(std::string_view cell);

// All throw TableError for a cell that breaks its rule or holds no number that fits the field.
void ReadCell(std::string_view cell, const CellRule& rule, uint8_t& value);
void ReadCell(std::string_view cell, const CellRule& rule, int32_t& value);
void ReadCell(std::string_view cell, const CellRule& rule, uint32_t& value);
void ReadCell(std::string_view cell, const CellRule& rule, float& value);
void ReadCell(std::string_view cell, const CellRule& rule, std::string& value);
void ReadCell(std::string_view cell, const CellRule& rule, std::vector<uint32_t>& value);

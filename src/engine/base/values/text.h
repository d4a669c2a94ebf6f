#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

// Texts are UTF-8 everywhere. What is counted in "characters" by stored formats is counted in UTF-16 units,
// which differ from letters only beyond U+FFFF, as in emoji.

std::u32string letters(std::string_view text); // one element a code point; damaged bytes become U+FFFD
std::string toUtf8(std::u32string_view letters);
std::string toUtf8(char32_t letter);
std::u16string toUtf16(std::string_view text);
std::string toUtf8(std::u16string_view units);
std::size_t letterCount(std::string_view text);
std::size_t utf16Length(std::string_view text);
std::string validUtf8(std::string_view text); // with U+FFFD in place of damaged bytes

// Upper and lower case for Latin, Greek and Cyrillic letters, accented ones included.
std::string toUpper(std::string_view text);
std::string toLower(std::string_view text);
char32_t toUpper(char32_t letter);
char32_t toLower(char32_t letter);
bool equalIgnoringCase(std::string_view a, std::string_view b);
// Dictionary order, in which case and accents only decide between words that are otherwise the same.
bool alphabetical(std::string_view a, std::string_view b);

std::string trim(std::string_view text, std::string_view characters = " \t\r\n\v\f");
std::string trimStart(std::string_view text, std::string_view characters = " \t\r\n\v\f");
std::string trimEnd(std::string_view text, std::string_view characters = " \t\r\n\v\f");
std::string replaceAll(std::string text, std::string_view from, std::string_view to);
bool contains(std::string_view text, std::string_view part);
std::string padStart(std::string text, std::size_t length, char filler = ' ');
std::string repeated(std::string_view text, int times);

enum class EmptyParts { Keep, Drop };
std::vector<std::string> split(std::string_view text, std::string_view separator,
                               EmptyParts empty = EmptyParts::Keep);
std::vector<std::string> splitLines(std::string_view text); // at \n or \r\n; no empty last line
std::string join(const std::vector<std::string>& parts, std::string_view separator);

// For a single value inside an address: everything but letters, digits and -_.~ is escaped.
std::string escapeUriValue(std::string_view text);
// For an address as a whole: characters with a meaning in addresses, such as / ? & =, stay as well.
std::string escapeUri(std::string_view text);
std::string unescapeUri(std::string_view text);

// One text for each value, the same on every device, which reads back: 12, 0.1, 1E+07, True. Texts, decimals,
// dates and time spans have theirs too, so that templates can call toText on any value.
std::string toText(bool value); // "True" or "False"
std::string toText(int value);
std::string toText(unsigned value);
std::string toText(long value);
std::string toText(unsigned long value);
std::string toText(long long value);
std::string toText(unsigned long long value);
std::string toText(float value);  // at most 7 digits, with an exponent from 1E+07 up
std::string toText(double value); // as many digits as it takes to read the same value back
std::string toText(char value);
inline std::string toText(std::string_view text) { return std::string(text); }
inline std::string toText(const std::string& text) { return text; }
inline std::string toText(const char* text) { return text; }

// The whole text must be the value; blanks around it are fine.
std::optional<bool> parseBool(std::string_view text); // true or false in any case
std::optional<int> parseInt(std::string_view text);   // digits with an optional sign
std::optional<long long> parseLong(std::string_view text);
std::optional<float> parseFloat(std::string_view text); // exponents and thousands separators too
std::optional<double> parseDouble(std::string_view text);

#pragma once

#include "engine/base/values/date_time.h"
#include "engine/base/values/text.h"

#include <string>

class SceneObject;
class Text;

// Sets shown texts.
namespace CExtension {
void SetText(SceneObject& object, const std::string& value); // if it has a text
void SetText(Text& text, const std::string& value);
void SetTimeText(Text& text, const std::string& prefix,
                 int seconds); // "Left: 04:59"; whole hours are dropped
}

namespace GenericStringExtentions {
// 59:59, from an hour on 26:03:04; not formatted, the span's own text.
std::string ToString(TimeSpan span, bool formatted = true);
}

namespace Ordinal {
std::string AddOrdinal(int number);       // "st" for 1
std::string GetOrdinalFormat(int number); // "1,001st"
}

// Commands of the test driver.
#include "engine/base/resources.h"
#include "engine/drive/driver.h"
#include "games/block_puzzle/rules/ftux_data.h"
#include "games/block_puzzle/rules/preset_level_definitions.h"

namespace Duskembly {
namespace {

// Constructing this static object sets up the command, so nothing else here has to call it. The
// arguments and the stream go unused.
const DriveCommand exportLevels{"export-levels", "writes the block puzzle's chapters anew from their sheet",
                                [](const std::vector<std::string>&, std::ostream&) {
                                    // The definitions start from the folder above the content
                                    // folder.
                                    PresetLevelDefinitions(contentFolder().parent_path()).GenerateTxtFiles();
                                    return std::string();
                                }};

} // namespace
} // namespace Duskembly

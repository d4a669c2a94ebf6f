// The game in a window.
#include "app/start/launch.h"
#include "engine/engine.h"
#include "social/advertising/ad_network.h"

#include <cstdio>
#include <cstring>

int main(int count, char** words)
{
    if (count > 1 && (std::strcmp(words[1], "--help") == 0 || std::strcmp(words[1], "-h") == 0)) {
        std::printf("./play [EDITION] [OPTIONS]\n\nEditions: %s\n\n%s", Launch::editions().c_str(),
                    Launch::options().c_str());
        return 0;
    }
    // The edition may stand by itself.
    std::vector<char*> all(words, words + count);
    char option[] = "--edition";
    if (count > 1 && words[1][0] != '-') all.insert(all.begin() + 1, option);
    auto launch = Launch::parse(static_cast<int>(all.size()), all.data());
    if (!launch || !launch->rest.empty()) {
        if (launch)
            std::fprintf(stderr, "What is %s? ./play --help tells what there is.\n", launch->rest[0].c_str());
        return 2;
    }
    launch->prepare();
    // Some rewards can't be had without a video.
    AdNetwork::videos = AdNetwork::instance().clipsAreSeen = true;
    AdNetwork::instance().clipSeconds = 3;
    Engine engine({.data = launch->data,
                   .title = toText(launch->game()),
                   .width = static_cast<int>(launch->size.x),
                   .height = static_cast<int>(launch->size.y),
                   .seed = launch->seed});
    if (!engine.display.open()) return 1;
    launch->start(engine);
    engine.run();
}

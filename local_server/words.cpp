// "/api/word": level data, definitions and the progress inside a level.
#include "dictionary.h"
#include "game_server.h"

namespace game_server {

void GameServer::addWordRoutes()
{
    http.route("GET", "/api/word/worlds", [this](const Request&) {
        return Reply::json(configuration("worlds.json", {{"version", 2}}));
    });

    http.route("GET", "/api/word/definitions/{word}", [this](const Request& request) {
        const std::string& word = request.parts[0];
        // One's own definitions go before the dictionary, so a file can replace a single word's
        // entry. A word in neither gets success false.
        Json own = configuration("definitions.json", Json::object());
        if (own.contains(word)) return Reply::json({{"definition", own[word]}});
        const auto found = define(word);
        if (!found) return Reply::json({{"success", false}});
        return Reply::json(
            {{"definition",
              {{"lookup", word}, {"lexical_category", found->category}, {"definition", found->text}}}});
    });

    http.route("GET", "/api/word/progress", [this](const Request& request) {
        // Progress is stored under one joined key, such as "1001/2/0/5" for user, w, c and l. The
        // POST route below has to build the very same text.
        std::string level = request.param("user_id") + "/" + request.param("w") + "/" + request.param("c") +
                            "/" + request.param("l");
        // A level without stored progress answers with an empty text, not with an error.
        return Reply::json({{"p", documents.get("word_progress", level).value_or("")}});
    });

    http.route("POST", "/api/word/progress", [this](const Request& request) {
        const Json& body = request.body;
        // The numbers come as JSON here but as text in GET. dump() writes 5 as 5, which fits; a
        // quoted "5" would keep its quotes and give another key.
        std::string level = body.at("user_id").get<std::string>() + "/" + body.at("w").dump() + "/" +
                            body.at("c").dump() + "/" + body.at("l").dump();
        documents.put("word_progress", level, body.at("p"));
        return Reply::json({{"success", true}});
    });
}

}

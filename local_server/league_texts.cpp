/*
 * Translates by looking up the whole English text, so a sentence is found only if it equals its
 * key to the last character. Small talk, templates for the log and refusals share one table, and
 * {0} and {1} stay in the Spanish for the caller to fill.
 */
#include "league_texts.h"

#include <map>

namespace game_server::leagues {

// A template has to pass through here before it is filled: "{0} gave {1} coins" is a key, "Ada
// gave 25 coins" is not.
std::string told(const std::string& text, const std::string& language)
{
    static const std::map<std::string, std::string> spanish = {
        {"Good morning all!", "¡Buenos días a todos!"},
        {"Anybody stuck on today's daily, too?", "¿Alguien más se ha atascado hoy?"},
        {"We're climbing, keep going!", "¡Estamos subiendo, a seguir así!"},
        {"Quiet evening here.", "Por aquí, una tarde tranquila."},
        {"I found a nine letter word today :)", "Hoy he encontrado una palabra de nueve letras :)"},
        {"Who else plays with a cup of tea?", "¿Quién más juega con una taza de té?"},
        {"My best streak yet!", "¡Mi mejor racha hasta ahora!"},
        {"Just one more level...", "Solo un nivel más..."},
        {"Ha, same here.", "Ja, yo también."},
        {"Nice one!", "¡Muy bien!"},
        {"See you tomorrow!", "¡Hasta mañana!"},
        {welcoming, "¡Te damos la bienvenida!"},
        {hasJoined, "{0} ha entrado en el club"},
        {hasLeft, "{0} ha dejado el club"},
        {hasGiven, "{0} ha dado {1} monedas"},
        {"There is no such club.", "Ese club ya no existe."},
        {"There is no such member.", "Ese miembro ya no está."},
        {"Your club needs a name.", "Tu club necesita un nombre."},
        {"There is a club of this name already.", "Ya hay un club con ese nombre."},
        {"Only the leader can change the club.", "Solo quien dirige el club puede cambiarlo."},
        {"Only the leader can do this.", "Eso solo puede hacerlo quien dirige el club."},
        {"The club is full.", "El club está lleno."},
        {"You can't remove this member.", "No puedes expulsar a este miembro."},
        {"You have given coins today.", "Hoy ya has dado monedas."}};
    // The end check guards the dereference below: "Forbidden", for one, has no entry and comes
    // back in English.
    const auto found = spanish.find(text);
    return language == "es" && found != spanish.end() ? found->second : text;
}

}

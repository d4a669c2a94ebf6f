#pragma once

#include "engine/base/json/json.h"

#include <functional>
#include <string>
#include <unordered_set>
#include <utility>
#include <vector>

struct NativePurchase;

// An analytics tracker: it hands events to one outside service, and only those that one of its filters
// admits.
class Tracker {
public:
    struct Pattern {
        std::string text; // a regular expression
    };

    virtual ~Tracker() = default;

    // With a property, only that one is handed on, and events without it not at all.
    void AddEvent(const std::string& eventName, const std::string& propertyName = {});
    virtual bool listens(const std::string& eventName) const { return filterFor(eventName) < filters.size(); }
    void track(const std::string& eventName, Json& data);

    virtual void identify(const std::string&) {}
    virtual void trackEvent(const std::string& eventName, Json& data) = 0;
    virtual void trackProperty(const std::string& eventName, const std::string& propertyName,
                               const std::string& propertyValue);
    virtual void increment(const std::string&, const std::string&) {}
    virtual void peopleIncrement(const std::string&, const std::string&) {}
    virtual void peopleProperty(const std::string&, const std::string&) {}
    virtual void superProperty(const std::string&, const std::string&) {}
    // The price of a purchase in US dollars, and the store's record of it.
    virtual void trackCharge(const std::string&, const Json&, const NativePurchase*) {}

    // How often each filter let an event through, in order of adding; counted on developer devices only.
    std::vector<std::pair<std::string, int>> EventCounter() const;
    void ClearCounters();

    bool logging = false;

    // Nothing in the game uses these.
    void AddEvent(const Pattern& regex, const std::string& propertyName = {});
    bool IsEventTrackingWorking() const { return isEventTrackingWorking; }

protected:
    bool isEventTrackingWorking = false; // the service has been given something

    void Log(const std::string& message) const;
    std::string status(bool initialized) const; // for the developers' panel

private:
    struct Filter {
        std::string text, property;
        std::function<bool(const std::string&)> matches; // none: the text itself
        int count = 0;
    };
    std::vector<Filter> filters;

    void add(Filter filter);
    void CountEvent(size_t filter);
    size_t filterFor(const std::string& eventName) const; // behind the last when there is none
};

// Every analytics event of the app goes through here and on to all trackers:
//
//     TrackerManager::Instance().track(Events::HINT_USED);
//
// What comes before the trackers are there waits for them.
class TrackerManager {
public:
    static TrackerManager& Instance();

    void track(const std::string& eventName, const Json& data = {});
    void track(const std::string& eventName, const std::string& propertyName, const Json& value);

    void identify(const std::string& id);
    void peopleProperty(const std::string& name, const std::string& value);
    void superProperty(const std::string& name, const std::string& value);
    void increment(const std::string& eventName, const std::string& eventValue);
    void peopleIncrement(const std::string& eventName, const std::string& eventValue);
    void trackCharge(const std::string& quantity, const Json& data, const NativePurchase* purchase);

    void addTracker(Tracker& tracker); // lives as long as the process
    const std::vector<Tracker*>& Trackers() const { return trackers; }

    bool find(const std::string& id) const; // whether that filter has let something through

    void ready(); // all trackers are there: what waited goes out
    bool isReady() const { return hasFinishedInitializing; }
    // Events go out as they come, so there is none to send or to drop.
    void flush() {}
    void clearCache() {}

    // Nothing in the game uses these.
    void trackOnce(const std::string& eventName, const Json& data = {}); // in a run of the program
    bool removeTracker(Tracker& tracker);

private:
    bool hasFinishedInitializing = false;
    std::vector<Tracker*> trackers;
    std::vector<std::function<void()>> finishedInitializingCallback;
    std::unordered_set<std::string> trackOnceEventsFired;
};

/*
 * Holds plain values that AppConfigs creates with the defaults below and then loads the GameConfig
 * assets over, so each initializer is what an edition gets when its assets are silent.
 */
#pragma once

#include "engine/base/json/fields.h"
#include "player/economy/feature_locker_config.h"
#include "presentation/themes/ui_theme.h"

#include <memory>
#include <string>
#include <vector>

// Texts, links and switches of an edition.
struct GameConfig {
    std::string termsOfServiceURL = "https://lorvane.example/terms";
    std::string privacyPolicyUrl = "https://lorvane.example/privacy";
    // The default is a description, not an address, so a test for empty text does not tell whether
    // an edition has set the link.
    std::string facebookRecommenderUrl = "Redirect Url for Recommend (facebook)";
    std::string recommenderUrl = "Redirect Url for Recommend"; // host of the invite links
    FeatureLockerConfig featureLockerConfig;
    bool themesEnabled = false; // without them there is no themes handler

    // Names the members that the assets can set; a new member needs an entry there to be loaded.
    static void fields(FieldList<GameConfig>& field);

    // Nothing in the game uses these.
    std::string vip_email = "VIP Support Email";
    std::string facebookViralText = "facebookViralText";
    std::string twitterViralText = "twitterViralText";
    std::string pinterestViralText = "pinterestViralText";
    std::string smsViralText = "smsViralText";
    std::string emailSubjectViralText = "emailSubjectViralText";
    std::string emailBodyViralText = "emailBodyViralText";
    // A path without a host: the server's address has to go in front of it.
    std::string facebookViralImage = "/facebook/achievements/1?img=true&p=fb"; // on the game server
    std::string twitterViralImage = "/facebook/achievements/1?img=true&p=tw";
    std::string pinterestViralImage = "/facebook/achievements/1?img=true&p=pi";
    // This amount and the limit below are kept as text, so arithmetic on them needs a conversion
    // first.
    std::string tapForCreditsAmount = "1";
    std::string limitOfTapCreditsAmount = "500";
    int tapPaddingSide = 0;
    int tapPaddingButton = 0;
    bool socialEnabled = false;
    std::vector<Themes> allowedThemes = {Themes::Skeuomorphic};
};

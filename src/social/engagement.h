#pragma once

// The requests that players meet now and then: to rate the game, to invite friends, to leave an e-mail address.
#include "social/invites/invite_manager.h"
#include "social/reminders/email_collection.h"
#include "social/reminders/review.h"

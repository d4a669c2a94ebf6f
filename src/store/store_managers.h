#pragma once

// The managers of purchases and offers, which live as long as the app. Adds them once.
void addStoreManagers();

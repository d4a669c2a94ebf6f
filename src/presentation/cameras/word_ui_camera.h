#pragma once

#include "presentation/cameras/camera_fit.h"

// Sees the screens on which words are spelled. 192 units of their canvas make one unit of the world, however
// high the window is, so that what flies or sparkles there keeps its size.
class WordUICamera : public CCamera {
public:
    static inline Ref<WordUICamera> instance;

    WordUICamera();
    void onCreate() override;
};

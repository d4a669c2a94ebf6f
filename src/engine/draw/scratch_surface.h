#pragma once

#include "engine/draw/graphic.h"

#include <memory>

// A picture that can be rubbed away to show what lies below it.
class ScratchSurface : public Graphic {
public:
    ScratchSurface();
    ~ScratchSurface() override;
    Picture* picture() const { return shown.get(); }
    void setPicture(Picture* picture); // whole again

    // A round spot with a soft rim. Sizes are its width in local units.
    void erase(Vec2 local, float size);
    void eraseAlong(Vec2 from, Vec2 to, float size);
    void eraseAt(Vec2 world, float size) { erase(transform().toLocal(world), size); }
    void eraseAll();
    void restore();
    float erasedShare() const; // 0 to 1
    bool erasedAt(Vec2 local) const;

protected:
    void build(Mesh& mesh) override;

private:
    struct Cover;
    Ref<Picture> shown;
    std::unique_ptr<Cover> cover;

    void prepare();
    void changed();
};

#pragma once

#include "engine/scene/component.h"

#include <string>
#include <utility>
#include <vector>

class Graphic;

// Nothing in the game uses the classes of this file.

// A material of an exported OBJ file.
struct OMATRuntime {
    std::string name;
};

// The mesh exporter: it writes what is drawn below an object as a Wavefront OBJ file, in world coordinates,
// with its materials beside it: each graphic is a mesh, its picture the material.
class ExporterRuntimeS {
public:
    using Materials = std::vector<std::pair<std::string, OMATRuntime>>; // in the order in which they were met
    // How many of each kind stand in the file so far.
    inline static int vertexOffset = 0, normalOffset = 0, uvOffset = 0;

    static void ExportGOToOBJ(const std::vector<SceneObject*>& selection, const std::string& mainPath,
                              const std::string& filename);
    static void MeshesToFile(const std::vector<Graphic*>& mf, const std::string& folder,
                             const std::string& filename);
    static std::string MeshToString(Graphic& mf, Materials& materialList);
    static void MaterialsToFile(const Materials& materialList, const std::string& folder,
                                const std::string& filename);
    static Materials PrepareFileWrite();
    static void Clear();
};

// Exports a single object as an OBJ file, through ExporterRuntimeS.
struct ExporterRuntime {
    static void ExportObj(SceneObject& mainObj, const std::string& path, const std::string& name);
};

// A marker component for an object to be exported; it does nothing.
class ExportObject : public Component {};

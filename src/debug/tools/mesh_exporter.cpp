/*
 * Writes graphics as an OBJ file with an MTL file beside it. ExportGOToOBJ makes the folder,
 * gathers the graphics and picks the name; MeshesToFile writes one group for each graphic while
 * MeshToString collects the materials, which are written last. The static offsets carry the vertex
 * counts from one mesh to the next, so they must be reset before each file and the meshes written
 * one after another.
 */
#include "debug/tools/mesh_exporter.h"

#include "engine/base/log.h"
#include "engine/base/values/format.h"
#include "engine/base/values/text.h"
#include "engine/draw/image.h"
#include "engine/draw/text/text.h"

#include <algorithm>
#include <filesystem>
#include <fstream>

static std::string materialOf(const Graphic& graphic)
{
    // An image without a picture falls through and counts as "Plain".
    if (const auto* image = dynamic_cast<const Image*>(&graphic); image && image->picture())
        return image->picture()->name();
    return dynamic_cast<const Text*>(&graphic) ? "Letters" : "Plain";
}

void ExporterRuntimeS::ExportGOToOBJ(const std::vector<SceneObject*>& selection, const std::string& mainPath,
                                     const std::string& filename)
{
    const std::string folder = mainPath + "/" + filename + "/";
    std::error_code fault;
    std::filesystem::create_directories(folder, fault);
    std::vector<Graphic*> meshes;
    for (SceneObject* selected : selection)
        for (Graphic* mesh : selected->allBelow<Graphic>()) meshes.push_back(mesh);
    if (fault) return logError("Error exporting: " + fault.message());
    if (meshes.empty()) return logError("Error exporting. Make sure you selected the object.");

    // The first object can be used here without a check: had the selection been empty, there would
    // be no meshes and the function would have returned.
    std::string name = filename.empty() ? selection.front()->name() : filename;
    // A name may hold folders: "props/coin" makes the folder props/coin, and the files in it are
    // called coin.
    if (const size_t slash = name.rfind('/'); slash != name.npos) name = trim(name.substr(slash + 1));
    MeshesToFile(meshes, folder, name);
    logLine("Exported: " + folder + "/" + name);
}

void ExporterRuntimeS::MeshesToFile(const std::vector<Graphic*>& mf, const std::string& folder,
                                    const std::string& filename)
{
    // Also sets the offsets to zero; left over from an earlier export, they would make the faces
    // point past the vertices of this file.
    Materials materials = PrepareFileWrite();
    std::ofstream file(folder + "/" + filename + ".obj", std::ios::binary);
    file << "mtllib ./" << filename << ".mtl\n";
    for (Graphic* mesh : mf) file << MeshToString(*mesh, materials);
    if (!file.flush()) logError("Error exporting: " + filename + ".obj can't be written");
    // Has to follow the loop, as the list is filled while the meshes are turned into text.
    MaterialsToFile(materials, folder, filename);
}

std::string ExporterRuntimeS::MeshToString(Graphic& mf, Materials& materialList)
{
    const Mesh& mesh = mf.mesh();
    const Transform& place = mf.transform();
    const float depth = place.position().z;
    std::string text = "g " + mf.name() + "\n";
    for (const Vertex& vertex : mesh.vertices) {
        const Vec2 world = place.toWorld(vertex.position);
        text += formatText("v {0} {1} {2}\n", -world.x, world.y, depth);
    }
    text += "\n";
    for (size_t i = 0; i < mesh.vertices.size(); i++)
        text += "vn 0 0 -1\n"; // all that is flat faces the camera
    text += "\n";
    for (const Vertex& vertex : mesh.vertices) text += formatText("vt {0} {1}\n", vertex.uv.x, vertex.uv.y);

    const std::string material = materialOf(mf);
    text += "\nusemtl " + material + "\nusemap " + material + "\n";
    // Graphics with the same picture share one material, so each name is defined once in the MTL
    // file.
    if (std::none_of(materialList.begin(), materialList.end(),
                     [&](auto& one) { return one.first == material; }))
        materialList.emplace_back(material, OMATRuntime{material});
    // OBJ counts from 1 and through the whole file, not anew for each group. After a first mesh of
    // 4 vertices, index 0 of the second becomes 5/5/5.
    const auto corner = [](int index) {
        return formatText("{0}/{1}/{2}", index + vertexOffset + 1, index + uvOffset + 1,
                          index + normalOffset + 1);
    };
    // Swapping the first two corners turns the winding round: 0, 1, 2 is written as 2, 1, 3.
    // Indices left over at the end that make no full triangle are dropped.
    for (size_t i = 0; i + 2 < mesh.triangles.size(); i += 3) // mirrored, as x is: so they still face forward
        text += "f " + corner(mesh.triangles[i + 1]) + " " + corner(mesh.triangles[i]) + " " +
                corner(mesh.triangles[i + 2]) + "\n";
    // Moved on only after the faces are written, as these still need the offsets of the meshes
    // before. One count serves all three because each vertex gets one position, one normal and one
    // uv.
    const int count = int(mesh.vertices.size());
    vertexOffset += count;
    normalOffset += count;
    uvOffset += count;
    return text;
}

void ExporterRuntimeS::MaterialsToFile(const Materials& materialList, const std::string& folder,
                                       const std::string& filename)
{
    std::ofstream file(folder + "/" + filename + ".mtl", std::ios::binary);
    for (const auto& [name, material] : materialList)
        file << "\nnewmtl " << material.name
             << "\nKa  1.0 1.0 1.0\nKd  1.0 1.0 1.0\nKs  1.0 1.0 1.0\nd  1.0\nNs  0.0\nillum 2\n\n\n\n";
    if (!file.flush()) logError("Error exporting: " + filename + ".mtl can't be written");
}

ExporterRuntimeS::Materials ExporterRuntimeS::PrepareFileWrite()
{
    Clear();
    return {};
}

void ExporterRuntimeS::Clear() { vertexOffset = normalOffset = uvOffset = 0; }

void ExporterRuntime::ExportObj(SceneObject& mainObj, const std::string& path, const std::string& name)
{
    ExporterRuntimeS::ExportGOToOBJ({&mainObj}, path, name);
}

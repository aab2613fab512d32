/*
 * Draws solids with shaders assembled from words. Draw uploads a mesh when it is first met, gives
 * up if its bounds are out of sight, and otherwise picks a program, sets its uniforms, binds the
 * picture, sets the fixed state and issues one call. The features that name a program become
 * defines in front of its sources, and programs are kept by that string, so its words need one
 * fixed order. Depth, culling and blending stay as the last solid had them; the stencil test and
 * the polygon offset are switched off again.
 */
#include "engine/render/gl/MeshPainter.h"

#include <algorithm>

#include "engine/base/Format.h"
#include "engine/base/Strings.h"
#include "engine/paint/Picture.h"
#include "engine/render/Mesh.h"

namespace Gl {
namespace {

constexpr Color UsualShadow{0.02f, 0.04f, 0.12f, 0.38f};

// The bits of the stencil.
constexpr GLuint Darkened = 1, Painted = 2;

// Takes a colour already multiplied by its alpha, which is why the rim is scaled by alpha too. A
// surface that faces the sun gets 0.7 + 0.3 = 1 of it; one edge-on still gets 0.7 * 0.126, about
// 0.09, because the band begins at -0.1.
constexpr char MeshLightShader[] = R"(
  uniform vec4 sunlight, sun, sky, ground, rim;

  vec3 Lit(vec4 color, vec3 facing, vec3 toEye) {
    // The sun comes on over a narrow band, which reads as painted rather than as plastic.
    float sunny = -dot(facing, sunlight.xyz);
    sunny = 0.7 * smoothstep(-0.1, 0.35, sunny) + 0.3 * max(sunny, 0.0);
    float upward = facing.y * 0.5 + 0.5;
    float edge = 1.0 - abs(dot(facing, toEye));
    vec3 light = mix(ground.rgb, sky.rgb, upward) + sun.rgb * sunny;
    return color.rgb * light + rim.rgb * (edge * edge * edge * upward * color.a);
  }
)";

constexpr char MeshVertexShader[] = R"(
  uniform mat4 worldToClip, bones[BONES];
  uniform vec4 tints[5], uvChange, eye;
  uniform vec4 shadowFall;  // With the height of the ground.
  layout(location = 0) in vec3 position;
  layout(location = 1) in vec3 vertexNormal;
  layout(location = 2) in vec2 vertexUv;
  layout(location = 3) in vec4 vertexColor;
  layout(location = 4) in float tint;
  layout(location = 5) in vec2 boneNumbers;
  layout(location = 6) in float secondBoneShare;
  out vec4 color;
  out vec3 normal, toEye;
  out vec2 uv;

  void main() {
  #if BONES > 1
    mat4 toWorld = bones[int(boneNumbers.x)] * (1.0 - secondBoneShare) + bones[int(boneNumbers.y)] * secondBoneShare;
  #else
    mat4 toWorld = bones[0];
  #endif
    vec3 world = (toWorld * vec4(position, 1)).xyz;
  #ifdef SHADOW
    world += shadowFall.xyz * max(world.y - shadowFall.w, 0.0);
    world.y = shadowFall.w + 0.01;
    color = tints[0];
  #else
    color = vertexColor * tints[int(tint)];
  #endif
    gl_Position = worldToClip * vec4(world, 1);
    normal = normalize(mat3(toWorld) * vertexNormal);
    toEye = normalize(eye.xyz - world);
    color.rgb *= color.a;
  #ifdef LIT_BY_VERTEX
    color.rgb = Lit(color, normal, toEye);
  #endif
    uv = vertexUv * uvChange.xy + uvChange.zw;
  })";

// The order of the steps matters. Cutout divides by alpha to undo the premultiplying, so 0.3 at
// alpha 0.6 becomes 0.5 at alpha 1. Lighting comes before alpha is overwritten for additive and
// opaque, since the rim is scaled by it.
constexpr char MeshFragmentShader[] = R"(
  uniform sampler2D picture;
  in vec4 color;
  in vec3 normal, toEye;
  in vec2 uv;
  out vec4 pixel;

  void main() {
    pixel = color;
  #ifdef TEXTURED
    pixel *= texture(picture, uv);
  #endif
  #ifdef CUTOUT
    if (pixel.a < 0.5) discard;
    pixel /= pixel.a;
  #endif
  #ifdef LIT
    pixel.rgb = Lit(pixel, normalize(gl_FrontFacing ? normal : -normal), toEye);
  #endif
  #ifdef ADDITIVE
    pixel.a = 0.0;
  #endif
  #ifdef OPAQUE
    pixel.a = 1.0;
  #endif
  })";

void Switch(GLenum feature, bool on) {
  if (on) {
    glEnable(feature);
  } else {
    glDisable(feature);
  }
}

// The triple product is the determinant of the three axes. Scaling x by -1 makes it negative, and
// then the triangles wind the other way on the screen.
bool Mirrors(const Mat4& placement) {
  return Dot(Cross(placement.Column(0), placement.Column(1)), placement.Column(2)) < 0;
}

void SetState(const Material& material, bool mirrored) {
  bool isShadow = material.shading == Shading::Shadow;
  bool blends = isShadow || material.IsSeeThrough();
  Switch(GL_BLEND, blends);
  Switch(GL_CULL_FACE, !material.twoSided);
  // Matters for two-sided meshes too, though none of their triangles is culled: the fragment
  // shader turns the normal by gl_FrontFacing.
  glFrontFace(mirrored ? GL_CCW : GL_CW);
  glEnable(GL_DEPTH_TEST);
  glDepthFunc(material.painted ? GL_LESS : GL_LEQUAL);
  // What blends is tested against the depth but leaves none, or it would hide things drawn behind
  // it later.
  glDepthMask(!blends);

  // Shadows and the ground each mark the pixels that they cover, and leave marked ones alone.
  GLuint mark = isShadow ? Darkened : Painted;
  Switch(GL_STENCIL_TEST, isShadow || material.painted);
  Switch(GL_POLYGON_OFFSET_FILL, isShadow);
  // Where two triangles of one shadow overlap, the first finds the bit clear, passes and sets it;
  // the second finds it set and fails, so the pixel darkens once.
  glStencilFunc(GL_NOTEQUAL, mark, mark);
  glStencilOp(GL_KEEP, GL_KEEP, GL_REPLACE);
  glPolygonOffset(-1, -4);
}

// Draw and ProgramFor both ask this, so that a shader with TEXTURED finds its picture bound.
bool ShowsPicture(const Material& material, const View& view) {
  return material.MainTexture() && !(material.grain && view.plain);
}

void SetColors(const Program& program, const Material& material) {
  Color all = material.ColorOr("_Color", material.shading == Shading::Shadow ? UsualShadow : Color::White);
  // A _Color of 0.5 grey and a _Color2 of 1, 0.4, 0 give 0.5, 0.2, 0. A tint that the material
  // lacks comes out as _Color itself.
  auto tint = [&](const char* name) { return all * material.ColorOr(name, Color::White); };
  Color tints[] = {all, tint("_Color1"), tint("_Color2"), tint("_Color3"), tint("_Color4")};
  program.Set("tints", tints, std::size(tints));
}

void SetLight(const Program& program, const Light& light, float groundHeight) {
  program.Set("sunlight", light.direction.Normalized());
  program.Set("shadowFall", light.ShadowFall(), groundHeight);
  program.Set("sun", &light.sun);
  program.Set("sky", &light.sky);
  program.Set("ground", &light.ground);
  program.Set("rim", &light.rim);
}

}  // namespace

MeshPainter::Buffers::Buffers(const Mesh& mesh, bool lastFirst) : bounds(mesh), lastFirst(lastFirst) {
  using Vertex = Mesh::Vertex;
  std::vector<uint32_t> order = mesh.indices;
  if (lastFirst) {
    std::ranges::reverse(order);
    // Reversing the list turns the triangles round as well: 0 1 2 3 4 5 becomes 5 4 3 2 1 0. The
    // swap makes it 3 4 5 0 1 2, the last triangle first but wound as before.
    for (size_t i = 0; i + 2 < order.size(); i += 3) std::swap(order[i], order[i + 2]);
  }
  glBindVertexArray(array);
  glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, indices);
  glBufferData(GL_ELEMENT_ARRAY_BUFFER, order.size() * sizeof(uint32_t), order.data(), GL_STATIC_DRAW);
  glBindBuffer(GL_ARRAY_BUFFER, vertices);
  glBufferData(GL_ARRAY_BUFFER, mesh.vertices.size() * sizeof(Vertex), mesh.vertices.data(), GL_STATIC_DRAW);
  Attribute(0, 3, GL_FLOAT, false, sizeof(Vertex), offsetof(Vertex, position));
  Attribute(1, 3, GL_FLOAT, false, sizeof(Vertex), offsetof(Vertex, normal));
  Attribute(2, 2, GL_FLOAT, false, sizeof(Vertex), offsetof(Vertex, uv));
  Attribute(3, 4, GL_FLOAT, false, sizeof(Vertex), offsetof(Vertex, color));
  Attribute(4, 1, GL_UNSIGNED_BYTE, false, sizeof(Vertex), offsetof(Vertex, tint));
  Attribute(5, 2, GL_UNSIGNED_BYTE, false, sizeof(Vertex), offsetof(Vertex, bones));
  Attribute(6, 1, GL_FLOAT, false, sizeof(Vertex), offsetof(Vertex, secondBoneShare));
}

// What every ballpark needs is compiled now: its first frame has enough to do.
MeshPainter::MeshPainter(Textures& textures, int& drawCalls) : textures(textures), drawCalls(drawCalls) {
  // The words stand in the order in which ProgramFor appends them. In another order the same
  // shader would be compiled again under a second name.
  for (const char* features :
       {"RIGID", "RIGID OPAQUE", "RIGID TEXTURED", "RIGID TEXTURED OPAQUE", "RIGID TEXTURED CUTOUT",
        "RIGID TEXTURED ADDITIVE", "RIGID LIT OPAQUE", "RIGID LIT TEXTURED OPAQUE", "RIGID SHADOW",
        "SKINNED LIT TEXTURED OPAQUE", "SKINNED SHADOW"}) {
    ProgramWith(features);
  }
}

void MeshPainter::Draw(const DrawList::Solid& solid, const View& view) {
  const Material& material = *solid.material;
  // The slot is empty until the mesh is first drawn. Once a painted material has had it uploaded
  // in reverse, other materials use that order too.
  std::optional<Buffers>& buffers = meshes.For(solid.mesh->onGpu);
  // The ground is drawn from its top layer down, so that each of its pixels is coloured once.
  if (!buffers || (material.painted && !buffers->lastFirst)) buffers.emplace(*solid.mesh, material.painted);
  if (buffers->bounds.IsOutOfSight(solid, view)) return;

  // Without bones the world matrix serves as the only one. ProgramFor calls a solid RIGID up to
  // one bone, and that shader reads just bones[0].
  std::span<const Mat4> bones = solid.bones.empty() ? std::span(&solid.world, 1) : std::span(solid.bones);
  const Program& program = ProgramFor(solid, view);
  program.Use();
  program.Set("worldToClip", &view.worldToClip);
  program.Set("bones", bones.data(), bones.size());
  program.Set("eye", view.eye);
  program.Set("uvChange", ToVec3(material.textureScale, material.textureOffset.x), material.textureOffset.y);
  SetColors(program, material);
  SetLight(program, view.light, material.FloatOr("_Height", 0));
  if (ShowsPicture(material, view)) textures.Whole(*material.MainTexture()).Bind(true);

  glBindVertexArray(buffers->array);
  SetState(material, Mirrors(bones.front()));
  glDrawElements(GL_TRIANGLES, solid.mesh->indices.size(), GL_UNSIGNED_INT, nullptr);
  ++drawCalls;
  // QuadPainter does not set the stencil test, so its quads would be cut by the marks if this
  // stayed on.
  glDisable(GL_STENCIL_TEST);
  glDisable(GL_POLYGON_OFFSET_FILL);
}

Rect MeshPainter::PartOf(const DrawList::Solid& solid, const View& view) {
  const std::optional<Buffers>& buffers = meshes.For(solid.mesh->onGpu);
  return buffers ? buffers->bounds.PartOf(solid, view) : Rect();
}

const Program& MeshPainter::ProgramFor(const DrawList::Solid& solid, const View& view) {
  const Material& material = *solid.material;
  std::string features = solid.bones.size() > 1 ? "SKINNED" : "RIGID";
  if (material.shading == Shading::Shadow) return ProgramWith(features + " SHADOW");

  bool byVertex = view.plain && !material.twoSided;  // A vertex does not know which side is seen.
  if (material.shading == Shading::Lit) features += byVertex ? " LIT_BY_VERTEX" : " LIT";
  if (ShowsPicture(material, view)) features += " TEXTURED";
  if (material.blending == Blending::Opaque) features += " OPAQUE";
  if (material.blending == Blending::Cutout) features += " CUTOUT";
  if (material.blending == Blending::Additive) features += " ADDITIVE";
  return ProgramWith(features);
}

const Program& MeshPainter::ProgramWith(const std::string& features) {
  if (auto known = programs.find(features); known != programs.end()) return known->second;
  const int bones = features.starts_with("SKINNED") ? Mesh::MostBones : 1;
  // "RIGID LIT" becomes "#define BONES 1", "#define RIGID" and "#define LIT", a line each.
  const std::string defines = Format("#define BONES {0}\n#define {1}\n", bones, Replace(features, " ", "\n#define "));
  // The light shader travels with the defines, which puts Lit in front of both sources. A map does
  // not move its entries, so references handed out earlier stay valid.
  return programs.try_emplace(features, defines + MeshLightShader, MeshVertexShader, MeshFragmentShader).first->second;
}

}  // namespace Gl

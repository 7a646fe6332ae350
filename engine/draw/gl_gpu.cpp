/*
 * Draws indexed triangles with OpenGL ES 2. The constructor links four programs that share one
 * vertex shader and the same attribute numbers. One of the start functions must come before
 * draw(): it binds the target and sets the viewport, uniforms and vertex layout that draw() relies
 * on. Whether pixels are sent with blue first is settled once, and textures and targets all follow
 * it, since a later change to a texture must have the format it was made with.
 */
#include "engine/draw/gl_gpu.h"

#include "base/error.h"

#include <algorithm>
#include <bit>
#include <cstddef>
#include <string>
#include <utility>
#include <vector>

#include <GLES2/gl2.h>
#include <GLES2/gl2ext.h>
#include <SDL.h>

namespace qv
{

namespace
{

// From pixels to clip space: `unit` is 2 / size, so with a width of 800, x = 0 gives -1, 400 gives
// 0 and 800 gives 1.
constexpr char vertexSource[] = R"(
attribute vec2 place;
attribute vec2 spot;
attribute vec4 color;
uniform vec2 unit;
varying highp vec4 paint;
varying highp vec2 at;
void main()
{
    paint = color;
    at = spot;
    gl_Position = vec4(place * unit - 1.0, 0.0, 1.0);
}
)";

constexpr char plainSource[] = R"(
uniform highp sampler2D picture;
varying highp vec2 at;
void main()
{
    gl_FragColor = texture2D(picture, at);
}
)";

constexpr char colorSource[] = R"(
uniform highp sampler2D picture;
varying highp vec4 paint;
varying highp vec2 at;
void main()
{
    gl_FragColor = texture2D(picture, at) * paint;
}
)";

// The weights may add up to more than 1. The cap at alpha keeps the result a valid premultiplied
// colour: opaque white with weights of 1.1 in all stays at 1.
constexpr char greySource[] = R"(
uniform highp sampler2D picture;
uniform highp vec3 weights;
varying highp vec4 paint;
varying highp vec2 at;
void main()
{
    highp vec4 found = texture2D(picture, at);
    highp float light = min(dot(found.rgb, weights), found.a);
    gl_FragColor = vec4(vec3(light), found.a) * paint;
}
)";

// These are the places in State::programs; the list of sources in the constructor must have the
// same order.
enum Shader : size_t { Plain, Tinted, LightGrey, DarkGrey, shaderCount };
enum Attribute : GLuint { Place, Spot, Paint };

GLuint compile(GLenum kind, const char* source)
{
    const GLuint shader = glCreateShader(kind);
    glShaderSource(shader, 1, &source, nullptr);
    glCompileShader(shader);
    GLint compiled = 0;
    glGetShaderiv(shader, GL_COMPILE_STATUS, &compiled);
    if (!compiled) {
        std::string reason(1000, '\0');
        GLsizei length = 0;
        glGetShaderInfoLog(shader, static_cast<GLsizei>(reason.size()), &length, reason.data());
        reason.resize(static_cast<size_t>(length));
        throw BrokenPromise("shader: " + reason);
    }
    return shader;
}

GLuint link(GLuint vertexShader, const char* fragmentSource)
{
    const GLuint program = glCreateProgram();
    const GLuint fragmentShader = compile(GL_FRAGMENT_SHADER, fragmentSource);
    glAttachShader(program, vertexShader);
    glAttachShader(program, fragmentShader);
    // The numbers count only from the next linking on, so they come before it. Being the same in
    // each program, they let start() set the vertex layout once for all of them.
    glBindAttribLocation(program, Place, "place");
    glBindAttribLocation(program, Spot, "spot");
    glBindAttribLocation(program, Paint, "color");
    glLinkProgram(program);
    glDeleteShader(fragmentShader); // with its program
    GLint linked = 0;
    glGetProgramiv(program, GL_LINK_STATUS, &linked);
    ensure(linked, "shaders do not fit together");
    return program;
}

/// Masks become white pixels of their strength.
std::vector<uint8_t> lightAndAlpha(const uint8_t* mask, size_t count)
{
    std::vector<uint8_t> pixels(count * 2);
    for (size_t i = 0; i < count; ++i)
        pixels[2 * i] = pixels[2 * i + 1] = mask[i];
    return pixels;
}

// Its numbers mean something only in the context that made them. Once the driver is gone they are
// left alone, as a newer context may have given the same ones to its own textures.
struct GlTexture final : GpuTexture {
    ~GlTexture() override
    {
        if (driver.lock()) {
            glDeleteFramebuffers(1, &frameBuffer);
            glDeleteTextures(1, &number);
        }
    }
    unsigned number = 0;
    unsigned frameBuffer = 0; // of one that is drawn into
};

// The cast is unchecked: the texture must come from a GlGpu.
unsigned numberOf(const GpuTexture& texture) { return static_cast<const GlTexture&>(texture).number; }

/// So many bits for red, green and blue.
std::vector<uint16_t> fiveSixFive(const uint8_t* pixels, size_t count)
{
    // Rounds to the nearest step instead of down: with 31 as the most, shade 5 gives (155 + 127) /
    // 255 = 1 and shade 4 gives 0. The fourth byte, alpha, is dropped.
    const auto nearest = [](int shade, int most) { return (shade * most + 127) / 255; };
    std::vector<uint16_t> packed(count);
    for (uint16_t& pixel : packed) {
        pixel = static_cast<uint16_t>(nearest(pixels[0], 31) << 11 | nearest(pixels[1], 63) << 5 |
                                      nearest(pixels[2], 31));
        pixels += 4;
    }
    return packed;
}

// The number has alpha in its highest byte and blue in its lowest, which a little-endian machine
// stores as blue, green, red, alpha. A mask of 0x80 becomes 0x80808080: white at that strength,
// premultiplied.
void putBlueFirst(const uint8_t* pixels, std::span<uint32_t> turned, Texture::Kind kind)
{
    if (kind == Texture::Kind::Mask)
        for (uint32_t& pixel : turned)
            pixel = *pixels++ * 0x01010101u;
    else
        for (uint32_t& pixel : turned) {
            pixel =
                uint32_t{pixels[3]} << 24 | uint32_t{pixels[0]} << 16 | uint32_t{pixels[1]} << 8 | pixels[2];
            pixels += 4;
        }
}

/// Format and type of its pixels.
std::pair<GLenum, GLenum> layoutOf(Texture::Kind kind, bool quickWay)
{
    // This comes ahead of the kind, so masks and coarse pictures take four bytes a pixel here too.
    if (quickWay)
        return {GL_BGRA_EXT, GL_UNSIGNED_BYTE};
    if (kind == Texture::Kind::Coarse)
        return {GL_RGB, GL_UNSIGNED_SHORT_5_6_5};
    return {kind == Texture::Kind::Mask ? GL_LUMINANCE_ALPHA : GL_RGBA, GL_UNSIGNED_BYTE};
}

/// With a graphics card the smaller formats are better.
bool hasQuickWay()
{
    const auto* renderer = reinterpret_cast<const char*>(glGetString(GL_RENDERER));
    return renderer && std::string_view(renderer).starts_with("llvmpipe") &&
           SDL_GL_ExtensionSupported("GL_EXT_texture_format_BGRA8888");
}

/// Without pixels yet.
std::shared_ptr<GlTexture> newTexture(int width, int height, std::pair<GLenum, GLenum> layout, GLint filter)
{
    auto texture = std::make_shared<GlTexture>();
    texture->width = width;
    texture->height = height;
    glGenTextures(1, &texture->number);
    glBindTexture(GL_TEXTURE_2D, texture->number);
    // The default filter for shrinking wants mipmaps, and without them the texture would read as
    // black. Clamping is what OpenGL ES 2 asks for when a side is no power of two.
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, filter);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MAG_FILTER, filter);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_S, GL_CLAMP_TO_EDGE);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_T, GL_CLAMP_TO_EDGE);
    const auto [format, type] = layout;
    glTexImage2D(GL_TEXTURE_2D, 0, static_cast<GLint>(format), width, height, 0, format, type, nullptr);
    return texture;
}

Shader shaderFor(Gpu::Program program, std::span<const Vertex> vertices)
{
    if (program == Gpu::Program::Grey)
        return LightGrey;
    if (program == Gpu::Program::DarkGrey)
        return DarkGrey;
    // White changes nothing in a product, so the shader without a tint gives the same result. One
    // vertex of another colour is enough for Tinted. As all four bytes are alike, their order in
    // the number does not matter.
    const auto isWhite = [](const Vertex& vertex) {
        return std::bit_cast<uint32_t>(vertex.color) == 0xFFFFFFFF;
    };
    return std::all_of(vertices.begin(), vertices.end(), isWhite) ? Plain : Tinted;
}

} // namespace

struct GlGpu::State {
    struct Linked {
        GLuint number = 0;
        GLint unit = 0;
    };
    Linked programs[shaderCount];
    GLuint vertices = 0, indices = 0;
    std::shared_ptr<GpuTexture> picture; // in place of the window, once asked for
    int width = 0, height = 0;           // of the target
    bool quickWay = false;
    PFNGLGETGRAPHICSRESETSTATUSKHRPROC resetStatus = nullptr; // where the driver tells of a loss
    bool lost = false;
};

GlGpu::GlGpu(bool mayBeQuick) : state_(std::make_unique<State>())
{
    state_->quickWay = mayBeQuick && hasQuickWay();
    const GLuint vertexShader = compile(GL_VERTEX_SHADER, vertexSource);
    // The grey source is linked twice, as each program keeps its own weights.
    const char* const sources[] = {plainSource, colorSource, greySource, greySource};
    for (size_t i = 0; i < std::size(sources); ++i) {
        const GLuint program = link(vertexShader, sources[i]);
        state_->programs[i] = {program, glGetUniformLocation(program, "unit")};
    }
    glDeleteShader(vertexShader);
    const auto weigh = [this](Shader shader, float red, float green, float blue) {
        const GLuint number = state_->programs[shader].number;
        glUseProgram(number);
        glUniform3f(glGetUniformLocation(number, "weights"), red, green, blue);
    };
    weigh(LightGrey, 0.3f, 0.5f, 0.3f); // more than 1 in all, so that it does not look darker as well
    weigh(DarkGrey, 0.3f, 0.15f, 0.11f);
    glGenBuffers(1, &state_->vertices);
    glGenBuffers(1, &state_->indices);
    // Without the extension the pointer stays null, and hasRecovered() then answers false.
    if (SDL_GL_ExtensionSupported("GL_KHR_robustness"))
        state_->resetStatus = reinterpret_cast<PFNGLGETGRAPHICSRESETSTATUSKHRPROC>(
            SDL_GL_GetProcAddress("glGetGraphicsResetStatusKHR"));
}

// The members go after this body but before those of the base, so a picture in the state still
// finds life_ and can delete its texture.
GlGpu::~GlGpu()
{
    for (const State::Linked& program : state_->programs)
        glDeleteProgram(program.number);
    glDeleteBuffers(1, &state_->vertices);
    glDeleteBuffers(1, &state_->indices);
}

std::shared_ptr<GpuTexture> GlGpu::makeTexture(int width, int height, Texture::Kind kind,
                                               const uint8_t* pixels)
{
    // This only sets the memory aside; changeTexture() then converts and sends the pixels.
    auto texture = newTexture(width, height, layoutOf(kind, state_->quickWay), GL_LINEAR);
    texture->driver = life_;
    changeTexture(*texture, {0, 0, width, height}, kind, pixels);
    return texture;
}

void GlGpu::changeTexture(const GpuTexture& texture, const PixelBox& part, Texture::Kind kind,
                          const uint8_t* pixels)
{
    glBindTexture(GL_TEXTURE_2D, numberOf(texture));
    // Rows follow each other without gaps. With the default of 4, a row of 3 coarse pixels, 6
    // bytes, would be read as 8.
    glPixelStorei(GL_UNPACK_ALIGNMENT, 1);
    const auto [format, type] = layoutOf(kind, state_->quickWay);
    const auto send = [&](const void* bytes) {
        glTexSubImage2D(GL_TEXTURE_2D, 0, part.x, part.y, part.width, part.height, format, type, bytes);
    };
    const auto width = static_cast<size_t>(part.width), count = width * static_cast<size_t>(part.height);
    if (state_->quickWay) {
        // Some rows at a time, since fresh memory for all of them would take longer than the rest.
        const int rows = std::max(1, 65'536 / std::max(1, part.width));
        std::vector<uint32_t> turned(width * static_cast<size_t>(std::min(rows, part.height)));
        for (int row = 0; row < part.height; row += rows) {
            const int height = std::min(rows, part.height - row);
            const std::span some = std::span(turned).first(width * static_cast<size_t>(height));
            putBlueFirst(pixels, some, kind);
            pixels += some.size() * (kind == Texture::Kind::Mask ? 1 : 4);
            glTexSubImage2D(GL_TEXTURE_2D, 0, part.x, part.y + row, part.width, height, format, type,
                            some.data());
        }
    } else if (kind == Texture::Kind::Mask)
        send(lightAndAlpha(pixels, count).data());
    else if (kind == Texture::Kind::Coarse)
        send(fiveSixFive(pixels, count).data());
    else
        send(pixels);
}

std::shared_ptr<GpuTexture> GlGpu::makeTarget(int width, int height)
{
    auto target = newTexture(width, height, layoutOf(Texture::Kind::Color, state_->quickWay), GL_NEAREST);
    target->driver = life_;
    glGenFramebuffers(1, &target->frameBuffer);
    glBindFramebuffer(GL_FRAMEBUFFER, target->frameBuffer);
    glFramebufferTexture2D(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_TEXTURE_2D, target->number, 0);
    // A refused texture is deleted on return. Either way the binding has changed, so a start
    // function must follow before more is drawn.
    return glCheckFramebufferStatus(GL_FRAMEBUFFER) == GL_FRAMEBUFFER_COMPLETE ? target : nullptr;
}

void GlGpu::startTarget(const GpuTexture& target)
{
    // A texture of makeTexture() has framebuffer 0, which is the window; only one of makeTarget()
    // belongs here.
    start(static_cast<const GlTexture&>(target).frameBuffer, target.width, target.height);
}

void GlGpu::startWindow(int width, int height)
{
    start(0, width, height);
    clear(Ground::Black);
}

void GlGpu::startPicture(int width, int height, Ground ground)
{
    std::shared_ptr<GpuTexture>& picture = state_->picture;
    if (!picture || picture->width != width || picture->height != height)
        picture = makeTarget(width, height);
    ensure(picture != nullptr, "no picture to draw into");
    startTarget(*picture);
    clear(ground);
}

void GlGpu::clear(Ground ground)
{
    // glClear() obeys the scissor, so the clip of the last draw would leave the rest as it was.
    glDisable(GL_SCISSOR_TEST);
    glClearColor(0, 0, 0, ground == Ground::Black ? 1 : 0);
    glClear(GL_COLOR_BUFFER_BIT);
    glEnable(GL_SCISSOR_TEST);
}

void GlGpu::start(unsigned target, int width, int height)
{
    State& s = *state_;
    s.width = width;
    s.height = height;
    glBindFramebuffer(GL_FRAMEBUFFER, target);
    glViewport(0, 0, width, height);
    glEnable(GL_SCISSOR_TEST);
    // Colours are premultiplied, so the source is added as it is.
    glBlendFunc(GL_ONE, GL_ONE_MINUS_SRC_ALPHA);

    // Uniforms belong to their program, and the next draw may pick any of the four.
    for (const State::Linked& program : s.programs) {
        glUseProgram(program.number);
        glUniform2f(program.unit, 2 / static_cast<float>(width), 2 / static_cast<float>(height));
    }
    // The buffer is bound before the layout is set, as glVertexAttribPointer() remembers the one
    // bound at that moment; the pointers are offsets into it.
    glBindBuffer(GL_ARRAY_BUFFER, s.vertices);
    glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, s.indices);
    const auto part = [](Attribute attribute, GLint count, GLenum type, size_t offset) {
        glEnableVertexAttribArray(attribute);
        glVertexAttribPointer(attribute, count, type, type == GL_UNSIGNED_BYTE, sizeof(Vertex),
                              reinterpret_cast<const void*>(offset));
    };
    part(Place, 2, GL_FLOAT, offsetof(Vertex, x));
    part(Spot, 2, GL_FLOAT, offsetof(Vertex, u));
    part(Paint, 4, GL_UNSIGNED_BYTE, offsetof(Vertex, color));
}

Bitmap GlGpu::readTarget() const
{
    Bitmap bitmap{state_->width, state_->height, {}};
    const size_t row = static_cast<size_t>(bitmap.width) * 4;
    std::vector<uint8_t> upward(row * static_cast<size_t>(bitmap.height));
    glPixelStorei(GL_PACK_ALIGNMENT, 1);
    glReadPixels(0, 0, bitmap.width, bitmap.height, GL_RGBA, GL_UNSIGNED_BYTE, upward.data());
    bitmap.bytes.reserve(upward.size());
    // OpenGL starts at the bottom, a bitmap at the top: of 3 rows it takes 2, 1, 0. The test comes
    // before the decrement, so the unsigned counter stops in time.
    for (size_t y = static_cast<size_t>(bitmap.height); y-- > 0;)
        bitmap.bytes.insert(bitmap.bytes.end(), upward.begin() + static_cast<ptrdiff_t>(y * row),
                            upward.begin() + static_cast<ptrdiff_t>((y + 1) * row));
    return bitmap;
}

void GlGpu::finish() { glFinish(); }

bool GlGpu::hasRecovered()
{
    // The driver answers with the kind of loss as long as it lasts.
    const bool lost = state_->resetStatus && state_->resetStatus() != GL_NO_ERROR;
    // True just once after a loss: if the driver is fine, lost, lost, fine, fine, the results are
    // false, false, false, true, false. Each call moves this state on, so a second caller would
    // miss the answer that the first one got.
    return std::exchange(state_->lost, lost) && !lost;
}

void GlGpu::draw(std::span<const Vertex> vertices, std::span<const uint16_t> indices,
                 const GpuTexture& texture, Program program, const PixelBox& clip)
{
    glUseProgram(state_->programs[shaderFor(program, vertices)].number);
    if (program == Program::Copy)
        glDisable(GL_BLEND);
    else
        glEnable(GL_BLEND);
    glBindTexture(GL_TEXTURE_2D, numberOf(texture));
    glScissor(clip.x, clip.y, clip.width, clip.height);
    // New storage for each draw spares the driver from waiting until earlier draws are done with
    // the old one.
    glBufferData(GL_ARRAY_BUFFER, static_cast<GLsizeiptr>(vertices.size_bytes()), vertices.data(),
                 GL_STREAM_DRAW);
    glBufferData(GL_ELEMENT_ARRAY_BUFFER, static_cast<GLsizeiptr>(indices.size_bytes()), indices.data(),
                 GL_STREAM_DRAW);
    // The null is an offset of 0 in the index buffer. Indices of 16 bits reach no more than 65,536
    // vertices a draw.
    glDrawElements(GL_TRIANGLES, static_cast<GLsizei>(indices.size()), GL_UNSIGNED_SHORT, nullptr);
}

} // namespace qv

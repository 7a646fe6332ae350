#include "engine/draw/gl_gpu.h"

#include "base/error.h"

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

constexpr char vertexSource[] = R"(
attribute vec2 place;
attribute vec2 spot;
attribute vec4 color;
uniform vec2 unit;
varying mediump vec4 paint;
varying highp vec2 at;
void main()
{
    paint = color;
    at = spot;
    gl_Position = vec4(place * unit - 1.0, 0.0, 1.0);
}
)";

constexpr char colorSource[] = R"(
uniform sampler2D picture;
varying mediump vec4 paint;
varying highp vec2 at;
void main()
{
    gl_FragColor = texture2D(picture, at) * paint;
}
)";

constexpr char greySource[] = R"(
uniform sampler2D picture;
uniform mediump vec3 weights;
varying mediump vec4 paint;
varying highp vec2 at;
void main()
{
    mediump vec4 found = texture2D(picture, at);
    mediump float light = min(dot(found.rgb, weights), found.a);
    gl_FragColor = vec4(vec3(light), found.a) * paint;
}
)";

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

struct GlTexture final : GpuTexture {
    ~GlTexture() override
    {
        if (driver.lock())
            glDeleteTextures(1, &number);
    }
    unsigned number = 0;
};

unsigned numberOf(const GpuTexture& texture) { return static_cast<const GlTexture&>(texture).number; }

/// So many bits for red, green and blue.
std::vector<uint16_t> fiveSixFive(const uint8_t* pixels, size_t count)
{
    const auto nearest = [](int shade, int most) { return (shade * most + 127) / 255; };
    std::vector<uint16_t> packed(count);
    for (uint16_t& pixel : packed) {
        pixel = static_cast<uint16_t>(nearest(pixels[0], 31) << 11 | nearest(pixels[1], 63) << 5 |
                                      nearest(pixels[2], 31));
        pixels += 4;
    }
    return packed;
}

/// Format and type of its pixels.
std::pair<GLenum, GLenum> layoutOf(Texture::Kind kind)
{
    if (kind == Texture::Kind::Coarse)
        return {GL_RGB, GL_UNSIGNED_SHORT_5_6_5};
    return {kind == Texture::Kind::Mask ? GL_LUMINANCE_ALPHA : GL_RGBA, GL_UNSIGNED_BYTE};
}

} // namespace

struct GlGpu::State {
    struct Linked {
        GLuint number = 0;
        GLint unit = 0;
    };
    Linked programs[3];
    GLuint vertices = 0, indices = 0;
    GLuint picture = 0, pictureColors = 0; // frame buffer and its pixels, once asked for
    int width = 0, height = 0;             // of the target
    int pictureWidth = 0, pictureHeight = 0;
    PFNGLGETGRAPHICSRESETSTATUSKHRPROC resetStatus = nullptr; // where the driver tells of a loss
    bool lost = false;
};

GlGpu::GlGpu() : state_(std::make_unique<State>())
{
    const GLuint vertexShader = compile(GL_VERTEX_SHADER, vertexSource);
    const char* const sources[] = {colorSource, greySource, greySource};
    for (size_t i = 0; i < std::size(sources); ++i) {
        const GLuint program = link(vertexShader, sources[i]);
        state_->programs[i] = {program, glGetUniformLocation(program, "unit")};
    }
    glDeleteShader(vertexShader);
    const auto weigh = [this](Program program, float red, float green, float blue) {
        const GLuint number = state_->programs[static_cast<size_t>(program)].number;
        glUseProgram(number);
        glUniform3f(glGetUniformLocation(number, "weights"), red, green, blue);
    };
    weigh(Program::Grey, 0.3f, 0.5f, 0.3f); // more than 1 in all, so that it does not look darker as well
    weigh(Program::DarkGrey, 0.3f, 0.15f, 0.11f);
    glGenBuffers(1, &state_->vertices);
    glGenBuffers(1, &state_->indices);
    if (SDL_GL_ExtensionSupported("GL_KHR_robustness"))
        state_->resetStatus = reinterpret_cast<PFNGLGETGRAPHICSRESETSTATUSKHRPROC>(
            SDL_GL_GetProcAddress("glGetGraphicsResetStatusKHR"));
}

GlGpu::~GlGpu()
{
    for (const State::Linked& program : state_->programs)
        glDeleteProgram(program.number);
    glDeleteBuffers(1, &state_->vertices);
    glDeleteBuffers(1, &state_->indices);
    glDeleteFramebuffers(1, &state_->picture);
    glDeleteRenderbuffers(1, &state_->pictureColors);
}

std::shared_ptr<GpuTexture> GlGpu::makeTexture(int width, int height, Texture::Kind kind,
                                               const uint8_t* pixels)
{
    auto texture = std::make_shared<GlTexture>();
    texture->width = width;
    texture->height = height;
    texture->driver = life_;
    glGenTextures(1, &texture->number);
    glBindTexture(GL_TEXTURE_2D, texture->number);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, GL_LINEAR);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MAG_FILTER, GL_LINEAR);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_S, GL_CLAMP_TO_EDGE);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_T, GL_CLAMP_TO_EDGE);
    const auto [format, type] = layoutOf(kind);
    glTexImage2D(GL_TEXTURE_2D, 0, static_cast<GLint>(format), width, height, 0, format, type, nullptr);
    changeTexture(*texture, {0, 0, width, height}, kind, pixels);
    return texture;
}

void GlGpu::changeTexture(const GpuTexture& texture, const PixelBox& part, Texture::Kind kind,
                          const uint8_t* pixels)
{
    glBindTexture(GL_TEXTURE_2D, numberOf(texture));
    glPixelStorei(GL_UNPACK_ALIGNMENT, 1);
    const auto send = [&](const void* bytes) {
        const auto [format, type] = layoutOf(kind);
        glTexSubImage2D(GL_TEXTURE_2D, 0, part.x, part.y, part.width, part.height, format, type, bytes);
    };
    const size_t count = static_cast<size_t>(part.width) * static_cast<size_t>(part.height);
    if (kind == Texture::Kind::Mask)
        send(lightAndAlpha(pixels, count).data());
    else if (kind == Texture::Kind::Coarse)
        send(fiveSixFive(pixels, count).data());
    else
        send(pixels);
}

void GlGpu::startWindow(int width, int height) { start(0, width, height, Ground::Black); }

void GlGpu::startPicture(int width, int height, Ground ground)
{
    State& s = *state_;
    if (!s.picture) {
        glGenFramebuffers(1, &s.picture);
        glGenRenderbuffers(1, &s.pictureColors);
    }
    if (s.pictureWidth != width || s.pictureHeight != height) {
        s.pictureWidth = width;
        s.pictureHeight = height;
        glBindRenderbuffer(GL_RENDERBUFFER, s.pictureColors);
        glRenderbufferStorage(GL_RENDERBUFFER, GL_RGBA8_OES, width, height);
        glBindFramebuffer(GL_FRAMEBUFFER, s.picture);
        glFramebufferRenderbuffer(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_RENDERBUFFER, s.pictureColors);
        ensure(glCheckFramebufferStatus(GL_FRAMEBUFFER) == GL_FRAMEBUFFER_COMPLETE,
               "no picture to draw into");
    }
    start(s.picture, width, height, ground);
}

void GlGpu::start(unsigned target, int width, int height, Ground ground)
{
    State& s = *state_;
    s.width = width;
    s.height = height;
    glBindFramebuffer(GL_FRAMEBUFFER, target);
    glViewport(0, 0, width, height);
    glDisable(GL_SCISSOR_TEST);
    glClearColor(0, 0, 0, ground == Ground::Black ? 1 : 0);
    glClear(GL_COLOR_BUFFER_BIT);
    glEnable(GL_SCISSOR_TEST);
    glEnable(GL_BLEND);
    glBlendFunc(GL_ONE, GL_ONE_MINUS_SRC_ALPHA);

    for (const State::Linked& program : s.programs) {
        glUseProgram(program.number);
        glUniform2f(program.unit, 2 / static_cast<float>(width), 2 / static_cast<float>(height));
    }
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
    for (size_t y = static_cast<size_t>(bitmap.height); y-- > 0;)
        bitmap.bytes.insert(bitmap.bytes.end(), upward.begin() + static_cast<ptrdiff_t>(y * row),
                            upward.begin() + static_cast<ptrdiff_t>((y + 1) * row));
    return bitmap;
}

bool GlGpu::hasRecovered()
{
    // The driver answers with the kind of loss as long as it lasts.
    const bool lost = state_->resetStatus && state_->resetStatus() != GL_NO_ERROR;
    return std::exchange(state_->lost, lost) && !lost;
}

void GlGpu::draw(std::span<const Vertex> vertices, std::span<const uint16_t> indices,
                 const GpuTexture& texture, Program program, const PixelBox& clip)
{
    glUseProgram(state_->programs[static_cast<size_t>(program)].number);
    glBindTexture(GL_TEXTURE_2D, numberOf(texture));
    glScissor(clip.x, clip.y, clip.width, clip.height);
    glBufferData(GL_ARRAY_BUFFER, static_cast<GLsizeiptr>(vertices.size_bytes()), vertices.data(),
                 GL_STREAM_DRAW);
    glBufferData(GL_ELEMENT_ARRAY_BUFFER, static_cast<GLsizeiptr>(indices.size_bytes()), indices.data(),
                 GL_STREAM_DRAW);
    glDrawElements(GL_TRIANGLES, static_cast<GLsizei>(indices.size()), GL_UNSIGNED_SHORT, nullptr);
}

} // namespace qv

// The finished picture on paper: smoothed edges, uneven ink, fibres, and what the post-processing asks for.
in vec2 at;
uniform sampler2D picture, grain;
uniform vec2 pixel;
uniform float grainScale;
out vec4 result;

#ifdef LOOK
uniform sampler2D vignetteMask;
uniform vec4 vignette, vignetteShape;   // centre, strength, falloff
uniform vec2 vignetteStretch;
uniform float vignetteMasked;
uniform vec3 grading;   // saturation, contrast, brightness
uniform vec4 gradingTint;
#endif

#ifdef TWO_BLOCKS
uniform float twoBlocks;

// What is left when a sheet is printed from two blocks: ink, thinned to one grey, on bare paper, and red.
vec3 printed(vec3 color)
{
    float light = dot(color, vec3(0.299, 0.587, 0.114));
    vec3 ink = mix(vec3(0.10, 0.09, 0.11), vec3(0.63, 0.60, 0.54), smoothstep(0.24, 0.30, light));
    ink = mix(ink, vec3(0.93, 0.89, 0.80), smoothstep(0.47, 0.53, light));
    // Red in the mist still counts; orange and pink don't.
    float redness = (color.r - max(color.g, color.b) - 0.8 * max(color.g - color.b, 0.0)) / max(color.r, 0.01) + 0.3 * max(color.r - 0.5, 0.0);
    float isRed = smoothstep(0.41, 0.46, redness) * smoothstep(0.25, 0.35, color.r);
    // Pressed harder in the shade, so that a gate stands out before the sun.
    return mix(ink, mix(vec3(0.60, 0.10, 0.09), vec3(0.95, 0.27, 0.17), smoothstep(0.15, 0.50, light)), isRed);
}
#endif

#if defined EVEN || defined EDGES || defined SMOOTH
// The red of the picture serves as brightness.
float red(int x, int y) { return texelFetch(picture, clamp(ivec2(gl_FragCoord.xy) + ivec2(x, y), ivec2(0), textureSize(picture, 0) - 1), 0).r; }

// Blends along edges between light and dark. Few pixels lie on one, and software drawing computes both sides of every "if":
// there a first pass draws all others, and the depth that it leaves spares them the second. A card does both in one.
vec3 inked()
{
    vec3 middle = texelFetch(picture, ivec2(gl_FragCoord.xy), 0).rgb;
#ifdef EVEN
    // Reading pixels takes most of the time. They are drawn in squares of two by two, counted from the upper left, and how a pixel
    // differs from its two neighbours in there is known without reading.
    ivec2 side = (ivec2(gl_FragCoord.xy) + ivec2(0, textureSize(picture, 0).y) & 1) * 2 - 1;
    vec2 inner = middle.r - vec2(side) * vec2(dFdx(middle.r), dFdy(middle.r));
    vec2 outer = vec2(red(side.x, 0), red(0, side.y));
    vec2 low = min(inner, outer), high = max(inner, outer);
    if (max(middle.r, max(high.x, high.y)) - min(middle.r, min(low.x, low.y)) >= 0.07)
        discard;
    return middle;
#else
    float left = red(-1, 0), right = red(1, 0), below = red(0, -1), above = red(0, 1);
    float low = min(middle.r, min(min(left, right), min(above, below))), high = max(middle.r, max(max(left, right), max(above, below)));
#ifdef SMOOTH
    if (high - low < 0.07)
        return middle;
#endif
    // Across the change of brightness; the corners tell it where a thin line looks the same on both sides.
    vec2 along = vec2(below - above, right - left) + 0.5 * (red(1, 1) - red(-1, -1)) * vec2(-1, 1);
    along = clamp(along / (min(abs(along.x), abs(along.y)) + 0.02), -6.0, 6.0) * pixel;
    vec3 near = 0.5 * (texture(picture, at - along / 6.0).rgb + texture(picture, at + along / 6.0).rgb);
    vec3 wide = 0.5 * near + 0.25 * (texture(picture, at - along / 2.0).rgb + texture(picture, at + along / 2.0).rgb);
    return wide.r < low || wide.r > high ? near : wide;
#endif
}
#else
vec3 inked() { return texture(picture, at).rgb; }
#endif

void main()
{
    vec3 color = inked();
#ifdef LOOK
    color = mix(vec3(dot(color, vec3(0.299, 0.587, 0.114))), color, grading.x);
    color = ((color - 0.5) * grading.y + 0.5) * grading.z * gradingTint.rgb;
#endif
#ifdef TWO_BLOCKS
    color = mix(color, printed(color), twoBlocks);
#endif
    // Ink takes unevenly; the dark parts let the paper through in specks.
    vec2 fibre = texture(grain, gl_FragCoord.xy * grainScale).rg;
    color = color * (0.90 + 0.20 * fibre.r) + (fibre.g - 0.5) * (0.17 - 0.06 * color.g);
#ifdef LOOK
    if (vignette.a > 0.0)
    {
        vec2 off = (at - vignetteShape.xy) * vignetteStretch * vignetteShape.z;
        float open = pow(clamp(1.0 - dot(off, off), 0.0, 1.0), vignetteShape.w);
        if (vignetteMasked > 0.0)
            open = 1.0 - texture(vignetteMask, vec2(at.x, 1.0 - at.y)).a;
        color = mix(color, vignette.rgb, vignette.a * (1.0 - open));
    }
#endif
    result = vec4(color, 1.0);
}

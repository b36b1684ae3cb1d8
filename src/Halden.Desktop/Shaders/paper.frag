// The finished picture on paper: smoothed edges, uneven ink, fibres, and what the post-processing asks for.
in vec2 at;
uniform sampler2D picture, grain;
uniform vec2 pixel;
uniform int grainShift;
out vec4 result;

#ifdef LOOK
uniform sampler2D vignetteMask;
uniform vec4 vignette, vignetteShape;   // centre, strength, falloff
uniform vec2 vignetteStretch;
uniform float vignetteMasked;
uniform vec3 grading;   // saturation, contrast, brightness
uniform vec4 gradingTint;
#endif

#ifdef SMOOTH
// The red of the four texels around a point, which serves as brightness: from the lower left counter-clockwise.
vec4 four(vec2 p)
{
#ifdef GL_ARB_texture_gather
    return textureGather(picture, p).wzyx;
#else
    ivec2 first = ivec2(p / pixel - 0.5);
    return vec4(texelFetch(picture, first, 0).r, texelFetch(picture, first + ivec2(1, 0), 0).r,
        texelFetch(picture, first + ivec2(1, 1), 0).r, texelFetch(picture, first + ivec2(0, 1), 0).r);
#endif
}

// Blends along edges between light and dark, and leaves everything else as it is. The steps along an edge are a loop:
// software drawing computes both sides of every "if", but it does leave a loop that nobody needs any more.
vec3 inked()
{
    // The two looks overlap in the middle.
    vec4 upper = four(at - 0.5 * pixel), lower = four(at + 0.5 * pixel);
    float here = upper.z, left = upper.w, below = upper.y, right = lower.y, above = lower.w;
    float low = min(here, min(min(left, right), min(above, below))), high = max(here, max(max(left, right), max(above, below)));
    vec3 middle = texture(picture, at).rgb;

    // Across the change of brightness; the corners tell it where a thin line looks the same on both sides.
    vec2 along = vec2(below - above, right - left) + 0.5 * (lower.z - upper.x) * vec2(-1, 1);
    along = clamp(along / (min(abs(along.x), abs(along.y)) + 0.02), -6.0, 6.0) * pixel;
    vec3 near = vec3(0), wide = vec3(0);
    for (int i = 0; i < 4; i++)
    {
        if (high - low < 0.07)
            break;
        vec3 color = textureLod(picture, at + along * ((i & 1) == 0 ? -0.5 : 0.5) * (i < 2 ? 0.3333 : 1.0), 0.0).rgb;
        near += i < 2 ? color * 0.5 : vec3(0);
        wide += color * 0.25;
    }
    if (high - low < 0.07)
        return middle;
    return wide.r < low || wide.r > high ? near : wide;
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
    // Ink takes unevenly; the dark parts let the paper through in specks.
    vec2 fibre = texelFetch(grain, (ivec2(gl_FragCoord.xy) >> grainShift) & 511, 0).rg;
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

// Prints the finished image on paper, with smooth edges, uneven ink, fibres and the effects of the post-processing profile. Without a
// graphics card, Graphics/Processor/ProcessorPrint.cs does the same for images without a profile, so change both together.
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

// Returns a colour as if it were printed from only two blocks: black ink, which is thinned to a single grey, and red. The rest is bare
// paper.
vec3 printed(vec3 color)
{
    float light = dot(color, vec3(0.299, 0.587, 0.114));
    vec3 ink = mix(vec3(0.10, 0.09, 0.11), vec3(0.63, 0.60, 0.54), smoothstep(0.24, 0.30, light));
    ink = mix(ink, vec3(0.93, 0.89, 0.80), smoothstep(0.47, 0.53, light));
    // Red things in the mist still count as red, but orange and pink ones don't.
    float redness = (color.r - max(color.g, color.b) - 0.8 * max(color.g - color.b, 0.0)) / max(color.r, 0.01) + 0.3 * max(color.r - 0.5, 0.0);
    float isRed = smoothstep(0.41, 0.46, redness) * smoothstep(0.25, 0.35, color.r);
    // The red is darker in the shade, so that a gate stands out in front of the sun.
    return mix(ink, mix(vec3(0.60, 0.10, 0.09), vec3(0.95, 0.27, 0.17), smoothstep(0.15, 0.50, light)), isRed);
}
#endif

#ifdef SMOOTH
// Returns the red of a neighbouring pixel, which serves as its brightness.
float red(int x, int y) { return texelFetch(picture, clamp(ivec2(gl_FragCoord.xy) + ivec2(x, y), ivec2(0), textureSize(picture, 0) - 1), 0).r; }

// Smooths the edges between light and dark.
vec3 inked()
{
    vec3 middle = texelFetch(picture, ivec2(gl_FragCoord.xy), 0).rgb;
    float left = red(-1, 0), right = red(1, 0), below = red(0, -1), above = red(0, 1);
    float low = min(middle.r, min(min(left, right), min(above, below))), high = max(middle.r, max(max(left, right), max(above, below)));
    if (high - low < 0.07)
        return middle;
    // Follows the edge, at a right angle to the change of brightness. The corners show the direction of a thin line, which looks the same
    // on both sides.
    vec2 along = vec2(below - above, right - left) + 0.5 * (red(1, 1) - red(-1, -1)) * vec2(-1, 1);
    along = clamp(along / (min(abs(along.x), abs(along.y)) + 0.02), -6.0, 6.0) * pixel;
    vec3 near = 0.5 * (texture(picture, at - along / 6.0).rgb + texture(picture, at + along / 6.0).rgb);
    vec3 wide = 0.5 * near + 0.25 * (texture(picture, at - along / 2.0).rgb + texture(picture, at + along / 2.0).rgb);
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
#ifdef TWO_BLOCKS
    color = mix(color, printed(color), twoBlocks);
#endif
    // The ink is uneven, and dark parts have specks of paper in them.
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

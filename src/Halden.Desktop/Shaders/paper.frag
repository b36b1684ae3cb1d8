// The finished picture on paper: smoothed edges, uneven ink, fibres, and what the post-processing asks for.
in vec2 at;
in vec3 ray;
uniform sampler2D picture, grain;
uniform vec2 pixel, grainScale;
uniform float paper, smoothing;
uniform sampler2D vignetteMask;
uniform vec4 vignette, vignetteShape;   // centre, strength, falloff
uniform vec2 vignetteStretch;
uniform float vignetteMasked;
uniform vec3 grading;   // saturation, contrast, brightness
uniform vec4 gradingTint;
out vec4 result;

float luma(vec3 c) { return dot(c, vec3(0.299, 0.587, 0.114)); }

vec3 smoothed()
{
    vec3 middle = texture(picture, at).rgb;
    if (smoothing == 0.0)
        return middle;
    float nw = luma(texture(picture, at + vec2(-0.5, -0.5) * pixel).rgb), ne = luma(texture(picture, at + vec2(0.5, -0.5) * pixel).rgb);
    float sw = luma(texture(picture, at + vec2(-0.5, 0.5) * pixel).rgb), se = luma(texture(picture, at + vec2(0.5, 0.5) * pixel).rgb);
    float here = luma(middle);
    float low = min(here, min(min(nw, ne), min(sw, se))), high = max(here, max(max(nw, ne), max(sw, se)));
    if (high - low < 0.06)
        return middle;
    vec2 along = vec2(-((nw + ne) - (sw + se)), (nw + sw) - (ne + se));
    float least = 1.0 / (min(abs(along.x), abs(along.y)) + max((nw + ne + sw + se) * 0.03, 0.008));
    along = clamp(along * least, -6.0, 6.0) * pixel;
    vec3 near = 0.5 * (texture(picture, at + along * -0.1667).rgb + texture(picture, at + along * 0.1667).rgb);
    vec3 wide = near * 0.5 + 0.25 * (texture(picture, at - along * 0.5).rgb + texture(picture, at + along * 0.5).rgb);
    float light = luma(wide);
    return light < low || light > high ? near : wide;
}

void main()
{
    vec3 color = smoothed();
    color = mix(vec3(luma(color)), color, grading.x);
    color = ((color - 0.5) * grading.y + 0.5) * grading.z * gradingTint.rgb;
    vec4 fibre = texture(grain, at * grainScale);
    // Ink takes unevenly; the dark parts let the paper through in specks.
    color *= mix(1.0, 0.90 + 0.20 * fibre.r, paper);
    color += paper * (fibre.g - 0.5) * mix(0.20, 0.13, luma(color));
    if (vignette.a > 0.0)
    {
        vec2 off = (at - vignetteShape.xy) * vignetteStretch * vignetteShape.z;
        float open = pow(clamp(1.0 - dot(off, off), 0.0, 1.0), vignetteShape.w);
        if (vignetteMasked > 0.0)
            open = 1.0 - texture(vignetteMask, vec2(at.x, 1.0 - at.y)).a;
        color = mix(color, vignette.rgb, vignette.a * (1.0 - open));
    }
    result = vec4(color, 1.0);
}

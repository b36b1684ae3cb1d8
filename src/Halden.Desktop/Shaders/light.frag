// Adds shadows and mist to the flat colours. Each pixel needs this only once, however many surfaces were drawn over each other there.
noperspective in vec4 nearest;
flat in vec4 ray, haze, bare;
flat in vec3 lost;    // how much of each colour a shadow takes away
flat in vec3 middle;  // the middle of the shadows in their map
flat in vec2 onePixel;   // the size of a pixel, as a share of the image
flat in vec3 scale;   // the width of the map in texels; factor and summand that turn a distance into a share of the mist

uniform sampler2D flats, depths, shadowMap, spans;
out vec4 result;

// Returns which of the four texels around a point are in the sun, counter-clockwise from the lower left one.
vec4 lit4(vec2 texel, float depth)
{
#ifdef GL_ARB_texture_gather
    vec4 depths = textureGather(shadowMap, texel / scale.x).wzyx;
#else
    ivec2 first = ivec2(texel - 0.5);
    vec4 depths = vec4(texelFetch(shadowMap, first, 0).r, texelFetch(shadowMap, first + ivec2(1, 0), 0).r,
        texelFetch(shadowMap, first + ivec2(1, 1), 0).r, texelFetch(shadowMap, first + ivec2(0, 1), 0).r);
#endif
    return step(depth, depths);
}

void main()
{
    // These textures aren't filtered, so this reads single pixels. With software rendering it is faster than texelFetch.
    vec2 pixel = gl_FragCoord.xy * onePixel;
    vec4 color = texture(flats, pixel);
#ifdef OVER
    // Nothing was drawn here, so the image of the other cameras stays.
    if (color.a == 0.0)
        discard;
#endif
    vec4 place = nearest + ray * texture(depths, pixel).r;
    float distance = 1.0 / place.w;
    vec3 inMap = place.xyz * distance;

    // Fades shadows before the edge of the map, where they would end in a straight line.
    vec3 off = abs(inMap - middle);
    float dark = off.z > 0.5 || scale.x == 0.0 ? 0.0 : color.a * fall(0.43, 0.465, max(off.x, off.y));
    vec2 at = inMap.xy * scale.x - 0.5, share = fract(at);
    at = floor(at);
    // Most points are in front of everything around them in the map, or behind it. They need only this one lookup.
    float depth = inMap.z - 0.0004;
    vec4 bytes = texture(spans, (at + 0.5) / scale.x);
    vec2 span = (bytes.rb * 256.0 + bytes.ga) * (255.0 / 65535.0);
    bool isMixed = dark > 0.01 && depth > span.x && depth <= span.y;
    float open = depth <= span.x ? 1.0 : 0.0;
    // These are loops because software rendering computes both sides of every "if", but skips a loop that no pixel needs.
#ifdef SOFT
    // The mean over a square of three by three texels. The square moves smoothly, not texel by texel.
    int taps = isMixed ? 4 : 0;
    for (int i = 0; i < taps; i++)
    {
        bool right = (i & 1) == 1, upper = i > 1;
        vec4 lit = lit4(at + vec2(right ? 2 : 0, upper ? 2 : 0), depth);
        vec2 column = right ? vec2(1.0, share.x) : vec2(1.0 - share.x, 1.0), row = upper ? vec2(1.0, share.y) : vec2(1.0 - share.y, 1.0);
        open += dot(lit, column.xyyx * row.xxyy) / 9.0;
    }
#else
    // A sharp edge.
    int taps = isMixed ? 1 : 0;
    for (int i = 0; i < taps; i++)
    {
        vec4 a = lit4(at + 1.0, depth);
        open = smoothstep(0.1, 0.9, mix(mix(a.x, a.y, share.x), mix(a.w, a.z, share.x), share.y));
    }
#endif
    color.rgb *= 1.0 - lost * (dark * (1.0 - open));
    float far = clamp(distance * scale.y + scale.z, 0.0, 1.0);
    result = color.a == 0.0 ? bare : vec4(mix(color.rgb, haze.rgb, far * (2.0 - far) * haze.a), 1.0);
}

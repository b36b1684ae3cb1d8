// Adds shadows and mist to the flat colours. Each pixel needs this only once, however many surfaces were drawn over each other there.
// Without a graphics card, ProcessorLight.cs and ShadowPixels.cs in Graphics/Processor do the same, so change them together.
noperspective in vec4 nearest;   // where the ray of a pixel begins, as a place in the shadow map

uniform sampler2D flats, depths, shadowMap;
uniform vec4 deeper;     // how far the ray gets from a depth of 0 to one of 1
uniform vec3 mapMiddle;  // the middle of the shadows in their map
uniform float mapSize;   // the width of the map in texels; 0 without shadows
uniform vec3 shade;      // how much of each colour a shadow leaves
uniform vec4 mist, ground;
uniform vec2 mistRange;
out vec4 result;

// Returns which of the four texels around a point are in the sun, counter-clockwise from the lower left one.
vec4 lit4(vec2 texel, float depth)
{
#ifdef GL_ARB_texture_gather
    return step(depth, textureGather(shadowMap, texel / mapSize).wzyx);
#else
    ivec2 first = ivec2(texel - 0.5);
    return step(depth, vec4(texelFetch(shadowMap, first, 0).r, texelFetch(shadowMap, first + ivec2(1, 0), 0).r,
        texelFetch(shadowMap, first + ivec2(1, 1), 0).r, texelFetch(shadowMap, first + ivec2(0, 1), 0).r));
#endif
}

// Returns how much sunlight reaches a point, from 0 to 1.
float sunlight(vec3 inMap)
{
    float depth = inMap.z - 0.0004;
    vec2 at = inMap.xy * mapSize - 0.5, share = fract(at);
    at = floor(at);
#ifdef SOFT
    // The mean over a square of three by three texels. The square moves smoothly, not texel by texel.
    vec4 left = vec4(1.0 - share.x, 1.0, 1.0, 1.0 - share.x), right = vec4(1.0, share.x, share.x, 1.0);
    vec4 lower = vec4(1.0 - share.y, 1.0 - share.y, 1.0, 1.0), upper = vec4(1.0, 1.0, share.y, share.y);
    return (dot(lit4(at, depth), left * lower) + dot(lit4(at + vec2(2, 0), depth), right * lower)
        + dot(lit4(at + vec2(0, 2), depth), left * upper) + dot(lit4(at + vec2(2, 2), depth), right * upper)) / 9.0;
#else
    // A sharp edge.
    vec4 lit = lit4(at + 1.0, depth);
    return smoothstep(0.1, 0.9, mix(mix(lit.x, lit.y, share.x), mix(lit.w, lit.z, share.x), share.y));
#endif
}

void main()
{
    vec4 color = texelFetch(flats, ivec2(gl_FragCoord.xy), 0);
#ifdef OVER
    // Nothing was drawn here, so the image of the other cameras stays.
    if (color.a == 0.0)
        discard;
#endif
    vec4 place = nearest + deeper * texelFetch(depths, ivec2(gl_FragCoord.xy), 0).r;
    float distance = 1.0 / place.w;
    vec3 inMap = place.xyz * distance;

    // Fades shadows before the edge of the map, where they would end in a straight line.
    vec3 off = abs(inMap - mapMiddle);
    float dark = off.z > 0.5 || mapSize == 0.0 ? 0.0 : color.a * fall(0.43, 0.465, max(off.x, off.y));
    if (dark > 0.0)
        color.rgb *= 1.0 - (1.0 - shade) * (dark * (1.0 - sunlight(inMap)));
    float far = clamp((distance - mistRange.x) / (mistRange.y - mistRange.x), 0.0, 1.0);
    result = color.a == 0.0 ? ground : vec4(mix(color.rgb, mist.rgb, far * (2.0 - far) * mist.a), 1.0);
}

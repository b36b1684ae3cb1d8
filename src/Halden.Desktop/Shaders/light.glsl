// Adds shadows and mist to flat colours. Without a graphics card, ProcessorLight.cs and ShadowPixels.cs in Graphics/Processor do the same
// for solid surfaces, so change them together.
uniform sampler2D shadowMap;
uniform vec3 mapMiddle;   // the middle of the shadows in their map
uniform float mapSize;    // the width of the map in texels; 0 without shadows
uniform int isSoft;       // whether shadows have wide, soft edges
uniform vec3 shadow;      // how much of each colour a shadow leaves
uniform vec4 mist;
uniform vec2 mistRange;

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

// Returns how much sunlight reaches a point of the shadow map, from 0 to 1.
float sunlight(vec3 inMap)
{
    float depth = inMap.z - 0.0004;
    vec2 at = inMap.xy * mapSize - 0.5, share = fract(at);
    at = floor(at);
    if (isSoft == 0)
    {
        vec4 lit = lit4(at + 1.0, depth);
        return smoothstep(0.1, 0.9, mix(mix(lit.x, lit.y, share.x), mix(lit.w, lit.z, share.x), share.y));
    }
    // The mean over a square of three by three texels. The square moves smoothly, not texel by texel.
    vec4 left = vec4(1.0 - share.x, 1.0, 1.0, 1.0 - share.x), right = vec4(1.0, share.x, share.x, 1.0);
    vec4 lower = vec4(1.0 - share.y, 1.0 - share.y, 1.0, 1.0), upper = vec4(1.0, 1.0, share.y, share.y);
    return (dot(lit4(at, depth), left * lower) + dot(lit4(at + vec2(2, 0), depth), right * lower)
        + dot(lit4(at + vec2(0, 2), depth), left * upper) + dot(lit4(at + vec2(2, 2), depth), right * upper)) / 9.0;
}

vec3 misty(vec3 color, float distance)
{
    float far = clamp((distance - mistRange.x) / (mistRange.y - mistRange.x), 0.0, 1.0);
    return mix(color, mist.rgb, far * (2.0 - far) * mist.a);
}

// Returns a colour with its shadow and mist. Its alpha is how much a shadow would darken it.
vec3 lighted(vec4 color, vec3 inMap, float distance)
{
    // Fades shadows before the edge of the map, where they would end in a straight line.
    vec3 off = abs(inMap - mapMiddle);
    float dark = off.z > 0.5 || mapSize == 0.0 ? 0.0 : color.a * fall(0.43, 0.465, max(off.x, off.y));
    if (dark > 0.0)
        color.rgb *= 1.0 - (1.0 - shadow) * (dark * (1.0 - sunlight(inMap)));
    return misty(color.rgb, distance);
}

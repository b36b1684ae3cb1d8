// Lays shadows and mist over the flat colours, once for each pixel however much is drawn through each other.
in vec4 nearest;

uniform sampler2D flats, depths, shadowMap;
uniform vec4 deeper;   // what a whole depth adds to the ray
uniform vec3 shade;    // what a shadow leaves of each colour
uniform vec4 mist;
uniform vec2 mistRange;
uniform float mapSize; // 0 without shadows
out vec4 result;

// Which of the four texels around a point see the sun: from the lower left counter-clockwise.
vec4 lit4(vec2 texel, float depth)
{
#ifdef GL_ARB_texture_gather
    vec4 depths = textureGather(shadowMap, texel / mapSize).wzyx;
#else
    ivec2 first = ivec2(texel - 0.5);
    vec4 depths = vec4(texelFetch(shadowMap, first, 0).r, texelFetch(shadowMap, first + ivec2(1, 0), 0).r,
        texelFetch(shadowMap, first + ivec2(1, 1), 0).r, texelFetch(shadowMap, first + ivec2(0, 1), 0).r);
#endif
    return step(depth - 0.0004, depths);
}

void main()
{
    ivec2 pixel = ivec2(gl_FragCoord.xy);
    vec4 color = texelFetch(flats, pixel, 0);
    // Nothing stands here.
    if (color.a == 0.0)
        discard;
    vec4 place = nearest + deeper * texelFetch(depths, pixel, 0).r;
    float distance = 1.0 / place.w;
    vec3 inMap = place.xyz * distance;

    // Near the rim of the map shadows fade, or they would end in a straight line.
    vec3 off = abs(inMap - 0.5);
    float dark = off.z > 0.5 ? 0.0 : color.a * fall(0.46, 0.5, max(off.x, off.y));
    vec2 at = inMap.xy * mapSize - 0.5, share = fract(at);
    at = floor(at);
    // Loops, because software drawing computes both sides of every "if", but it does leave a loop that no pixel needs.
    float open = 0.0;
#ifdef SOFT
    // The mean over a square of three by three texels that moves without steps.
    int taps = dark > 0.01 && mapSize > 0.0 ? 4 : 0;
    for (int i = 0; i < taps; i++)
    {
        bool right = (i & 1) == 1, upper = i > 1;
        vec4 lit = lit4(at + vec2(right ? 2 : 0, upper ? 2 : 0), inMap.z);
        vec2 column = right ? vec2(1.0, share.x) : vec2(1.0 - share.x, 1.0), row = upper ? vec2(1.0, share.y) : vec2(1.0 - share.y, 1.0);
        open += dot(lit, column.xyyx * row.xxyy) / 9.0;
    }
#else
    // As if cut out with a knife.
    int taps = dark > 0.01 && mapSize > 0.0 ? 1 : 0;
    for (int i = 0; i < taps; i++)
    {
        vec4 a = lit4(at + 1.0, inMap.z);
        open = smoothstep(0.1, 0.9, mix(mix(a.x, a.y, share.x), mix(a.w, a.z, share.x), share.y));
    }
#endif
    color.rgb *= mix(vec3(1.0), shade, taps > 0 ? dark * (1.0 - open) : 0.0);
    float far = clamp((distance - mistRange.x) / (mistRange.y - mistRange.x), 0.0, 1.0);
    result = vec4(mix(color.rgb, mist.rgb, far * (2.0 - far) * mist.a), 1.0);
}

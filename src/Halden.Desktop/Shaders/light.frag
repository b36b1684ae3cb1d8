// Lays shadows and mist over the flat colours, once for each pixel however much is drawn through each other.
noperspective in vec4 nearest;
flat in vec4 ray, haze, bare;
flat in vec3 lost;    // what a shadow takes of each colour
flat in vec3 middle;  // of the shadows, in their map
flat in vec2 onePixel;   // its width and height as shares of the picture
flat in vec3 scale;   // the width of the map in texels; factor and summand that turn a distance into a share of the mist

uniform sampler2D flats, depths, shadowMap, spans;
out vec4 result;

// Which of the four texels around a point see the sun: from the lower left counter-clockwise.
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
    // Neither texture is filtered, so this reads single pixels. Software drawing takes longer for texelFetch.
    vec2 pixel = gl_FragCoord.xy * onePixel;
    vec4 color = texture(flats, pixel);
#ifdef OVER
    // Nothing stands here, and what other cameras drew remains.
    if (color.a == 0.0)
        discard;
#endif
    vec4 place = nearest + ray * texture(depths, pixel).r;
    float distance = 1.0 / place.w;
    vec3 inMap = place.xyz * distance;

    // Far from their middle shadows fade, before the map ends, or they would end in a straight line.
    vec3 off = abs(inMap - middle);
    float dark = off.z > 0.5 || scale.x == 0.0 ? 0.0 : color.a * fall(0.43, 0.465, max(off.x, off.y));
    vec2 at = inMap.xy * scale.x - 0.5, share = fract(at);
    at = floor(at);
    // Most places lie before or behind everything around them in the map.
    float depth = inMap.z - 0.0004;
    vec4 bytes = texture(spans, (at + 0.5) / scale.x);
    vec2 span = (bytes.rb * 256.0 + bytes.ga) * (255.0 / 65535.0);
    bool isMixed = dark > 0.01 && depth > span.x && depth <= span.y;
    float open = depth <= span.x ? 1.0 : 0.0;
    // Loops, because software drawing computes both sides of every "if", but it does leave a loop that no pixel needs.
#ifdef SOFT
    // The mean over a square of three by three texels that moves without steps.
    int taps = isMixed ? 4 : 0;
    for (int i = 0; i < taps; i++)
    {
        bool right = (i & 1) == 1, upper = i > 1;
        vec4 lit = lit4(at + vec2(right ? 2 : 0, upper ? 2 : 0), depth);
        vec2 column = right ? vec2(1.0, share.x) : vec2(1.0 - share.x, 1.0), row = upper ? vec2(1.0, share.y) : vec2(1.0 - share.y, 1.0);
        open += dot(lit, column.xyyx * row.xxyy) / 9.0;
    }
#else
    // As if cut out with a knife.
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

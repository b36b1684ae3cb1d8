in vec3 surfaceColor, shadowAt;
in vec2 facing;

uniform sampler2D shadowMap;
uniform vec4 tint, glow, shade, sunColor, mist;
uniform vec2 mistRange;
uniform int lit, hasShadows;

#ifdef RICH
in vec2 surfaceUv;
in vec4 lampLight;
uniform sampler2D picture;
uniform float rim;
#endif

out vec4 result;

// Which of the four texels around a point see the sun: from the lower left counter-clockwise.
vec4 lit4(vec2 texel, vec2 size)
{
#ifdef GL_ARB_texture_gather
    vec4 depths = textureGather(shadowMap, texel / size).wzyx;
#else
    ivec2 first = ivec2(texel - 0.5);
    vec4 depths = vec4(texelFetch(shadowMap, first, 0).r, texelFetch(shadowMap, first + ivec2(1, 0), 0).r,
        texelFetch(shadowMap, first + ivec2(1, 1), 0).r, texelFetch(shadowMap, first + ivec2(0, 1), 0).r);
#endif
    return step(shadowAt.z - 0.0004, depths);
}

float sunlight()
{
    if (hasShadows == 0 || any(greaterThan(abs(shadowAt - 0.5), vec3(0.5))))
        return 1.0;
    vec2 size = vec2(textureSize(shadowMap, 0)), at = shadowAt.xy * size - 0.5;
    vec2 share = fract(at);
    at = floor(at);
#ifdef SOFT
    // The mean over a square of three by three texels that moves without steps.
    vec4 a = lit4(at, size), b = lit4(at + vec2(2, 0), size), c = lit4(at + vec2(0, 2), size), d = lit4(at + vec2(2, 2), size);
    vec4 rows = vec4(1.0 - share.y, 1.0, 1.0, share.y);
    vec4 left = vec4(a.x, a.w, c.x, c.w), inner = vec4(a.y, a.z, c.y, c.z) + vec4(b.x, b.w, d.x, d.w), right = vec4(b.y, b.z, d.y, d.z);
    float open = dot(rows, left * (1.0 - share.x) + inner + right * share.x) / 9.0;
#else
    // As if cut out with a knife.
    vec4 a = lit4(at + 1.0, size);
    float open = smoothstep(0.1, 0.9, mix(mix(a.x, a.y, share.x), mix(a.w, a.z, share.x), share.y));
#endif
    // Near the rim of the map shadows fade, or they would end in a straight line.
    float rim = fall(0.46, 0.5, max(abs(shadowAt.x - 0.5), abs(shadowAt.y - 0.5)));
    return mix(1.0, open, rim);
}

void main()
{
    vec3 color = surfaceColor * tint.rgb;
#ifdef RICH
    vec4 base = pick(picture, surfaceUv);
    if (base.a < 0.4 || faded(gl_FragCoord.xy, tint.a))
        discard;
    color *= base.rgb;
#endif
    if (lit == 1)
    {
        float light = smoothstep(0.02, 0.10, facing.x);
        bool burns = facing.x > 1.5;
        if (light > 0.0 && !burns)
            light *= sunlight();
        vec3 light3 = burns ? vec3(1.12, 1.0, 0.82) : mix(shade.rgb, sunColor.rgb, light);
#ifdef RICH
        color *= light3 + lampLight.rgb;
        // A thin band of light along the outline, for who is about to strike.
        color += rim * fall(0.15, 0.55, lampLight.a) * vec3(1.0, 0.85, 0.55);
#else
        color *= light3;
#endif
    }
    color += glow.rgb;
    float far = clamp((facing.y - mistRange.x) / (mistRange.y - mistRange.x), 0.0, 1.0);
    result = vec4(mix(color, mist.rgb, far * (2.0 - far) * mist.a), 1.0);
}

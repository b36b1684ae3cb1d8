in vec3 surfaceColor, shadowAt;
in vec2 facing;

uniform sampler2D shadowMap;
uniform vec4 tint, glow, shade, sunColor, mist;
uniform vec2 mistRange;
uniform float shadowTaps, shadowStep;
uniform int lit;

#ifdef RICH
in vec2 surfaceUv;
in vec4 lampLight;
uniform sampler2D picture;
uniform float rim;
#endif

out vec4 result;

const vec2 taps[12] = vec2[](
    vec2(-0.92, -0.19), vec2(0.84, 0.07), vec2(0.19, -0.89), vec2(-0.15, 0.95), vec2(0.35, 0.75), vec2(-0.33, -0.40),
    vec2(0.09, 0.15), vec2(0.51, -0.35), vec2(-0.28, 0.12), vec2(-0.52, -0.80), vec2(-0.70, 0.46), vec2(0.80, 0.60));

float sunlight()
{
    if (shadowTaps == 0.0 || any(greaterThan(abs(shadowAt - 0.5), vec3(0.5))))
        return 1.0;
    float open = 0.0;
    int i = 0;
    for (; i < int(shadowTaps); i++)
    {
        // Only the edges of shadows need a closer look.
        if (i == 4 && (open == 0.0 || open == 4.0))
            break;
        open += step(shadowAt.z - 0.0012, textureLod(shadowMap, shadowAt.xy + taps[i] * shadowStep, 0.0).r);
    }
    return open / float(i);
}

void main()
{
    vec3 color = surfaceColor * tint.rgb;
#ifdef RICH
    vec4 base = texture(picture, surfaceUv);
    if (base.a * tint.a < 0.4)
        discard;
    color *= base.rgb;
#endif
    if (lit == 1)
    {
        float light = smoothstep(0.02, 0.10, facing.x);
        if (light > 0.0)
            light *= sunlight();
        vec3 light3 = mix(shade.rgb, sunColor.rgb, light);
#ifdef RICH
        color *= light3 + lampLight.rgb;
        // A thin band of light along the outline, for who is about to strike.
        color += rim * smoothstep(0.55, 0.15, lampLight.a) * vec3(1.0, 0.85, 0.55);
#else
        color *= light3;
#endif
    }
    color += glow.rgb;
    float far = clamp((facing.y - mistRange.x) / (mistRange.y - mistRange.x), 0.0, 1.0);
    result = vec4(mix(color, mist.rgb, far * (2.0 - far) * mist.a), 1.0);
}

in vec2 surfaceUv;
in vec3 surfaceColor, shadowAt, lampLight;
in vec3 facing;

uniform sampler2D picture, shadowMap;
uniform vec4 tint, glow, shade, sunColor, mist;
uniform vec2 mistRange;
uniform float rim, shadowTaps, shadowStep;
uniform int lit;

out vec4 result;

const vec2 taps[12] = vec2[](
    vec2(-0.33, -0.40), vec2(0.84, 0.07), vec2(-0.70, 0.46), vec2(0.19, -0.89), vec2(0.35, 0.75), vec2(-0.92, -0.19),
    vec2(0.09, 0.15), vec2(0.51, -0.35), vec2(-0.28, 0.12), vec2(-0.52, -0.80), vec2(-0.15, 0.95), vec2(0.80, 0.60));

float sunlight()
{
    if (shadowTaps == 0.0 || shadowAt.x < 0.0 || shadowAt.x > 1.0 || shadowAt.y < 0.0 || shadowAt.y > 1.0 || shadowAt.z > 1.0)
        return 1.0;
    float open = 0.0;
    int count = facing.z > 25.0 ? min(4, int(shadowTaps)) : int(shadowTaps);
    for (int i = 0; i < count; i++)
        open += step(shadowAt.z - 0.0012, texture(shadowMap, shadowAt.xy + taps[i] * shadowStep).r);
    return open / float(count);
}

void main()
{
    vec4 base = texture(picture, surfaceUv) * tint;
    if (base.a < 0.4)
        discard;
    vec3 color = base.rgb * surfaceColor;
    if (lit == 1)
    {
        float light = smoothstep(0.02, 0.10, facing.x);
        if (light > 0.0)
            light *= sunlight();
        color = color * mix(shade.rgb, sunColor.rgb, light) + color * lampLight;
        // A thin band of light along the outline, for who is about to strike.
        color += rim * smoothstep(0.55, 0.15, facing.y) * vec3(1.0, 0.85, 0.55);
    }
    color += glow.rgb;
    float far = clamp((facing.z - mistRange.x) / (mistRange.y - mistRange.x), 0.0, 1.0);
    result = vec4(mix(color, mist.rgb, far * (2.0 - far) * mist.a), 1.0);
}

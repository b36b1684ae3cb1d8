// Falls smoothly from 1 to 0 between two values.
float fall(float from, float to, float x) { return 1.0 - smoothstep(from, to, x); }

// Graphics/Processor/ProcessorSky.cs needs the same noise for its clouds.
float hash(vec2 p)
{
    p = fract(p * vec2(123.34, 456.21));
    p += dot(p, p + 45.32);
    return fract(p.x * p.y);
}

float noise(vec2 p)
{
    vec2 cell = floor(p), at = fract(p);
    at = at * at * (3.0 - 2.0 * at);
    return mix(mix(hash(cell), hash(cell + vec2(1, 0)), at.x), mix(hash(cell + vec2(0, 1)), hash(cell + vec2(1, 1)), at.x), at.y);
}

// Reads a texture, whose colours are stored multiplied by their alpha.
vec4 pick(sampler2D picture, vec2 at)
{
    vec4 color = texture(picture, at);
    return vec4(color.rgb / max(color.a, 0.004), color.a);
}

uniform vec4 wind;   // how much a mesh bends, how much it flutters, its own shift in time, the time

// Lets a vertex sway: it bends more the higher it is above the root, and flutters more the farther it is from the stem.
// Graphics/Processor/OcclusionCulling.cs has to know how far.
vec3 swayed(vec3 p)
{
    if (wind.x + wind.y == 0.0)
        return p;
    float gust = sin(wind.w * 0.9 + wind.z + p.x * 0.15 + p.z * 0.1) + 0.4 * sin(wind.w * 2.3 + wind.z * 1.7 + p.z * 0.6);
    float shiver = sin(wind.w * 3.7 + wind.z + p.y * 2.2 + p.x * 1.5);
    return p + vec3(wind.x * max(p.y, 0.0) * gust, 0.0, wind.y * length(p.xz) * shiver);
}

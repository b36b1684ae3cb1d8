// Finds the nearest and the farthest depth in a block of the shadow map and two texels around it.
uniform sampler2D shadowMap;
out vec4 result;

// Stores a depth in two bytes. Software rendering reads a texel of four bytes faster than one of four floats.
vec2 bytes(float steps) { return vec2(floor(steps / 256.0), mod(steps, 256.0)) / 255.0; }

void main()
{
    vec2 texel = 1.0 / vec2(textureSize(shadowMap, 0)), first = (floor(gl_FragCoord.xy) * float(BLOCK) - 0.5) * texel;
    vec2 span = vec2(1.0, 0.0);
    for (int y = 0; y < BLOCK + 3; y++)
        for (int x = 0; x < BLOCK + 3; x++)
        {
            float depth = texture(shadowMap, first + vec2(x, y) * texel).r;
            span = vec2(min(span.x, depth), max(span.y, depth));
        }
    // Rounds down and up, so that the span still contains every depth of the block.
    result = vec4(bytes(floor(span.x * 65535.0)), bytes(ceil(span.y * 65535.0)));
}

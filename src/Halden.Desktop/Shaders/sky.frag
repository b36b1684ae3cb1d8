// Draws the sky. Without a graphics card, Graphics/Processor/ProcessorSky.cs does the same, so change both together.
in vec2 at;
in vec3 ray;
uniform vec3 eye;
uniform vec4 top, sky, horizon, mist, sun;
uniform vec3 sunWay;
uniform float sunSize, clouds, time, edge;
out vec4 result;

void main()
{
    vec3 way = normalize(ray - eye);
    float height = way.y;
    // The colours blend into each other, as if wiped with a damp brush on the printing block.
    vec3 color = mix(horizon.rgb, sky.rgb, smoothstep(0.03, 0.24, height));
    color = mix(color, top.rgb, smoothstep(0.22, 0.50, height));
    // The upper edge of the image has the darkest colour, wherever the camera looks.
    color = mix(color, top.rgb, edge * smoothstep(0.76, 0.98, at.y));
    if (sunSize > 0.0)
    {
        float off = length(way - sunWay);
        color = mix(color, sun.rgb, fall(sunSize - 0.0025, sunSize, off));
    }
    // Clouds are long bands with round ends, four above each other. Each point is near one of them at most.
    float band = step(0.102, height) + step(0.143, height) + step(0.198, height);
    float off = abs(height - (0.085 + 0.045 * band + 0.012 * sin(band * 5.0)));
    float turn = atan(way.x, way.z) * 3.0;
    // The bands end before the south, where the angle jumps from one end of its range to the other.
    float rest = smoothstep(7.6, 9.3, abs(turn));
    float thin = 0.0065 + 0.002 * sin(band * 3.0);
    float along = noise(vec2(turn * (1.1 + 0.3 * band) + band * 7.3 + time * 0.004, band * 3.1));
    float wide = thin * sqrt(clamp((along - rest - (1.0 - clouds * 0.75)) * 9.0, 0.0, 1.0));
    color = mix(color, horizon.rgb, 0.92 * fall(wide - 0.0015, wide, off) * step(0.0008, wide));
    color = mix(mist.rgb, color, smoothstep(-0.01, 0.07, height));
    result = vec4(color, 1.0);
}

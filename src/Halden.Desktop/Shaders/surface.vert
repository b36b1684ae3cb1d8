// Solid surfaces: flat colour in light and shade, like two printing blocks.
layout(location = 0) in vec3 position;
layout(location = 1) in vec2 uv;
layout(location = 2) in vec4 normal;
layout(location = 3) in vec4 color;

uniform mat4 toClip, toShadow, place;
uniform vec3 sunFromHere, eyeHere;

// Lamps: place with range, and colour.
uniform int lamps;
uniform vec4 lampAt[8], lampColor[8];

out vec2 surfaceUv;
out vec3 surfaceColor, shadowAt, lampLight;
out vec3 facing;   // to the sun, to the eye, depth

void main()
{
    vec4 at = vec4(position, 1);
    gl_Position = at * toClip;
    shadowAt = (at * toShadow).xyz;
    surfaceUv = uv;
    surfaceColor = color.rgb;
    facing = vec3(dot(normal.xyz, sunFromHere), dot(normal.xyz, normalize(eyeHere - position)), gl_Position.w);
    lampLight = vec3(0);
    if (lamps > 0)
    {
        vec3 inWorld = (at * place).xyz, up = normalize(normal.xyz * mat3(place));
        for (int i = 0; i < lamps; i++)
        {
            vec3 way = lampAt[i].xyz - inWorld;
            float reach = max(0.0, 1.0 - length(way) / lampAt[i].w);
            lampLight += lampColor[i].rgb * reach * reach * max(0.25, dot(up, normalize(way)));
        }
    }
}

// Solid surfaces in flat colours, for light.frag to lay the light over.
layout(location = 0) in vec3 position;
layout(location = 1) in vec2 uv;
layout(location = 2) in vec4 normal;
layout(location = 3) in vec4 color;

uniform mat4 toClip;
uniform vec3 sunFromHere;
uniform vec4 tint;

out vec4 surface;   // its colour, and how much it faces the sun: 2 and more for what gives light itself

#ifdef RICH
uniform mat4 place;
uniform vec3 eye;

// Lamps: place with range, and colour.
uniform int lamps;
uniform vec4 lampAt[8], lampColor[8];

out vec2 surfaceUv;
out vec4 lampLight;   // and how much the surface faces the eye
#endif

void main()
{
    vec4 at = vec4(swayed(position), 1);
    gl_Position = at * toClip;
    // Lanterns and lit windows are known by the width of their outline.
    surface = vec4(color.rgb * tint.rgb, abs(color.a - 0.25) < 0.01 ? 2.0 : dot(normal.xyz, sunFromHere));
#ifdef RICH
    surfaceUv = uv;
    vec3 inWorld = (at * place).xyz, up = normalize(normal.xyz * mat3(place));
    lampLight = vec4(0, 0, 0, dot(up, normalize(eye - inWorld)));
    for (int i = 0; i < lamps; i++)
    {
        vec3 way = lampAt[i].xyz - inWorld;
        float reach = max(0.0, 1.0 - length(way) / lampAt[i].w);
        lampLight.rgb += lampColor[i].rgb * reach * reach * max(0.25, dot(up, normalize(way)));
    }
#endif
}

// Draws outlines: each mesh once more, pushed outwards and seen from behind, so that only its rim shows.
layout(location = 0) in vec3 position;
layout(location = 3) in vec4 color;
layout(location = 4) in vec4 outward;

uniform mat4 toClip;
uniform vec2 pixel;      // the size of a pixel in clip space
uniform float width;     // in pixels at a distance of one metre
uniform float strength;  // less than 1 at distances where outlines fade

uniform vec4 ink, tint;

#ifdef TEXTURED
layout(location = 1) in vec2 uv;
uniform sampler2D picture;
#endif

out vec3 line;

void main()
{
    vec4 at = vec4(swayed(position), 1) * toClip;
    vec2 away = (vec4(outward.xyz, 0) * toClip).xy / pixel;
    float len = length(away);
    away = len > 0.0001 ? away / len : vec2(0);
    float wide = width / at.w * color.a;
    vec3 surface = color.rgb * tint.rgb;
#ifdef TEXTURED
    surface *= pick(picture, uv).rgb;
#endif
    // A line thinner than a pixel would break up into dots. Instead it keeps a minimum width and takes on the colour of its surface.
    line = mix(surface * mix(0.9, 0.6, strength), ink.rgb, clamp(0.75 * wide / 1.6, 0.3, 1.0) * strength);
    // Varies the width like the pressure of a brush, but never so much that the line seems to end.
    wide *= 0.75 + 0.45 * sin(position.y * 9.0 + position.x * 5.0) * sin(position.z * 7.0 + position.y * 3.0);
    // Limits the width near the camera to a share of the screen's height, whatever its resolution.
    wide = color.a < 0.02 ? 0.0 : clamp(wide, 1.6, max(1.6, 0.0155 / pixel.y));
    at.xy += away * pixel * wide * at.w;
    at.z += max(0.0006 * at.w, 0.003);
    gl_Position = at;
}

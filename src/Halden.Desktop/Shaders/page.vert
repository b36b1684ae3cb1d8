// Draws the flat shapes of the GUIs. Positions are in pixels from the upper left.
layout(location = 0) in vec2 position;
layout(location = 1) in vec2 uv;
layout(location = 2) in vec4 color;
layout(location = 3) in vec4 ink;
layout(location = 4) in vec4 box;

uniform vec2 page;

out vec2 where, inside;
out vec4 fill, border;
flat out vec4 shape;

void main()
{
    where = position;
    inside = uv;
    fill = color;
    border = ink;
    shape = box;
    gl_Position = vec4(position / page * vec2(2, -2) + vec2(-1, 1), 0, 1);
}

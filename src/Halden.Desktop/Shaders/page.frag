in vec2 where, inside;
in vec4 fill, border;
flat in vec4 shape;

uniform sampler2D picture;
#ifdef TREATED
uniform sampler2D mask, cut;   // cut: a mask that covers the texture itself
uniform vec4 maskArea;   // left, top, 1 / width, 1 / height; a width of 0 for no mask
uniform float gray;
uniform int isCut, isOpaque;
#endif
out vec4 result;

#ifdef BRUSHED
// Returns the colour of a box whose border is drawn with a brush, and strays a little to both sides.
vec4 brushed()
{
    vec2 way = abs(inside) - shape.xy + shape.z;
    float off = length(max(way, 0.0)) + min(max(way.x, way.y), 0.0) - shape.z;
    vec2 seed = floor(shape.xy) * 0.37;
    float size = shape.w;
    // The brush goes around once, with varying pressure.
    float turn = atan(inside.y / shape.y, inside.x / shape.x);
    float press = 0.92 + 0.26 * sin(turn + seed.x) + 0.14 * sin(turn * 3.0 + seed.y);
    float outer = (noise(inside / (size * 5.0 + 3.0) + seed) - 0.5) * size * 0.45;
    float inner = -size * press + (noise(inside / (size * 3.0 + 2.0) + seed + 9.0) - 0.5) * size * 0.8;
    float covers = clamp(0.5 - off + outer, 0.0, 1.0);
    float inked = clamp(off - inner + 0.5, 0.0, 1.0);
    vec4 line = border;
    vec4 area = fill;
    float alpha = mix(area.a, line.a, inked);
    vec3 color = alpha > 0.0 ? mix(area.rgb * area.a, line.rgb * line.a, inked) / alpha : vec3(0);
    return vec4(color, alpha * covers);
}
#endif

void main()
{
    result = pick(picture, inside) * fill;
#ifdef BRUSHED
    if (shape.x > 0.0)
        result = brushed();
#endif
#ifdef TREATED
    if (isOpaque == 1)
        result.a = fill.a;
    if (isCut == 1 && shape.x <= 0.0)
        result.a *= texture(cut, inside).a;
    if (maskArea.z > 0.0)
    {
        vec2 at = (where - maskArea.xy) * maskArea.zw;
        result.a *= all(greaterThanEqual(at, vec2(0))) && all(lessThanEqual(at, vec2(1))) ? texture(mask, at).a : 0.0;
    }
    if (gray > 0.0)
        result.rgb = mix(result.rgb, vec3(dot(result.rgb, vec3(0.3, 0.59, 0.11))), gray);
#endif
}

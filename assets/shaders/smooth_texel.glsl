// Bilinear filtering by hand for a picture on the atlas, so that neither a neighbour nor the colour of a clear texel bleeds in.

vec4 premultipliedTexel(sampler2D sheet, ivec2 texel)
{
    vec4 color = texelFetch(sheet, texel, 0);
    return vec4(color.rgb * color.a, color.a);
}

// The point is in texels; only those from first to last are read. The result has straight alpha.
vec4 smoothTexel(sampler2D sheet, vec2 point, ivec2 first, ivec2 last)
{
    ivec2 below = ivec2(floor(point - 0.5));
    ivec2 low = clamp(below, first, last), high = clamp(below + 1, first, last);
    vec2 share = fract(point - 0.5);
    vec4 color = mix(
        mix(premultipliedTexel(sheet, low), premultipliedTexel(sheet, ivec2(high.x, low.y)), share.x),
        mix(premultipliedTexel(sheet, ivec2(low.x, high.y)), premultipliedTexel(sheet, high), share.x), share.y);
    return vec4(color.rgb / max(color.a, 1e-5), color.a);
}

// Images and glyphs of the canvases in one program, so that they share a draw. Colours are display values.

#include "canvas_quad.glsl"

#ifdef FRAGMENT
#include "glyph.glsl"
#include "smooth_texel.glsl"

void main()
{
    vec4 color;
    if (vSource < 0.0)
        color = shadeGlyph(int(vSource), vTexel, vColor, vData);
    else if (vSource > 0.5)
        color = smoothTexel(_MainTex, picturePoint(), ivec2(vData.xy), ivec2(vData.zw)) * vColor;
    else
        color = pictureTexel() * vColor;

    color = clamp(color, 0.0, 1.0);
    oColor = vec4(color.rgb * color.a, color.a);
}
#endif

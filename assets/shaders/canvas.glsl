// Images and glyphs of the canvases in one program, so that they share a draw. Colours are display values.

#include "canvas_quad.glsl"

#ifdef FRAGMENT
#include "glyph.glsl"
#include "smooth_texel.glsl"

vec4 sharpPicture()
{
    return pictureTexel() * vColor;
}

vec4 smoothPicture()
{
    return smoothTexel(_MainTex, picturePoint(), ivec2(vData.xy), ivec2(vData.zw)) * vColor;
}

void main()
{
#if defined(PASS_Sharp)
    vec4 color = sharpPicture();
#elif defined(PASS_Smooth)
    vec4 color = smoothPicture();
#else
    vec4 color = vSource < 0.0 ? shadeGlyph(int(vSource), vTexel, vColor, vData) : vSource > 0.5 ? smoothPicture() : sharpPicture();
#endif
    color = clamp(color, 0.0, 1.0);
    oColor = vec4(color.rgb * color.a, color.a);
}
#endif

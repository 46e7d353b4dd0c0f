// A canvas picture whose texture is premultiplied already, for materials that choose their own blend factors.

#include "canvas_quad.glsl"

#ifdef FRAGMENT
void main()
{
    oColor = pictureTexel() * vec4(vColor.rgb * vColor.a, vColor.a);
}
#endif

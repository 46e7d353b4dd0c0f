#include "pass.glsl"

#ifdef FRAGMENT
uniform vec4 _ScaleAndOffset;

void main()
{
    oColor = texture(_MainTex, vUv * _ScaleAndOffset.xy + _ScaleAndOffset.zw);
}
#endif

// The vertex stage of a pass that covers its whole target: include this and write the fragment stage.

uniform sampler2D _MainTex;     // the source

noperspective VARYING vec2 vUv; // 0..1 from the lower left

#ifdef VERTEX
void main()
{
    vUv = vec2(gl_VertexID & 1, gl_VertexID >> 1);
    gl_Position = vec4(2.0 * vUv - 1.0, 0.0, 1.0);
}
#else
out vec4 oColor;
#endif

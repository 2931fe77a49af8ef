// The outline of a part: the inner side of a shape slightly larger than it.
flat in int record;
flat in float handedness;

uniform samplerBuffer parts;

out vec4 shown;

void main()
{
    if (gl_FrontFacing == (handedness > 0.0)) discard;
    shown = vec4(texelFetch(parts, record + 5).rgb, 1.0);
}

// What is seen of a covered part through those before it: a veil in its colour, denser along its outline.
flat in int record;
flat in float handedness;
in vec3 seenAt;
in vec3 seenNormal;

uniform samplerBuffer parts;

out vec4 shown;

void main()
{
    vec4 finish = texelFetch(parts, record + 4);
    bool twoSided = mod(floor(finish.z * 0.5), 2.0) > 0.5;
    if (!twoSided && gl_FrontFacing != (handedness > 0.0)) discard;
    float facing = abs(dot(normalize(seenNormal), normalize(seenAt)));
    vec3 colour = pow(texelFetch(parts, record + 3).rgb, vec3(1.0 / 2.2));
    shown = vec4(mix(colour, vec3(1.0), 0.25), mix(0.85, 0.42, smoothstep(0.0, 0.7, facing)));
}

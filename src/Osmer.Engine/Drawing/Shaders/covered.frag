// What is seen of a covered part through those before it: a veil in its colour, denser along its outline.
flat in int record;
flat in float handedness;
in vec3 seenAt;
in vec3 seenNormal;

uniform samplerBuffer parts;
// How strong the veil is at all.
uniform float strength;

out vec4 shown;

void main()
{
    vec4 finish = texelFetch(parts, record + 4);
    bool twoSided = mod(floor(finish.z * 0.5), 2.0) > 0.5;
    if (!twoSided && gl_FrontFacing != (handedness > 0.0)) discard;
    float facing = abs(dot(normalize(seenNormal), normalize(seenAt)));
    // Brighter than the part itself, or it would be lost on flesh.
    vec3 colour = texelFetch(parts, record + 3).rgb;
    colour = mix(pow(colour / max(max(colour.r, colour.g), max(colour.b, 0.01)), vec3(1.0 / 2.2)), vec3(1.0), 0.1);
    shown = vec4(colour, strength * mix(0.9, 0.45, smoothstep(0.0, 0.7, facing)));
}

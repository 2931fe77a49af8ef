// A picture over another one, more or less clear.
in vec2 place;

uniform sampler2D picture;
uniform float share;

out vec4 shown;

void main()
{
    shown = vec4(texture(picture, vec2(place.x, 1.0 - place.y)).rgb, 1.0) * share;
}

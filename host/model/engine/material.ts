/** How a model looks: flat colours in a soft light, with fine lines along the edges. */
import { GLSL3, ShaderMaterial } from "three";

/** A line is never drawn thinner than this, in pixels. */
const thinnestLine = 1.3;

const vertexShader = /* glsl */ `
in vec4 across;
in vec4 paint;
uniform float pixelSize;
uniform bool isParallel;
out vec3 corner;
out vec3 tint;
flat out int edges;

void main() {
  vec3 place = position;
  float half_ = across.w * 2.0;
  vec4 seen = modelViewMatrix * vec4(place, 1.0);
  float light = 1.0;
  if (half_ > 0.0) {
    float wanted = pixelSize * (isParallel ? 1.0 : -seen.z) * ${(thinnestLine / 2).toFixed(2)};
    place += across.xyz * 3.0 * max(0.0, wanted - half_);
    seen = modelViewMatrix * vec4(place, 1.0);
  } else {
    vec3 n = normalize(across.xyz);
    light = 0.84 + 0.16 * n.z + dot(n.xy, vec2(-0.08, -0.03));
  }
  tint = paint.rgb * light;
  edges = int(paint.a * 255.0 + 0.5);
  int k = gl_VertexID % 3;
  corner = vec3(k == 0, k == 1, k == 2);
  gl_Position = projectionMatrix * seen;
}`;

const fragmentShader = /* glsl */ `
in vec3 corner;
in vec3 tint;
flat in int edges;
uniform float opacity;
uniform bool hasEdges;
out vec4 color;

void main() {
  vec3 shade = tint;
  if (hasEdges && edges > 0) {
    // The size of a pixel against the triangle: what is small on the screen has no lines, or it would be nothing but lines.
    vec3 pixel = fwidth(corner);
    vec3 line = (1.0 - smoothstep(vec3(0.3), vec3(1.3), corner / pixel)) * (1.0 - smoothstep(0.08, 0.3, pixel));
    line *= vec3(edges & 1, (edges >> 1) & 1, (edges >> 2) & 1);
    shade *= 1.0 - 0.42 * max(line.x, max(line.y, line.z));
  }
  color = vec4(shade, opacity);
}`;

/** One for each part of the scene that can be transparent by itself; they share one program. */
export const createMaterial = (): ShaderMaterial =>
  new ShaderMaterial({
    glslVersion: GLSL3,
    vertexShader,
    fragmentShader,
    uniforms: {
      hasEdges: { value: true },
      opacity: { value: 1 },
      pixelSize: { value: 0 },
      isParallel: { value: false },
    },
  });

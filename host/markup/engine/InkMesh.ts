/**
 * Elements as the graphics card draws them: all in one go, each part as a few triangles. Lines keep their width on the screen. Each
 * part has a depth of its own, so that later ones lie above, and one that crosses itself isn't darker there.
 */
import {
  DataTexture,
  FloatType,
  GLSL3,
  InstancedBufferGeometry,
  LessDepth,
  Mesh,
  RGBAFormat,
  ShaderMaterial,
  ShapeUtils,
  type Texture,
  Vector2,
} from "three";
import type { Camera } from "../../model/engine/Camera.ts";
import type { FlatPoint, MarkupElement, Plane } from "../description.ts";
import { type Area, type Ink, inksOf, type Line, type Stamp } from "../inks.ts";
import { Atlas } from "./Atlas.ts";

/** What a part's numbers mean: three points, each with a fourth number, and four more. */
const stride = 16;
const layerAt = 7;
const kinds = { area: -1, stamp: -2, colored: -3, dot: -4 };

/** A part's triangles lie around its first corner like a fan. */
const corners = 10;
/**
 * So many parts are drawn as copies of one shape, and read their numbers from a texture. A copy for each part would take the card
 * several times as long where it draws by software.
 */
const batch = 256;
/** In texels, of four numbers each. Every card takes as many. */
const rowLength = 2048;

const vertexShader = /* glsl */ `
uniform highp sampler2D parts;
uniform vec2 size;
uniform vec2 atlas;
uniform float pixelSize;
uniform bool isParallel;
out vec4 paint;
out vec2 place;
flat out vec3 dashes;
/** Half a line's width in pixels, or what kind of part it is. */
flat out float kind;
flat out float depth;

/** Lines that begin behind the camera are cut this far before it. */
const float nearest = -0.05;

vec3 unpack(float color) {
  return vec3(mod(color, 256.0), mod(floor(color / 256.0), 256.0), floor(color / 65536.0)) / 255.0;
}
vec2 pair(float packed_) {
  return vec2(mod(packed_, 4096.0), floor(packed_ / 4096.0));
}

vec4 numbers(int four) {
  int at = (gl_InstanceID * ${batch} + gl_VertexID / ${corners}) * ${stride / 4} + four;
  return texelFetch(parts, ivec2(at % ${rowLength}, at / ${rowLength}), 0);
}

void main() {
  vec4 first = numbers(0);
  vec4 second = numbers(1);
  vec4 third = numbers(2);
  vec4 more = numbers(3);
  // A line's piece has round ends, five corners each. Taken together, the same corners are a rectangle or a triangle.
  int corner = gl_VertexID % ${corners};
  bool isEnd = corner > 4;
  float angle = float(isEnd ? corner - 7 : corner + 2) * ${Math.PI / 4};
  vec2 bead = vec2(cos(angle), sin(angle));
  vec2 square = vec2(isEnd, corner < 2 || corner > 7);
  kind = first.w;
  // The depth of what was cleared is 1.
  depth = 1.0 - (second.w + 1.0) * ${(2 ** -20).toExponential()};
  paint = vec4(unpack(more.x), third.w);
  place = vec2(0.0);
  dashes = vec3(0.0);
  vec4 seen;
  if (kind == ${kinds.area}.0) {
    vec3 point = isEnd ? third.xyz : square.y > 0.5 ? first.xyz : second.xyz;
    seen = projectionMatrix * viewMatrix * vec4(point, 1.0);
  } else if (kind == ${kinds.dot}.0) {
    seen = projectionMatrix * viewMatrix * vec4(first.xyz, 1.0);
    place = (square * 2.0 - 1.0) * (more.y + 1.0);
    seen.xy += place * 2.0 / size * seen.w;
    dashes.x = more.y;
  } else if (kind < 0.0) {
    seen = projectionMatrix * viewMatrix * vec4(first.xyz + second.xyz * square.x + third.xyz * square.y, 1.0);
    place = (pair(more.y) + pair(more.z) * vec2(square.x, 1.0 - square.y)) / atlas;
  } else {
    vec3 a = (viewMatrix * vec4(first.xyz, 1.0)).xyz;
    vec3 b = (viewMatrix * vec4(second.xyz, 1.0)).xyz;
    vec2 along = more.yz;
    if (!isParallel) {
      if (a.z > nearest && b.z > nearest) {
        gl_Position = vec4(2.0, 2.0, 2.0, 1.0);
        return;
      }
      float cut = (nearest - a.z) / (b.z - a.z);
      if (a.z > nearest) {
        a = mix(a, b, cut);
        along.x = mix(along.x, along.y, cut);
      } else if (b.z > nearest) {
        b = mix(a, b, cut);
        along.y = mix(along.x, along.y, cut);
      }
    }
    vec4 from = projectionMatrix * vec4(a, 1.0);
    vec4 to = projectionMatrix * vec4(b, 1.0);
    vec2 way = (to.xy / to.w - from.xy / from.w) * size;
    vec2 ahead = dot(way, way) > 1e-8 ? normalize(way) : vec2(1.0, 0.0);
    seen = isEnd ? to : from;
    seen.xy += (ahead * bead.x + vec2(-ahead.y, ahead.x) * bead.y) * kind * 2.0 / size * seen.w;
    dashes = third.xyz;
    if (dashes.x > 0.0) {
      // Dashes grow and shrink by whole steps, so that they don't run along the line while the picture is zoomed.
      float pixel = pixelSize * (isParallel ? 1.0 : -(a.z + b.z) / 2.0);
      float unit = more.w * exp2(floor(log2(pixel / more.w) + 0.5)) * kind;
      place = vec2((isEnd ? along.y : along.x) / unit + bead.x, bead.y);
    }
  }
  // Nothing is too near or too far.
  gl_Position = vec4(seen.xy, 0.0, seen.w);
}`;

const fragmentShader = /* glsl */ `
in vec4 paint;
in vec2 place;
flat in vec3 dashes;
flat in float kind;
flat in float depth;
uniform sampler2D letters;
out vec4 color;

void main() {
  // Exactly: what was worked out from the corners would differ a little from one piece of a line to the next.
  gl_FragDepth = depth;
  color = paint;
  if (kind == ${kinds.dot}.0) {
    color.a *= clamp(dashes.x - length(place) + 0.5, 0.0, 1.0);
  } else if (kind < ${kinds.area}.0) {
    vec4 texel = texture(letters, place);
    if (kind == ${kinds.colored}.0) color = vec4(texel.rgb / max(texel.a, 0.01), color.a * texel.a);
    else color.a *= texel.r;
  } else if (dashes.x > 0.0) {
    vec3 lengths = floor(dashes / 64.0);
    vec3 gaps = dashes - lengths * 64.0;
    float period = dot(lengths + gaps, vec3(1.0));
    float at = mod(place.x, period);
    float away = 1e3;
    float begin = 0.0;
    for (int i = 0; i < 4; i++) {
      int k = i % 3;
      if (lengths[k] + gaps[k] > 0.0) away = min(away, max(max(begin - at, at - begin - lengths[k]), 0.0));
      begin += lengths[k] + gaps[k];
    }
    color.a *= clamp((1.0 - length(vec2(away, place.y))) * kind + 0.5, 0.0, 1.0);
  }
  if (color.a < 0.02) discard;
}`;

function createShape(): InstancedBufferGeometry {
  const fans = Array.from({ length: batch }, (_, part) =>
    Array.from({ length: corners - 2 }, (_, i) => [0, i + 1, i + 2].map((corner) => part * corners + corner)),
  );
  return new InstancedBufferGeometry().setIndex(fans.flat(2));
}

const material = new ShaderMaterial({
  glslVersion: GLSL3,
  vertexShader,
  fragmentShader,
  transparent: true,
  depthFunc: LessDepth,
  uniforms: {
    parts: { value: null as DataTexture | null },
    size: { value: new Vector2() },
    atlas: { value: new Vector2() },
    pixelSize: { value: 0 },
    isParallel: { value: false },
    letters: { value: null as Texture | null },
  },
});

/** Before each frame. */
export function prepareInk({ width, height, pixelSize, isParallel }: Camera): void {
  const { uniforms } = material;
  uniforms.size.value.set(width, height);
  uniforms.pixelSize.value = pixelSize;
  uniforms.isParallel.value = isParallel;
}

/** Writes the parts of elements one after the other, for all meshes: thousands of them come at once when a redline opens. */
class Encoder {
  #numbers = new Float32Array(stride * 4096);
  #end = 0;
  #plane!: Plane;
  #ink!: Ink;
  #atlas!: Atlas;
  #layer = 0;

  begin(atlas: Atlas, layer: number): void {
    this.#end = 0;
    this.#atlas = atlas;
    this.#layer = layer;
  }
  get end(): number {
    return this.#end;
  }
  get layer(): number {
    return this.#layer;
  }
  get numbers(): Float32Array {
    return this.#numbers.subarray(0, this.#end);
  }

  encode(element: MarkupElement): void {
    this.#plane = element.plane;
    for (const ink of inksOf(element)) {
      this.#ink = ink;
      if (ink.kind === "line") this.#addLine(ink);
      else if (ink.kind === "area") this.#addArea(ink);
      else this.#addStamp(ink);
      this.#layer += 1;
    }
  }

  /** What was written before, on the next layers. */
  copy(numbers: Float32Array, { start, end, layer, layers }: Written): void {
    const at = this.#end;
    this.#reserve(end - start);
    this.#numbers.set(numbers.subarray(start, end), at);
    const higher = this.#layer - layer;
    if (higher !== 0) for (let i = at + layerAt; i < this.#end; i += stride) this.#numbers[i] += higher;
    this.#layer += layers;
  }

  addDot({ at, radius, color }: Dot): void {
    const first = this.#end;
    this.#reserve(stride);
    this.#numbers.set([...at, kinds.dot, 0, 0, 0, this.#layer++, 0, 0, 0, 1, color, radius, 0, 1], first);
  }

  #reserve(length: number): void {
    this.#end += length;
    if (this.#end <= this.#numbers.length) return;
    const larger = new Float32Array(Math.max(this.#numbers.length * 2, this.#end));
    larger.set(this.#numbers);
    this.#numbers = larger;
  }

  /** Begins a part. Its points come after it. */
  #add(kind: number, a: number, b: number): number {
    const at = this.#end;
    this.#reserve(stride);
    const numbers = this.#numbers;
    numbers[at + 3] = kind;
    numbers[at + layerAt] = this.#layer;
    numbers[at + 11] = this.#ink.opacity;
    numbers[at + 12] = this.#ink.color;
    numbers[at + 13] = a;
    numbers[at + 14] = b;
    numbers[at + 15] = this.#plane.pixelSize;
    return at;
  }

  /** A point, or with `from` 0 a vector. */
  #put(at: number, [x, y]: FlatPoint, from = 1): void {
    const { origin, right, up } = this.#plane;
    for (let axis = 0; axis < 3; axis++)
      this.#numbers[at + axis] = origin[axis] * from + right[axis] * x + up[axis] * y;
  }

  /** Most of what is drawn are pieces of lines: each begins with the numbers of the one before it. */
  #addLine({ points, width, dashes }: Line): void {
    const [a = 0, b = 0, c = 0, d = 0, e = 0, f = 0] = dashes;
    const { origin, right, up } = this.#plane;
    const [originX, originY, originZ] = origin;
    const [rightX, rightY, rightZ] = right;
    const [upX, upY, upZ] = up;
    // A line of one point is a dot.
    const count = Math.max(points.length - 1, Math.min(points.length, 1));
    const first = this.#end;
    this.#reserve(count * stride);
    const numbers = this.#numbers;
    const { color, opacity } = this.#ink;
    let along = 0;
    let [x, y] = points[0] ?? [0, 0];
    for (let i = 0; i < count; i++) {
      const at = first + i * stride;
      numbers[at] = originX + rightX * x + upX * y;
      numbers[at + 1] = originY + rightY * x + upY * y;
      numbers[at + 2] = originZ + rightZ * x + upZ * y;
      numbers[at + 3] = width / 2;
      numbers[at + 13] = along;
      const next = points[i + 1] ?? points[i];
      along += Math.sqrt((next[0] - x) ** 2 + (next[1] - y) ** 2);
      x = next[0];
      y = next[1];
      numbers[at + 4] = originX + rightX * x + upX * y;
      numbers[at + 5] = originY + rightY * x + upY * y;
      numbers[at + 6] = originZ + rightZ * x + upZ * y;
      numbers[at + 7] = this.#layer;
      numbers[at + 8] = a * 64 + b;
      numbers[at + 9] = c * 64 + d;
      numbers[at + 10] = e * 64 + f;
      numbers[at + 11] = opacity;
      numbers[at + 12] = color;
      numbers[at + 14] = along;
      numbers[at + 15] = this.#plane.pixelSize;
    }
  }

  #addArea({ outline }: Area): void {
    const corners = outline.map(([x, y]) => new Vector2(x, y));
    for (const triangle of ShapeUtils.triangulateShape(corners, [])) {
      const at = this.#add(kinds.area, 0, 0);
      for (const [i, corner] of triangle.entries()) this.#put(at + i * 4, outline[corner]);
    }
  }

  #addStamp({ kind, content, corner, side, up }: Stamp): void {
    const spot = kind === "text" ? this.#atlas.text(content) : this.#atlas.symbol(content);
    const at = this.#add(
      spot.isColored ? kinds.colored : kinds.stamp,
      spot.x + spot.y * 4096,
      spot.width + spot.height * 4096,
    );
    this.#put(at, corner);
    this.#put(at + 4, side, 0);
    this.#put(at + 8, up, 0);
  }
}

const encoder = new Encoder();

/** Where an element's parts are among the numbers of its mesh. */
interface Written {
  start: number;
  end: number;
  layer: number;
  layers: number;
}

/** A dot of the same size on the screen, whatever the distance. */
export interface Dot {
  at: readonly [number, number, number];
  /** In pixels. */
  radius: number;
  /** Packed. */
  color: number;
}

export class InkMesh {
  readonly mesh: Mesh;
  readonly #geometry = createShape();
  #numbers = new Float32Array();
  #texture: DataTexture | null = null;
  #written = new Map<MarkupElement, Written>();
  /** Of its own, so that each letter that somebody types moves few others. */
  readonly #atlas = new Atlas();

  constructor() {
    this.mesh = new Mesh(this.#geometry, material);
    this.mesh.frustumCulled = false;
    this.mesh.matrixAutoUpdate = false;
    this.mesh.visible = false;
    this.mesh.onBeforeRender = () => {
      const { parts, letters, atlas } = material.uniforms;
      parts.value = this.#texture;
      letters.value = this.#atlas.texture;
      atlas.value.set(this.#atlas.width, this.#atlas.height);
      material.uniformsNeedUpdate = true;
    };
  }

  /** The first is the lowest. Dots lie above all. */
  set(elements: readonly MarkupElement[], dots: readonly Dot[] = [], firstLayer = 0): void {
    const atlas = this.#atlas;
    // Texts that are typed leave much behind, letter by letter.
    if (!elements.some((element) => this.#written.has(element))) atlas.release();
    for (let round = 0; round < 5; round++) {
      const { generation } = atlas;
      encoder.begin(atlas, firstLayer);
      this.#written = new Map(elements.map((element) => [element, this.#write(element)]));
      if (atlas.generation === generation) break;
      // Letters that found no room have moved all the others: then everything is written anew.
      this.#written.clear();
      if (round > 0) atlas.coarsen();
    }
    for (const dot of dots) encoder.addDot(dot);
    const { numbers } = encoder;
    const batches = Math.ceil(numbers.length / stride / batch);
    const room = this.#roomFor(batches * batch * stride);
    room.set(numbers);
    // What is left of the last batch has no width: nothing is seen of it.
    room.fill(0, numbers.length, batches * batch * stride);
    this.#geometry.instanceCount = batches;
    this.mesh.visible = numbers.length > 0;
  }

  /** Elements never change: what was made of one serves as long as it is there. */
  #write(element: MarkupElement): Written {
    const before = this.#written.get(element);
    const { end: start, layer } = encoder;
    if (before) encoder.copy(this.#numbers, before);
    else encoder.encode(element);
    return { start, end: encoder.end, layer, layers: encoder.layer - layer };
  }

  #roomFor(length: number): Float32Array {
    if (!this.#texture || this.#numbers.length < length) {
      // More room than is needed now: a stroke grows with each move.
      const rows = Math.ceil((length * 1.5) / 4 / rowLength) || 1;
      this.#texture?.dispose();
      this.#numbers = new Float32Array(rows * rowLength * 4);
      this.#texture = new DataTexture(this.#numbers, rowLength, rows, RGBAFormat, FloatType);
    }
    this.#texture.needsUpdate = true;
    return this.#numbers;
  }

  dispose(): void {
    this.#geometry.dispose();
    this.#texture?.dispose();
    this.#atlas.texture?.dispose();
  }
}

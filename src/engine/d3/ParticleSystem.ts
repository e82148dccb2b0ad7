/*
 * Simulates particles on the CPU and writes them as camera-facing quads into one preallocated
 * mesh. Parsing builds the mesh, each update moves the living particles and then emits those that
 * are due, and the step before rendering turns them into vertices for the given camera. Particles
 * live in the sprite's space, or in world space with the `world` option, in which case drawing
 * converts them back. The vectors at module level are scratch values shared by all systems, so
 * face must run directly before the draw calls that read them.
 */
import { BufferAttribute, BufferGeometry, DynamicDrawUsage, Quaternion, Vector3 } from 'three';
import type { Camera3D } from './Camera3D';
import { Component3D } from './Component3D';
import type { ParticlesFile, Quad, Span } from './format/types';
import { Mesh3D } from './Mesh3D';
import type { Material3D } from './materials/Material3D';
import { toRadians } from './math';
import { Renderer } from './Renderer';

/** The settings from an effect file, with the material resolved. */
export type ParticleOptions = Omit<ParticlesFile, 'material'> & { readonly material: Material3D };

interface Particle {
  age: number;
  readonly life: number;
  readonly size: number;
  /**
   * In radians, and `spin` in radians per second. The options give both in degrees.
   */
  turn: number;
  readonly spin: number;
  readonly place: Vector3;
  readonly speed: Vector3;
}

/**
 * A plain number is used as it is. A pair gives a random value between its two numbers: [2, 6]
 * with a random 0.25 gives 3.
 */
const pick = (span: Span): number => (typeof span === 'number' ? span : span[0] + Math.random() * (span[1] - span[0]));

/** Interpolates evenly spaced values at a fraction from 0 to 1. */
function along(steps: readonly number[], share: number): number {
  // For [0, 1, 0] at 0.75, `at` is 1.5, so the result lies halfway between the second and third
  // values: 0.5. The limits keep a share of 1 on the last value and make a list with one value
  // constant.
  const at = share * (steps.length - 1);
  const from = Math.min(Math.floor(at), steps.length - 1);
  const to = Math.min(from + 1, steps.length - 1);
  return steps[from]! + (steps[to]! - steps[from]!) * (at - from);
}

const corners = [
  [-0.5, -0.5],
  [0.5, -0.5],
  [0.5, 0.5],
  [-0.5, 0.5],
] as const;

const white: readonly Quad[] = [[1, 1, 1, 1]];
const [right, up, flight, origin, scale] = [0, 0, 0, 0, 0].map(() => new Vector3()) as [
  Vector3,
  Vector3,
  Vector3,
  Vector3,
  Vector3,
];
const rotation = new Quaternion();

/** Emits small pictures that face the camera. */
export class ParticleSystem extends Component3D {
  /** If false, emits for one cycle and then lets the remaining particles expire. */
  looping = true;
  playOnWake = true;
  private options: ParticleOptions | null = null;
  private renderer: Renderer | null = null;
  private particles: Particle[] = [];
  /**
   * One list of steps each for red, green, blue and alpha, so that along can interpolate them
   * separately.
   */
  private channels: readonly (readonly number[])[] = [];
  /**
   * Seconds into the current cycle. It is negative during the delay: a delay of 2 starts it at -2.
   */
  private clock = 0;
  /**
   * Particles that are due, including the fraction carried over from earlier frames.
   */
  private owed = 0;
  private emitting = false;

  override onParse(data: object): void {
    const options = data as ParticleOptions;
    this.options = options;
    // Particle colours are passed as vertex colours.
    if ('_Use_VertexColor' in options.material) Reflect.set(options.material, '_Use_VertexColor', true);
    this.looping = options.looping ?? true;
    this.channels = [0, 1, 2, 3].map((part) => (options.colors ?? white).map((color) => color[part]!));
    this.renderer = new Renderer(new Mesh3D(quads(options.max ?? 64)), options.material);
    // Mesh3D measured its bounds while all positions were still zero, so they say nothing about
    // where the particles will be.
    this.renderer.object.frustumCulled = false;
    this.owner.renderer = this.renderer;
  }

  get isAlive(): boolean {
    return this.emitting || this.particles.length > 0;
  }

  get count(): number {
    return this.particles.length;
  }

  /** Restarts from the beginning. */
  play(): void {
    this.particles = [];
    this.clock = -(this.options?.delay ?? 0);
    this.owed = this.options?.burst ?? 0;
    this.emitting = true;
  }

  /** Stops emitting new particles. */
  stop(): void {
    this.emitting = false;
  }

  override onEnable(): void {
    if (this.playOnWake) this.play();
  }

  override onUpdate(milliseconds: number): void {
    const { options } = this;
    if (!options) return;
    const seconds = milliseconds / 1000;
    // Runs before emitting, so that a new particle is first drawn at its starting place with age
    // 0.
    this.move(options, seconds);
    this.clock += seconds;
    if (!this.emitting || this.clock < 0) return;
    const { duration = 1, rate = 0, burst = 0, max = 64 } = options;
    // At a rate of 10 and 16 ms per frame, each frame adds 0.16, so without a burst the first
    // particle appears in the seventh frame.
    this.owed += rate * seconds;
    if (this.clock >= duration) {
      // Subtracting instead of resetting keeps the excess: with a duration of 1, a clock of 1.02
      // continues at 0.02.
      this.clock -= duration;
      this.emitting = this.looping;
      if (this.looping) this.owed += burst;
    }
    // A due particle is used up even when the system is full, so no backlog bursts out once there
    // is room again.
    for (; this.owed >= 1; this.owed--) if (this.particles.length < max) this.particles.push(this.emit(options));
  }

  override onPreRender(camera: Camera3D): void {
    const { options, renderer } = this;
    if (!options || !renderer) return;
    // An effect outlives most of its particle systems, and drawing nothing costs as much as drawing a few particles.
    renderer.object.visible = this.particles.length > 0;
    if (!renderer.object.visible) return;
    const { geometry } = renderer.mesh;
    const places = geometry.getAttribute('position') as BufferAttribute;
    const colors = geometry.getAttribute('color') as BufferAttribute;
    this.face(camera, options);
    this.particles.forEach((particle, index) => {
      this.draw(options, particle, index * 4, places, colors);
    });
    // Each quad has six indices, so 3 particles draw 18. Quads beyond that keep old vertices but
    // are not drawn.
    geometry.setDrawRange(0, this.particles.length * 6);
    places.needsUpdate = colors.needsUpdate = true;
  }

  override onDestroy(): void {
    this.renderer?.mesh.destroy();
  }

  private move({ gravity = 0, drag = 0 }: ParticleOptions, seconds: number): void {
    // Exponential decay makes drag independent of the frame rate: two steps of 0.05 s slow a
    // particle as much as one of 0.1 s.
    const kept = Math.exp(-drag * seconds);
    for (const particle of this.particles) {
      particle.age += seconds;
      particle.turn += particle.spin * seconds;
      particle.speed.multiplyScalar(kept);
      particle.speed.y -= gravity * seconds;
      particle.place.addScaledVector(particle.speed, seconds);
    }
    // A survivor's age is below its life, which keeps its share under 1 when it is drawn.
    this.particles = this.particles.filter(({ age, life }) => age < life);
  }

  private emit(options: ParticleOptions): Particle {
    const { life = 1, speed = 1, size = 0.3, turn = 0, spin = 0, world } = options;
    const [place, way] = start(options);
    way.multiplyScalar(pick(speed));
    // The start is converted once, so later movement of the sprite does not carry the particle
    // along. The direction is only rotated, so the sprite's scale does not change the speed.
    if (world) {
      const { worldMatrix } = this.owner.transform;
      place.applyMatrix4(worldMatrix);
      worldMatrix.decompose(origin, rotation, scale);
      way.applyQuaternion(rotation);
    }
    return {
      age: 0,
      life: pick(life),
      size: pick(size),
      turn: toRadians(pick(turn)),
      spin: toRadians(pick(spin)),
      place,
      speed: way,
    };
  }

  /** Computes the camera's axes in the sprite's space, and stores the sprite's transform for world-space particles. */
  private face(camera: Camera3D, { world }: ParticleOptions): void {
    const { worldMatrix } = this.owner.transform;
    worldMatrix.decompose(origin, rotation, scale);
    // From here on, `rotation` turns world directions into the sprite's space. draw relies on this
    // inverted value too.
    rotation.invert();
    right.setFromMatrixColumn(camera.transform.worldMatrix, 0).applyQuaternion(rotation);
    up.setFromMatrixColumn(camera.transform.worldMatrix, 1).applyQuaternion(rotation);
    // The sprite's scale applies to every vertex later. Dividing by it here cancels that for
    // world-space particles, while others grow with the sprite.
    if (world) right.divide(scale);
    if (world) up.divide(scale);
  }

  private draw(
    { sizes = [1], stretch = 0, world }: ParticleOptions,
    { age, life, size, turn, place, speed }: Particle,
    vertex: number,
    places: BufferAttribute,
    colors: BufferAttribute,
  ): void {
    const share = age / life;
    const edge = size * along(sizes, share);
    const angle = stretch ? Math.atan2(speed.dot(up), speed.dot(right)) : turn;
    // An edge of 0.2 with a stretch of 0.5 at speed 4 becomes 0.2 * (1 + 2) = 0.6 long. The width
    // stays 0.2.
    const long = stretch ? edge * (1 + stretch * speed.length()) : edge;
    const [cos, sin] = [Math.cos(angle), Math.sin(angle)];
    flight.copy(place);
    // Undoes translation, rotation and scale in the reverse of the order in which the world matrix
    // applies them.
    if (world) flight.sub(origin).applyQuaternion(rotation).divide(scale);
    const [red, green, blue, alpha] = this.channels.map((steps) => along(steps, share));
    corners.forEach(([x, y], corner) => {
      const [alongX, alongY] = [x * long * cos - y * edge * sin, x * long * sin + y * edge * cos];
      places.setXYZ(
        vertex + corner,
        flight.x + right.x * alongX + up.x * alongY,
        flight.y + right.y * alongX + up.y * alongY,
        flight.z + right.z * alongX + up.z * alongY,
      );
      colors.setXYZW(vertex + corner, red!, green!, blue!, alpha!);
    });
  }
}

/** Returns a new particle's position and direction. */
function start({ shape = 'cone', extent = 0.2, angle = 20 }: ParticleOptions): [Vector3, Vector3] {
  const round = Math.random() * Math.PI * 2;
  const [cos, sin] = [Math.cos(round), Math.sin(round)];
  const radius = typeof extent === 'number' ? extent : extent[0];
  if (shape === 'point') return [new Vector3(), new Vector3().randomDirection()];
  if (shape === 'sphere') {
    const way = new Vector3().randomDirection();
    // The cube root spreads the points evenly through the volume. Without it they would crowd
    // around the centre.
    return [way.clone().multiplyScalar(radius * Math.cbrt(Math.random())), way];
  }
  if (shape === 'ring') return [new Vector3(cos * radius, 0, sin * radius), new Vector3(cos, 0, sin)];
  if (shape === 'box') {
    // The extents are half sizes: 0.2 places particles from -0.2 to 0.2 on an axis.
    const [x, y, z] = typeof extent === 'number' ? [extent, extent, extent] : extent;
    const by = (half: number): number => (Math.random() * 2 - 1) * half;
    return [new Vector3(by(x), by(y), by(z)), new Vector3(0, 1, 0)];
  }
  const tilt = toRadians(angle) * Math.sqrt(Math.random());
  // The square root spreads the points evenly over the disc: a random 0.25 gives half the radius,
  // and that inner disc holds a quarter of the area.
  const from = radius * Math.sqrt(Math.random());
  const way = new Vector3(cos * Math.sin(tilt), Math.cos(tilt), sin * Math.sin(tilt));
  return [new Vector3(cos * from, 0, sin * from), way];
}

/** Creates a geometry with capacity for `count` particles. */
function quads(count: number): BufferGeometry {
  const geometry = new BufferGeometry();
  const changing = (size: number) =>
    new BufferAttribute(new Float32Array(count * 4 * size), size).setUsage(DynamicDrawUsage);
  geometry.setAttribute('position', changing(3));
  geometry.setAttribute('color', changing(4));
  const uv = Array.from({ length: count }, () => [0, 0, 1, 0, 1, 1, 0, 1]).flat();
  geometry.setAttribute('uv', new BufferAttribute(Float32Array.from(uv), 2));
  // Two triangles share the diagonal of each quad. The second quad owns vertices 4 to 7 and gets
  // 4, 5, 6, 4, 6, 7.
  const index = Array.from({ length: count }, (_, quad) =>
    [0, 1, 2, 0, 2, 3].map((corner) => quad * 4 + corner),
  ).flat();
  geometry.setIndex(index);
  return geometry;
}

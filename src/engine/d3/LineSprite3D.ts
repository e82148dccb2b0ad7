/*
 * Collects line segments as flat lists of coordinates and colours and draws them with a single
 * three object. Adding or clearing lines only edits the lists and asks the timer for a refresh,
 * which then builds a new geometry from them. The lists are therefore the source of truth, and the
 * geometry on screen can lag behind them.
 */
import { BufferGeometry, Float32BufferAttribute, LineSegments } from 'three';
import { timer } from '#engine';
import { unlit } from './materials/builtin';
import type { Color, Vector3 } from './math';
import { Sprite3D } from './Sprite3D';

/** Thin straight lines, as for wireframes. */
export class LineSprite3D extends Sprite3D {
  private readonly points: number[] = [];
  private readonly colors: number[] = [];
  private readonly lines = new LineSegments(new BufferGeometry(), unlit().passes[0]!);

  constructor(name = 'lines') {
    super(name);
    this.lines.frustumCulled = false;
    this.object.add(this.lines);
  }

  get lineCount(): number {
    // A line takes two points of three coordinates, so 12 numbers are 2 lines.
    return this.points.length / 6;
  }

  override get layer(): number {
    return super.layer;
  }
  override set layer(value: number) {
    super.layer = value;
    this.lines.layers.set(value);
  }

  addLine(from: Vector3, to: Vector3, colorFrom: Color, colorTo = colorFrom): void {
    this.points.push(...from.toArray(), ...to.toArray());
    this.colors.push(...colorFrom.toArray(), 1, ...colorTo.toArray(), 1);
    timer.callLater(this, this.refresh);
  }

  clear(): void {
    this.points.length = this.colors.length = 0;
    timer.callLater(this, this.refresh);
  }

  override destroy(): void {
    // Comes before the disposal, because a refresh after it would create another geometry.
    timer.clearAll(this);
    this.lines.geometry.dispose();
    super.destroy();
  }

  private refresh(): void {
    this.lines.geometry.dispose();
    const geometry = new BufferGeometry();
    geometry.setAttribute('position', new Float32BufferAttribute(this.points, 3));
    geometry.setAttribute('color', new Float32BufferAttribute(this.colors, 4));
    this.lines.geometry = geometry;
  }
}

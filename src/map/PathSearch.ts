import type { Point } from '#src/battle/rules/facing';
import { isWalkable, type WalkGrid } from './MapFile';

const STEP = 1;
const OBLIQUE = 1.4;
const MAX_CLOSED = 500;

const NEIGHBOURS = [-1, 0, 1].flatMap((dx) => [-1, 0, 1].map((dy) => ({ dx, dy }))).filter(({ dx, dy }) => dx || dy);

/** A cell on the path, with its cost from the start and its estimated cost to the goal. */
export class PathNode {
  f = 0;

  constructor(
    readonly x: number,
    readonly y: number,
    public parentPoint?: PathNode,
    public g = 0,
    public h = 0,
  ) {
    this.calcF();
  }

  calcF(): void {
    this.f = this.g + this.h;
  }
}

/** One of the two searches that grow towards each other. Ties go to the cell that was found first. */
export class PathSearch {
  readonly open = new Map<number, PathNode>();
  private openList: PathNode[] = [];
  /** May hold a cell twice because of a substitute. The search must still terminate. */
  private readonly closed: PathNode[] = [];
  private readonly closedCells = new Set<number>();

  constructor(
    private readonly grid: WalkGrid,
    root: Point,
    private readonly target: Point,
  ) {
    this.addOpen(new PathNode(root.x, root.y));
  }

  /** Expands the most promising cell. Returns false if this side cannot continue. */
  expandNext(): boolean {
    const node = this.takeBest() ?? this.findSubstitute();
    if (!node) return false;
    this.closed.push(node);
    this.closedCells.add(keyOf(node));
    if (this.closed.length > MAX_CLOSED) return false;
    for (const { dx, dy } of NEIGHBOURS) {
      if (this.canEnter(node, dx, dy)) this.reach(node, dx, dy);
    }
    return true;
  }

  /** Returns both sides' nodes for a cell that both searches have reached. */
  findMeeting(other: PathSearch): [own: PathNode, other: PathNode] | undefined {
    for (const node of this.openList) {
      const met = other.open.get(keyOf(node));
      if (met) return [node, met];
    }
    return undefined;
  }

  private addOpen(node: PathNode): void {
    this.open.set(keyOf(node), node);
    this.openList.push(node);
  }

  private takeBest(): PathNode | undefined {
    this.openList.sort((a, b) => a.f - b.f);
    const best = this.openList.shift();
    if (best) this.open.delete(keyOf(best));
    return best;
  }

  /** A diagonal step needs both adjacent cells free, so that no corner is cut. */
  private canEnter({ x, y }: PathNode, dx: number, dy: number): boolean {
    if (!isWalkable(this.grid, x + dx, y + dy) || this.closedCells.has(keyOf({ x: x + dx, y: y + dy }))) return false;
    return !dx || !dy || (isWalkable(this.grid, x, y + dy) && isWalkable(this.grid, x + dx, y));
  }

  private reach(from: PathNode, dx: number, dy: number): void {
    const cell = { x: from.x + dx, y: from.y + dy };
    const g = from.g + (dx && dy ? OBLIQUE : STEP);
    const known = this.open.get(keyOf(cell));
    if (!known) {
      this.addOpen(new PathNode(cell.x, cell.y, from, g, estimate(cell, this.target)));
    } else if (g < known.g) {
      known.parentPoint = from;
      known.g = g;
      known.calcF();
    }
  }

  /** Returns a cell behind the obstacle to continue from, when this side is shut in. */
  private findSubstitute(): PathNode | undefined {
    this.closed.sort((a, b) => a.h - b.h);
    // The root has no estimate and comes first. The cell after it is the closest to the target.
    const from = this.closed[1] ?? this.closed[0];
    if (!from) return undefined;

    const blocked = new Map<number, PathNode>();
    this.collectBlocked(from, blocked);
    const [first, ...others] = blocked.values();
    if (!first) return undefined;
    const { x, y } = others.reduce((best, node) => (node.h < best.h ? node : best), first);
    const dx = x - this.target.x;
    const dy = y - this.target.y;
    return Math.abs(dx) > Math.abs(dy)
      ? new PathNode(x + (dx > 0 ? -1 : 1), y)
      : new PathNode(x, y + (dy > 0 ? -1 : 1));
  }

  /** Follows the obstacle towards the target, depth first. It never turns back, so the depth is small. */
  private collectBlocked(from: Point, blocked: Map<number, PathNode>): void {
    for (const { dx, dy } of NEIGHBOURS) {
      const cell = { x: from.x + dx, y: from.y + dy };
      if (!isWithin(cell.x, from.x, this.target.x) || !isWithin(cell.y, from.y, this.target.y)) continue;
      if (isWalkable(this.grid, cell.x, cell.y) || blocked.has(keyOf(cell))) continue;
      // A blocked cell counts as far away as the one in front of it, which decides the way round the obstacle.
      blocked.set(keyOf(cell), new PathNode(cell.x, cell.y, undefined, 0, estimate(from, this.target)));
      this.collectBlocked(cell, blocked);
    }
  }
}

const keyOf = ({ x, y }: Point): number => x * 65536 + y;

const estimate = (from: Point, to: Point): number => (Math.abs(from.x - to.x) + Math.abs(from.y - to.y)) * STEP;

const isWithin = (value: number, a: number, b: number): boolean => value >= Math.min(a, b) && value <= Math.max(a, b);

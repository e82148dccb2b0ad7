/*
 * Builds the talent tree of one class and repaints it for the current hero. The constructor
 * creates the talent cells and a full grid of connector cells, and `draw` then only changes their
 * state, so one layout can serve different heroes of the class. A talent next to its prerequisite
 * gets a single segment from `reach`, while one farther away is routed through the grid by
 * `fillPaths`. Positions are columns and rows counted from 1, and the lookups by position link
 * talents to connector cells.
 */
import { DisplayNode, Image, NodeEvent, set } from '#engine';
import { CELL, NatureItem } from './NatureItem';
import { NatureLineItem } from './NatureLineItem';
import { type NatureNode, natureNode } from './NatureNode';
import { walk } from './walk';

/**
 * Connector cells exist only in these columns. A connector step outside them finds no cell and is
 * skipped.
 */
export const COLUMNS = 3;

/** Returns whether a talent and its prerequisite are in adjacent cells. */
const areNeighbours = ({ posX, posY, preX, preY }: NatureNode): boolean =>
  Math.abs(posX - preX) + Math.abs(posY - preY) === 1;

/** The tree of a class: its talents, their connectors, and highlights behind the most important talents. */
export class NatureTreeLayout {
  readonly layer = set(new DisplayNode(), { mouseThrough: true });
  readonly data = new Map<number, NatureNode>();
  readonly maxh: number;
  private readonly lines: NatureLineItem[] = [];
  private readonly items: NatureItem[] = [];

  constructor(classId: number, select: (node: NatureNode) => void) {
    for (const talent of m.st.getNatureByCareer(classId).values()) this.data.set(talent.talent_id, natureNode(talent));
    const nodes = [...this.data.values()];
    // The leading 0 covers a class without talents, for which `Math.max` would return -Infinity.
    this.maxh = Math.max(0, ...nodes.map(({ posY }) => posY));
    this.items = nodes.map((node) => {
      const item = new NatureItem();
      item.setPos(node.posX, node.posY);
      // This already reads the current hero's records, so `m.nature_m` must exist before a layout
      // is built.
      item.updateData(node);
      item.img.on(NodeEvent.CLICK, this, () => select(node));
      return item;
    });
    // Cells are also made where talents stand, because a connector starts in the talent's own
    // cell. Five rows give 15 cells.
    for (let column = 1; column <= COLUMNS; column++) {
      for (let row = 1; row <= this.maxh; row++) {
        const line = new NatureLineItem();
        line.setPos(column, row);
        line.updateData();
        this.lines.push(line);
      }
    }
    // `items` was mapped from `nodes`, so an index means the same talent in both. The empty array
    // makes `flatMap` drop talents without a highlight.
    const lights = nodes.flatMap((node, index) => this.lightBehind(node, this.items[index]!) ?? []);
    // Later children lie on top: highlights at the back, then connectors, then talents.
    for (const node of [...lights, ...this.lines, ...this.items]) this.layer.addChild(node);
  }

  get height(): number {
    // Five rows, for example, give 212 * 5 + 50 = 1110.
    return CELL.height * this.maxh + 50;
  }

  /** Draws the current hero's progress in the tree. */
  draw(): void {
    // Needed before each repaint, because showing a segment can light it but never dims it.
    // Segments lit for the previous hero would stay lit.
    for (const line of this.lines) line.hideAll();
    for (const node of this.data.values()) {
      const isLearnt = m.nature_m.getTalentTreeInfo(node.nature.talent_id) !== undefined;
      const item = this.findTreeByPos(node.posX, node.posY);
      item?.updateLv();
      if (item) item.img.gray = !isLearnt;
      // Columns count from 1, so 0 can only mean that there is no prerequisite.
      if (!node.preX) continue;
      if (areNeighbours(node)) this.reach(node, isLearnt);
      else this.fillPaths(node);
    }
  }

  findTreeByPos(column: number, row: number): NatureItem | undefined {
    return this.items.find(({ m_x, m_y }) => m_x === column && m_y === row);
  }
  findLineByPos(column: number, row: number): NatureLineItem | undefined {
    return this.lines.find(({ m_x, m_y }) => m_x === column && m_y === row);
  }
  findDataByPos(column: number, row: number): NatureNode | undefined {
    return [...this.data.values()].find(({ posX, posY }) => posX === column && posY === row);
  }

  /** Connects a talent to its prerequisite, routing around the other talents. */
  fillPaths({ posX, posY, preX, preY, nature }: NatureNode): void {
    const isLearnt = (talentId = 0): boolean => m.nature_m.getTalentTreeInfo(talentId) !== undefined;
    // A routed connector is lit only if both ends are learnt. The default of 0 above covers a
    // talent without `pre_pos`.
    const isLit = isLearnt(nature.talent_id) && isLearnt(nature.pre_pos);
    const isTaken = (x: number, y: number): boolean => this.findDataByPos(x, y) !== undefined;
    // Walks from the talent to its prerequisite. In each cell, `through` selects the straight or
    // bent middle piece and `to` the side towards the next cell. A step without `through` shows
    // only that side.
    for (const { x, y, to, through } of walk({ x: posX, y: posY }, { x: preX, y: preY }, isTaken)) {
      const line = this.findLineByPos(x, y);
      if (through === 'x') line?.showX(isLit);
      else if (through === 'y') line?.showY(isLit);
      else if (through) line?.ricle(through, isLit);
      line?.runto(to, isLit);
    }
  }

  /**
   * Draws in the talent's own cell, towards the prerequisite. For a talent in column 2 with its
   * prerequisite in column 1 of the same row, that is `l`. With equal columns, the rows decide
   * between `u` and `d`.
   */
  private reach({ posX, posY, preX, preY }: NatureNode, isLit: boolean): void {
    const sideways = preX < posX ? 'l' : 'r';
    const upright = preY < posY ? 'u' : 'd';
    this.findLineByPos(posX, posY)?.runto(preX === posX ? upright : sideways, isLit);
  }

  private lightBehind({ nature: { bg_path } }: NatureNode, item: NatureItem): Image | undefined {
    if (!bg_path) return undefined;
    const light = set(new Image(), { skin: `uiRes/Nature/${bg_path}`, anchorX: 0.5, anchorY: 0.5 });
    // The highlight belongs to the layer and not to the item, so that it can lie behind all the
    // talents. Its position is therefore the item's plus the picture's offset, and the item must
    // have been placed before.
    return light.pos(item.x + item.img.x, item.y + item.img.y);
  }
}

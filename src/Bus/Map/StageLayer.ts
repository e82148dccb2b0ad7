import { Box, type DisplayNode, Image, Label, NodeEvent, set } from '#engine';
import { footOf, lineSkinByStatus, point2Skin, StagePointState, type StageRow, stageState } from './stages';

const LINE_GRID = '0,9,0,7';
const TITLE_BELOW = 30;
const DEFAULT_FONT = 'Microsoft YaHei';

/** Offset from the current stage to the top left corner of its highlight. */
export const LIGHT_OFFSET = { x: 66.5, y: 83 };

/** The node with the current stage's name. */
export const STAGE_NAME = 'stageName';

/** A chapter's stages as points joined by lines. The main screen's minimap shows the same layer. */
export class StageLayer {
  readonly lines = new Box();
  readonly points = new Box();
  /** The highlight around the current stage. */
  readonly light = new Box();
  readonly marker = new Image();
  private readonly title = new Box();
  private readonly titleText = new Label();
  private readonly spare: Image[] = [];
  private rows: readonly StageRow[] = [];
  private currentId = 0;

  constructor(
    nodes: DisplayNode,
    private readonly onChest: (chestId: number, isOpened: boolean) => void,
  ) {
    const plate = set(new Image(), { skin: 'uiRes/battle/lab_map_01.png', anchorX: 0.5 });
    set(this.titleText, { fontSize: 20, color: '#FFFFFF', font: DEFAULT_FONT, anchorX: 0.5, y: 8 });
    this.title.addChildren(plate, this.titleText);
    this.title.name = STAGE_NAME;
    this.light.size(100, 100);
    this.marker.skin = 'uiRes/battle/img_checkpoint_battle.png';
    this.marker.mouseThrough = true;
    nodes.addChildren(this.lines, this.points, this.title, this.light, this.marker);
  }

  /** The x position of the right edge of the rightmost stage. */
  get rightEdge(): number {
    return Math.max(0, ...this.points.children.map(({ x, width }) => x + width / 2));
  }

  pointOf({ section }: StageRow): Image | undefined {
    return this.points.getChildAt(section - 1) as Image | undefined;
  }

  /** The line that leads to the stage. */
  lineTo({ section }: StageRow): Image | undefined {
    return this.lines.getChildAt(section - 2) as Image | undefined;
  }

  layoutChapter(rows: readonly StageRow[], currentId: number): void {
    this.clear();
    this.rows = rows;
    for (const row of rows) this.addPoint(row);
    this.updateProgress(currentId);
  }

  /** Draws the progress up to a stage. */
  updateProgress(currentId: number): void {
    this.currentId = currentId;
    for (const row of this.rows) this.drawStage(row);
  }

  /** Returns an unused image, reusing those of the previous layout. */
  image(): Image {
    return this.spare.pop() ?? set(new Image(), { sizeGrid: LINE_GRID });
  }

  clear(): void {
    for (const image of [...this.lines.children, ...this.points.children] as Image[]) this.release(image);
  }

  release(image: Image): void {
    image.removeSelf().offAll();
    set(image, { width: Number.NaN, height: Number.NaN, visible: true, mouseEnabled: false });
    image.scale(1);
    this.spare.push(image);
  }

  updateTiltle({ x, y }: DisplayNode, name: string): void {
    this.titleText.text = name;
    this.title.pos(x, y + TITLE_BELOW);
  }

  private addPoint(row: StageRow): void {
    const before = this.points.children.at(-1);
    if (!row.pos) ELog.e(`小地图位置配置为空,id:${row.id}`);
    const [x, y] = row.pos ?? [0, 0];
    const point = this.image();
    set(point, { rotation: 0, anchorX: 0.5, anchorY: footOf(row) });
    this.points.addChild(point).pos(x, y);
    const { id, stage_chest } = row;
    if (stage_chest) {
      const isOpened = () => stageState(id, this.currentId) === StagePointState.PASSED;
      point.on(NodeEvent.CLICK, this, () => this.onChest(stage_chest, isOpened()));
    }
    if (before) this.join(before, point);
  }

  private join(from: DisplayNode, to: DisplayNode): void {
    const [dx, dy] = [from.x - to.x, from.y - to.y];
    const line = this.image();
    set(line, { anchorX: 1, anchorY: 0.5, rotation: (Math.atan2(dy, dx) * 180) / Math.PI });
    line.skin = lineSkinByStatus(StagePointState.LOCKED);
    line.width = Math.hypot(dx, dy);
    this.lines.addChild(line).pos(from.x, from.y);
  }

  /** The marker stands in place of the current stage, unless that one has a chest. */
  private drawStage(row: StageRow): void {
    const state = stageState(row.id, this.currentId);
    const point = this.pointOf(row);
    if (!point) return;
    point.skin = point2Skin(row, state);
    const line = this.lineTo(row);
    if (line) line.skin = lineSkinByStatus(state);
    point.visible = state !== StagePointState.CURRENT || Boolean(row.stage_chest);
    if (row.id !== this.currentId) return;
    this.updateTiltle(point, row.name);
    this.light.pos(point.x - LIGHT_OFFSET.x, point.y - LIGHT_OFFSET.y);
  }
}

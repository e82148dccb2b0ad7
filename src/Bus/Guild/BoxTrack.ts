/*
 * Draws the score rewards as a zigzag row of framed icons and keeps which one is chosen. The
 * constructor builds one node per config row, mark updates the nodes from the server's score, and
 * choose moves the selection frame, scrolls to the node and fills in the two text lines. Places
 * count from 0 and index both the config rows and the nodes, so the two must stay in the same
 * order.
 */
import { Image, set } from '#engine';
import { GameUtil } from '#src/framework/game/GameUtil';
import type { Sc_10270004 } from '#src/proto';
import { EngineUtil } from '#src/ui/EngineUtil';
import type { GuildBoxViewUI } from '#src/ui/scenes/Guild/GuildBoxViewUI';
import { boxRewards } from './boxRewards';
import { highlight } from './htmlLine';

/**
 * Horizontal distance between neighbours: place 2 sits at 270 + 2 * 195 = 660.
 */
const STEP = 195;
/**
 * The width is enough for one reward and grows by STEP for each further one, so 4 rewards take
 * 1221.
 */
const START = { x: 270, width: 636 };
const SIDE = 96;
/** Y positions; the nodes alternate between low and high. */
const [LOW, HIGH] = [144, 57];
/**
 * Half of START.width.
 */
const HALF_PANEL = 318;

interface TrackNode {
  readonly frame: Image;
  readonly icon: Image;
  readonly light: Image;
  /** The line to the next node. */
  readonly connector: Image | undefined;
}

function picture(skin: string, place: object): Image {
  const image = new Image();
  return set(image, { skin, ...place });
}

/** A scrollable row of the rewards for the guild's box score. */
export class BoxTrack {
  private readonly nodes: readonly TrackNode[];
  private chosen: number | undefined;
  /** Tapping this reward's icon shows its details; tapping another reward only selects that one. */
  private tapped: number | undefined;

  constructor(private readonly ui: GuildBoxViewUI) {
    const { panelBox, img_select } = ui;
    const rows = boxRewards.rows();
    panelBox.width = START.width + STEP * Math.max(0, rows.length - 1);
    this.nodes = rows.map(({ award: [[item] = [0]] }, place) => this.build(place, item, place < rows.length - 1));
    // Added after the nodes, so that the selection frame lies above them.
    panelBox.addChild(img_select);
  }

  /** Id of the chosen reward. */
  get chosenReward(): number | undefined {
    // Reward ids start at 1 and places at 0.
    return this.chosen === undefined ? undefined : this.chosen + 1;
  }

  forget(): void {
    this.chosen = undefined;
  }

  /** Marks the rewards that can be claimed, and chooses the next one unless one is chosen. */
  mark(score: Sc_10270004): void {
    const reached = boxRewards.reached(score.treasure_integral);
    // With 3 rewards reached, places 0 to 2 light up unless claimed. Only the lines after places 0
    // and 1 lose their grey, since a line also needs the node at its far end to be reached.
    this.nodes.forEach(({ icon, light, connector }, place) => {
      const waits = place < reached && !boxRewards.isClaimed(score, place);
      icon.gray = !waits;
      light.visible = waits;
      if (connector) connector.gray = place + 1 >= reached;
    });
    if (this.chosen !== undefined) return;
    const next = boxRewards.next(score);
    // The reward chosen here counts as tapped, so the first tap on its icon already opens the
    // details.
    this.tapped = next;
    this.ui.img_select.visible = next !== undefined;
    if (next !== undefined) this.choose(next);
  }

  private choose(place: number): void {
    const row = boxRewards.rows()[place];
    const node = this.nodes[place];
    if (!row || !node) return;
    this.chosen = place;
    const { panel, nextBox, achiScore, img_select } = this.ui;
    const { frame } = node;
    // Brings the node's centre to the middle of the panel: place 2 scrolls to 660 + 48 - 318 =
    // 390, and place 0 to exactly 0.
    panel.scrollTo(Math.max(0, frame.x + SIDE / 2 - HALF_PANEL), 0);
    img_select.visible = true;
    img_select.pos(frame.x - 1, frame.y - 2);
    const [item, count] = row.award[0] ?? [0, 0];
    const need = highlight(row.integral_need, 22);
    nextBox.innerHTML = `宝箱积分达到${need}, 可领取${m.st.GetItemData(item)?.name ?? ''} x${count}`;
    achiScore.innerHTML = row.award_describe ?? '';
  }

  private build(place: number, item: number, hasNext: boolean): TrackNode {
    const { panelBox } = this.ui;
    const isLow = place % 2 === 0;
    const x = START.x + STEP * place;
    // The line down from a high node is the same picture mirrored. With a negative scaleX it
    // extends to the left of its x, hence the larger offset.
    const connector = hasNext
      ? picture('uiRes/guild1/clip_feat_02.png', { y: 93, x: isLow ? x + 76 : x + 217, scaleX: isLow ? 1 : -1 })
      : undefined;
    if (connector) panelBox.addChild(connector);
    const frame = picture('uiRes/common2/ty_lab_quality.png', {
      x,
      y: isLow ? LOW : HIGH,
      width: SIDE,
      height: SIDE,
      sizeGrid: '12,12,12,12,0',
      mouseEnabled: true,
    });
    const light = picture('uiRes/guild1/clip_feat_03.png', {
      x: -9,
      y: -10,
      width: 115,
      height: 115,
      sizeGrid: '21,21,21,21,0',
      visible: false,
    });
    const icon = picture(m.st.GetItemData(item)?.src ?? '', { x: 8, y: 8, width: 80, height: 80 });
    icon.mouseEnabled = true;
    for (const child of [icon, light]) frame.addChild(child);
    panelBox.addChild(frame);
    EngineUtil.bindClickEvent(icon, () => {
      // The comparison comes before the update, so a first tap only records the place and a second
      // one opens the details.
      if (this.tapped === place) void GameUtil.openItemsTip(item);
      this.tapped = place;
    });
    EngineUtil.bindClickEvent(frame, () => this.choose(place));
    return { frame, icon, light, connector };
  }
}

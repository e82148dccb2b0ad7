/*
 * Shows the cards of a stage, keeps track of the selected one and plays the animations for
 * replacing and taking a card. Drawing depends on `card_select_index`, so a selection takes effect
 * by setting the index and refreshing the list. Button presses go straight to the callbacks given
 * to the constructor. `turn` and `fly` are steps of a cancellable run: they wait through it and
 * register their cleanup with `onCancel`.
 */
import { type DisplayNode, set, Tween, timer } from '#engine';
import { isFightCard, SkarnvelChoiceType } from '#src/config/exploration';
import type { Run } from '#src/framework/util/SingleRun';
import type { Pt_choice_info } from '#src/proto';
import { cellsOf } from '#src/ui/cells';
import { type CellOf, childrenOf } from '#src/ui/children';
import { UEConst } from '#src/ui/effects/UEConst';
import type { SkarnvelViewUI } from '#src/ui/scenes/SkarnvelExplore/SkarnvelViewUI';
import { fillRow, picture } from './skarnvelTypes';

const { PVP, WISH, CURE, AWARD_BOX, HELP } = SkarnvelChoiceType;
const CARD_WIDTH = 250;
const MOST_CARDS = 3;
const FLIGHT_MS = 700;
/** Timing of a refresh: the old card flips away, and after a pause the new one is drawn. */
const [TURN_MS, REDRAW_MS] = [500, 1300];

/** The face and the button's label of the cards that are not fights. */
const looks: Readonly<Record<number, readonly [face: string, label: string]>> = {
  [WISH]: ['wish', '许愿'],
  [CURE]: ['cure', '治愈'],
  [AWARD_BOX]: ['supply', '获取'],
  [HELP]: ['help', '助战'],
};

type CardCell = CellOf<SkarnvelViewUI['card_list']>;

interface CardActions {
  readonly isLocked: () => boolean;
  readonly take: (card: Pt_choice_info) => void;
  readonly refresh: (card: Pt_choice_info, index: number) => void;
}

function drawCard(cell: CardCell, card: Pt_choice_info, isSelected: boolean): void {
  const row = m.skarnvel_m.getChoiceItem(card.choice_id);
  // For an unknown choice the cell keeps what it showed before.
  if (!row) return;
  const { group, title, dec = '', icon = 'icon_expedition_box.png', power_cost = 0, cure_times = 0 } = row;
  const [opponent] = card.pvp_role_list;
  const isFight = isFightCard(group);
  // A group that is neither a fight nor in `looks` gets the supply face and its own label.
  const [face, label] = isFight ? ['fight', '战斗'] : (looks[group] ?? ['supply', '前往']);
  // `turn` leaves the face squeezed to zero width; without this reset the replacement card would
  // stay invisible.
  cell.face.scaleX = 1;
  cell.face.visible = true;
  cell.bg.skin = picture(`card_${face}.png`);
  cell.title.text = opponent?.pvp_hero_name ?? title;
  set(cell.des, { text: dec, visible: dec !== '' });

  cell.role.visible = group === PVP;
  cell.boss.visible = isFight && group !== PVP;
  if (opponent) childrenOf(cell.role).head.skin = m.st.GetHeroHeadRes(opponent.pvp_hero_id) ?? '';
  if (cell.boss.visible) childrenOf(cell.boss).head.skin = m.st.getMonsterHeadIcon(row.monster_id?.[0]?.[0]);
  set(cell.item, { visible: !isFight, skin: picture(icon) });
  cell.hp_box.visible = isFight;
  // 30 of 120 fills a quarter. If either number is missing or zero the bar is full, which also
  // rules out a division by zero.
  cell.hp.fill = card.now_hp && card.total_hp ? card.now_hp / card.total_hp : 1;
  cell.switch.visible = !isFight;

  for (const node of [cell.glow, cell.cost, cell.todo]) node.visible = isSelected;
  cell.energy_num.text = `-${power_cost}`;
  // Cures show how many are left: with 3 in total and 1 used, the label ends in "(2/3)".
  cell.todo.label = group === CURE ? `${label}(${cure_times - card.use_cure_times}/${cure_times})` : label;
}

/** The row of a stage's cards: their looks, the selection and their animations. */
export class ChoiceCards {
  private card_select_index = -1;
  private cards: readonly Pt_choice_info[] = [];

  constructor(
    private readonly ui: SkarnvelViewUI,
    { isLocked, take, refresh }: CardActions,
  ) {
    cellsOf(ui.card_list, {
      buttons: { todo: take, switch: refresh },
      draw: (cell: CardCell, card: Pt_choice_info, index: number) =>
        drawCard(cell, card, index === this.card_select_index),
      // The lock is asked at each tap, so it can change while the cards are on display.
      tap: (_, index) => !isLocked() && this.select(index),
    });
    cellsOf(ui.tweenCard, { draw: (cell, card: Pt_choice_info) => drawCard(cell, card, false) });
  }

  show(cards: readonly Pt_choice_info[]): void {
    this.cards = cards;
    this.ui.card_list.visible = true;
    fillRow(this.ui.card_list, cards, CARD_WIDTH, MOST_CARDS);
    // Centres the row, reading the width after `fillRow` has run. In a box 1000 wide, a list of
    // 750 starts at 125. The selection is left as it was.
    this.ui.card_list.x = (this.ui.effect_box.width - this.ui.card_list.width) / 2;
  }

  /** Selects a card, or none with -1. */
  select(index: number): void {
    // Tapping the selected card again neither deselects it nor restarts its effects.
    if (index === this.card_select_index) return;
    this.clearEffects();
    // Has to precede the refresh, whose draw callback compares each index with this field.
    this.card_select_index = index;
    this.ui.card_list.refresh();
    const cell = this.cellAt(index);
    if (!cell) return;
    for (const effect of [UEConst.UE_CARD_FLASH, UEConst.UE_CARD_LIGHT])
      m.ueMgr.show(effect, cell.bg, { x: 118, y: 150 });
  }

  clearEffects(): void {
    // Goes through the whole row, so it doesn't depend on which card is selected.
    for (const node of this.ui.card_list.cells) m.ueMgr.removeAll(childrenOf(node).bg);
  }

  /** Flips away a card that the server has replaced. */
  async turn(index: number, { wait, onCancel }: Run): Promise<void> {
    const cell = this.cellAt(index);
    if (!cell) return;
    const { card_list, effect_box } = this.ui;
    // The centre of the card, in the coordinates of `effect_box`. With the list at x 125, card 1
    // has its centre at 125 + 1.5 × 250 = 500.
    const middle = { x: card_list.x + (index + 0.5) * CARD_WIDTH, y: cell.bg.height / 2 };
    m.ueMgr.show(UEConst.UE_CARD_REVERSE, effect_box, middle);
    onCancel(() => Tween.clearAll(cell.face));
    Tween.to(cell.face, { scaleX: 0 }, TURN_MS);
    // The flip takes 500 ms of these 1300, which leaves a pause of 800. The new card is not drawn
    // here; that is up to the caller once this resolves.
    await wait((done) => timer.once(REDRAW_MS, this, done));
  }

  /** Flies a copy of the selected card to a button, along a curve. */
  async fly(target: DisplayNode, { wait, onCancel }: Run): Promise<void> {
    const { card_list, effect_box, top_box, tweenCard } = this.ui;
    const card = this.cards[this.card_select_index];
    // With nothing selected the index is -1, which finds no card, so the flight is skipped.
    if (!card) return;
    // Start and target each add the position of their own container, so that both are in the same
    // coordinates.
    const from = {
      x: effect_box.x + card_list.x + (this.card_select_index + 0.5) * CARD_WIDTH,
      y: effect_box.y + card_list.height / 2,
    };
    const to = { x: top_box.x + target.x + 40, y: top_box.y + target.y + 40 };
    const control = { x: from.x - 200, y: from.y + 300 };
    const flight = { f: 0 };
    // A quadratic Bézier curve. Halfway, at f = 0.5, the weights are 0.25, 0.5 and 0.25: from 500
    // over 300 to 900 gives 125 + 150 + 225 = 500.
    const along = (axis: 'x' | 'y', f: number): number =>
      (1 - f) ** 2 * from[axis] + 2 * f * (1 - f) * control[axis] + f ** 2 * to[axis];
    const update = (): void => {
      const { f } = flight;
      // The copy shrinks as it flies and has no size left on arrival.
      set(tweenCard, { x: along('x', f), y: along('y', f), scaleX: 1 - f, scaleY: 1 - f });
    };
    const land = (): void => {
      Tween.clearAll(flight);
      tweenCard.visible = false;
    };
    set(tweenCard, { array: [card], visible: true });
    // Places the copy at the start at full size before the tween's first step; otherwise it could
    // appear where the last flight ended.
    update();
    // `land` serves both endings: a cancelled flight also stops its tween and hides the copy.
    onCancel(land);
    await wait((done) => Tween.to(flight, { f: 1, update }, FLIGHT_MS, null, done));
    land();
  }

  private cellAt(index: number): CardCell | undefined {
    const node = index < 0 ? undefined : this.ui.card_list.getCell(index);
    return node ? childrenOf(node) : undefined;
  }
}

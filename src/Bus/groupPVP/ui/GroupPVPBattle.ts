/*
 * Draws the overlay of a bout from the group PVP cache and runs its clock. The caller first uses
 * updateRole to fill both sides, then updateHP as health changes. setOnTimeEnd stores a callback
 * that startTimer's ticks call when the time runs out. The own team is on the left and the enemy
 * on the right, whichever of them attacks.
 */
import { timer } from '#engine';
import { FightTools } from '#src/Bus/Arena/FightTools';
import { classHead } from '#src/Bus/Common/classHead';
import type { OnHpUpdate } from '#src/battle/battleTypes';
import { FormatUtil } from '#src/framework/util/FormatUtil';
import type { Pt_arena_role_info } from '#src/proto';
import { cellsOf } from '#src/ui/cells';
import type { CellOf } from '#src/ui/children';
import { LayerType } from '#src/ui/layers/LayerType';
import { GroupPVPBattleUI } from '#src/ui/scenes/groupPVP/GroupPVPBattleUI';
import { LabelType, UIPanel } from '#src/ui/view/UIPanel';
import { flagOf, GroupPVPRoleIndex } from './looks';

/** A member who does not fight in this bout. */
interface Waiting {
  readonly member: Pt_arena_role_info;
  readonly place: number;
  readonly hasFought: boolean;
}

/** Overlay of a bout: the two fighting members, the waiting ones and the time. */
export class GroupPVPBattle extends UIPanel<GroupPVPBattleUI> {
  static readonly _name = 'GroupPVPBattle';
  static readonly ress = GroupPVPBattleUI.ress;
  override layerType = LayerType.OverPageUILayer;
  override labelType = LabelType.Dynamic;

  private tools!: FightTools;
  private secondsLeft = 0;
  private onTimeEnd: (() => void) | undefined;

  override afterInit(): void {
    this.ui = new GroupPVPBattleUI();
    this.tools = new FightTools(this.ui);
    // Both lists share one drawing function, so updateRole later just assigns their arrays.
    for (const list of [this.ui.list_left, this.ui.list_right]) cellsOf(list, { draw: drawWaiting });
  }

  override onLanguage(): void {
    this.tools.draw();
  }

  override afterShow(): void {
    this.ui.box_time.visible = false;
  }

  updateRole(): void {
    const { list_left, list_right, ui_left, ui_right, box_time } = this.ui;
    const { cache } = m.groupPvp;
    box_time.visible = false;
    list_left.array = waitingOf(cache.teamSelf(), cache.teamSelf(true), cache.indexSelf);
    list_right.array = waitingOf(cache.teamEnemy(), cache.teamEnemy(true), cache.indexEnemy);
    ui_left.updateRole(cache.warSelf, cache.indexSelf);
    // Set before updateRole, because that call already draws the health bars and reads this flag
    // for their colour.
    ui_right.isEnemy = true;
    ui_right.updateRole(cache.warEnemy, cache.indexEnemy, true);
  }

  /**
   * An arrow property, so it keeps its `this` when handed over as a callback. The left side shows
   * the own team, so attackers and defenders swap when the own team defends.
   */
  readonly updateHP: OnHpUpdate = (attackers, defenders) => {
    const { isAttacker } = m.groupPvp.cache;
    this.ui.ui_left.updateHP(isAttacker ? attackers : defenders);
    this.ui.ui_right.updateHP(isAttacker ? defenders : attackers);
  };

  // ── The timer ──

  setOnTimeEnd(onTimeEnd: () => void): void {
    this.onTimeEnd = onTimeEnd;
  }

  startTimer(ms: number): void {
    // One less than the full time, since the tick that shows 0 also ends it. With 3000 ms this
    // starts at 2; the ticks then show 2, 1 and 0, and the third one calls onTimeEnd.
    this.secondsLeft = ms / 1000 - 1;
    this.ui.box_time.visible = true;
    this.showTime();
    this.loopWhileShown(1000, this.tick);
  }

  stopTimer(): void {
    // Ends the ticks without calling onTimeEnd and leaves the clock visible with its last text.
    timer.clear(this, this.tick);
  }

  private tick(): void {
    this.showTime();
    if (this.secondsLeft-- > 0) return;
    this.stopTimer();
    this.onTimeEnd?.();
  }

  private showTime(): void {
    this.ui.txt_time.text = FormatUtil.getMSShowBySecond(this.secondsLeft);
  }
}

/**
 * The place comes from the whole team, not from the shown list, so both must hold the same member
 * objects. With `fighting` at 1, place 0 has fought and place 2 has not.
 */
const waitingOf = (
  shown: readonly Pt_arena_role_info[],
  team: readonly Pt_arena_role_info[],
  fighting = 0,
): Waiting[] =>
  shown.map((member) => ({ member, place: team.indexOf(member), hasFought: team.indexOf(member) < fighting }));

function drawWaiting(
  cell: CellOf<GroupPVPBattleUI['list_left' | 'list_right']>,
  { member, place, hasFought }: Waiting,
): void {
  cell.head.skin = classHead(member.class_id);
  cell.head.gray = hasFought;
  cell.lv.text = String(member.hlv);
  cell.img_rd.skin = flagOf(place);
  cell.txt_rd.text = GroupPVPRoleIndex[place] ?? '';
}

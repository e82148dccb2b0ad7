/*
 * Lists what the fighters of both teams dealt, bore and healed, and opens a fighter's skills when
 * a row is tapped. Each showing turns the entities into rows once; choosing a tab then only
 * recalculates the value and the bar of those rows. Hiding the window clears the statistics and
 * runs the close callback, which waits in a module variable until then.
 */
import type { Button, List } from '#engine';
import { EAFCompType, type Entity, RoleInfoComp } from '#src/ecs/core';
import type { Id } from '#src/proto';
import { cellsOf } from '#src/ui/cells';
import type { CellOf } from '#src/ui/children';
import { EngineUtil } from '#src/ui/EngineUtil';
import { LayerType } from '#src/ui/layers/LayerType';
import { BattleDataStatUI } from '#src/ui/scenes/battle/BattleDataStatUI';
import { UIPanel } from '#src/ui/view/UIPanel';
import type { BattleStat } from '../battleTypes';
import { SkillType } from '../rules/skillEnums';
import { openSkillsOnTap, type ShownSkill, showSkills } from './skillList';

const TAB_ON = 'uiRes/common2/ty_btn_paging.png';
const TAB = 'uiRes/common2/ty_btn_paging2.png';

/**
 * A tab is named by the key of the statistic it shows, so `select` can read the number directly
 * from `stat`.
 */
type Column = keyof BattleStat;

/** Callback to run when the window is hidden. */
let closed: (() => unknown) | undefined;

/** The data of one fighter's row. */
interface FighterRow {
  readonly uid: Id | undefined;
  readonly skin: string;
  readonly lv: string;
  readonly rank_bg: string;
  readonly name: string;
  readonly stat: BattleStat;
  readonly skillList: readonly ShownSkill[];
  /**
   * `value` and `share` depend on the chosen tab. They start empty and `select` rewrites them; the
   * other fields stay fixed for one showing.
   */
  value: string;
  share: number;
}

/** Shows each fighter's statistics for the last fight. */
export class BattleDataStat extends UIPanel<BattleDataStatUI> {
  static readonly _name = 'battleDateStat';
  static readonly ress = [...BattleDataStatUI.ress, 'res/atlas/uiRes/advanced.atlas'];
  override layerType = LayerType.PopUpUILayer;

  private sides: readonly (readonly [List, readonly FighterRow[]])[] = [];

  /** `onClose` runs when the window is hidden, or when it can't be shown. */
  static async show(onClose?: () => unknown): Promise<void> {
    // Stored before the window is shown. A later call replaces a callback that has not run yet.
    closed = onClose;
    if (!(await m.uiMgr.showUI(BattleDataStat))) runClosed();
  }

  override afterInit(): void {
    this.ui = new BattleDataStatUI();
    const { list_self, list_enemy, detail_close, detail_box, skill_list, btn_close } = this.ui;
    for (const [column, tab] of this.tabs) EngineUtil.bindClickEvent(tab, this.select, this, false, [column]);
    for (const list of [list_self, list_enemy]) cellsOf(list, { draw: drawRow, tap: (row) => this.showDetail(row) });
    EngineUtil.bindClickEvent(btn_close, this.onClickMask, this);
    EngineUtil.bindClickEvent(detail_close, () => {
      detail_box.visible = false;
    });
    openSkillsOnTap(skill_list);
  }

  override afterShow(): void {
    const { list_self, list_enemy, detail_box } = this.ui;
    detail_box.visible = false;
    // Must be filled before `select`, which works on these rows. Every showing starts on the hurt
    // tab.
    this.sides = [
      [list_self, rowsOf(m.ecsCtrl.getSelfTeam())],
      [list_enemy, rowsOf(m.ecsCtrl.getEnemys())],
    ];
    this.select('hurt');
  }

  override afterHide(): void {
    // The statistics are cleared before the callback runs, so a callback must not count on them.
    m.battle_m.clearBattleStat();
    runClosed();
  }

  override onClickMask(): void {
    this.onHide();
  }

  /**
   * Built on each use, because the buttons exist only once `afterInit` has created the UI.
   */
  private get tabs(): readonly (readonly [Column, Button])[] {
    const { tab_hurt, tab_bear, tab_heal } = this.ui;
    return [
      ['hurt', tab_hurt],
      ['bear', tab_bear],
      ['heal', tab_heal],
    ];
  }

  /**
   * Marks the tab and scales each team against its own best fighter. Values of 300 and 120 give
   * shares of 1 and 0.4, whatever the other team did.
   */
  private select(column: Column): void {
    for (const [name, tab] of this.tabs) tab.skin = name === column ? TAB_ON : TAB;
    for (const [list, rows] of this.sides) {
      // The 0 covers a team without rows, for which `Math.max` would return -Infinity.
      const most = Math.max(0, ...rows.map(({ stat }) => stat[column]));
      for (const row of rows) {
        row.value = String(Math.round(row.stat[column]));
        // If nobody has a value, the shares are 0 instead of the NaN that 0 / 0 would give.
        row.share = most ? row.stat[column] / most : 0;
      }
      // The rows were changed in place, so the list is given a new array to draw from.
      list.array = [...rows];
    }
  }

  private showDetail({ skin, name, skillList }: FighterRow): void {
    const { detail_skin, detail_name, detail_box } = this.ui;
    detail_skin.skin = skin;
    detail_name.text = name;
    showSkills(this.ui, skillList);
    detail_box.visible = true;
  }
}

function runClosed(): void {
  // The variable is emptied before the call. A callback can therefore show the window again with a
  // new callback without losing it, and a second run does nothing.
  const onClose = closed;
  closed = undefined;
  onClose?.();
}

function drawRow(cell: CellOf<BattleDataStatUI['list_self']>, { share }: FighterRow): void {
  cell.fg.scaleX = share;
}

function rowsOf(entities: readonly Entity[]): FighterRow[] {
  // Summons, and entities without a fighter or role component, get no row.
  return entities.flatMap((entity): FighterRow[] => {
    const fighter = entity[EAFCompType.Fighter];
    const role = entity[EAFCompType.RoleInfoComp];
    if (!fighter || !role || fighter.isSummonMonster) return [];
    const hero = RoleInfoComp.getHeroInfo(entity) ?? role.info;
    // The leader's hero info stays as it was at the login. Matches come without ranks.
    const rank = role.info.rank || hero.rank;
    const { skillStateItems, skillStateItems_passive } = fighter.skillState;
    // Active skills come before passive ones; the normal attack is left out.
    const skills = [...skillStateItems, ...skillStateItems_passive].filter(
      ({ skill_type }) => skill_type !== SkillType.Normal,
    );
    return [
      {
        uid: hero.heroId,
        skin: m.st.GetHeroHeadRes(role.clasId ?? 0) ?? '',
        lv: String(role.info.lvl ?? ''),
        rank_bg: rank ? (m.st.getRankRes(rank) ?? '') : '',
        name: hero.nickName ?? '',
        stat: m.battle_m.getStatByEntityId(entity.id) ?? { hurt: 0, bear: 0, heal: 0 },
        skillList: skills.map(({ id, lvl, icon }) => ({ id, level: lvl, skin: icon ?? '' })),
        value: '',
        share: 0,
      },
    ];
  });
}

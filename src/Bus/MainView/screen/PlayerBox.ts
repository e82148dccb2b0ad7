/*
 * Keeps the player's head, team portraits, health bars and combat power in line with the game's
 * models. The first fighter is drawn on the large portrait and the others go into a list that ends
 * with an entry for adding a hero. Changes of role data rebuild the portraits, while a change of
 * battle just refreshes the list; both first ask which roles are unlocked. Health arrives
 * separately through `showHp` and is remembered, so redrawn cells can restore their bars.
 */
import { classHead } from '#src/Bus/Common/classHead';
import { powerText } from '#src/Bus/Common/powerText';
import { EquipPart, ItemType } from '#src/config/itemKinds';
import { FRAME_CHANGED_EVENT } from '#src/framework/events/playerEvents';
import type { Id } from '#src/proto';
import { cellsOf } from '#src/ui/cells';
import { type CellOf, childrenOf } from '#src/ui/children';
import type { MainViewUI } from '#src/ui/scenes/MainViewUI';
import { showClosed } from '#src/ui/tips/refusals';
import { onPress } from './cells';

type RoleCell = CellOf<MainViewUI['role_list']>;

/** A team portrait: the slot's hero and the class that fights there. The last one has no hero and adds one. */
export interface HeroHead {
  readonly hid: Id | null;
  readonly role_id: number | null;
  readonly rank_num: string;
  readonly skin: string;
}

/**
 * The null `hid` marks this entry: `drawHead` hides rank and health for it and may show the red
 * dot.
 */
const newHero: HeroHead = { hid: null, role_id: null, rank_num: '', skin: '' };

const HEAD_WIDTH = 69;
const _SLOTS = 5;
const MACHINE_POP = 4;

/** Shows the player's portraits, health, name and combat power. */
export class PlayerBox {
  /**
   * Empty until the first `showHp`, so bars drawn before that have no width.
   */
  private shares: ReadonlyMap<Id, number> = new Map();
  private readonly fullLeaderWidth: number;
  /**
   * Full width of a portrait's bar, taken from the first hero cell drawn; 0 means not yet
   * measured.
   */
  private fullWidth = 0;

  constructor(private readonly ui: MainViewUI) {
    this.fullLeaderWidth = ui.r_hp.width;
    cellsOf(ui.role_list, {
      draw: (cell, _, index) => this.drawHead(cell, this.headAt(index)),
      tap: (_, index) => m.main_m.onRoleHeadClick(this.headAt(index), index),
    });
    onPress(ui.f_role, () => (m.protraitFrame ? m.protraitFrame.showView() : showClosed()));
    m.gEventMgr.on(FRAME_CHANGED_EVENT, this.showFrame, this);
    void m.protraitFrame.proxy.infoReq().then(() => this.showFrameDot());
    m.bag_m.item_num_change.add(([items]) => this.onItems(items), this);
    m.role_m.roleDataChange.add(() => this.askUnlock(() => this.build()), this);
    m.battle_m.curBattleIdChange.add(() => this.askUnlock(() => ui.role_list.refresh()), this);
    this.build();
    // `build` has already drawn the portraits without waiting; this refresh redraws them once the
    // unlock request is done.
    this.askUnlock(() => ui.role_list.refresh());
  }

  /** `shares` is each hero's health as a fraction of its maximum. */
  showHp(shares: ReadonlyMap<Id, number>): void {
    this.shares = shares;
    const [leader] = m.role_m.getFighters();
    // Without a leader, or without a known share for them, the bar is empty.
    this.ui.r_hp.width = this.fullLeaderWidth * ((leader && shares.get(leader.h_id)) ?? 0);
    const { role_list } = this.ui;
    for (const [index, node] of role_list.cells.entries()) {
      // A cell's position is not its item's index once the list has scrolled: with `startIndex` 2,
      // the first cell shows item 2.
      this.drawHp(childrenOf(node).hp, this.headAt(role_list.startIndex + index)?.hid);
    }
  }

  showPower(now: number, old: number): void {
    this.ui.power.text = powerText(m.YMain.fightPower);
    // An old value of 0 means there is nothing to compare with, so no increase is announced.
    // Losses are not announced either.
    if (old && now > old) m.common_tips.showPowerAdd(now - old);
  }

  private headAt(index: number): HeroHead | undefined {
    return this.ui.role_list.getItem(index) as HeroHead | undefined;
  }

  private build(): void {
    const { ui } = this;
    ui.nick_name.text = m.YMain.nickName;
    this.showFrame();
    const [leader, ...others] = headsOfTeam();
    if (leader) {
      ui.r_skin.skin = leader.skin;
      ui.img_rank.skin = m.st.getRankRes(m.military.cache.rank) ?? '';
      ui.rank_num.text = leader.rank_num;
    }
    // Three fighters leave two portraits here plus the adding entry: three columns with a total
    // width of 207.
    const heads = [...others, newHero];
    ui.role_list.array = heads;
    ui.role_list.repeatX = heads.length;
    ui.role_list.width = HEAD_WIDTH * heads.length;
  }

  private drawHead(cell: RoleCell, head: HeroHead | undefined): void {
    const hid = head?.hid;
    cell.skin.skin = head?.skin ?? '';
    cell.rank_num.text = head?.rank_num ?? '';
    for (const part of [cell.rank_bg, cell.hp, cell.hp_skin]) part.visible = Boolean(hid);
    // The dot belongs to the entry without a hero and appears when another role can be created.
    cell.dot.visible = !hid && m.role_m.canCreateNextRole;
    this.drawHp(cell.hp, hid);
  }

  private drawHp(bar: RoleCell['hp'], hid: Id | null | undefined): void {
    if (!hid) return;
    // Must be read before the next line shrinks the bar. Measuring again later would take a
    // shortened bar as full, and health would seem to shrink with each redraw.
    this.fullWidth ||= bar.width;
    bar.width = this.fullWidth * (this.shares.get(hid) ?? 0);
  }

  private async askUnlock(done: () => void): Promise<void> {
    // If the request fails, neither the redraw nor the check for a new role takes place.
    await m.role_m.requestRoleUnlock();
    done();
    m.main_m.checkCanCreateRole();
  }

  private showFrame(): void {
    this.ui.head_bg.skin = m.st.getHeadFrameById(m.YMain.headFrame);
  }

  private showFrameDot(): void {
    this.ui.frameDot.visible = Boolean(m.protraitFrame.cache.getActiveDotByAll());
  }

  private onItems(items: readonly number[]): void {
    for (const id of items) {
      // The two checks are independent: head frames update the dot on the portrait, while
      // equipment of the mecha part queues a popup.
      if (m.st.GetItemData(id)?.type === ItemType.HeadFrame) this.showFrameDot();
      if (m.st.table.cfg_itemequip.row(id)?.parts !== EquipPart.Mecha) continue;
      m.common_popUp_m.pushActivePop([MACHINE_POP, id]);
      m.common_popUp_m.checkPops();
    }
  }
}

/** An assistant may fight in the place of a hero. */
function headsOfTeam(): HeroHead[] {
  return m.role_m.getFighters().map(({ h_id, role_id, grade }) => ({
    hid: h_id,
    role_id,
    rank_num: String(grade),
    skin: classHead(role_id),
  }));
}

/*
 * Shows up to five portraits and reports the chosen hero to the page that hosts them. loadRes must
 * succeed first, because it builds the view that init attaches. init only clears the selection, so
 * onClickHead first runs after a select call or a tap. The list's own array holds the heads, and
 * data signals and camp switches replace it. isMainCamp decides whether a slot shows its own hero
 * or his substitute, while curHid places the frame and selectHid stops repeated selections.
 */
import type { DisplayNode, Point } from '#engine';
import { set } from '#engine';
import type { RoleRecord } from '#src/Bus/Role/RoleRecord';
import { ResConfig } from '#src/config/ResConfig';
import type { Id } from '#src/proto';
import { cellsOf } from '#src/ui/cells';
import { type CellOf, childrenOf } from '#src/ui/children';
import { EngineUtil } from '#src/ui/EngineUtil';
import { RoleHeadListViewUI } from '#src/ui/scenes/common/RoleHeadListViewUI';
import { CommonTabModule } from '#src/ui/tab/CommonTabModule';
import type { RoleHeads, StripLayout } from '#src/ui/tab/RoleStrip';
import { showRefusal } from '#src/ui/tips/refusals';

const SLOTS = 5;
const { advanced, headicon } = ResConfig.engineUIRes.atlas;
const RESOURCES = [...RoleHeadListViewUI.ress, advanced, headicon, 'res/atlas/uiRes/popup.atlas'];
const edges = ['top', 'bottom', 'centerX', 'centerY', 'left', 'right'] as const;

/** Icons and labels of the two camps. */
const camps = {
  main: { mark: 'uiRes/headicon/tab_battle_line.png', turn: 0, name: '主阵营' },
  assister: { mark: 'uiRes/headicon/tab_bidding.png', turn: 45, name: '助战阵营' },
};

/**
 * A slot has three states: a hero, locked, or neither. The last one is the slot that offers to
 * create a hero.
 */
interface Head {
  readonly hero?: RoleRecord;
  readonly isLock: boolean;
}

/** A row of hero portraits, the player's or another player's. The page shows the data of the selected hero. */
export class RoleHeadListComp implements RoleHeads {
  isMainCamp = true;
  /** The highlighted hero, and the hero that was selected last. */
  curHid: Id | undefined;
  /**
   * -1 means that nothing is selected yet, so the next selection of a hero always gets through.
   */
  selectHid: Id = -1;
  curRoleId: number | undefined;

  private ui: RoleHeadListViewUI | undefined;
  /** The "add hero" icon and the selection frame. Each is a child of the cell it marks. */
  private signs: readonly DisplayNode[] = [];
  private isLoading = false;
  private isOther = false;
  private showsMarks = false;
  /**
   * The edges and position from the scene, captured in build. init applies them again, so one
   * page's placement does not carry over to the next.
   */
  private sceneLayout: StripLayout = {};
  private scenePlace: Point = { x: 0, y: 0 };
  private onClickHead: ((heroId: Id, index: number) => void) | undefined;
  private isShowDot: ((heroId: Id) => boolean) | undefined;
  private onGotoCreateRole: (() => void) | null | undefined;

  /** Loads the resources once. Later calls are ignored unless that has failed. */
  loadRes(done: (isLoaded: boolean) => void): void {
    if (this.isLoading || this.ui) return;
    this.isLoading = true;
    m.resMgr.load(RESOURCES, () => {
      this.isLoading = false;
      // If anything is still missing, the view stays unset and a later call may try again.
      const isLoaded = m.resMgr.filterResUrls(RESOURCES).length === 0;
      if (isLoaded) this.build();
      done(isLoaded);
    });
  }

  init(
    parent: DisplayNode,
    onClickHead: (heroId: Id, index: number) => void,
    isShowDot: (heroId: Id) => boolean,
    onGotoCreateRole?: (() => void) | null,
    isOther = false,
  ): void {
    if (!this.ui) {
      ELog.e('还没加载资源，请先调用loadRes接口加载资源');
      return;
    }
    this.selectHid = -1;
    this.curHid = undefined;
    this.onClickHead = onClickHead;
    this.isShowDot = isShowDot;
    this.onGotoCreateRole = onGotoCreateRole;
    this.isOther = isOther;
    this.setLayout(this.sceneLayout);
    this.setPos(this.scenePlace);
    parent.addChild(this.ui);
    this.ui.role_list.visible = true;
    this.renderRoleList();
  }

  // ── Place ──

  setPos({ x, y }: Point): void {
    this.ui?.role_list.pos(x, y);
  }

  setLayout(layout: StripLayout): void {
    const list = this.ui?.role_list;
    // The test is for the key, not the value, so a layout can also set an edge to 0 or undefined.
    if (list) for (const edge of edges) if (edge in layout) list[edge] = layout[edge];
  }

  hide(): void {
    this.ui?.removeSelf();
    if (this.ui) this.ui.role_list.visible = false;
  }

  // ── Heroes ──

  renderRoleList(): void {
    const all = [...(this.isOther ? m.role_m.getRolesOtherMap() : m.role_m.getRolesMap()).values()];
    const heroes = all.slice(0, SLOTS);
    const heads = Array.from({ length: SLOTS }, (_, slot): Head => {
      const hero = heroes[slot];
      // With three heroes and a create callback, slot 3 is open and slot 4 is locked. Without the
      // callback both are locked.
      return { hero, isLock: !hero && !(this.onGotoCreateRole && slot === heroes.length) };
    });
    // An assister is not among the first ones.
    if (!all.some(({ h_id }) => h_id === this.curHid)) this.curHid = heroes[0]?.h_id;
    this.show(heads);
  }

  refreshList(): void {
    if (this.ui?.role_list.visible) this.ui.role_list.refresh();
  }

  /** Selects the given hero. For an assistant, who has no head of his own, that is the hero whose place he takes. */
  selectRoleByHid(heroId?: Id): void {
    // No id means the first slot. An id without a head is looked up among the fighters, whose
    // index is the slot: in [41, 42], hero 42 leads to slot 1.
    const slot = heroId ? this.heads.findIndex(({ hero }) => hero?.h_id === heroId) : 0;
    const place = slot < 0 && heroId ? (m.assister_m.fighterList?.indexOf(heroId) ?? -1) : slot;
    // A page without a chosen hero would be empty.
    if (place >= 0 || this.selectHid === -1) this.onRoleHeadSelect(Math.max(0, place));
  }

  /** Selects the given hero. Defaults to the first hero with a red dot, or else the first hero. */
  selectRoleByDot(heroId?: Id): void {
    if (heroId) {
      this.selectRoleByHid(heroId);
      return;
    }
    const slot = this.heads.findIndex(({ hero }) => hero && this.isShowDot?.(hero.h_id));
    this.onRoleHeadSelect(Math.max(0, slot));
  }

  onRoleHeadSelect(index: number): void {
    const hero = this.heads[index]?.hero;
    // Slots without a hero are ignored, and so is the hero already selected, which keeps the page
    // from being told twice.
    if (!this.ui || !hero || hero.h_id === this.selectHid) return;
    this.ui.role_list.selectedIndex = index;
    this.selectHid = hero.h_id;
    this.curHid = hero.h_id;
    this.curRoleId = hero.role_id;
    // The selection is stored before this call, so the page's handler already reads the new hero
    // from the fields.
    this.onClickHead?.(hero.h_id, index);
    this.refreshList();
    // Looking at another player's heroes must not change the player's own current role.
    if (!this.isOther) m.role_m.set_Er_CurRoleId(hero.h_id, hero.role_id);
  }

  // ── Heroes and their assisters ──

  showAssisterView(): void {
    if (!this.ui) return;
    this.ui.btn_assister.visible = true;
    this.refreshHeadByAssister(true, false);
  }

  hideAssisterView(): void {
    if (!this.ui) return;
    this.ui.btn_assister.visible = false;
    // Read before the reset: the heads need rebuilding only if they showed the assist camp.
    const wasMain = this.isMainCamp;
    this.isMainCamp = true;
    this.refreshHeadByAssister(false, !wasMain);
  }

  onClickCamp(): void {
    const fighters = m.assister_m.fighterList ?? [];
    // The empty array makes flatMap drop slots without a hero.
    const shown = this.heads.flatMap(({ hero }) => hero ?? []);
    // Only the way into the assist camp can be refused: when there are no fighters, or when each
    // shown hero is in the fighter list himself.
    if (this.isMainCamp && shown.every(({ h_id }) => fighters.length === 0 || fighters.includes(h_id))) {
      showRefusal('当前未上阵助战英雄');
      return;
    }
    const index = Math.max(0, this.ui?.role_list.selectedIndex ?? 0);
    const fighter = fighters[index];
    // With fighter 42 in the selected slot, the highlight goes from hero 7 to 42. On the way back
    // it becomes 0, which headOfCamp replaces with the first hero it finds.
    this.curHid = this.curHid === fighter ? 0 : fighter;
    // The camp must flip before the refresh, which reads it for the label and for the heads.
    this.isMainCamp = !this.isMainCamp;
    this.refreshHeadByAssister();
    this.onRoleHeadSelect(index);
  }

  refreshHeadByAssister(showsMarks = true, updateHeads = true): void {
    if (!this.ui) return;
    this.showsMarks = showsMarks;
    const { turn, name } = this.camp;
    const { btn_assister } = this.ui;
    const { txt, img } = childrenOf(btn_assister);
    txt.text = name;
    img.rotation = turn;
    if (updateHeads) this.show(this.heads.map((head, slot) => this.headOfCamp(head, slot)));
    else this.refreshList();
  }

  private get camp() {
    return this.isMainCamp ? camps.main : camps.assister;
  }

  private get heads(): readonly Head[] {
    return (this.ui?.role_list.array ?? []) as readonly Head[];
  }

  /** In the assist camp, a slot shows the hero who substitutes for its own. */
  private headOfCamp(head: Head, slot: number): Head {
    const own = m.role_m.getRoleByIndex(slot);
    if (!own) return head;
    const fighter = m.assister_m.fighterList?.[slot];
    // A fighter equal to the slot's own hero means that nobody substitutes for him, so the slot
    // appears locked.
    const hero = this.isMainCamp ? own : fighter === own.h_id ? undefined : m.role_m.getRoleById(fighter);
    if (hero && !this.curHid) this.curHid = hero.h_id;
    // The substitute is shown with the grade of the hero he replaces: 30 for a hero of grade 30.
    // The spread makes a copy, so his own record keeps its grade.
    return { hero: hero && { ...hero, grade: own.grade }, isLock: !hero };
  }

  private build(): void {
    const ui = new RoleHeadListViewUI();
    const { role_list, imgNodes, btn_assister } = ui;
    this.ui = ui;
    // Copied, because drawing later moves these nodes out of imgNodes and into cells.
    this.signs = [...imgNodes.children];
    imgNodes.visible = false;
    this.sceneLayout = Object.fromEntries(edges.map((edge) => [edge, role_list[edge]]));
    this.scenePlace = { x: role_list.x, y: role_list.y };
    const create = (): void => {
      this.onGotoCreateRole?.();
      m.role_m.createNextRole();
    };
    EngineUtil.bindUpEvent(this.signs[0], create, this);
    EngineUtil.bindClickEvent(btn_assister, this.onClickCamp, this);
    cellsOf(role_list, {
      draw: (cell, head: Head) => this.draw(cell, head),
      tap: (_, index) => this.onRoleHeadSelect(index),
    });
    for (const signal of [m.role_m.onRoleAdd, m.role_m.onRoleUpGrade, m.role_m.roleDataChange]) {
      signal.add(this.onHeroesChange, this);
    }
  }

  private onHeroesChange(): void {
    // A detached strip skips the update, since init renders the heroes anew.
    if (!this.ui?.parent) return;
    this.renderRoleList();
    // renderRoleList has just put the player's own heroes into the slots, so the assist camp has
    // to swap its substitutes in again.
    if (!this.isMainCamp) this.refreshHeadByAssister(this.showsMarks);
  }

  private show(heads: readonly Head[]): void {
    if (!this.ui) return;
    const [add, frame] = this.signs;
    const isFull = heads.every(({ hero }) => hero);
    if (add) add.visible = Boolean(this.onGotoCreateRole) && !isFull;
    if (frame) frame.visible = Boolean(this.curHid);
    this.ui.role_list.array = heads;
  }

  private draw(cell: CellOf<RoleHeadListViewUI['role_list']>, { hero, isLock }: Head): void {
    const [add, frame] = this.signs;
    cell.lock.visible = isLock;
    cell.heroBox.visible = Boolean(hero);
    if (!hero) {
      if (!isLock && add) cell.node.addChild(add);
      return;
    }
    // Adding the single frame here takes it from the cell that had it. Index 1 puts it above the
    // cell's first child and below the rest.
    if (hero.h_id === this.curHid && frame) cell.node.addChildAt(frame, 1);
    cell.skin.skin = m.st.GetHeroHeadRes(hero.role_id) ?? '';
    cell.lv.text = String(hero.grade);
    cell.rank_bg.skin = m.st.getRankRes(hero.rank) ?? '';
    cell.dot.visible = this.isShowDot?.(hero.h_id) ?? false;
    set(cell.assister, { skin: this.camp.mark, visible: this.showsMarks });
  }
}

// This assignment runs on import and is how the tab module gets the class.
CommonTabModule.RoleHeads = RoleHeadListComp;

/*
 * Lists the boss classes and the bosses of the chosen class, opens a details box below the
 * selected boss, and starts its fight or sweep. The selection lives in `m.percopy_m`:
 * `selectClass` writes `curRoleId` and `showDropout` writes `curId`, which drawing, cost and start
 * button read back. Rows appear before the server is asked; its reply then settles whether the
 * button fights or sweeps. `PBInfo` is read with the index of `bosses`, so the two must share one
 * order.
 */
import { findLastIndex } from '#engine';
import { showStars } from '#src/Bus/Common/geneLook';
import { isHeldByCopy } from '#src/Bus/Common/isHeldByCopy';
import { itemLook } from '#src/Bus/Common/itemLook';
import { showRules } from '#src/Bus/Common/showRules';
import { type GainEntry, knownGains, shortCount } from '#src/Bus/CommonPopUp/gains';
import { LanguageId } from '#src/config/LanguageId';
import { ResConfig } from '#src/config/ResConfig';
import type { Pair } from '#src/config/rows/Row';
import { GameUtil } from '#src/framework/game/GameUtil';
import { cellsOf } from '#src/ui/cells';
import type { CellOf } from '#src/ui/children';
import { childrenOf } from '#src/ui/children';
import { EngineUtil } from '#src/ui/EngineUtil';
import { LayerType } from '#src/ui/layers/LayerType';
import { PersonalbossViewUI } from '#src/ui/scenes/BossCopy/PersonalbossViewUI';
import { showRefusal } from '#src/ui/tips/refusals';
import { UIPanel } from '#src/ui/view/UIPanel';
import { bossRow } from './BossChains';
import { type BossEntry, bossEntries, type ClassEntry, classEntries } from './entries';

declare global {
  interface Views {
    PersonalBossUIView: PersonalBossUIView;
  }
}

type RoleCell = CellOf<PersonalbossViewUI['role_list']>;
type BossCell = CellOf<PersonalbossViewUI['boss_list']>;

const { frame, topFrame } = ResConfig.engineUIRes.atlas;
const ENOUGH = '#7bcc25';
const LACKING = '#cc3a1d';
/** `enter_type` of a boss that can be swept without a fight. */
const SWEEP = 2;
/** Height of the details box, with and without a row of genes. */
const heights = { genes: 380, items: 276 };

/** The page of the personal bosses. */
export class PersonalBossUIView extends UIPanel<PersonalbossViewUI> {
  static readonly _name = 'PersonalBossUIView';
  static readonly ress = [...PersonalbossViewUI.ress, frame, topFrame];
  override layerType = LayerType.UseCommonTabViewLayer;
  override isPage = true;

  /**
   * Rebuilt at each show, whereas `refreshDots` redraws the same entries; the dots are still
   * current because `drawClass` asks for them while drawing.
   */
  private classes: readonly ClassEntry[] = [];
  private bosses: readonly BossEntry[] = [];
  /** Whether the player can pay for the selected boss. */
  private isCostMet = true;

  override afterInit(): void {
    this.ui = new PersonalbossViewUI();
    const { role_list, boss_list, details, item_list, gene_list, btn_start, btn_rule, cost_box } = this.ui;
    cellsOf(role_list, { draw: drawClass, tap: ({ h_id }) => this.onClassTap(h_id) });
    cellsOf(boss_list, {
      draw: (cell, item: BossEntry, index) => {
        drawBoss(cell, item);
        cell.arrow.rotation = index === boss_list.selectedIndex ? 180 : 0;
      },
    });
    boss_list.combox = details;
    boss_list.judgeFunc = (index) => this.showDropout(index);
    cellsOf(item_list, {
      draw: (cell, item: GainEntry) => {
        cell.frame.skin = item.frame;
        cell.skin.skin = item.skin;
        cell.num.text = item.num;
        cell.chip.visible = Boolean(item.ifChip);
      },
      tap: ({ tab_id }) => void GameUtil.openItemsTip(tab_id),
    });
    cellsOf(gene_list, {
      draw: (cell, item: GainEntry) => {
        cell.frame.skin = item.frame;
        cell.skin.skin = item.skin;
        cell.role_skin.skin = item.role_skin;
        showStars(cell.stars, item.star_rank);
      },
      tap: ({ tab_id, star_rank, strg_rank }) => void GameUtil.openGenesTip([tab_id, star_rank, strg_rank]),
    });
    EngineUtil.bindClickEvent(btn_start, this.bossFight, this);
    EngineUtil.bindClickEvent(btn_rule, showRule);
    // The cost is looked up at the tap, so it belongs to the boss selected then.
    EngineUtil.bindClickEvent(cost_box, () => this.cost && void GameUtil.openItemsTip(this.cost[0]));
  }

  override afterShow(): void {
    this.classes = classEntries();
    this.selectClass(this.classes[0]?.h_id ?? 0);
  }

  override afterHide(): void {
    this.ui.boss_list.forceSelect(-1);
  }

  /**
   * Redraws the dots and the price without a request or a new selection, so an open row stays
   * open.
   */
  refreshDots(): void {
    this.drawClasses();
    this.showCost();
  }

  // ── Classes ──

  private onClassTap(classId: number): void {
    // Choosing the current class again would close the open row and repeat the request.
    if (classId !== m.percopy_m.curRoleId) this.selectClass(classId);
  }

  private selectClass(classId: number): void {
    // Comes first because `drawClass` compares each row with it, and `showBosses` uses it after
    // its request to notice a newer choice.
    m.percopy_m.curRoleId = classId;
    this.drawClasses();
    void this.showBosses(classId);
  }

  private drawClasses(): void {
    this.ui.role_list.array = [...this.classes];
  }

  // ── Bosses ──

  private async showBosses(classId: number): Promise<void> {
    const { boss_list } = this.ui;
    // Closes the row of the previous class. It also resets the index to -1, so that an index of 0
    // or more after the request means that the player has opened a row meanwhile.
    boss_list.forceSelect(-1);
    this.bosses = bossEntries(classId);
    boss_list.array = [...this.bosses];
    await m.percopy_m.requestBosses();
    // Another class was chosen meanwhile, or the page closed.
    if (classId !== m.percopy_m.curRoleId || !this.isShow()) return;
    const { selectedIndex } = boss_list;
    // The default is the last boss whose level is met: flags true, true, false give index 1. If
    // none is met, the search gives -1 and the first row opens.
    const last = findLastIndex(this.bosses, ({ ifMetLv }) => ifMetLv);
    // The player may have opened a row already, whose button the reply has changed.
    if (selectedIndex >= 0) this.showDropout(selectedIndex);
    else boss_list.selectedIndex = Math.max(0, last);
  }

  /** Fills the box below the row that is about to open. */
  private showDropout(index: number): boolean {
    const boss = this.bosses[index];
    // An index outside the list, such as -1 after a deselection, leaves `curId` and the box as
    // they were.
    if (!boss) return true;
    // Has to precede `showCost`, which finds the price through this id.
    m.percopy_m.curId = boss.id;
    const { btn_start, details, item_list, gene_list } = this.ui;
    const state = m.percopy_m.PBInfo[index];
    // Before the first reply there may be no state, and the label stays as it is; `showBosses`
    // fills an open row again once the reply is in.
    if (state) btn_start.label = state.enter_type === SWEEP ? '扫 荡' : '挑 战';
    // Gray is just the look here: `bossFight` tests the same two flags and tells the player the
    // reason.
    btn_start.gray = !boss.ifhadHero || !boss.ifMetLv;
    const drops = m.st.getGiftAllItemsAndGenes(bossRow(boss.id)?.award?.[0] ?? 0);
    const goodsList = (drops.items ?? []).map(([base_id, num]) => ({ base_id, num }));
    // Of a gene drop just the id is used; both ranks are set to 1.
    const geneList = (drops.genes ?? []).map(([base_id]) => ({
      base_id,
      star_rank: 1,
      strg_rank: 1,
      limit_id: m.st.GetGeneItemData(base_id)?.role_limit ?? 0,
    }));
    item_list.array = knownGains({ goodsList }, shortCount);
    gene_list.array = knownGains({ geneList }, shortCount);
    gene_list.visible = geneList.length > 0;
    // Without genes the box is 104 lower, 276 instead of 380, since the gene row is hidden.
    details.height = geneList.length > 0 ? heights.genes : heights.items;
    this.showCost();
    return true;
  }

  private get cost(): Pair | undefined {
    return bossRow(m.percopy_m.curId)?.expend?.[0];
  }

  private showCost(): void {
    const { cost } = this;
    const { cost_box, cost_num } = this.ui;
    cost_box.visible = Boolean(cost);
    // A boss without a price counts as paid. Without this reset, the early return would keep the
    // result of the boss selected before.
    this.isCostMet = true;
    if (!cost) return;
    const [itemId, needed] = cost;
    const held = m.bag_m.getNumByTabId(itemId) || 0;
    // Holding exactly the price is enough. With 3 held and 5 needed, the text is `3/5` in the
    // lacking color and `bossFight` refuses.
    this.isCostMet = held >= needed;
    const [{ frame, icon }, look] = [childrenOf(cost_box), itemLook(itemId)];
    frame.skin = look.frame;
    icon.skin = look.icon;
    cost_num.text = `${held}/${needed}`;
    cost_num.color = this.isCostMet ? ENOUGH : LACKING;
  }

  private bossFight(): void {
    // Searches by id so that the button acts on the boss whose details were filled last; the index
    // is then needed for `PBInfo`.
    const index = this.bosses.findIndex(({ id }) => id === m.percopy_m.curId);
    const boss = this.bosses[index];
    if (!boss) return;
    // The first unmet condition decides the message, so a missing hero is reported before a low
    // level or a missing ticket.
    if (!boss.ifhadHero) showRefusal('未获得此角色');
    else if (!boss.ifMetLv) showRefusal('等级不够');
    else if (!this.isCostMet) showRefusal('道具不足');
    else this.begin(m.percopy_m.PBInfo[index]?.enter_type);
  }

  private begin(enterType: number | undefined): void {
    // A sweep skips the `isHeldByCopy` check, which applies to real fights. An undefined type
    // means that there is no state for this boss yet, and nothing happens.
    if (enterType === SWEEP) void m.percopy_m.quickRewards();
    else if (enterType !== undefined && !isHeldByCopy()) void m.percopy_m.challengeBoss();
  }
}

const showRule = (): void => showRules(LanguageId.PERSON_BOSS_RULE, LanguageId.PERSON_BOSS_RULE_DES_1);

function drawClass(cell: RoleCell, item: ClassEntry): void {
  const { h_id, isOwned } = item;
  cell.h_name.text = item.h_name;
  cell.skin.skin = item.skin;
  const isSelected = h_id === m.percopy_m.curRoleId;
  cell.selected.visible = isSelected;
  cell.unselected.visible = !isSelected;
  cell.dot.visible = m.percopy_m.getIfDot(h_id);
  cell.node.gray = !isOwned;
}

/**
 * A boss above the player's level shows its opening condition instead of the arrow. The row can
 * still open, as `showDropout` does not turn it down.
 */
function drawBoss(cell: BossCell, item: BossEntry): void {
  const { ifMetLv } = item;
  cell.bossIcon.skin = item.bossIcon;
  cell.name.text = item.name;
  cell.bossLevel.text = item.bossLevel;
  cell.openTip.text = item.openTip;
  cell.openTip.visible = !ifMetLv;
  cell.arrow.visible = ifMetLv;
}

/*
 * Base for views that show world bosses by tier: page buttons, a boss list, and the drops of the
 * selected boss. The page and row live in `m.wboss_m`, so views built on this share the selection;
 * `drawPage` reads them, and the list's selection handler writes the row back and redraws the
 * drops. Health, cooldown and follow marks come from the manager's server records and are redrawn
 * on its update signal. `initBoard` has to run before the first show, because it installs the
 * handlers that drawing relies on.
 */
import type { Button, DisplayNode, List, View } from '#engine';
import { showStars } from '#src/Bus/Common/geneLook';
import { type GainEntry, knownGains, shortCount } from '#src/Bus/CommonPopUp/gains';
import type { Gains } from '#src/Bus/CommonPopUp/popUpTypes';
import { ResConfig } from '#src/config/ResConfig';
import { GameUtil } from '#src/framework/game/GameUtil';
import { SUCCESS } from '#src/framework/network/replies';
import { FormatUtil } from '#src/framework/util/FormatUtil';
import type { Pt_OneBossMsg } from '#src/proto';
import { cellsOf } from '#src/ui/cells';
import { type CellOf, childrenOf } from '#src/ui/children';
import { EngineUtil } from '#src/ui/EngineUtil';
import type { WorldBossListViewUI } from '#src/ui/scenes/BossCopy/WorldBossListViewUI';
import { D2TweenEffectUtil } from '#src/ui/tips/D2TweenEffectUtil';
import { showDone } from '#src/ui/tips/showDone';
import { UIPanel } from '#src/ui/view/UIPanel';
import { bossRow, isLevelMet, type WorldBossRow } from './BossTiers';
import { type BossEntry, bossEntries, openTipOf } from './bossEntries';
import { geneOf } from './dropout';

type BossCell = CellOf<WorldBossListViewUI['bossList']>;

const { common1, common2, headicon, frame, gene, topFrame } = ResConfig.engineUIRes.atlas;
export const boardAtlases = [common1, common2, headicon, frame, gene, topFrame];

/** Nodes that the page and the popup share. */
type BoardUI = View & Omit<WorldBossListViewUI, 'black' | 'close_btn' | keyof View>;

const hpColor = { alive: '#fcf5f5', dead: '#dd1a1a' };
const dropWidth = { perItem: 126, gap: 34, most: 571 };

/** Lists the bosses of a tier and the drops of the selected one. */
export abstract class WorldBossBoard<UI extends BoardUI> extends UIPanel<UI> {
  /** Index of the row whose drops are shown. */
  protected _index = 0;
  /** Whether genes show the class that may use them. */
  protected readonly showsClasses: boolean = true;

  protected abstract enter(): void;
  /** Called if the server refuses the boss list. */
  protected abstract giveUp(): void;
  /** Hook for redrawing the player's fatigue. */
  protected showFatigue(): void {}
  protected isMarked(_index: number): boolean {
    return false;
  }

  protected initBoard(): void {
    const { bossList, detailsBox, itemDrop, geneDrop, startBtn, detailsDrop } = this.ui;
    // The tier table must be read first, since the page buttons below look up their tier in
    // `worldSort`, which is empty until then.
    if (m.wboss_m.wbData.length === 0) m.wboss_m.initWbData();
    this.pages.forEach((button, index) => {
      // Buttons follow the order in which tiers appear in the table. If that is 1, 2, 3, the
      // second button gets tier 2 and opens page 1. A button without a tier gets no handler.
      const tier = m.wboss_m.worldSort[index];
      if (tier) EngineUtil.bindClickEvent(button, () => void this.openPage(tier - 1));
    });
    cellsOf(bossList, {
      draw: (cell, entry: BossEntry) => this.drawBoss(cell, entry),
      buttons: {
        // These taps must not select the row.
        log: ({ id }, _, event) => {
          event.stopPropagation();
          m.wboss_m.showWbLogUI(id);
        },
        checkBox: ({ id }, index, event) => {
          event.stopPropagation();
          const [boss, cell] = [m.wboss_m.getAllWBMapOneData(id), bossList.getCell(index)];
          if (boss && cell) void follow(boss, childrenOf(cell).checked);
        },
      },
    });
    bossList.combox = detailsBox;
    // A negative index means no row, so the stored selection and the drops stay as they are.
    bossList.judgeFunc = (index) => {
      if (index >= 0) this.select(index);
      return true;
    };
    cellsOf(itemDrop, {
      draw: (cell, item: GainEntry) => {
        cell.frame.skin = item.frame;
        cell.skin.skin = item.skin;
        cell.role_skin.skin = item.role_skin;
        cell.num.text = item.num;
      },
      tap: ({ tab_id }: GainEntry) => void GameUtil.openItemsTip(tab_id),
    });
    cellsOf(geneDrop, {
      draw: (cell, item: GainEntry) => {
        cell.frame.skin = item.frame;
        cell.skin.skin = item.skin;
        cell.role_skin.skin = item.role_skin;
        showStars(cell.stars, item.star_rank);
        cell.role_skin.visible = this.showsClasses;
      },
      tap: ({ tab_id, star_rank, strg_rank }) => void GameUtil.openGenesTip([tab_id, star_rank, strg_rank]),
    });
    EngineUtil.bindClickEvent(startBtn, this.enter, this);
    EngineUtil.bindClickEvent(detailsDrop, m.wboss_m.showBossRewardUI);
  }

  override afterShow(): void {
    this.drawPage();
    this.whileShown(m.wboss_m.onBossInfoUpdate, this.onBossInfo);
  }

  override afterHide(): void {
    m.wboss_m.wbPageIndex = 0;
    this.ui.bossList.forceSelect(-1);
  }

  /**
   * A reply can start or end a cooldown, so the start button is checked again along with the rows.
   */
  protected onBossInfo(): void {
    this.ui.bossList.refresh();
    this.showWhetherOpen(this.row);
  }

  // ── Pages ──

  private get pages(): readonly Button[] {
    const { page1, page2, page3 } = this.ui;
    return [page1, page2, page3];
  }

  private async openPage(page: number): Promise<void> {
    const { wboss_m } = m;
    wboss_m.wbPageIndex = page;
    // If the first locked boss is at index 3, row 2 is selected. If none is locked, or the very
    // first is, the result is undefined and row 0 is used.
    wboss_m.wbSelectedIndex = wboss_m.findFirstOpenInd(page) ?? 0;
    // The start button enters a boss of this page from now on, so the list can't wait for the reply.
    this.drawPage();
    const code = await wboss_m.getWbInfo();
    // The view may have been hidden during the request, so it gives up only while still shown.
    if (code !== SUCCESS && this.isShow()) this.giveUp();
  }

  /** Shows the page and row that are selected in the manager. */
  drawPage(): void {
    const { wbPageIndex, wbSelectedIndex, wbData } = m.wboss_m;
    for (const button of this.pages) {
      const isOpen = button.name === `_page${wbPageIndex + 1}`;
      button.skin = `uiRes/common2/ty_btn_paging${isOpen ? '' : '2'}.png`;
    }
    const { bossList } = this.ui;
    // Clearing the selection first makes the last assignment a change even if both pages select
    // the same index, such as 0.
    bossList.forceSelect(-1);
    bossList.array = bossEntries(wbData[wbPageIndex] ?? []);
    bossList.selectedIndex = wbSelectedIndex;
  }

  // ── Rows ──

  protected get row(): WorldBossRow | undefined {
    return m.wboss_m.wbData[m.wboss_m.wbPageIndex]?.[this._index];
  }

  private drawBoss(cell: BossCell, item: BossEntry): void {
    const { id, index, bossIcon } = item;
    cell.name.text = item.name;
    cell.bossLevel.text = item.bossLevel;
    const boss = m.wboss_m.getAllWBMapOneData(id);
    const row = bossRow(id);
    cell.node.visible = Boolean(boss);
    // A row stays hidden until the server has reported its boss.
    if (!boss || !row) return;
    const isOpen = isLevelMet(row);
    const isMarked = this.isMarked(index);
    cell.bg.visible = !isMarked;
    cell.selectedBg.visible = isMarked;
    cell.openTip.visible = !isOpen;
    for (const part of [cell.log, cell.checkBox, cell.checkTip]) part.visible = isOpen;
    cell.openTip.text = openTipOf(id);
    cell.bossPerson.text = `${boss.team_num}`;
    cell.bossIcon2.skin = bossIcon;
    drawHp(cell, boss);
    cell.checked.visible = boss.focus_falg === 1;
  }

  // ── Drops ──

  private select(index: number): void {
    m.wboss_m.wbSelectedIndex = index;
    // The index is kept twice: the manager's copy is shared between views, while `_index` tells
    // this view which row its drops belong to.
    this._index = index;
    const { row } = this;
    if (!row) return;
    m.wboss_m.cur_copy_id = row.id;
    this.showWhetherOpen(row);
    const [award] = row.award ?? [];
    if (award) this.showDropout(award);
    // If the list's own index still differs, the rows are redrawn here so that `isMarked` is asked
    // again with the new `_index`.
    if (this.ui.bossList.selectedIndex !== index) this.ui.bossList.refresh();
  }

  private showWhetherOpen(row?: WorldBossRow): void {
    if (row) this.ui.startBtn.gray = m.wboss_m.isCanEnter(row) === true;
  }

  private showDropout(award: number): void {
    const { itemDrop, geneDrop } = this.ui;
    const { dropoutDetails } = m.wboss_m;
    const { items, genes } = m.st.getGiftAllItemsAndGenes(award);
    // Genes come first because the method ends early when the gift has no items. Slot 1 of
    // `dropoutDetails` holds genes and slot 0 items, for `showBossRewardUI` to read.
    if (genes) {
      const entries = genes.map(([id, stars, level]) => [id, stars, level, m.st.GetGeneItemData(id)?.role_limit ?? 0]);
      dropoutDetails[1] = entries;
      fillDrops(geneDrop, { geneList: entries.map(geneOf) });
    }
    if (!items) return;
    dropoutDetails[0] = items;
    fillDrops(itemDrop, { goodsList: items.map(([base_id, num]) => ({ base_id, num })) });
  }
}

/** Fills a centred list, which scrolls if the drops don't fit. */
function fillDrops(list: List, gains: Gains): void {
  const entries = knownGains(gains, shortCount);
  const { perItem, gap, most } = dropWidth;
  list.array = entries;
  // Three drops need 3 × 126 − 34 = 344. Five would need 596 and are cut to 571.
  list.width = Math.min(perItem * entries.length - gap, most);
}

function drawHp(
  { hpPro: bar, hpProVal: value }: BossCell,
  { boss_alive, boss_now_hp, boss_init_hp, cool_time }: Pt_OneBossMsg,
): void {
  const isAlive = boss_alive === 1;
  // A starting health of zero gives an empty bar instead of a division by zero.
  const share = boss_init_hp > 0 ? boss_now_hp / boss_init_hp : 0;
  bar.value = isAlive ? Number(share.toFixed(4)) : 0;
  bar.gray = !isAlive;
  // For 2,900 of 10,000 the text is 29%: 0.29 × 100 falls just short of 29 in floating point,
  // which the rounding repairs. A living boss below half a percent shows 0%, and a dead one shows
  // its cooldown instead.
  value.text = isAlive ? `${Math.round(Number(share.toFixed(2)) * 100)}%` : FormatUtil.showHMS(cool_time);
  value.color = isAlive ? hpColor.alive : hpColor.dead;
}

async function follow(boss: Pt_OneBossMsg, mark: DisplayNode): Promise<void> {
  // The request names only the boss, so the reply decides whether it is followed now. Undefined
  // means a refusal that `focusOn` has already reported.
  const isFollowed = await m.wboss_m.focusOn(boss.id);
  if (isFollowed === undefined) return;
  // Written into the record that `drawBoss` reads, so a redraw from the same record keeps the
  // mark.
  boss.focus_falg = isFollowed ? 1 : 0;
  mark.visible = isFollowed;
  if (isFollowed) showDone('关注成功！');
  else D2TweenEffectUtil.showTipsDownToUp('取消成功！', 26, true);
}

import {
  type Button,
  type DisplayNode,
  Label,
  type List,
  type NodePointerEvent,
  ProgressBar,
  type View,
} from '#engine';
import { showStars } from '#src/Bus/Common/geneLook';
import { untypedCellsOf } from '#src/Bus/Common/listCells';
import { type GainEntry, knownGains, shortCount } from '#src/Bus/CommonPopUp/gains';
import type { Gains } from '#src/Bus/CommonPopUp/popUpTypes';
import { ResConfig } from '#src/config/ResConfig';
import { GameUtil } from '#src/framework/game/GameUtil';
import { SUCCESS } from '#src/framework/network/answers';
import { FormatUtil } from '#src/framework/util/FormatUtil';
import type { Pt_OneBossMsg } from '#src/proto';
import { showNode, showSkin, showText } from '#src/ui/children';
import { EngineUtil } from '#src/ui/EngineUtil';
import type { WorldBossListViewUI } from '#src/ui/scenes/BossCopy/WorldBossListViewUI';
import { D2TweenEffectUtil } from '#src/ui/tips/D2TweenEffectUtil';
import { showRefusal } from '#src/ui/tips/refusals';
import { UIPanel } from '#src/ui/view/UIPanel';
import { bossRow, isLevelMet, type WorldBossRow } from './BossTiers';
import { type BossEntry, bossEntries, openTipOf } from './bossEntries';
import { geneOf } from './dropout';

const { common1, common2, headicon, frame, gene, topFrame } = ResConfig.engineUIRes.atlas;
export const boardAtlases = [common1, common2, headicon, frame, gene, topFrame];

/** Nodes that the page and the popup share. */
type BoardUI = View & Omit<WorldBossListViewUI, 'black' | 'close_btn' | keyof View>;

const hpColor = { alive: '#fcf5f5', dead: '#dd1a1a' };
const dropWidth = { perItem: 126, gap: 34, most: 571 };

/** The bosses of a tier, and what the selected one drops. */
export abstract class WorldBossBoard<UI extends BoardUI> extends UIPanel<UI> {
  /** Row whose drops show. */
  protected _index = 0;
  /** Genes tell which class may have them. */
  protected readonly showsClasses: boolean = true;

  protected abstract enter(): void;
  /** The server refuses to tell of the bosses. */
  protected abstract giveUp(): void;
  /** The player is told anew how tired he is. */
  protected showFatigue(): void {}
  protected isMarked(_index: number): boolean {
    return false;
  }

  protected initBoard(): void {
    const { bossList, detailsBox, itemDrop, geneDrop, startBtn, detailsDrop } = this.ui;
    if (m.wboss_m.wbData.length === 0) m.wboss_m.initWbData();
    this.pages.forEach((button, index) => {
      const tier = m.wboss_m.worldSort[index];
      if (tier) EngineUtil.bindClickEvent(button, () => void this.openPage(tier - 1));
    });
    untypedCellsOf<BossEntry>(bossList, { draw: (cell, entry) => this.drawBoss(cell, entry) });
    bossList.combox = detailsBox;
    bossList.judgeFunc = (index) => {
      if (index >= 0) this.select(index);
      return true;
    };
    untypedCellsOf<GainEntry>(itemDrop, { tap: ({ tab_id }) => void GameUtil.openItemsTip(tab_id) });
    untypedCellsOf<GainEntry>(geneDrop, {
      draw: (cell, { star_rank }) => {
        showStars(cell.getChildByName('stars'), star_rank);
        showNode(cell, 'role_skin', this.showsClasses);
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
    wboss_m.onBossInfoUpdate.remove(this.onBossInfo, this);
    wboss_m.wbPageIndex = page;
    wboss_m.wbSelectedIndex = wboss_m.findFirstOpenInd(page) ?? 0;
    const code = await wboss_m.getWbInfo();
    if (!this.isShow()) return;
    if (code !== SUCCESS) {
      this.giveUp();
      return;
    }
    this.showFatigue();
    this.drawPage();
    this.whileShown(m.wboss_m.onBossInfoUpdate, this.onBossInfo);
  }

  /** Shows the page and the row that the manager names. */
  drawPage(): void {
    const { wbPageIndex, wbSelectedIndex, wbData } = m.wboss_m;
    for (const button of this.pages) {
      const isOpen = button.name === `_page${wbPageIndex + 1}`;
      button.skin = `uiRes/common2/ty_btn_paging${isOpen ? '' : '2'}.png`;
    }
    const { bossList } = this.ui;
    bossList.forceSelect(-1);
    bossList.array = bossEntries(wbData[wbPageIndex] ?? []);
    bossList.selectedIndex = wbSelectedIndex;
  }

  // ── Rows ──

  protected get row(): WorldBossRow | undefined {
    return m.wboss_m.wbData[m.wboss_m.wbPageIndex]?.[this._index];
  }

  private drawBoss(cell: DisplayNode, { id, index, bossIcon }: BossEntry): void {
    const boss = m.wboss_m.getAllWBMapOneData(id);
    const row = bossRow(id);
    cell.visible = Boolean(boss);
    if (!boss || !row) return;
    const isOpen = isLevelMet(row);
    const isMarked = this.isMarked(index);
    const shown = {
      bg: !isMarked,
      selectedBg: isMarked,
      openTip: !isOpen,
      log: isOpen,
      checkBox: isOpen,
      checkTip: isOpen,
    };
    for (const [name, isShown] of Object.entries(shown)) showNode(cell, name, isShown);
    showText(cell, 'openTip', openTipOf(id));
    showText(cell, 'bossPerson', `${boss.team_num}`);
    showSkin(cell, 'bossIcon2', bossIcon);
    drawHp(cell, boss);
    onTap(cell.getChildByName('log'), () => m.wboss_m.showWbLogUI(id));
    const box = cell.getChildByName('checkBox');
    if (!box) return;
    showNode(box, 'checked', boss.focus_falg === 1);
    onTap(box, () => void follow(boss, box));
  }

  // ── Drops ──

  private select(index: number): void {
    m.wboss_m.wbSelectedIndex = index;
    this._index = index;
    const { row } = this;
    if (!row) return;
    m.wboss_m.cur_copy_id = row.id;
    this.showWhetherOpen(row);
    const [award] = row.award ?? [];
    if (award) this.showDropout(award);
    if (this.ui.bossList.selectedIndex !== index) this.ui.bossList.refresh();
  }

  private showWhetherOpen(row?: WorldBossRow): void {
    if (row) this.ui.startBtn.gray = m.wboss_m.isCanEnter(row) === true;
  }

  private showDropout(award: number): void {
    const { itemDrop, geneDrop } = this.ui;
    const { dropoutDetails } = m.wboss_m;
    const { items, genes } = m.st.getGiftAllItemsAndGenes(award);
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

/** In the middle; what has no room scrolls. */
function fillDrops(list: List, gains: Gains): void {
  const entries = knownGains(gains, shortCount);
  const { perItem, gap, most } = dropWidth;
  list.array = entries;
  list.width = Math.min(perItem * entries.length - gap, most);
}

function drawHp(cell: DisplayNode, { boss_alive, boss_now_hp, boss_init_hp, cool_time }: Pt_OneBossMsg): void {
  const [bar, value] = ['hpPro', 'hpProVal'].map((name) => cell.getChildByName(name));
  if (!(bar instanceof ProgressBar && value instanceof Label)) return;
  const isAlive = boss_alive === 1;
  const share = boss_init_hp > 0 ? boss_now_hp / boss_init_hp : 0;
  bar.value = isAlive ? Number(share.toFixed(4)) : 0;
  bar.gray = !isAlive;
  value.text = isAlive ? `${Math.round(Number(share.toFixed(2)) * 100)}%` : FormatUtil.showHMS(cool_time);
  value.color = isAlive ? hpColor.alive : hpColor.dead;
}

/** The tap doesn't select the row. */
function onTap(node: DisplayNode | null | undefined, callback: () => void): void {
  node?.offAll('click');
  EngineUtil.bindClickEvent(node, (event: NodePointerEvent) => {
    event.stopPropagation();
    callback();
  });
}

const follow = (boss: Pt_OneBossMsg, box: DisplayNode): Promise<void> =>
  m.wboss_m.focusOn(boss.id, (isFollowed) => {
    boss.focus_falg = isFollowed ? 1 : 0;
    showNode(box, 'checked', isFollowed);
    if (isFollowed) D2TweenEffectUtil.showTipsDownToUp('关注成功！', 26);
    else showRefusal('取消成功！');
  });

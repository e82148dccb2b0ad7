/*
 * Lets the player pick a class and a boss, look at the drops and enter the jungle. The shared
 * jungle module ties the steps together: the page writes `curClassId` and `curId` there and reads
 * the entry count and the cost from it. Configured data is drawn at once; `afterShow` then waits
 * for the entry count and, after that, for the boss states. From then on a loop fetches the states
 * once a second, while changes in the bag redraw the cost on their own.
 */
import { set } from '#engine';
import { isHeldByCopy } from '#src/Bus/Common/isHeldByCopy';
import { itemLook } from '#src/Bus/Common/itemLook';
import { ECopy } from '#src/Bus/Main/playerTypes';
import { ResConfig } from '#src/config/ResConfig';
import { GameUtil } from '#src/framework/game/GameUtil';
import { SUCCESS } from '#src/framework/network/replies';
import { FormatUtil } from '#src/framework/util/FormatUtil';
import { JungleMsg } from '#src/proto';
import { cellsOf } from '#src/ui/cells';
import { type CellOf, childrenOf } from '#src/ui/children';
import { EngineUtil } from '#src/ui/EngineUtil';
import { LayerType } from '#src/ui/layers/LayerType';
import { RadiationJungleViewUI } from '#src/ui/scenes/BossCopy/RadiationJungleViewUI';
import { refuseBy, showRefusal } from '#src/ui/tips/refusals';
import { observer, react, reactor } from '#src/ui/view/observable';
import { UIPanel } from '#src/ui/view/UIPanel';
import { initDrops, showDrops } from './jungleDrops';
import { type JungleEntry, jungleEntries } from './jungleEntries';
import { showJungleRule } from './radiationBar';

declare global {
  interface Views {
    RadiationJungleUIView: RadiationJungleUIView;
  }
}

type BossCell = CellOf<RadiationJungleViewUI['bossList']>;

const { frame, gene, topFrame } = ResConfig.engineUIRes.atlas;

const entryColor = { left: '#ffffff', none: '#f71e1e' };
const costColor = { enough: '#7bcc25', lacking: '#cc3a1d' };
/** X position of the start button, alone and beside the cost. */
const startX = { alone: 241, beside: 297 };
/** Y position of the drop list, which moves up when there are many drops. */
const dropY = { many: 91, few: 135, manyFrom: 5 };

/** The page of the radiation jungle. */
@observer()
export class RadiationJungleUIView extends UIPanel<RadiationJungleViewUI> {
  static readonly _name = 'RadiationJungleUIView';
  static readonly ress = [...RadiationJungleViewUI.ress, frame, gene, topFrame];
  override layerType = LayerType.UseCommonTabViewLayer;

  override afterInit(): void {
    this.ui = new RadiationJungleViewUI();
    const { startBtn, cost_item, btn_vip, rule_tips, bossList, detailsBox, itemDrop } = this.ui;
    const { RadJungle_m, bag_m, vip } = m;
    RadJungle_m.RadJungleBossMapInit();
    // Classes beyond the number of page buttons are cut off, which is why `this.pages[index]` can
    // be asserted to exist.
    RadJungle_m.getClass()
      .slice(0, this.pages.length)
      .forEach((classId, index) => {
        const button = this.pages[index]!;
        set(button, { label: classId, labelColors: '#b2adad' });
        EngineUtil.bindClickEvent(button, () => this.showClass(index));
      });
    cellsOf(bossList, {
      draw: drawBoss,
      buttons: {
        log: ({ id }, _, event) => {
          // Ends the tap here, so that opening the log doesn't also count as a tap on the nodes
          // around the button.
          event.stopPropagation();
          m.RadJungle_m.showWbLogUI(id);
        },
      },
    });
    bossList.combox = detailsBox;
    // Shows the drops of the row that is being chosen. The answer is true for any index, so no
    // choice is turned down.
    bossList.judgeFunc = (index) => {
      this.showDropout(index);
      return true;
    };
    initDrops(itemDrop);
    EngineUtil.bindClickEvent(startBtn, this.entryRadJungle, this);
    EngineUtil.bindClickEvent(cost_item, () => {
      // Read at the time of the tap, because the cost can change after an entry has been used.
      const [itemId] = RadJungle_m.item_cost;
      if (itemId) void GameUtil.openItemsTip(itemId);
    });
    EngineUtil.bindClickEvent(btn_vip, () => void vip.openVipFuntion(ECopy.RedJungle));
    EngineUtil.bindClickEvent(rule_tips, showJungleRule);
    bag_m.item_num_change.add(([itemIds]) => {
      const [itemId] = RadJungle_m.item_cost;
      // Other items change the bag too, and they leave the cost display alone.
      if (itemId !== undefined && itemIds.includes(itemId)) this.changeItemNum();
    }, this);
  }

  @reactor showDot(): () => void {
    return react(m.RadJungle_m.getIfRadBossDotTips, (isDotted) => {
      // Undefined leaves the dot as it is; true and false switch it.
      if (isDotted !== undefined) childrenOf(this.ui.startBtn).dot.visible = isDotted;
    });
  }

  override async afterShow(): Promise<void> {
    const { RadJungle_m } = m;
    this.ui.btn_vip.visible = m.vip.hasVipFunc(ECopy.RedJungle);
    // On a slow line the player chooses a class and a boss before the replies.
    this.showClass(0);
    const code = await RadJungle_m.getEntryNum();
    // The page can be hidden during either request. Without these checks a refusal would appear
    // for a page the player has left, or the loop would start for it.
    if (!this.isShow()) return;
    if (code !== SUCCESS) {
      refuseBy({ result: code });
      this.close();
      return;
    }
    await RadJungle_m.getrdInfo();
    if (!this.isShow()) return;
    this.showEntries();
    // Redraws the existing rows instead of filling the list again, so a class or boss chosen
    // during the requests stays chosen.
    this.ui.bossList.refresh();
    this.loopWhileShown(1000, this.refreshBosses);
  }

  /** Shows the entries left today and the cost of the next one. */
  showEntries(): void {
    const { chanllenge, startBtn } = this.ui;
    const { canEntryNum, MaxEntryNum, isFirst } = m.RadJungle_m;
    // With five entries a day and one used, this reads `4/5`.
    chanllenge.text = `${canEntryNum}/${MaxEntryNum}`;
    chanllenge.color = canEntryNum > 0 ? entryColor.left : entryColor.none;
    startBtn.label = isFirst ? '免费进入' : '进 入';
    this.changeItemNum();
  }

  close(): void {
    // A hidden page does nothing here, because the common tab view may be showing another page by
    // then.
    if (this.isShow()) m.common_tab.hideETabView();
  }

  private async refreshBosses(): Promise<void> {
    // One open request is enough. If a reply takes longer than a second, the turns in between are
    // dropped.
    if (m.netMgr.isUnanswered(JungleMsg.bosses)) return;
    await m.RadJungle_m.getrdInfo();
    this.ui.bossList.refresh();
  }

  // ── Bosses ──

  private get pages() {
    const { page1, page2, page3 } = this.ui;
    // The position in this array is the index of the class that the button shows.
    return [page1, page2, page3] as const;
  }

  private showClass(page: number): void {
    this.pages.forEach((button, index) => {
      button.skin = `uiRes/common2/ty_btn_paging${index === page ? '' : '2'}.png`;
    });
    const classId = m.RadJungle_m.getClass()[page];
    // Without a class at this index only the look of the buttons changes; the current class, the
    // list and the selection stay.
    if (classId === undefined) return;
    m.RadJungle_m.curClassId = classId;
    const { bossList } = this.ui;
    // Clears the selection first, so that choosing row 0 below counts as a change even if row 0
    // was selected in the former class. The drops depend on that choice.
    bossList.forceSelect(-1);
    bossList.array = jungleEntries();
    bossList.selectedIndex = 0;
  }

  private showDropout(index: number): void {
    const entry = this.ui.bossList.getItem(index) as JungleEntry | undefined;
    // A class without bosses has no row 0. `curId` and the drops then stay as they were.
    if (!entry) return;
    m.RadJungle_m.curId = entry.id;
    const { itemDrop } = this.ui;
    // Three drops give a width of 3 × 136 = 408 less the list's gap. The width stops growing at
    // 510, however many drops there are.
    const count = showDrops(itemDrop, entry.id, { perItem: 136, most: 510 });
    // Four drops leave the list at 135, and five move it up to 91.
    itemDrop.y = count >= dropY.manyFrom ? dropY.many : dropY.few;
  }

  // ── Entry ──

  private changeItemNum(): void {
    const { cost_item, startBtn } = this.ui;
    const { isFirst, item_cost, isCostMet } = m.RadJungle_m;
    const [itemId, count] = item_cost;
    // A free first entry hides the cost, which puts the start button at 241 instead of 297.
    cost_item.visible = !isFirst && itemId !== undefined;
    startBtn.x = cost_item.visible ? startX.beside : startX.alone;
    // Comes after the lines above, so that visibility and button position are right even when
    // there is no cost to draw.
    if (!itemId || !count) return;
    const [{ frame, icon, num }, look] = [childrenOf(cost_item), itemLook(itemId)];
    frame.skin = look.frame;
    icon.skin = look.icon;
    num.text = `${m.bag_m.getNumByTabId(itemId) || 0}/${count}`;
    num.color = isCostMet ? costColor.enough : costColor.lacking;
  }

  /**
   * Checks the remaining entries before the cost, so a player who lacks both is told about the
   * entries. The callback asks for the entry count again, since a used entry changes both the
   * count and the cost of the next one.
   */
  private entryRadJungle(): void {
    const { RadJungle_m } = m;
    if (RadJungle_m.canEntryNum <= 0) showRefusal('挑战次数已用完，每天凌晨5点重置！');
    else if (!RadJungle_m.isCostMet) showRefusal('道具不足');
    else if (!isHeldByCopy()) void RadJungle_m.maincityEntrySafeZone(() => void RadJungle_m.getEntryNum());
  }
}

function drawBoss(cell: BossCell, item: JungleEntry): void {
  cell.bossIcon.skin = item.bossIcon;
  cell.name.text = item.name;
  cell.bossLevel.text = item.bossLevel;
  cell.openTip.text = item.openTip;
  cell.rad_add.text = item.rad_add;
  const boss = m.RadJungle_m.getAllRBMapOneData(item.id);
  const isAlive = boss?.boss_alive === 1;
  // Before the first reply, nobody knows who is dead.
  cell.if_dead.visible = cell.count_down.visible = !!boss && !isAlive;
  if (!boss) {
    cell.hpPro.fill = 0;
    return;
  }
  const { team_num, boss_now_hp, boss_init_hp, cool_time } = boss;
  // Rounds up, so a living boss with 5 of 1000 health shows 1% and not 0%; 991 of 1000 shows 100%.
  // An initial health of 0 gives 0 instead of a division by zero.
  const percent = boss_init_hp > 0 ? Math.ceil((boss_now_hp / boss_init_hp) * 100) : 0;
  cell.bossPerson.text = `${team_num}`;
  cell.count_down.text = FormatUtil.showHMS(cool_time);
  // A dead boss shows no percentage; its bar is greyed and the countdown is visible instead.
  cell.hpProVal.text = isAlive ? `${percent}%` : '';
  cell.hpPro.fill = percent / 100;
  cell.hpPro.gray = !isAlive;
}

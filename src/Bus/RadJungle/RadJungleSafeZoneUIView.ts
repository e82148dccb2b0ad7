/*
 * Keeps a boss list and a radiation bar current while the player waits between fights. The chosen
 * class is stored as `curClassId` on the shared jungle module, from which `jungleEntries` gets the
 * bosses of the current class, so the id has to be set before the list is filled. An entry holds
 * the configured part of a boss, while its health is looked up when a cell is drawn. A loop
 * fetches that state once a second and refreshes the cells.
 */
import { chatButton, hudAtlases } from '#src/Bus/BossCommon/sideButtons';
import { JungleMsg } from '#src/proto';
import { cellsOf } from '#src/ui/cells';
import { type CellOf, childrenOf } from '#src/ui/children';
import { EngineUtil } from '#src/ui/EngineUtil';
import { LayerType } from '#src/ui/layers/LayerType';
import { WorldBossSafeZoneUI } from '#src/ui/scenes/BossCopy/WorldBossSafeZoneUI';
import { colorCaption } from '#src/ui/text/skinWithCaption';
import { UIPanel } from '#src/ui/view/UIPanel';
import { BossDetailPopUIView } from './BossDetailPopUIView';
import { type JungleEntry, jungleEntries } from './jungleEntries';
import { radNumUpdate, showRadiationWarning } from './radiationBar';

declare global {
  interface Views {
    RadJungleSafeZoneUIView: RadJungleSafeZoneUIView;
  }
}

type BossCell = CellOf<WorldBossSafeZoneUI['moster_list']>;

const HP_WIDTH = 126;

/** Overlay of the jungle's safe zone: the player's radiation and the bosses by class. */
export class RadJungleSafeZoneUIView extends UIPanel<WorldBossSafeZoneUI> {
  static readonly _name = 'RadJungleSafeZoneUIView';
  static readonly ress = [...WorldBossSafeZoneUI.ress, ...hudAtlases];
  override layerType = LayerType.PageLayer;

  override afterInit(): void {
    this.ui = new WorldBossSafeZoneUI();
    const { goBack, moster_list, rightList, details_btn } = this.ui;
    EngineUtil.bindClickEvent(goBack, askToLeave);
    EngineUtil.bindClickEvent(details_btn, showRadiationWarning);
    rightList.setBtnList([chatButton]);
    const classes = m.RadJungle_m.getClass();
    this.classButtons.forEach((button, index) => {
      // A button beyond the last configured class gets an empty title.
      childrenOf(button).title.text = classes[index] ?? '';
      EngineUtil.bindClickEvent(button, () => this.selectClass(index));
    });
    cellsOf(moster_list, { draw: drawBoss, buttons: { details: showDetails, goto: enter } });
  }

  override async afterShow(): Promise<void> {
    radNumUpdate(this.ui);
    // Fills the list from configuration before the request, so names and icons don't have to wait
    // for the reply. The refresh below adds the health.
    this.selectClass();
    await m.RadJungle_m.getrdInfo();
    // The view can be hidden during the request, and the loop must not start for a hidden view.
    if (!this.isShow()) return;
    this.ui.moster_list.refresh();
    this.loopWhileShown(1000, this.refresh);
  }

  override afterHide(): void {
    m.uiMgr.hideUI(BossDetailPopUIView);
  }

  private async refresh(): Promise<void> {
    radNumUpdate(this.ui);
    // Skips this turn while an earlier request has no reply, so requests don't pile up on a slow
    // line. The radiation above needs no reply and is updated anyway.
    if (m.netMgr.isUnanswered(JungleMsg.bosses)) return;
    await m.RadJungle_m.getrdInfo();
    this.ui.moster_list.refresh();
  }

  private get classButtons() {
    const { class0, class1, class2 } = childrenOf(this.ui.class_btns);
    // The order matters: a button's position is its index into `getClass()`.
    return [class0, class1, class2];
  }

  private selectClass(selected = 0): void {
    const { moster_list } = this.ui;
    for (const [index, button] of this.classButtons.entries()) {
      const { light, title } = childrenOf(button);
      light.visible = index === selected;
      colorCaption(title, light.visible);
    }
    m.RadJungle_m.curClassId = m.RadJungle_m.getClass()[selected];
    moster_list.array = jungleEntries();
  }
}

const askToLeave = (): void =>
  void m.common_tips.showTipsDialog({
    content: '确认离开副本？',
    sureBtn: { btnName: '前往', cb: () => void m.RadJungle_m.RBExitSafeZone() },
    cancelBtn: {},
  });

function drawBoss(cell: BossCell, { id, bossIcon, name }: JungleEntry): void {
  cell.bossIcon.skin = bossIcon;
  cell.name.text = name;
  const boss = m.RadJungle_m.getAllRBMapOneData(id);
  if (boss) m.bossCommon_m.plyHPUI(boss.boss_init_hp, boss.boss_now_hp, cell.cur_hp, HP_WIDTH);
}

function showDetails({ id, bossId, bossIcon, name, rad_add }: JungleEntry): void {
  if (!m.RadJungle_m.getAllRBMapOneData(id)) return;
  // Passes on what follows the first colon, ASCII or full-width. An entry with `辐射值：2` gives `2`,
  // and an entry without radiation gives an empty string.
  void m.bossCommon_m.showBossDetail(id, bossId, bossIcon, name, rad_add.split(/[:：]/)[1] ?? '');
}

function enter({ id }: JungleEntry): void {
  if (m.RadJungle_m.getAllRBMapOneData(id)) void m.RadJungle_m.RBEntry(id);
}

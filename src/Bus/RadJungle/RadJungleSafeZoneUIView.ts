import { type DisplayNode, Image } from '#engine';
import { chatButton, hudAtlases } from '#src/Bus/BossCommon/sideButtons';
import { untypedCellsOf } from '#src/Bus/Common/listCells';
import { ResConfig } from '#src/config/ResConfig';
import { showNode, showText } from '#src/ui/children';
import { EngineUtil } from '#src/ui/EngineUtil';
import { LayerType } from '#src/ui/layers/LayerType';
import { WorldBossSafeZoneUI } from '#src/ui/scenes/BossCopy/WorldBossSafeZoneUI';
import { UIPanel } from '#src/ui/view/UIPanel';
import { BossDetailPopUIView } from './BossDetailPopUIView';
import { type JungleEntry, jungleEntries } from './jungleEntries';
import { radNumUpdate, showRadiationWarning } from './radiationBar';

declare global {
  interface Views {
    RadJungleSafeZoneUIView: RadJungleSafeZoneUIView;
  }
}

const HP_WIDTH = 126;

/** Over the jungle's safe zone: the player's radiation, and the bosses by their classes. */
export class RadJungleSafeZoneUIView extends UIPanel<WorldBossSafeZoneUI> {
  static readonly _name = 'RadJungleSafeZoneUIView';
  static readonly ress = [
    'Scenes/BossCopy/WorldBossSafeZone.scene',
    ...hudAtlases,
    ResConfig.engineUIRes.atlas.common2,
  ];
  override layerType = LayerType.PageLayer;

  override afterInit(): void {
    this.ui = new WorldBossSafeZoneUI();
    const { goBack, class_btns, moster_list, rightList, details_btn } = this.ui;
    EngineUtil.bindClickEvent(goBack, askToLeave);
    EngineUtil.bindClickEvent(details_btn, showRadiationWarning);
    rightList.setBtnList([chatButton]);
    const classes = m.RadJungle_m.getClass();
    class_btns.children.forEach((button, index) => {
      showText(button, 'title', classes[index] ?? '');
      EngineUtil.bindClickEvent(button, () => this.selectClass(index));
    });
    untypedCellsOf<JungleEntry>(moster_list, { draw: drawBoss });
  }

  override async afterShow(): Promise<void> {
    radNumUpdate(this.ui);
    await m.RadJungle_m.getrdInfo();
    if (!this.isShow()) return;
    this.selectClass();
    this.loopWhileShown(1000, this.refresh);
  }

  override afterHide(): void {
    m.uiMgr.hideUI(BossDetailPopUIView);
  }

  private async refresh(): Promise<void> {
    radNumUpdate(this.ui);
    await m.RadJungle_m.getrdInfo();
    this.ui.moster_list.refresh();
  }

  private selectClass(selected = 0): void {
    const { class_btns, moster_list } = this.ui;
    for (const [index, button] of class_btns.children.entries()) showNode(button, 'light', index === selected);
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

function drawBoss(cell: DisplayNode, { id, bossId, bossIcon, name, rad_add }: JungleEntry): void {
  const boss = m.RadJungle_m.getAllRBMapOneData(id);
  const buttons = {
    details: () => void m.bossCommon_m.showBossDetail(id, bossId, bossIcon, name, rad_add.split(/[:：]/)[1] ?? ''),
    goto: () => void m.RadJungle_m.RBEntry(id),
  };
  for (const [button, callback] of Object.entries(buttons)) {
    const node = cell.getChildByName(button);
    node?.offAll('click');
    if (boss) EngineUtil.bindClickEvent(node, callback);
  }
  const bar = cell.getChildByName('cur_hp');
  if (boss && bar instanceof Image) m.bossCommon_m.plyHPUI(boss.boss_init_hp, boss.boss_now_hp, bar, HP_WIDTH);
}

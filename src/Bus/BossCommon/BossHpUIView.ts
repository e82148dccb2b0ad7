/*
 * Shows a boss's HP as a bar with a number of layers. An update with `initData` sets up name,
 * icon, position and layers, and later ones carry only the HP and move the bar. The last drawn
 * values are remembered to skip updates that change nothing visible, and are forgotten on hiding.
 */
import { set } from '#engine';
import { ResConfig } from '#src/config/ResConfig';
import { EngineUtil } from '#src/ui/EngineUtil';
import { LayerDepend, LayerType } from '#src/ui/layers/LayerType';
import { BossHpViewUI } from '#src/ui/scenes/BossCommon/BossHpViewUI';
import { LabelType, UIPanel } from '#src/ui/view/UIPanel';
import { type BossHpData, blood_skin, type HpUpdate, UNNAMED_BOSS } from './bossCommonTypes';

const { topFrame } = ResConfig.engineUIRes.atlas;
const TWEEN_MS = 800;
const TOP = 137;

/** The screen-wide boss HP bar, with several layers. */
export class BossHpUIView extends UIPanel<BossHpViewUI> {
  static readonly _name = 'BossHpUIView';
  static readonly ress = [...BossHpViewUI.ress, topFrame];
  override layerType = LayerType.OverPageUILayer;
  override labelType = LabelType.Dynamic;
  override layerDepend = LayerDepend.none;

  private bloodNum = 1;
  private shownHp: number | undefined;
  private shownShare: number | undefined;
  private showDetails: (() => void) | undefined;

  override afterInit(): void {
    this.ui = new BossHpViewUI();
    // The handler is looked up at the click, so `begin` can exchange it without binding again.
    EngineUtil.bindClickEvent(this.ui.headBox, () => this.showDetails?.());
  }

  override afterHide(): void {
    this.shownHp = undefined;
    this.shownShare = undefined;
  }

  override onUpdateUI(data?: { readonly initData: BossHpData } | HpUpdate): void {
    if (!data) return;
    if ('initData' in data) this.begin(data.initData);
    else this.update(data);
  }

  private begin({ lvl, name, headIcon, bloodNum, top = TOP, centerX = 0, onClickDetail }: BossHpData): void {
    const { ui } = this;
    ui.nameL.text = `${lvl ? `${lvl}级·` : ''}${name || UNNAMED_BOSS}`;
    if (ui.headIcon.skin !== headIcon) ui.headIcon.skin = headIcon;
    set(ui.box, { top, centerX });
    this.showDetails = onClickDetail;
    // At least 1, because `update` divides by it.
    this.bloodNum = Math.max(1, bloodNum);
    ui.hpBar.setTweenParam(TWEEN_MS);
    ui.hpBar.init(1, blood_skin, this.bloodNum);
    this.showLayers(this.bloodNum);
  }

  private update({ curHp, initHp }: HpUpdate): void {
    // An `initHp` of 0 would make the share meaningless, so such an update is ignored.
    if (!initHp || curHp === this.shownHp) return;
    const share = Number((curHp / initHp).toFixed(5));
    // Changes too small for five decimals are not drawn.
    if (share === this.shownShare) return;
    this.shownHp = curHp;
    this.shownShare = share;
    // With 1000 HP in 5 layers, each holds 200: 450 HP show as 3 layers, 400 as 2. At one layer or
    // none the count is hidden.
    this.showLayers(Math.ceil(curHp / (initHp / this.bloodNum)));
    this.ui.hpBar.setPer(share);
  }

  private showLayers(count: number): void {
    const { countL } = this.ui;
    countL.visible = count > 1;
    countL.text = `x${count}`;
  }
}

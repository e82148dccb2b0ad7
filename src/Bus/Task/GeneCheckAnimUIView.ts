/*
 * Plays a gene scan as a chain in which each step starts the next when its animation ends:
 * fingerprint effect, opening covers, three sweeps of a line with a running percentage, then the
 * result window. `onUpdateUI` fills in the hero independently of that chain. `hasStarted` lets the
 * chain begin once per showing, and `scanLine` keeps the one node that is created at run time.
 * Showing the panel puts the nodes back to their first state, and hiding it stops tweens, timers
 * and effects.
 */
import { Ease, Image, Tween, timer } from '#engine';
import { UID3ModelShowComp } from '#src/Bus/Common/UID3ModelShowComp';
import type { RoleRecord } from '#src/Bus/Role/RoleRecord';
import { EngineUtil } from '#src/ui/EngineUtil';
import { UEConst } from '#src/ui/effects/UEConst';
import { LayerType } from '#src/ui/layers/LayerType';
import { catchStrayTaps } from '#src/ui/layers/strayTaps';
import { GeneCheckAnimViewUI } from '#src/ui/scenes/Task/GeneCheckAnimViewUI';
import { D2TweenEffectUtil } from '#src/ui/tips/D2TweenEffectUtil';
import { LabelType, UIPanel } from '#src/ui/view/UIPanel';

const { UE_ANI_GENE_FINGERPRINT, UE_ANI_GENE_SCANNING, UE_ANI_GENE_RES_WAVE, UE_ANI_GENE_DNA } = UEConst;
/** Row of `cfg_general` with the animation that the model plays first. */
const FIRST_ANIMATION = 32;
/**
 * The eleven texts are ten steps apart from first to last, so the count takes 10 * 300 = 3000 ms.
 * That equals three sweeps of 1000 ms; change these numbers together, or the result appears before
 * or after 100.
 */
const COUNTS = ['0', '11', '23', '34', '45', '56', '65', '79', '88', '99', '100'];
const COUNT_MS = 300;
const SWEEPS = 3;
const line = { skin: 'uiRes/rolegenecheck/img_detection_line.png', x: 50, from: 1080, to: 430, ms: 1000 };
/** Positions of the cover's two halves when closed and open, and the duration of the slide. */
const covers = { closed: [0, 667], open: [-680, 1347], ms: 400 } as const;

type Hero = Pick<RoleRecord, 'role_id' | 'h_name'>;

/** The scanner that reads the leader's genes when the player presses it. */
export class GeneCheckAnimUIView extends UIPanel<GeneCheckAnimViewUI> {
  static readonly _name = 'GeneCheckAnimUIView';
  static readonly ress = GeneCheckAnimViewUI.ress;
  override layerType = LayerType.PopUpUILayer;
  override labelType = LabelType.Dynamic;

  private hasStarted = false;
  private scanLine: Image | undefined;

  override afterInit(): void {
    this.ui = new GeneCheckAnimViewUI();
    EngineUtil.bindClickEvent(this.ui.startTest, this.start, this);
    EngineUtil.bindClickEvent(this.ui.confirm, this.onHide, this);
    EngineUtil.bindClickEvent(this.ui.btn_close, this.onHide, this);
  }

  /**
   * Undoes what an earlier scan left behind: `start`, `open`, `scan` and `showResult` each switch
   * some of these nodes, and the covers stay open after a run.
   */
  override afterShow(): void {
    const { main_pop, pop, fingerprint, startTest, win_finger, mask_box1, mask_box2 } = this.ui;
    this.display?.show();
    this.hasStarted = false;
    for (const node of [main_pop, pop]) node.visible = false;
    for (const node of [fingerprint, startTest, win_finger]) node.visible = true;
    [mask_box1.y, mask_box2.y] = covers.closed;
  }

  override onUpdateUI(hero?: Hero): void {
    if (!hero) return;
    const { role_name, head_icon, ring0, ring1, ring2 } = this.ui;
    role_name.text = hero.h_name;
    head_icon.skin = m.st.GetHeroHeadRes(hero.role_id) ?? '';
    // A hero without a model still gets name, head and rings; only the model is left out, with a
    // warning. If the table names no first animation, the empty string is filtered out and 'idle'
    // plays alone.
    const model = m.st.GetHeroModelRes(hero.role_id);
    if (model)
      this.display?.showModel(model, [m.st.generalCfgItem(FIRST_ANIMATION)?.remark ?? '', 'idle'].filter(Boolean));
    else ELog.w(`英雄没有模型:${hero.role_id}`);
    for (const [ring, direction] of [
      [ring0, 1],
      [ring1, 0],
      [ring2, 1],
    ] as const) {
      // An update can come while the rings are turning, so the old tween has to go before a new
      // one starts from 0.
      Tween.clearAll(ring);
      ring.rotation = 0;
      D2TweenEffectUtil.spinTween(ring, direction);
    }
  }

  /** Stops a running scan, so that it can't affect the next one. */
  override afterHide(): void {
    const { ring0, ring1, ring2, mask_box1, mask_box2, pop_win } = this.ui;
    for (const node of [ring0, ring1, ring2, mask_box1, mask_box2, pop_win]) Tween.clearAll(node);
    timer.clearAll(this);
    this.hideEffects();
    // The line exists only once `scan` has run, so closing the panel earlier leaves nothing to
    // destroy.
    this.scanLine?.destroy();
    this.scanLine = undefined;
    this.display?.hide();
    catchStrayTaps();
  }

  private get display(): UID3ModelShowComp | undefined {
    return this.ui.hero_show_box.getComponent(UID3ModelShowComp);
  }

  /**
   * The flag holds until the next `afterShow`, so a second press can't start a parallel chain.
   */
  private start(): void {
    if (this.hasStarted) return;
    this.hasStarted = true;
    this.ui.startTest.visible = false;
    m.ueMgr.show(UE_ANI_GENE_FINGERPRINT, this.ui.Ue_Finger, { x: 10, y: 10 }, () => this.open());
  }

  private open(): void {
    const { win_finger, mask_box1, mask_box2 } = this.ui;
    win_finger.visible = false;
    Tween.to(mask_box1, { y: covers.open[0] }, covers.ms);
    // Both halves move 680 pixels in the same time, so one callback is enough to continue when the
    // cover is open.
    Tween.to(mask_box2, { y: covers.open[1] }, covers.ms, null, () => this.scan());
  }

  private scan(): void {
    const { fingerprint, main_pop, _main_box, Ue_gene_scanning, Ue_gene_wave, Ue_gene_dna } = this.ui;
    fingerprint.visible = false;
    main_pop.visible = true;
    const scanLine = new Image();
    scanLine.skin = line.skin;
    this.scanLine = _main_box.addChild(scanLine);
    const at = { x: 0, y: 0 };
    m.ueMgr.show(UE_ANI_GENE_SCANNING, Ue_gene_scanning, at);
    m.ueMgr.show(UE_ANI_GENE_RES_WAVE, Ue_gene_wave, at);
    m.ueMgr.show(UE_ANI_GENE_DNA, Ue_gene_dna, at);
    this.sweep(scanLine, SWEEPS);
    // Shows '0' at once, since the loop first fires after 300 ms. Both calls get the same start
    // time.
    this.count(timer.currTimer);
    timer.loop(COUNT_MS, this, this.count, [timer.currTimer]);
  }

  /**
   * `left` is the number of sweeps still to run: 3, 2 and 1 each move the line from 1080 to 430,
   * and 0 shows the result.
   */
  private sweep(scanLine: Image, left: number): void {
    if (left === 0) {
      this.showResult(scanLine);
      return;
    }
    scanLine.pos(line.x, line.from);
    Tween.to(scanLine, { y: line.to }, line.ms, Ease.linearNone, () => this.sweep(scanLine, left - 1));
  }

  /** Counts by elapsed time, so that a slow scan still ends on the last number. */
  private count(start: number): void {
    // After 950 ms the index is floor(3.17) = 3, which shows '34'. After 5000 ms it would be 16,
    // so it is capped at 10, where the loop also ends.
    const index = Math.min(COUNTS.length - 1, Math.floor((timer.currTimer - start) / COUNT_MS));
    this.ui.gene_num.text = COUNTS[index]!;
    if (index === COUNTS.length - 1) timer.clear(this, this.count);
  }

  /**
   * The line is only hidden here; `afterHide` destroys it. The wave and DNA effects go on behind
   * the result until then.
   */
  private showResult(scanLine: Image): void {
    const { pop, pop_win, Ue_gene_scanning } = this.ui;
    scanLine.visible = false;
    pop.visible = true;
    D2TweenEffectUtil.showBoxTweemScale(pop_win, 0, 1, 350);
    m.ueMgr.hide(UE_ANI_GENE_SCANNING, Ue_gene_scanning);
  }

  private hideEffects(): void {
    const { Ue_Finger, Ue_gene_scanning, Ue_gene_wave, Ue_gene_dna } = this.ui;
    for (const holder of [Ue_Finger, Ue_gene_scanning, Ue_gene_wave, Ue_gene_dna]) m.ueMgr.removeAll(holder);
  }
}

import { Ease, NodeEvent, set, TimeLine, Tween } from '#engine';
import { CampType } from '#src/ecs/core';
import { LayerType } from '#src/ui/layers/LayerType';
import { BigSkillEffectViewUI } from '#src/ui/scenes/CommonPopUp/BigSkillEffectViewUI';
import { besideDesign } from '#src/ui/view/ScreenConst';
import { LabelType, UIPanel } from '#src/ui/view/UIPanel';

/** Durations of the cut-in's phases in milliseconds. */
export const cutInTimes = {
  /** Delay before the hero enters, and also the overlap of the two fades. */
  startIn: 200,
  startTime: 600,
  fadeTime: 900,
  nameStartTime: 900,
  nameFadeTime: 1200,
};

export interface CutIn {
  readonly type: string;
  /** Images of the hero and the skill name. */
  readonly heroUrl: string;
  readonly nameUrl?: string;
  readonly campType: CampType;
  readonly onOver?: (() => void) | null;
}

/** End positions of the hero and the name for each side. */
const ends = { own: { hero: 0, name: 230 }, enemy: { hero: 375, name: 265 } };

/** The cut-in of a big skill: the hero's image and the skill name slide across the fight. */
export class BigSkillEffectView extends UIPanel<BigSkillEffectViewUI> {
  static readonly _name = 'BigSkillEffectView';
  static readonly ress = [...BigSkillEffectViewUI.ress, 'res/atlas/uiRes/skill_hero_body.atlas'];
  override layerType = LayerType.OverPageUILayer;
  override labelType = LabelType.Dynamic;

  private onOver: CutIn['onOver'];
  private line: TimeLine | undefined;

  override afterInit(): void {
    this.ui = new BigSkillEffectViewUI();
    // Some fights show their result on their overlay, and it may appear before the cut-in ends.
    this.ui.zOrder = -1;
  }

  override onUpdateUI(cutIn?: CutIn): void {
    if (!cutIn) return;
    this.onOver = cutIn.onOver;
    for (const node of this.nodes) node.visible = false;
    if (cutIn.type !== 'default') return;
    if (cutIn.nameUrl) this.play(cutIn, cutIn.nameUrl);
    else this.onHide();
  }

  override afterHide(): void {
    this.line?.destroy();
    for (const node of this.nodes) Tween.clearAll(node);
    const { onOver } = this;
    this.onOver = null;
    onOver?.();
  }

  private play({ campType, heroUrl }: CutIn, nameUrl: string): void {
    const { img_hero, box_name, img_name, img_enemy_hero, box_enemy_name, img_enemy_name } = this.ui;
    const isOwn = campType === CampType.Own;
    const [hero, box, name] = isOwn ? [img_hero, box_name, img_name] : [img_enemy_hero, box_enemy_name, img_enemy_name];
    hero.skin = heroUrl;
    name.skin = nameUrl;
    const beside = isOwn ? -besideDesign() : besideDesign();
    for (const node of [hero, box]) {
      const x = isOwn ? beside - node.width : this.ui.width + Math.floor(node.width / 2);
      set(node, { x, alpha: 1, visible: true });
    }
    const { startIn, startTime, fadeTime, nameStartTime, nameFadeTime } = cutInTimes;
    const end = isOwn ? ends.own : ends.enemy;
    this.line = new TimeLine()
      .to(hero, { x: end.hero + beside }, startTime, Ease.circOut, startIn)
      .to(box, { x: end.name + beside }, nameStartTime, Ease.circOut, -startTime)
      .to(hero, { alpha: 0 }, fadeTime)
      .to(box, { alpha: 0 }, nameFadeTime, null, -startIn);
    this.line.once(NodeEvent.COMPLETE, this, this.onHide);
    this.line.play();
  }

  private get nodes() {
    const { img_hero, box_name, img_enemy_hero, box_enemy_name } = this.ui;
    return [img_hero, box_name, img_enemy_hero, box_enemy_name];
  }
}

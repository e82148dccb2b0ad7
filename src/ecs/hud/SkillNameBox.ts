import { Box, DEFAULT_FONT, Image, Label, set } from '#engine';
import type { IPoolObj } from '#src/ui/pool/PoolMgr';
import { CampType } from '../core';

export const FLOAT_SKILL = 'float-skill';

const [WIDTH, HEIGHT] = [115, 39];
const frames = {
  own: 'uiRes/common2/lad_combat_skill_frame.png',
  enemy: 'uiRes/common2/lad_combat_skill_frame_02.png',
};

/** The plate with a skill's name that rises from its caster. */
export class SkillNameBox extends Box implements IPoolObj {
  declare poolSign?: string;
  declare isInPool?: boolean;
  private readonly frame = this.addChild(new Image());
  private readonly label = this.addChild(new Label());

  constructor() {
    super();
    this.frame.size(WIDTH, HEIGHT);
    this.label.size(WIDTH, HEIGHT);
    set(this.label, {
      align: 'center',
      valign: 'middle',
      wordWrap: true,
      fontSize: 22,
      overflow: 'shrink',
      color: '#ffffff',
      stroke: 1,
      strokeColor: '#4c6677',
    });
    this.pos(-4, 18);
    this.pivotX = 58;
  }

  onGet(name: string, frameType: number = CampType.Own, font = DEFAULT_FONT): void {
    const { frame, label } = this;
    frame.skin = frameType === CampType.Own ? frames.own : frames.enemy;
    label.visible = !!name?.trim();
    label.text = label.visible ? name : '';
    label.font = font;
    this.alpha = 1;
    this.visible = true;
  }

  getWidth(): number {
    return WIDTH;
  }

  getHeight(): number {
    return HEIGHT;
  }

  onFree(): void {
    this.visible = false;
    this.alpha = 0;
    this.label.visible = false;
    this.removeSelf();
  }

  onKill(): void {
    this.destroy();
  }
}

import { Box, DEFAULT_FONT, Image, Label, type Point, set } from '#engine';
import type { IPoolObj } from '#src/ui/pool/PoolMgr';
import { CampType } from '../core';
import { type FloatingLabel, LabelWeight, leaveRoom, takeRoom } from './labelRoom';
import { eased, type NameArea, wayUp } from './spreadNames';

export const FLOAT_SKILL = 'float-skill';

const [WIDTH, HEIGHT] = [115, 39];
/** Transparent margin above and below the plate in its image. */
const MARGIN = 5;
/** Moves the end of the rise down to the caster's bars. */
const LOWER = 14;
/** Offsets that a plate tries: above the bars or, if that position is taken, one or two rows higher. */
const shifts = [0, 1, 2].map((row) => ({ x: 0, y: LOWER - row * (HEIGHT - 2 * MARGIN) }));
/** How far a plate moves up at most to stay clear of the bars of fighters that come near. */
const HIGHEST = 60;
/** A rising plate shows only this far below its place, so that it does not cross the caster's face and bars. */
const LAST_RISE = 9;
const frames = {
  own: 'uiRes/common2/lad_combat_skill_frame.png',
  enemy: 'uiRes/common2/lad_combat_skill_frame_02.png',
};

/** The plate with a skill's name that rises from its caster. */
export class SkillNameBox extends Box implements IPoolObj, FloatingLabel {
  declare poolSign?: string;
  declare isInPool?: boolean;
  readonly weight = LabelWeight.skillName;
  shift: Point = { x: 0, y: 0 };
  private restY = 0;
  /** How far it has moved up from its position to stay clear of bars. */
  private lift = 0;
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

  /** `restY` is where the rise ends, relative to the caster's head. */
  findRoom(restY: number): void {
    this.restY = restY;
    this.lift = 0;
    takeRoom(this, shifts);
    this.pivotY = -this.shift.y;
  }

  /** Called every frame with the stage areas of all bars, sorted from bottom to top. */
  keepClearOf(bars: readonly NameArea[], share: number): void {
    if (!this.isShown) return;
    const wanted = wayUp([this.areaAt(this.y + this.shift.y)], bars);
    this.lift = eased(this.lift, wanted > HIGHEST ? 0 : wanted, share);
    this.pivotY = this.lift - this.shift.y;
  }

  /** The area moves with the caster. */
  get restArea(): NameArea {
    return this.areaAt(this.restY);
  }

  get area(): NameArea | undefined {
    return this.isShown ? this.areaAt(this.y - this.pivotY) : undefined;
  }

  private get isShown(): boolean {
    return this.y - this.restY <= LAST_RISE;
  }

  get isFlying(): boolean {
    return this.y !== this.restY;
  }

  private areaAt(y: number): NameArea {
    const left = (this.parent?.x ?? 0) - this.pivotX;
    const top = (this.parent?.y ?? 0) + y;
    return { left, right: left + WIDTH, top: top + MARGIN, bottom: top + HEIGHT - MARGIN };
  }

  getWidth(): number {
    return WIDTH;
  }

  getHeight(): number {
    return HEIGHT;
  }

  onFree(): void {
    leaveRoom(this);
    this.visible = false;
    this.alpha = 0;
    this.label.visible = false;
    this.removeSelf();
  }

  onKill(): void {
    this.destroy();
  }
}

import { type DisplayNode, NodeEvent, type NodePointerEvent, type Point, stage } from '#engine';
import type { Pt_TacticsPosInfo } from '#src/proto';
import type { HeroBox } from './tacticLook';

/** Minimum drag distance; a shorter move is a tap. */
const START = 10;
/** How close the portrait must come to another position, on both axes. */
const NEAR = 40;

interface Formation {
  /** The boxes in position order. Positions count from 1. */
  readonly boxes: readonly HeroBox[];
  /** The image that follows the finger. It is a sibling of the boxes. */
  readonly image: HeroBox;
  heroAt(position: number): Pt_TacticsPosInfo | undefined;
  draw(box: HeroBox, hero: Pt_TacticsPosInfo): void;
  swap(from: number, to: number): void;
}

/** Lets the player drag portraits from one position to another. */
export class FormationDrag {
  /** True once the press has become a drag, so that the tap which may follow is ignored. */
  private hasMoved = false;
  private hero: Pt_TacticsPosInfo | undefined;
  private pressed: HeroBox | undefined;
  private near: HeroBox | undefined;
  private start: Point = { x: 0, y: 0 };

  constructor(private readonly formation: Formation) {
    formation.boxes.forEach((box, index) => {
      box.on(NodeEvent.DOWN, this, (event: NodePointerEvent) => this.press(box, index + 1, event));
    });
  }

  /** Returns whether the current tap ended a drag, and clears the flag. */
  takeMark(): boolean {
    const { hasMoved } = this;
    this.hasMoved = false;
    return hasMoved;
  }

  stop(): void {
    stage.pointer.removeFollower(this);
    this.hero = this.pressed = this.near = undefined;
    this.formation.image.visible = false;
  }

  onPointerMove(): void {
    const { hero, formation } = this;
    if (!hero) return;
    const { image } = formation;
    const distance = Math.max(Math.abs(stage.mouseX - this.start.x), Math.abs(stage.mouseY - this.start.y));
    if (!image.visible) {
      if (distance <= START) return;
      this.hasMoved = true;
      image.visible = true;
      formation.draw(image, hero);
    }
    this.follow(image);
    const isNear = (box: DisplayNode): boolean =>
      box !== this.pressed && Math.abs(box.x - image.x) < NEAR && Math.abs(box.y - image.y) < NEAR;
    this.near = formation.boxes.find(isNear);
  }

  onPointerEnd(): void {
    const { hero, near, formation } = this;
    this.stop();
    if (hero && near) formation.swap(hero.pos_id, formation.boxes.indexOf(near) + 1);
  }

  private press(box: HeroBox, position: number, { touchId }: NodePointerEvent): void {
    this.hasMoved = false;
    if (this.hero) return;
    this.hero = this.formation.heroAt(position);
    if (!this.hero) return;
    this.pressed = box;
    this.start = { x: stage.mouseX, y: stage.mouseY };
    stage.pointer.addFollower(this, touchId);
  }

  private follow(image: HeroBox): void {
    const at = image.parent?.globalToLocal({ x: stage.mouseX, y: stage.mouseY });
    if (at) image.pos(at.x - image.width / 2, at.y - image.height / 2);
  }
}

import type { Sprite3D } from '#d3';
import { Tween } from '#engine';
import { explorationRoad } from '#src/config/exploration';
import type { AnimModelCtrl } from '#src/d3/models/AnimModelCtrl';
import { takeSprite } from '#src/d3/models/takeSprite';
import { BaseShowScene } from '#src/d3/scene/BaseShowScene';
import { LECSNode } from '#src/ecs/LECSNode';

const RUN_MS = 1300;
/** Camera speed in units per second. */
const SPEED = 10;

/** The exploration's road. The hero is attached to the camera, which moves forward from stage to stage. */
export class SkarnvelScene extends BaseShowScene {
  static override readonly sceneType = 'SkarnvelScene';

  private cameraNode: Sprite3D | undefined;
  private hero: AnimModelCtrl | undefined;
  /** Identifies the hero that is being loaded. A model that arrives for an older one is not used. */
  private heroOrder: object | undefined;
  private move: { readonly done: Promise<void>; readonly finish: () => void; readonly tween: Tween } | undefined;

  override onInit(): void {
    this.cameraNode = this.getD3Scene()?.getChildByName('TPSCamera3') ?? undefined;
  }

  setPos(heroId: number, depth: number = explorationRoad.start): void {
    this.freeHero();
    this.setDepth(depth);
    const url = m.st.GetHeroModelRes(heroId);
    if (!url) return;
    const order = {};
    this.heroOrder = order;
    // The entity world's models share this pool and accept only nodes of their own class.
    takeSprite(
      url,
      LECSNode,
      (hero) => this.place(hero),
      () => this.heroOrder === order,
    );
  }

  /** Moves the camera forward. A call during a move returns the same promise. */
  Move(): Promise<void> {
    if (this.move) return this.move.done;
    const { start, length } = explorationRoad;
    const from = (this.cameraNode?.transform.localPosition.z ?? start) - start;
    const way = { covered: 0 };
    const update = (): void => this.setDepth(start + ((from + way.covered) % length));
    let finish = (): void => {};
    const done = new Promise<void>((resolve) => {
      finish = resolve;
    });
    const tween = Tween.to(way, { covered: (SPEED * RUN_MS) / 1000, update }, RUN_MS, null, () => this.stop());
    this.move = { done, finish, tween };
    this.hero?.playAnim('run');
    return done;
  }

  /** Runs when the scene is hidden or destroyed. */
  override clear(): void {
    super.clear();
    this.stop();
    this.freeHero();
  }

  private stop(): void {
    const { move } = this;
    if (!move) return;
    this.move = undefined;
    Tween.clear(move.tween);
    this.hero?.playAnim('idle');
    move.finish();
  }

  private setDepth(z: number): void {
    const transform = this.cameraNode?.transform;
    transform?.setLocalPosition(transform.localPosition.x, transform.localPosition.y, z);
  }

  private place(hero: AnimModelCtrl | undefined): void {
    this.hero = hero;
    if (!hero) return;
    hero.add(this.cameraNode?.getChildByName('r_cike_01'));
    hero.setLocalPos(0, 0, 0);
    hero.sp.transform.setLocalEuler(0, 0, 0);
    hero.playAnim(this.move ? 'run' : 'idle');
  }

  private freeHero(): void {
    this.hero?.remove();
    this.hero = undefined;
    this.heroOrder = undefined;
  }
}

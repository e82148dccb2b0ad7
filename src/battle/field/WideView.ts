import { clamp } from 'es-toolkit';
import { Camera3D, Component3D, Vector3 } from '#d3';
import { stage } from '#engine';
import { CameraFollowScript } from '#src/d3/CameraFollowScript';
import { EAFCompType, type Entity } from '#src/ecs/core';

/** Room for a figure, its arms and its next step, in metres to both sides of its middle. */
const HALF_WIDTH = 0.8;
const HEAD_HEIGHT = 1.8;
/** In degrees. */
const WIDEST = 46;
/** Times in which the view covers about two thirds of a change. */
const WIDEN_MS = 150;
const NARROW_MS = 2000;

/**
 * Widens the view of a fight's camera until all fighters are in it. Small teams start with a narrow view. A camera that
 * follows the team keeps only the heroes in view, as waves appear far ahead, and gets narrower again.
 */
export class WideView extends Component3D {
  /** In degrees. */
  narrowest = 0;
  private readonly place = new Vector3();

  override onUpdate(milliseconds: number): void {
    const { owner: camera } = this;
    if (!(camera instanceof Camera3D) || m.story_m.playing) return;
    const follows = camera.getComponent(CameraFollowScript)?.isFollow;
    const fighters = [...m.ecsCtrl.getSelfTeam(), ...(follows ? [] : m.ecsCtrl.getEnemys())];
    const slopes = fighters.map((fighter) => this.slopeTo(fighter, camera));
    const slope = (Math.max(0, ...slopes) * stage.designHeight) / stage.width;
    const wanted = clamp((2 * Math.atan(slope) * 180) / Math.PI, this.narrowest, WIDEST);
    const change = wanted - camera.fieldOfView;
    if (change < 0 && !follows) return;
    camera.fieldOfView += change * (1 - Math.exp(-milliseconds / (change > 0 ? WIDEN_MS : NARROW_MS)));
  }

  /** Returns how far to the side a fighter's outline lies, for each metre ahead of the camera. */
  private slopeTo(fighter: Entity, { transform }: Camera3D): number {
    const { x, y } = fighter[EAFCompType.Transform] ?? {};
    if (x === undefined || y === undefined || fighter[EAFCompType.Fighter]?.isDead) return 0;
    const ahead = transform.getForward();
    const way = this.place.set(x, HEAD_HEIGHT, y).sub(transform.position);
    const across = (way.x * ahead.z - way.z * ahead.x) / Math.hypot(ahead.x, ahead.z);
    return (Math.abs(across) + HALF_WIDTH) / Math.max(1, way.dot(ahead));
  }
}

import { Camera3D, Component3D, Vector3 } from '#d3';
import { stage } from '#engine';
import { CameraFollowScript } from '#src/d3/CameraFollowScript';
import { EAFCompType, type Entity } from '#src/ecs/core';

/** Room for a figure, its arms and its next step, in metres to both sides of its middle. */
const HALF_WIDTH = 0.8;
const HEAD_HEIGHT = 1.8;
/** In degrees. */
const WIDEST = 46;
/** Time in which the view covers about two thirds of a change. */
const EASE_MS = 150;

/** Widens the view of a fight's still camera until all fighters are in it. Small teams start with a narrow view. */
export class WideView extends Component3D {
  private readonly place = new Vector3();

  override onUpdate(milliseconds: number): void {
    const { owner: camera } = this;
    if (!(camera instanceof Camera3D) || m.story_m.playing) return;
    if (camera.getComponent(CameraFollowScript)?.isFollow) return;
    const slopes = [...m.ecsCtrl.getSelfTeam(), ...m.ecsCtrl.getEnemys()].map((fighter) =>
      this.slopeTo(fighter, camera),
    );
    const slope = (Math.max(0, ...slopes) * stage.designHeight) / stage.width;
    const wanted = Math.min(WIDEST, (2 * Math.atan(slope) * 180) / Math.PI);
    if (wanted > camera.fieldOfView) {
      camera.fieldOfView += (wanted - camera.fieldOfView) * (1 - Math.exp(-milliseconds / EASE_MS));
    }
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

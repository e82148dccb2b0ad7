/*
 * Steers one camera through a story, either along a recorded track or behind a character. Each
 * node first releases the character followed so far, then a track name takes precedence over
 * following. The camera, the followed character, the running timer and the map's offset persist
 * between nodes until the reset returns the camera to the leader.
 */
import { Camera3D, type Sprite3D, Vector3 } from '#d3';
import { CameraFollowScript } from '#src/d3/CameraFollowScript';
import { addCompTo } from '#src/d3/D3Util';
import { EAFCompType, type Entity } from '#src/ecs/core';
import { RenderSystem } from '#src/ecs/render/RenderSystem';
import { CAMERA_TRACKS, type StoryNode, StoryNodeID } from '../graph';
import { Node_Track } from './Node_Track';

type CameraNode = StoryNode<StoryNodeID.CAMERA>;

const nowhere = new Vector3();

/** Controls the story's camera, which flies along a recorded track or follows a character. */
export class Node_Camera extends Node_Track<Sprite3D> {
  protected override readonly configUrl = CAMERA_TRACKS;
  protected override readonly isCamera = true;
  private camera: Camera3D | undefined;
  private followEnitity: Entity | undefined;
  /** Timer id of the running track, 0 for none. */
  private timerid = 0;
  /** The offset that the map's camera had before the story. */
  private mapOffset: Vector3 | undefined;

  /**
   * A destroyed camera counts as none, which makes the next node fetch one again.
   */
  get myCamera(): Camera3D | undefined {
    return this.camera?.destroyed ? undefined : this.camera;
  }

  override execute(node: CameraNode): void {
    if (!this.myCamera) this.getCamera();
    if (this.myCamera) {
      this.cameraParse(node);
      return;
    }
    ELog.e('没有摄像机');
    this.complete(node);
  }

  /** Takes the scene's camera, adding one if it has none. */
  getCamera(): void {
    const scene = m.yd3Mgr.getCurShowScene();
    const d3Scene = scene?.getD3Scene();
    if (!scene || !d3Scene) return;
    const found = scene.getCamera();
    this.camera = found ?? makeCamera(d3Scene);
    // An existing camera is taken to be following the leader, so the first node can release it. An
    // already recorded target is kept.
    if (found) this.followEnitity ??= m.ecsCtrl.getLeader();
    else scene.setCamera(this.camera);
  }

  cameraParse(node: CameraNode): void {
    const { traceName, follow, followID = 0, relativePos } = node.props;
    if (this.followEnitity) this.unBindFollow(this.followEnitity);
    if (traceName) {
      this.play(traceName, node);
      return;
    }
    if (follow) {
      // A track still running would compete with the following.
      this.destroyTimer(this.timerid);
      this.takePlace(relativePos);
      const target = m.story_m.getNode(StoryNodeID.MODEL).getIEntities(followID)?.at(-1);
      if (target) this.bindFollow(target);
      else ELog.e(`跟随目标不存在: ${followID}`, node.props);
    }
    // Following completes at once, whereas a track's children are handed over with its run.
    this.complete(node);
  }

  readonly cameraTransition = this.cameraParse;

  bindFollow(entity: Entity): void {
    if (entity === this.followEnitity) return;
    this.followEnitity = entity;
    const model = entity[EAFCompType.ModelShowComp];
    if (model) model.isCamFollow = true;
    renderSystem()?.startUpdateCam();
  }

  unBindFollow(entity: Entity): void {
    // Ignores any character but the one being followed, whose flag and camera updates are the ones
    // to stop.
    if (entity !== this.followEnitity) return;
    const model = entity[EAFCompType.ModelShowComp];
    if (model) model.isCamFollow = false;
    renderSystem()?.stopUpdateCam();
    this.followEnitity = undefined;
  }

  override destroyTimer(timerid: number): void {
    super.destroyTimer(timerid);
    if (timerid === this.timerid) this.timerid = 0;
  }

  /** Makes the camera follow the leader again. */
  override onReset(): void {
    const leader = m.ecsCtrl.getLeader();
    // The story's target must be released before the leader is bound, since binding replaces the
    // field without clearing the old target's flag.
    if (this.followEnitity && this.followEnitity !== leader) this.unBindFollow(this.followEnitity);
    const { mapOffset } = this;
    const script = this.myCamera?.getComponent(CameraFollowScript);
    if (mapOffset) script?.setFollowLerp([mapOffset.x, mapOffset.y, mapOffset.z]);
    this.mapOffset = undefined;
    if (leader) this.bindFollow(leader);
    // Dropped only after the offset is restored, which still needs this camera. The next story
    // fetches its own.
    this.camera = undefined;
    super.onReset();
  }

  override onDestroy(): void {
    super.onDestroy();
    this.timerid = 0;
  }

  protected override spritesOf(targets: readonly Sprite3D[]): readonly Sprite3D[] {
    return targets;
  }

  private play(name: string, node: CameraNode): void {
    // An unknown track name completes the node without a log entry; only a missing table is
    // logged.
    const track = this.config?.[name];
    if (!this.config) ELog.e('没有摄像机配置表');
    if (!track) {
      this.complete(node);
      return;
    }
    const { position, rotationEuler } = this.runOf(track);
    const run = { position, rotationEuler, child: node.child };
    this.timerid = this.createTracker(track.time, run, [this.myCamera!]);
  }

  private takePlace(offset: readonly [number, number, number] = [0, 0, 0]): void {
    const script = addCompTo(this.myCamera!, CameraFollowScript);
    // Read before the offset is changed, and only once per story, so a second follow node does not
    // record the first one's offset. The copy keeps it independent of the script's vector.
    this.mapOffset ??= script.calulateCameraLerp(nowhere).clone();
    script.setFollowLerp(offset);
  }
}

function makeCamera(scene: Sprite3D): Camera3D {
  const camera = scene.addChild(new Camera3D());
  camera.nearPlane = 0.3;
  camera.farPlane = 500;
  camera.fieldOfView = 40;
  return camera;
}

function renderSystem(): RenderSystem | undefined {
  // Yields undefined when there is no world or no such system, and callers then skip the camera
  // updates.
  const system: unknown = m.ecsCtrl.world?.getSys(RenderSystem._name);
  return system instanceof RenderSystem ? system : undefined;
}

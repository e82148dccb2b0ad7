/*
 * Turns pointer and joystick input into leader movement. A press and release on the map count as a
 * tap, which is offered to a character first and otherwise starts a walk. The joystick cancels the
 * current walk and sets a direction in `MovementSystem` directly. It is created once and kept
 * between maps, while its listeners are attached and removed whenever control starts and stops.
 */
import { type DisplayNode, NodeEvent, type NodePointerEvent, stage } from '#engine';
import { POINTER_EVENT } from '#src/d3/sceneEvents';
import { LayerType } from '#src/ui/layers/LayerType';
import { RoleCtrlViewUI } from '#src/ui/scenes/common/RoleCtrlViewUI';
import { UIEventKey } from '#src/ui/view/UIEventKey';
import { MovementSystem } from '../core';
import type { EntitySync } from '../EntitySync';
import { RockerView } from '../RockerView';
import type { Leader } from './Leader';
import type { LeaderWalk } from './LeaderWalk';

const { UI_SHOWED_EVENT_KEY, UI_HIDED_EVENT_KEY } = UIEventKey;
/** A view of at least this size disables steering. */
const COVER = { width: 700, height: 1300 };

/** Moves the leader in response to map taps and the joystick. */
export class LeaderControl {
  private rocker: RockerView | undefined;
  private _canClickMove = false;
  /** True during a press that may still become a tap. */
  private isPressed = false;

  constructor(
    private readonly leader: Leader,
    private readonly walk: LeaderWalk,
    private readonly sync: EntitySync,
    /** Returns whether a character handled the tap. */
    private readonly tapFigure: () => boolean,
  ) {}

  // ── Taps ──

  get canClickMove(): boolean {
    return this._canClickMove;
  }
  set canClickMove(canMove: boolean) {
    this._canClickMove = canMove;
    if (canMove) m.battle_m.close_cameraAround();
  }

  listenTaps(root: DisplayNode): void {
    root.on(NodeEvent.OUT, this, this.forwardPointer);
    root.on(NodeEvent.DOWN, this, this.onPress);
    root.on(NodeEvent.UP, this, this.onRelease);
  }

  private forwardPointer(event: NodePointerEvent): void {
    m.gEventMgr.event(POINTER_EVENT, event);
  }

  private onPress(event: NodePointerEvent): void {
    this.isPressed = true;
    this.forwardPointer(event);
  }

  private onRelease(event: NodePointerEvent): void {
    this.forwardPointer(event);
    const isTap = this.isPressed && this.canClickMove;
    this.isPressed = false;
    if (isTap && !this.tapFigure()) this.walk.onClickMove();
  }

  // ── Joystick ──

  /** Resolves even if the joystick can't be loaded. Then the next map asks for it again. */
  async loadRocker(): Promise<void> {
    const { ress } = RoleCtrlViewUI;
    // Overlapping calls can both get past the first check. `??=` then keeps the joystick of the
    // one that finished first, so no second one is created.
    if (!this.rocker && (await m.resMgr.loadWhole(ress)))
      this.rocker ??= new RockerView(stage, new RoleCtrlViewUI(), false);
  }

  readonly startLeaderCtrl = async (): Promise<void> => {
    if (!this.rocker) await this.loadRocker();
    const { rocker } = this;
    // The player may have left the map while the joystick was loading.
    if (!rocker || !m.ecsCtrl.isInSafeMap) return;
    // Removes the listeners of an earlier start, so that events aren't handled twice.
    this.stopLeaderCtrl();
    for (const key of [UI_SHOWED_EVENT_KEY, UI_HIDED_EVENT_KEY]) m.gEventMgr.on(key, this.updateActive, this);
    // A covering view may already be open, and no event would announce it.
    this.updateActive();
    rocker.on(RockerView.onJoystickMoving, this, this.onSteer);
    rocker.on(RockerView.onJoystickUp, this, this.onLetGo);
    rocker.onEvents(() => this.mayStart());
  };

  /** Stops the leader, even if the joystick is still held. */
  readonly stopLeaderCtrl = (): void => {
    // Position sync and `isInPlayerCtrl` are not reset here. On leaving a map, `Maps` sees to
    // both.
    for (const key of [UI_SHOWED_EVENT_KEY, UI_HIDED_EVENT_KEY]) m.gEventMgr.off(key, this.updateActive, this);
    this.rocker?.offEvents();
    this.rocker?.offAll();
    const leader = this.leader.getLeader();
    if (leader) MovementSystem.stopDirMove(leader);
  };

  private updateActive(): void {
    if (this.rocker) this.rocker.active = !checkHasMask();
  }

  /**
   * More than a check: on a shared map, a permitted start also begins sending the leader's
   * position. `onLetGo` ends that.
   */
  private mayStart(): boolean {
    const { isInSafeMap, isInMutiSafeMap } = m.ecsCtrl;
    if (!this.rocker?.active || !isInSafeMap) return false;
    if (isInMutiSafeMap) this.sync.startPosSyncLoop();
    return true;
  }

  private onSteer({ degree }: { degree: number }): void {
    // A press that became steering must not end as a tap on the map.
    this.isPressed = false;
    // Must precede the next line, because `forgetGoal` sets `isInPlayerCtrl` to false.
    this.walk.forgetGoal();
    this.walk.isInPlayerCtrl = true;
    const leader = this.leader.getLeader();
    if (leader) MovementSystem.setDirMove(leader, degree);
  }

  private onLetGo(): void {
    this.isPressed = false;
    this.walk.isInPlayerCtrl = false;
    const leader = this.leader.getLeader();
    if (leader) MovementSystem.stopDirMove(leader);
    this.sync.stopPosSyncLoop();
  }
}

/** Returns whether a view covers the whole screen. */
export function checkHasMask(): boolean {
  // Both sides must reach the limit: 750 × 1334 covers, 750 × 900 does not.
  const isCover = ({ visible, width, height }: DisplayNode) =>
    visible && width >= COVER.width && height >= COVER.height;
  // Layer types are bit flags, so doubling moves on to the next one, up to and including
  // `MaskUILayer`.
  for (let type = LayerType.OverPageCommonLayer; type <= LayerType.MaskUILayer; type *= 2) {
    const layer = m.gLayerMgr.layerMap.get(type);
    if (layer?.visible && layer.parent && layer.children.some(isCover)) return true;
  }
  return false;
}

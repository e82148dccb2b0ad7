import { Dispatcher, type DisplayNode, NodeEvent, type NodePointerEvent, stage } from '#engine';
import { MathUtil } from '#src/battle/rules/MathUtil';

/** High enough to be above all layers. */
const Z_ORDER = 1000;

/**
 * A joystick that appears where the finger presses and drags. It only emits the direction, in whole degrees clockwise:
 * 360 is up, 450 (or 90) right, 180 down and 270 left.
 */
export class RockerView extends Dispatcher {
  /** Emitted with `{ degree }`. */
  static readonly onJoystickMoving = 'JoystickMoving';
  static readonly onJoystickUp = 'JoystickUp';

  /** A flag for the owner to track whether a press may start the joystick. */
  active = false;
  private checkCanShow: (() => boolean) | null = null;

  private readonly barBtn: DisplayNode | null;
  private readonly originPiont: { readonly x: number; readonly y: number };
  /** Id of the touch being tracked. */
  private curTouchId = 0;
  private isDown = false;
  /** True once the finger has left the dead zone. */
  private isMove = false;

  constructor(
    private readonly onDownTouchRect: DisplayNode,
    private readonly rockerView: DisplayNode,
    addToTouchRect: boolean,
    private readonly radius = 80,
  ) {
    super();
    rockerView.zOrder = Z_ORDER;
    (addToTouchRect ? onDownTouchRect : stage).addChild(rockerView);
    this.barBtn = rockerView.getChildByName('barBtn');
    this.originPiont = { x: rockerView.width / 2, y: rockerView.height / 2 };
    rockerView.visible = false;
  }

  /** Starts listening for presses. `checkCanShow` decides for each press whether it counts. */
  onEvents(checkCanShow?: () => boolean): void {
    this.checkCanShow = checkCanShow ?? null;
    this.onDownTouchRect.off(NodeEvent.DOWN, this, this.onMouseDown).on(NodeEvent.DOWN, this, this.onMouseDown);
  }

  /** Stops listening, and releases the joystick if it is held. */
  offEvents(): void {
    this.checkCanShow = null;
    this.onDownTouchRect.off(NodeEvent.DOWN, this, this.onMouseDown);
    this.letGo();
  }

  private onMouseDown({ touchId, stageX, stageY }: NodePointerEvent): void {
    if (this.checkCanShow && !this.checkCanShow()) return;
    this.unfollow();
    this.curTouchId = touchId;
    this.isDown = true;
    const { x, y } = this.originPiont;
    this.rockerView.pos(stageX - x, stageY - y);
    const area = this.onDownTouchRect;
    area.on(NodeEvent.MOVE, this, this.onMove);
    area.on(NodeEvent.UP, this, this.onMouseUp);
    area.on(NodeEvent.OUT, this, this.onMouseUp);
  }

  private onMove({ touchId, stageX, stageY }: NodePointerEvent): void {
    if (touchId !== this.curTouchId) return;
    const { originPiont: center, radius } = this;
    const point = this.rockerView.globalToLocal({ x: stageX, y: stageY });
    const dx = point.x - center.x;
    const dy = point.y - center.y;
    this.barBtn?.pos(point.x, point.y);
    if (Math.abs(dx) < radius / 2 && Math.abs(dy) < radius / 2) return;

    if (!this.isMove) stage.pointer.cancelClick(touchId);
    this.isMove = true;
    this.rockerView.visible = true;
    const radians = MathUtil.fastAtan2ByMap(dy, dx);
    const edgeX = radius * MathUtil.cosByMap(radians);
    const edgeY = radius * MathUtil.sinByMap(radians);
    const x = Math.abs(dx) > Math.abs(edgeX) ? center.x + edgeX : point.x;
    const y = Math.abs(dy) > Math.abs(edgeY) ? center.y + edgeY : point.y;
    this.barBtn?.pos(x, y);
    this.event(RockerView.onJoystickMoving, { degree: Math.round(MathUtil.radiansToAngle(radians) + 90) });
  }

  private onMouseUp({ touchId }: NodePointerEvent): void {
    if (touchId === this.curTouchId) this.letGo();
  }

  private letGo(): void {
    if (!this.isDown) return;
    this.isDown = false;
    this.unfollow();
    if (!this.isMove) return;
    this.isMove = false;
    this.rockerView.visible = false;
    this.event(RockerView.onJoystickUp);
  }

  /** Removes the listeners once the tracked finger is lifted. Other fingers do not affect them. */
  private unfollow(): void {
    const area = this.onDownTouchRect;
    area.off(NodeEvent.MOVE, this, this.onMove);
    area.off(NodeEvent.UP, this, this.onMouseUp);
    area.off(NodeEvent.OUT, this, this.onMouseUp);
  }
}

import { DisplayNode, set, stage, timer } from '#engine';
import type { RequestRecord } from '#src/framework/network/RequestRecord';
import { requestGuards } from '#src/proto';
import { UIEventKey } from '#src/ui/view/UIEventKey';
import { UNSEEN_MS, WaitChangeUIView } from '#src/ui/wait/WaitChangeUIView';

const [DOTS, DOT, RADIUS] = [8, 5, 26];
const STEP_MS = 100;
/** Above the layers, which are stacked in the order of adding. */
const TOPMOST = 1;

/** A ring of dots that fade out against its turn. */
function drawRing(): DisplayNode {
  const ring = set(new DisplayNode(), { name: 'tapWait', zOrder: TOPMOST });
  for (let i = 0; i < DOTS; i++) {
    const angle = (2 * Math.PI * i) / DOTS;
    const dot = set(new DisplayNode(), { x: RADIUS * Math.cos(angle), y: RADIUS * Math.sin(angle) });
    dot.alpha = (i + 1) / DOTS;
    dot.graphics.drawCircle(0, 0, DOT, '#ffffff', '#10161d', 2);
    ring.addChild(dot);
  }
  return ring;
}

/** Turns a ring where the player has tapped, while the reply to that tap takes long and nothing else shows a wait. */
export class TapWait {
  private readonly ring = drawRing();
  /** The requests without a reply, with the frames in which they were sent. */
  private readonly awaited = new Map<RequestRecord, number>();

  readonly listenTaps = (): void => {
    m.netMgr.sent.add(this.onSent, this);
    m.netMgr.ended.add(this.end, this);
    m.gEventMgr.on(UIEventKey.UI_HIDED_EVENT_KEY, this.onHidden, this);
  };

  /** A held button sends its requests without further taps, and they all have a guard. */
  private onSent(record: RequestRecord): void {
    if (stage.pointer.lastFrame !== stage.frame && !requestGuards[record.route]) return;
    const { mouseX, mouseY } = stage;
    this.awaited.set(record, stage.frame);
    timer.once(UNSEEN_MS, record, () => this.show(mouseX, mouseY));
  }

  /** A player who closes a window has stopped waiting for what earlier taps have asked for. */
  private onHidden(): void {
    if (stage.pointer.lastFrame !== stage.frame) return;
    for (const [record, frame] of this.awaited) if (frame !== stage.frame) this.end(record);
  }

  private show(x: number, y: number): void {
    if (m.uiMgr.isShowing(WaitChangeUIView)) return;
    stage.addChild(this.ring.pos(x, y));
    timer.loop(STEP_MS, this, this.turn);
  }

  private end(record: RequestRecord): void {
    timer.clearAll(record);
    if (!this.awaited.delete(record) || this.awaited.size > 0) return;
    timer.clear(this, this.turn);
    this.ring.removeSelf();
  }

  private turn(): void {
    this.ring.rotation += 360 / DOTS;
  }
}

import { DisplayNode, Image, timer } from '#engine';
import { LayerType } from '#src/ui/layers/LayerType';
import { besideDesign, ScreenConst } from '#src/ui/view/ScreenConst';
import { UIPanel } from '#src/ui/view/UIPanel';

declare global {
  interface Views {
    uieffect_getgoods: UA_OnGetGoods;
  }
}

const start = { x: -100, y: 700 };
/** Position of the bag button. */
const end = { x: 427, y: 1285 };
const FLIGHT_MS = 1000;
const SHRINK_MS = 200;
const INTERVAL_MS = 100;
const SIZE = 100;
const NO_ICON = 'uiRes/headicon/box2.png';

/** Acceleration per millisecond that lands an icon on the button at the end of its flight. */
const fall = (2 * (end.y - start.y)) / FLIGHT_MS / (FLIGHT_MS - 1);

interface Flight {
  readonly icon: Image;
  speedY: number;
  /** Above 0 the icon shrinks. */
  elapsed: number;
}

/** Flies the icons of gained items into the bag, one after another. */
export class UA_OnGetGoods extends UIPanel {
  static readonly _name = 'uieffect_getgoods';
  override layerType = LayerType.UnknowLayer;

  private flights: Flight[] = [];
  /** Number of icons waiting at the start position. */
  private ready = 0;
  private readonly free: Image[] = [];

  override afterInit(): void {
    this.ui = new DisplayNode();
    this.ui.mouseThrough = true;
  }

  /** Aligns to the middle of the bottom edge, where the button is on larger screens too. */
  override layout(): void {
    this.ui.pos(besideDesign(), m.uiMgr.disHeight - ScreenConst.baseHeight);
  }

  override afterShow(): void {
    timer.frameLoop(1, this, this.fly);
  }

  override afterHide(): void {
    timer.clearAll(this);
    this.ready = 0;
    this.flights = [];
    // The view may have been hidden while icons were in flight.
    for (const icon of this.ui.children.filter((child) => child instanceof Image)) this.free.push(icon.removeSelf());
  }

  override onUpdateUI(itemIds: readonly number[] = []): void {
    const [first, ...others] = itemIds;
    if (first === undefined) {
      this.closeWhenDone();
      return;
    }
    const icon = this.free.pop() ?? new Image();
    icon.skin = m.st.GetItemData(first)?.src || NO_ICON;
    this.ui.addChild(icon.size(SIZE, SIZE).scale(1)).pos(start.x - besideDesign(), start.y);
    this.ready++;
    const takeOff = (): void => {
      this.ready--;
      this.flights.push({ icon, speedY: 0, elapsed: SHRINK_MS - FLIGHT_MS });
      if (others.length > 0) this.onUpdateUI(others);
    };
    timer.once(INTERVAL_MS, this, takeOff, [], false);
  }

  private fly(): void {
    const ms = timer.delta;
    const speedX = (end.x - start.x + besideDesign()) / FLIGHT_MS;
    for (const flight of [...this.flights].reverse()) {
      const { icon } = flight;
      if (icon.y >= end.y) {
        this.land(flight);
        continue;
      }
      flight.speedY += fall * ms;
      icon.pos(icon.x + speedX * ms, icon.y + flight.speedY * ms);
      flight.elapsed += ms;
      if (flight.elapsed > 0) icon.scale(Math.max(0, 1 - flight.elapsed / SHRINK_MS));
    }
  }

  private land(flight: Flight): void {
    this.flights = this.flights.filter((other) => other !== flight);
    flight.icon.removeSelf();
    this.free.push(flight.icon);
    this.closeWhenDone();
  }

  private closeWhenDone(): void {
    if (this.flights.length === 0 && this.ready === 0) this.onHide();
  }
}

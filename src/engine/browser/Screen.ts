import { NodeEvent, type Stage } from '#engine';
import type { SharedCanvas } from './SharedCanvas';

/** Maximum resolution. Anything higher costs time and makes no visible difference. */
const FINEST = 2;

/** Positions the canvas in the window and matches its resolution to the display's. */
export class Screen {
  /** Contains the canvas and its overlays. Sizes are stage points times the scale. */
  readonly element = document.createElement('div');

  /** `onFit` is called whenever the size or the resolution may have changed. */
  constructor(
    private readonly stage: Stage,
    private readonly canvas: SharedCanvas,
    private readonly onFit: () => void,
    private readonly finest = FINEST,
  ) {
    const { element } = this;
    element.style.cssText =
      'position:fixed;transform-origin:0 0;touch-action:none;user-select:none;-webkit-user-select:none;outline:none';
    canvas.element.style.cssText = 'display:block;width:100%;height:100%';
    element.append(canvas.element);
    document.body.append(element);
    stage.on(NodeEvent.RESIZE, this, this.fit);
    addEventListener('resize', () => this.readWindow());
    this.readWindow();
  }

  private readWindow(): void {
    this.stage.resizeTo(innerWidth, innerHeight);
  }

  private fit(): void {
    const { width, height, canvas: place } = this.stage;
    const { style } = this.element;
    style.width = `${width * place.scale}px`;
    style.height = `${height * place.scale}px`;
    style.left = `${place.turned ? place.x + place.width : place.x}px`;
    style.top = `${place.y}px`;
    style.transform = place.turned ? 'rotate(90deg)' : '';
    this.canvas.resize(width, height, Math.min(this.finest, place.scale * devicePixelRatio));
    this.onFit();
  }
}

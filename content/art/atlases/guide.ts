import { Canvas, type Drawing } from '../Canvas';
import { beam, circlePath, glows, spot } from '../effects/light';
import { icon } from '../icons';
import { gainBanner } from '../popups';

const middle = 110;
const size = 2 * middle;

/** The ring that shrinks onto the target. */
function ring(): Drawing {
  const canvas = new Canvas(size, size);
  beam(canvas, circlePath(middle, middle, 92), 5, glows.gold);
  for (let i = 0; i < 4; i++) {
    const transform = `rotate(${i * 90} ${middle} ${middle})`;
    canvas.path(`M${middle - 12} 8H${middle + 12}L${middle} 30Z`, { fill: glows.gold.light, transform });
  }
  return canvas.drawing;
}

/** The pointing finger. Its tip is at the centre of the picture. */
function finger(): Drawing {
  const canvas = new Canvas(size, size);
  spot(canvas, middle, middle, 60, glows.gold, 0.75);
  beam(canvas, circlePath(middle, middle, 34), 3, glows.gold);
  const hand = icon('pointing', 'silver', 110);
  return canvas.place(hand, 99, 84, hand.width, { transform: 'rotate(180 154 139)' }).drawing;
}

/** The dark corners around a round highlight. */
function round(): Drawing {
  const canvas = new Canvas(200, 200);
  const path = 'M0 0H200V200H0ZM100 0A100 100 0 0 0 100 200A100 100 0 0 0 100 0Z';
  return canvas.path(path, { fill: '#000000', opacity: 0.4 }).drawing;
}

/** Pictures for the tutorial. */
export default { ring: ring(), finger: finger(), round: round(), unlock: gainBanner('解锁') };

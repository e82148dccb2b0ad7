import { Canvas, cut, type Drawing } from '../Canvas';
import { type Tone, tones } from '../icons';

/** Ground of a channel's name before a message. */
function channel(tone: Tone): Drawing {
  const [width, height] = [56, 26];
  const canvas = new Canvas(width, height);
  const [light, , color, deep] = tones[tone];
  canvas.path(cut(1, 1, width - 2, height - 2, 6, 2, 6, 2), {
    fill: canvas.linear([color!, deep!]),
    stroke: canvas.linear([light!, color!]),
    strokeWidth: 1.4,
  });
  return canvas.drawing;
}

/** By the channel's number. */
const channels: readonly Tone[] = ['blue', 'red', 'green', 'pink', 'purple', 'orange'];

export default Object.fromEntries(channels.map((tone, i) => [`lab_chat_channel_${i + 1}`, channel(tone)]));

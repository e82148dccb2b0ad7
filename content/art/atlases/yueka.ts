import { badge } from '../badges';
import { Canvas, cut, type Drawing } from '../Canvas';
import { ink } from '../colors';
import { icon, outline, type Tone } from '../icons';
import { goldFace, write } from '../popups';

/** Ground of a card's offer: its name at the left, its sign in light at the right. */
function offer(name: string, sign: string, tone: Tone, light: string): Drawing {
  const [width, height] = [680, 480];
  const canvas = new Canvas(width, height);
  const shape = cut(2, 2, width - 4, height - 4, 18);
  canvas.path(shape, { fill: canvas.between([0, 0], [width, height], ['#1a2635', '#101824', '#0b111a']) });
  canvas.group({ clip: canvas.clip(shape) }, () => {
    canvas.rect(0, 0, width, 150, {
      fill: canvas.between([0, 0], [width, 0], [`${light}88`, `${light}33`, `${light}99`]),
    });
    canvas.circle(580, 70, 190, { fill: canvas.radial([`${light}bb`, `${light}00`]) });
    const pale = { fill: '#ffffff', opacity: 0.07, transform: 'translate(330 -90) scale(0.6)' };
    canvas.path(outline(sign), pale);
    canvas.rect(0, 149, width, 2, { fill: light, opacity: 0.7 });
  });
  canvas.path(shape, { stroke: canvas.linear(['#ffffffaa', light, '#2b3a4c']), strokeWidth: 3 });
  canvas.place(icon(sign, tone, 160), 18, 12, 124);
  write(canvas, 84, { text: name, size: 56, face: goldFace, edge: ink, spacing: 4 }, 224);
  return canvas.drawing;
}

export default {
  icon_sys_yueka: badge('id-card', 'gold'),
  icon_honourable_privilege: icon('laurel-crown', 'silver', 72),
  icon_honourable_privilege_2: icon('laurel-crown', 'gold', 72),
  lab_weekcard_advertisement: offer('周卡', 'calendar', 'cyan', '#2f9fd6'),
  lab_monthcard_advertisement: offer('月卡', 'crown', 'gold', '#d68a2a'),
};

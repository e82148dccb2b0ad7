import { Canvas, type Drawing } from '../Canvas';

const dark = '#4a2206';
const eyes = {
  open: `M13 16a2.6 3.4 0 1 0 5.2 0a2.6 3.4 0 1 0 -5.2 0M25.8 16a2.6 3.4 0 1 0 5.2 0a2.6 3.4 0 1 0 -5.2 0`,
  smile: 'M11 18Q15.5 12 20 18L18 18.6Q15.5 15 13 18.6ZM24 18Q28.5 12 33 18L31 18.6Q28.5 15 26 18.6Z',
  flat: 'M11.5 15.5H19.5V18H11.5ZM24.5 15.5H32.5V18H24.5Z',
  angry: 'M11 12L20 16.5L18.5 20H14ZM33 12L24 16.5L25.5 20H30Z',
  wink: `M13 16a2.6 3.4 0 1 0 5.2 0a2.6 3.4 0 1 0 -5.2 0M24 18Q28.5 12 33 18L31 18.6Q28.5 15 26 18.6Z`,
};
const mouths = {
  grin: 'M12 24H32Q30 35 22 35T12 24Z',
  smile: 'M13 25Q22 34 31 25L30 28.4Q22 36 14 28.4Z',
  sad: 'M14 32Q22 24 30 32L29 34Q22 28.5 15 34Z',
  round: 'M18 29a4 5 0 1 0 8 0a4 5 0 1 0 -8 0',
  flat: 'M15 28H29V30.6H15Z',
};

function face(eye: keyof typeof eyes, mouth: keyof typeof mouths, color = '#ffb52e', more = ''): Drawing {
  const canvas = new Canvas(44, 44);
  canvas.circle(22, 22, 20.5, { fill: '#5a2c05' });
  canvas.circle(22, 22, 19, { fill: canvas.radial(['#fff3b0', [0.55, color], '#d9760f'], [0.42, 0.32], 0.75) });
  canvas.path(eyes[eye], { fill: dark }).path(mouths[mouth], { fill: dark });
  if (mouth === 'grin') canvas.path('M14.5 25H29.5Q29 27.6 22 27.6T14.5 25Z', { fill: '#ffffff' });
  if (more) canvas.path(more, { fill: '#5cc8ff', stroke: '#1c6fb0', strokeWidth: 1 });
  return canvas.drawing;
}

const tear = 'M32 20Q37 28 33.5 30.5T29.5 26Q30 23 32 20Z';

/** Written "#01#" in the chat. */
const faces = [
  face('open', 'smile'),
  face('smile', 'grin'),
  face('wink', 'smile'),
  face('open', 'round'),
  face('flat', 'flat'),
  face('open', 'sad', '#ffc46b', tear),
  face('angry', 'sad', '#f2603a'),
  face('smile', 'round', '#ff9fb4'),
];

export default Object.fromEntries(faces.map((drawing, i) => [String(i + 1).padStart(2, '0'), drawing]));

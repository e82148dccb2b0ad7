/*
 * Builds the pictures of the guild screens: backgrounds for the top rows, the boss backdrop,
 * buildings and technology icons. Rows and backdrop are painted here layer by layer, while the
 * buildings are rendered from models that share one size and angle. The technology icons follow
 * the guild's content list, so a technology added there gets its icon without a change here.
 */
import { technologies } from '#content/features/guild';
import { badge } from '../badges';
import { Canvas, cut, type Drawing } from '../Canvas';
import { ink } from '../colors';
import { icon, type Tone, tones } from '../icons';
import { modelPicture } from '../rendered';

/** Background of the top rows of the guild list. */
function rank(tone: Tone): Drawing {
  const [width, height] = [680, 96];
  const canvas = new Canvas(width, height);
  const [light, , color, deep] = tones[tone];
  const shape = cut(2, 2, width - 4, height - 4, 12);
  // The two digits after a colour are its alpha, `90` being about 56 percent. This works only
  // while the tones are six-digit hex colours.
  canvas.path(shape, {
    fill: canvas.linear([`${color}90`, [0.4, `${deep}90`], '#16202dd0'], 0),
    stroke: ink,
    strokeWidth: 3,
  });
  // Light at one end, dark at the other. It covers the same shape, so it also shades the inner
  // half of the ink stroke.
  canvas.path(shape, { fill: canvas.linear(['#ffffff30', '#ffffff00', '#00000050']) });
  return canvas.path(cut(4, 4, width - 8, height - 8, 11), { stroke: light, strokeWidth: 1.6, opacity: 0.8 }).drawing;
}

/** Backdrop of the boss model: a breach in the wall at dusk. */
function bossStage(): Drawing {
  const [width, height] = [644, 330];
  const canvas = new Canvas(width, height);
  canvas.rect(0, 0, width, height, { fill: canvas.linear(['#241a34', '#7a3a34', '#d8743c']) });
  canvas.ellipse(width / 2, 220, 230, 170, { fill: canvas.radial(['#ffd890c0', '#ff8a3c00']), blend: 'screen' });
  // Only the left half of the breach is described. The second transform maps x to 644 - x, so the
  // foot at 226 is mirrored to 418 and leaves a gap of 192 for the glow.
  const wall = 'M0 50H26V34H56V50H84V34H112V78L134 92L128 128L162 146L170 190L204 206L226 252H0Z';
  for (const transform of ['scale(1 1)', `translate(${width} 0) scale(-1 1)`]) {
    canvas.path(wall, { fill: canvas.linear(['#2c2634', '#181620']), stroke: '#a85c3c', strokeWidth: 1.5, transform });
    // The joints between the stones stop just inside the stepped edge, for example at 162 where
    // the wall is about 164 wide. A change to `wall` needs matching ends here.
    canvas.path('M0 104H128M0 156H162M0 206H204M52 104V156M104 156V206M60 206V250M150 206V250', {
      stroke: ink,
      strokeWidth: 2,
      transform,
    });
  }
  // The floor comes last because it starts at 248 and has to hide the feet of the walls, which
  // reach 252, and the lower part of the glow.
  return canvas.rect(0, 248, width, 82, { fill: canvas.linear(['#54362e', '#121820']) }).drawing;
}

const building = (name: string): Drawing => modelPicture(name, [240, 170], { yaw: -20 });

/**
 * The `icon` field of a technology is only the end of its key, and is renamed so that it doesn't
 * hide the `icon` function that draws the sign.
 */
export default {
  boss_stage: bossStage(),
  icon_chat: badge('conversation', 'cyan'),
  icon_hearten: badge('enrage', 'orange'),
  lab_sects_list_01: rank('gold'),
  lab_sects_list_02: rank('silver'),
  lab_sects_list_03: rank('bronze'),
  btn_edit: icon('quill-ink', 'gold', 56),
  emblem: modelPicture('guildCrest', [180, 180], { yaw: -10 }),
  hall: building('guildHall'),
  research: building('guildLaboratory'),
  store: building('guildStore'),
  box: building('openChest'),
  task: building('guildMissions'),
  activity: building('guildCamp'),
  ...Object.fromEntries(technologies.map(({ icon: name, sign, tone }) => [`tech_${name}`, icon(sign, tone, 110)])),
};

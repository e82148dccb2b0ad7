/** The bodies of bosses. Each row becomes a model, a head icon and rows of `cfg_hero` and `cfg_mode`. */
import type { Tone } from '#content/art/icons';
import type { Ornament } from '#content/models/figures/creatures/ornaments';

/** The small monsters' rows of `cfg_hero`. */
export const speciesIds = { beetle: 1101, vine: 1102, hound: 1103, brute: 1104, machine: 1105 };

/**
 * Taken from the keys of `speciesIds`, so a species added there widens this type, and the check on
 * `bossFigures` then accepts it as a target.
 */
export type Species = keyof typeof speciesIds;

/** Figures that only bosses have, with the species whose attributes and skills each shares. */
const bossFigures = {
  wasp: 'beetle',
  worm: 'beetle',
  kraken: 'vine',
  treant: 'vine',
  toadstool: 'vine',
  mutant: 'brute',
  watcher: 'machine',
  walker: 'machine',
} satisfies Record<string, Species>;

/**
 * The five species double as figures, next to the eight that `bossFigures` adds. Because that map
 * uses `satisfies`, its exact keys survive, and a body with a misspelt figure does not compile.
 */
export type BossFigure = Species | keyof typeof bossFigures;

/**
 * A species name stands for itself and any other figure is looked up, so 'hound' gives 'hound' and
 * 'kraken' gives 'vine'. The casts are needed because the `in` test does not narrow the type of
 * `figure`. A name present in both maps would be taken as a species.
 */
const speciesOf = (figure: BossFigure): Species =>
  figure in speciesIds ? (figure as Species) : bossFigures[figure as keyof typeof bossFigures];

/**
 * Describes the look of a boss and, through `fightsLike`, optionally how it fights. It carries no
 * name, id or model: those come from its key and place in `bodies` when `bossBodies` is built.
 */
export interface BossBody {
  readonly figure: BossFigure;
  /** Size relative to an ordinary boss of the figure. Machines are tall: above about 0.9 they reach behind the HP bar. */
  readonly size: number;
  /** Colours of the body, of its second material and of whatever glows. */
  readonly colors: readonly [main: number, trim: number, glow: number];
  /**
   * Empty, not missing, for a body without ornaments such as `magmaWorm`, so it can be looped over
   * without a check.
   */
  readonly ornaments: readonly Ornament[];
  /** Background colour of its head icon. */
  readonly tone: Tone;
  /** Gives it the attributes, skills and radius of a small monster in place of those of its species' bosses. */
  readonly fightsLike?: Species;
}

/**
 * Ornaments come last as a rest parameter, so a row lists several or none, and the tone stands
 * before them although the interface puts it after. `fightsLike` is left unset here; `ofChapter`
 * adds it.
 */
const body = (
  figure: BossFigure,
  size: number,
  colors: BossBody['colors'],
  tone: Tone,
  ...ornaments: Ornament[]
): BossBody => ({ figure, size, colors, tone, ornaments });

/**
 * Copies the body and adds the field, leaving the figure alone. Look and fighting style can
 * therefore differ: `swarmQueen` is drawn as a beetle but fights like a brute. The field matters
 * even where both agree, as with `jungleHeart`, because without it a body counts as an ordinary
 * boss of its species.
 */
const ofChapter = (fightsLike: Species, look: BossBody): BossBody => ({ ...look, fightsLike });

/** Ids follow the order, so add new bodies at the end. */
const bodies = {
  swarmQueen: ofChapter(
    'brute',
    body('beetle', 0.8, [0x6a2f86, 0xf0b840, 0xb6ff4a], 'purple', 'crown', 'eggs', 'wings'),
  ),
  jungleHeart: ofChapter('vine', body('vine', 0.8, [0x2f6a34, 0xf07a28, 0xfff07a], 'green', 'leaves', 'crown')),
  rustColossus: ofChapter(
    'machine',
    body('machine', 0.68, [0x8e4a28, 0x8a8a84, 0x7cd8ff], 'bronze', 'spikes', 'horns'),
  ),
  smogMech: ofChapter('machine', body('machine', 0.68, [0x46484c, 0x8a7a5a, 0xff5a28], 'steel', 'stacks')),
  originVine: ofChapter('vine', body('vine', 0.85, [0x7ab0b8, 0x2a5ad8, 0xc8fff0], 'cyan', 'tentacles', 'antlers')),
  rockBeetle: body('beetle', 1.1, [0x9a7a50, 0x5e4c3c, 0xffb03c], 'bronze', 'rocks'),
  beeQueen: body('wasp', 1, [0xf0b428, 0x3a3030, 0xff6a2c], 'gold', 'crown'),
  abyssBeetle: body('beetle', 1, [0x28306e, 0x4a8ac8, 0x50f0ff], 'blue', 'tentacles'),
  plagueBeetle: body('beetle', 0.9, [0x6e7a30, 0x8a4a8e, 0xd8ff4a], 'green', 'mushrooms'),
  stormBeetle: body('beetle', 0.9, [0x2c6ad0, 0xdce6f0, 0x8cf4ff], 'cyan', 'coils'),
  magmaWorm: body('worm', 1.05, [0x3c2c2c, 0xd8481e, 0xff9a28], 'red'),
  glowBeetle: body('beetle', 1, [0x1e9a8a, 0xc8f060, 0x70ffb0], 'green', 'crystals'),
  radiantMother: body('beetle', 1.15, [0xdce4c8, 0x4aa83c, 0xc0ff30], 'green', 'eggs', 'halo', 'wings'),
  vineMother: body('vine', 1.05, [0x3c7a3a, 0xe03a5a, 0xffd23c], 'green', 'leaves', 'tentacles'),
  hiveVine: body('vine', 1, [0x7a8a2c, 0xf0b020, 0xffe27a], 'gold', 'eggs', 'wings'),
  shadowVine: body('vine', 1.05, [0x3a3058, 0x7a3ad0, 0xe070ff], 'purple', 'spikes', 'horns'),
  thornVine: body('vine', 0.9, [0x2c8a62, 0xa83ac8, 0xc8ff4a], 'green', 'spikes'),
  deepKraken: body('kraken', 1.1, [0x22688a, 0x38c8d8, 0xb0fff4], 'cyan'),
  sporeGiant: body('toadstool', 1.05, [0xd0c4a0, 0xc8683a, 0xe8ff9a], 'bronze'),
  fireVine: body('vine', 1, [0x5e3a2c, 0xf0541e, 0xffc83c], 'orange', 'crystals'),
  elderTree: body('treant', 1.15, [0x2c5a68, 0x4a58c8, 0x7cf0ff], 'blue'),
  nightHound: body('hound', 0.9, [0x3c4070, 0x24263e, 0x7ce0ff], 'blue', 'blades'),
  trackerHound: body('hound', 0.9, [0x6a7278, 0x363c44, 0xff4a3c], 'steel', 'cannons'),
  sandHound: body('hound', 1.1, [0xcca05c, 0x7e5630, 0xffe27a], 'bronze', 'crown', 'mane'),
  crimsonHound: body('hound', 1.2, [0xb8242c, 0x40161e, 0xffb03c], 'red', 'horns', 'spikes', 'mane'),
  alphaWolf: body('hound', 1.05, [0xc4ccd4, 0x647084, 0x8cff5a], 'green', 'mane', 'crystals'),
  rockApe: body('brute', 0.95, [0x7a6450, 0xb09a7c, 0xffa03c], 'bronze', 'rocks'),
  boxerApe: body('brute', 0.9, [0x7a4028, 0xd09868, 0xff3c30], 'red', 'gloves'),
  championApe: body('brute', 1.1, [0xd0d4dc, 0x5c6070, 0xffc030], 'gold', 'gloves', 'crown', 'mane'),
  patientZero: body('mutant', 1, [0x8aa094, 0x4a5560, 0x7cff6a], 'green', 'tanks'),
  savageApe: body('brute', 1.1, [0x9a3224, 0x4a3634, 0xffd23c], 'orange', 'horns', 'spikes'),
  glowApe: body('brute', 1, [0x28484e, 0x5a9a94, 0x60ffd8], 'cyan', 'crystals'),
  decayKing: body('brute', 1.2, [0x34342c, 0x7e8a3c, 0xd0ff30], 'green', 'antlers', 'mane', 'crystals'),
  drillMech: body('machine', 0.92, [0xe8a820, 0x585e68, 0xff7a2c], 'gold', 'drill', 'stacks'),
  hiveMech: body('machine', 0.85, [0x34343c, 0xf0c030, 0xffe9a0], 'gold', 'wings'),
  stealthMech: body('machine', 0.85, [0x2c2c40, 0x565478, 0xd860ff], 'purple', 'blades'),
  pistonMech: body('machine', 0.95, [0xd8641e, 0x747c88, 0xff3c30], 'orange', 'gloves', 'tanks'),
  siegeWalker: body('walker', 1.05, [0x56683a, 0xa8a47c, 0xff8a2c], 'green'),
  stormMech: body('machine', 0.95, [0x2a62c8, 0xe0e8f0, 0x7cf4ff], 'cyan', 'coils'),
  coreWatcher: body('watcher', 1, [0xe4e8ec, 0x3c4c64, 0x50f0c8], 'blue'),
  doomColossus: body('machine', 0.93, [0x8e1620, 0x34343c, 0xff4028], 'red', 'cannons', 'horns', 'halo'),
  frostBeetle: body('beetle', 1.1, [0xb4dcf0, 0x4a7ac0, 0xd8faff], 'cyan', 'crystals', 'horns'),
  ironBeetle: body('beetle', 1.1, [0x6c7682, 0xc8402c, 0xffc23c], 'steel', 'cannons'),
  bloodVine: body('vine', 1.1, [0x7a1e30, 0xf0e4d8, 0xff4a4a], 'red', 'tentacles', 'crown'),
  hellHound: body('hound', 1.15, [0x30282c, 0xb83c18, 0xff8a20], 'orange', 'horns', 'crystals'),
  stormWolf: body('hound', 1.1, [0x3c78d0, 0xe0ecf8, 0xfff07a], 'blue', 'coils', 'mane'),
  frostApe: body('brute', 1.1, [0xe4eef4, 0x5a8ac0, 0x70dcff], 'cyan', 'crystals', 'horns'),
  warlordApe: body('brute', 1.15, [0x3c3c48, 0xb08a40, 0xff5a30], 'red', 'cannons', 'crown'),
  goldenMech: body('machine', 0.9, [0xe8b440, 0xf4f0e4, 0x60d8ff], 'gold', 'blades', 'halo'),
  goldBeetle: body('beetle', 1, [0xe8b030, 0xa8481e, 0xfff0a0], 'gold', 'coins', 'crown'),
  termiteQueen: body('beetle', 1, [0x8e3426, 0xe8d4a8, 0xff9a3c], 'orange', 'abdomen', 'mandibles', 'crown'),
  siegeHost: body('walker', 1.2, [0x2f5a98, 0xd8e0e8, 0x7cf4ff], 'cyan', 'coils'),
  wallBreaker: body('brute', 1.1, [0x4c5a68, 0xc8a078, 0xffb03c], 'orange', 'rocks', 'gloves'),
  vaultHound: body('hound', 1.1, [0x3a3c48, 0xd8a030, 0xffe27a], 'gold', 'crown', 'coins'),
  crateVine: body('vine', 1.1, [0x5a7a3a, 0xe89a2c, 0xfff07a], 'green', 'crates'),
  hoarderApe: body('brute', 1.05, [0x8a5a34, 0xd8b080, 0xffd23c], 'bronze', 'crates'),
  vaultMech: body('machine', 1.05, [0x4a5260, 0xe0b040, 0x60ffb0], 'steel', 'vault'),
  corpseKing: body('mutant', 1.15, [0x5c6a50, 0x4a2838, 0xd0ff30], 'purple', 'crown', 'spikes'),
  stormCore: body('watcher', 1, [0x2c58c8, 0xe0e8f0, 0xfff07a], 'blue', 'coils'),
  rotMother: body('toadstool', 1.1, [0xa8b4a0, 0x6a3a8a, 0xb6ff4a], 'purple', 'tentacles'),
  desertGun: body('walker', 1, [0xb88848, 0x5a4c40, 0xff5a28], 'bronze', 'stacks'),
  frostWorm: body('worm', 1, [0x9cc8e8, 0x3a68b0, 0xd8faff], 'cyan'),
} satisfies Record<string, BossBody>;

/**
 * The exact keys of `bodies`, preserved by `satisfies`. A plain `Record<string, BossBody>`
 * annotation would turn this into `string` and let unknown names reach `bossBody`.
 */
export type BossName = keyof typeof bodies;

/**
 * Id of the first body, `swarmQueen`; the sixth, `rockBeetle`, gets 1126. It lies above the
 * species ids, which end at 1105. `bossBodies` and `bossBody` both count from it, so an id looked
 * up by name matches the id in the list.
 */
const FIRST_ID = 1121;

/**
 * Adds to each look what follows from its key and position: `deepKraken`, at index 17, gets id
 * 1138, species 'vine' and model 'boss_deepKraken'. The species comes from the figure, so
 * `swarmQueen` is listed as 'beetle' although its `fightsLike` says 'brute'. Object entries follow
 * insertion order unless a key looks like an integer; such a key would move to the front and shift
 * the ids. Renaming a key changes the model name too.
 */
export const bossBodies = Object.entries<BossBody>(bodies).map(([name, look], index) => ({
  ...look,
  species: speciesOf(look.figure),
  id: FIRST_ID + index,
  model: `boss_${name}`,
}));

/** Returns the row of `cfg_hero` to use as a monster's `profession`. */
export const bossBody = (name: BossName): number => FIRST_ID + Object.keys(bodies).indexOf(name);

/*
 * Gives each mutation a skill id and an icon, and sets the sequence in which stages receive them.
 * The sequence refers to mutations by name, and mutationId turns a name into its id for both the
 * stages and the icon lookup.
 */
import type { Tone } from '#content/art/icons';

type Sign = readonly [sign: string, tone: Tone];

const FIRST_ID = 18_001;

/**
 * The order of the keys determines the ids. New entries belong at the end, since one inserted
 * earlier would shift the id of everything after it.
 */
const signs = {
  // Of the monsters
  blast: ['mine-explosion', 'orange'],
  stubborn: ['skull-crossed-bones', 'steel'],
  spines: ['spine-arrow', 'bronze'],
  omen: ['clover', 'green'],
  reflex: ['return-arrow', 'red'],
  cold: ['ice-spear', 'cyan'],
  shatter: ['frozen-orb', 'blue'],
  wall: ['shield-bash', 'steel'],
  counter: ['sword-break', 'red'],
  greed: ['heart-drop', 'purple'],
  herd: ['wolf-howl', 'orange'],
  surge: ['energise', 'gold'],
  feast: ['meat', 'red'],
  transfusion: ['life-tap', 'pink'],
  sharing: ['minions', 'green'],
  net: ['fishing-net', 'bronze'],
  cover: ['guards', 'blue'],
  ambush: ['invisible', 'purple'],
  elder: ['surrounded-shield', 'gold'],
  unbreakable: ['anvil', 'steel'],
  afterimage: ['domino-mask', 'purple'],
  // Of the heroes
  hunt: ['hunting-horn', 'gold'],
  opening: ['bullseye', 'orange'],
  luck: ['sparkles', 'green'],
  swarm: ['bee', 'gold'],
  hive: ['beehive', 'orange'],
  brittle: ['cracked-disc', 'cyan'],
} satisfies Record<string, Sign>;

/**
 * Derived from the keys, so a misspelt name in the sequence below does not compile.
 */
export type Mutation = keyof typeof signs;

const names = Object.keys(signs) as Mutation[];

/**
 * Counts from the first id: blast is 18001, and hunt, the 22nd key, is 18022.
 */
export const mutationId = (name: Mutation): number => FIRST_ID + names.indexOf(name);

/**
 * The same icons keyed by id, for code that has only the number of a skill.
 */
export const mutationSigns: Readonly<Record<number, Sign>> = Object.fromEntries(
  names.map((name) => [mutationId(name), signs[name]]),
);

/**
 * What the deeper areas add to the monsters of one stage after another. Some mutations come with a blessing that lets
 * the heroes answer them.
 */
export const mutations: readonly { readonly monsters: readonly Mutation[]; readonly heroes?: readonly Mutation[] }[] = [
  { monsters: ['blast'] },
  { monsters: ['cold', 'shatter'] },
  { monsters: ['reflex'] },
  { monsters: ['wall', 'counter'], heroes: ['hunt'] },
  { monsters: ['spines'] },
  { monsters: ['feast', 'transfusion', 'sharing'] },
  { monsters: ['omen'], heroes: ['luck'] },
  { monsters: ['surge'] },
  { monsters: ['cover'] },
  { monsters: ['stubborn'], heroes: ['opening'] },
  { monsters: ['herd'] },
  { monsters: ['ambush'] },
  { monsters: ['net'], heroes: ['swarm', 'hive'] },
  { monsters: ['elder'] },
  { monsters: ['greed'] },
  { monsters: ['unbreakable'], heroes: ['brittle'] },
  { monsters: ['afterimage'] },
];

/*
 * Builds the fight as one nested graph: the player's figure stands at `hero`, three beetles drop
 * in and run forward, and a blast fells them between two lines of dialogue. `chain` hangs each
 * step under the first node of the step before, so the array's order is the order of play. Tracks
 * are found by name, so the keys here must match the strings given to `fly` and `traceName`.
 */
import { PLAYER, StoryNodeID } from '#src/story/graph';
import { beetles, people } from './cast';
import {
  act,
  cameraTrack,
  caption,
  chain,
  effect,
  end,
  figure,
  fly,
  graph,
  node,
  objectTrack,
  say,
  skip,
  wait,
  walk,
} from './kit';

/**
 * Landing spots, paired with `beetles` by index, so each beetle needs one. The run narrows the
 * group: the first lands at x -1.5 and stops at x -1.05.
 */
const places = [
  [-1.5, 0.03, 9.2],
  [1.7, 0.03, 9.8],
  [0.1, 0.03, 11],
] as const;
/**
 * The camera views repeat this z of 4.4 as a literal, so moving the hero means changing them too.
 */
const hero = [0, 0.03, 4.4] as const;

/**
 * `wake_leave` starts from the view where `wake_fight` ends, so the camera does not jump between
 * them.
 */
export const tracks = {
  wake_face: cameraTrack(
    4,
    [
      [0.5, 1.7, 6.1],
      [0, 1.62, 4.4],
    ],
    [
      [1.2, 1.5, 7.2],
      [0, 1.2, 4.4],
    ],
    [
      [0.9, 1.3, 8.6],
      [0, 1.05, 4.4],
    ],
  ),
  wake_behind: cameraTrack(
    1.6,
    [
      [1.7, 2.2, 0.6],
      [0.2, 1, 7],
    ],
    [
      // The camera moves past the hero, whose bust is shown next.
      [2.4, 3.4, 2.2],
      [0.3, 0, 6.6],
    ],
  ),
  wake_fight: cameraTrack(
    2.4,
    [
      [3.8, 2, 11.4],
      [0.1, 1, 5],
    ],
    [
      [2.8, 2.8, 13],
      [0.1, 0.9, 5],
    ],
  ),
  wake_leave: cameraTrack(
    4.4,
    [
      [2.8, 2.8, 13],
      [0.1, 0.9, 5],
    ],
    [
      [0, 2.2, 12],
      [0, 1.5, 4],
    ],
    [
      [0, 4.2, 22],
      [0, 2.4, 4],
    ],
  ),
};

/**
 * Later beetles fall longer: the third starts at height 6.6, lands after 0.74 seconds and ends its
 * track at 0.84. The start must equal the place where `attack` puts the figure.
 */
export const drops = Object.fromEntries(
  places.map(([x, y, z], i) => [
    `drop${i + 1}`,
    objectTrack(0.6 + i * 0.12, [0, x, 6.6, z], [0.5 + i * 0.12, x, y, z], [0.6 + i * 0.12, x, y, z]),
  ]),
);

/** The beetles drop from above and run at the hero. */
const attack = beetles.map(
  (id, i) =>
    chain(
      wait(0.1 + i * 0.16),
      figure(id, [places[i]![0], 6.6, places[i]![2]], 180),
      node(StoryNodeID.MOVE, { mon_id: id, traceName: `drop${i + 1}` }),
      [act(id, 'attack'), effect(id, 'fx_quake', 1.2)],
      wait(0.7),
      walk(id, [places[i]![0] * 0.7, 0.03, 6.6 + i * 0.3], 3.4, 180),
    )[0]!,
);

/** The blast is as wide as a beetle is high, so the floor would cut it at the beetle's middle. */
const fall = beetles.map((id) => chain(effect(id, 'fx_hit_big', 1.2, 'head'), act(id, 'dead'))[0]!);

/** The hero's first minute awake. */
export const firstFight = graph(
  'firstFight',
  chain(
    figure(PLAYER, hero),
    node(StoryNodeID.CAMERA, {}),
    [caption('七号舱已开启', 3.6), fly('wake_face'), act(PLAYER, 'idle', 1), skip()],
    say(people.doctor, '心跳恢复……序列同步率九十七？博士我活了六十年，头一回见！'),
    [fly('wake_behind'), node(StoryNodeID.VIBRATE, { strength: 0.25, lastTime: 0.8 }), ...attack],
    wait(1),
    say(PLAYER, '刚醒就有客人？'),
    [wait(0.5), fly('wake_fight')],
    [
      node(StoryNodeID.TIMESCALE, { timeScale: 0.4, lastTime: 0.9 }),
      act(PLAYER, 'skill'),
      effect(PLAYER, 'fx_summon', 1.6),
    ],
    [node(StoryNodeID.VIBRATE, { strength: 0.5, lastTime: 0.6 }), effect(PLAYER, 'fx_quake', 1.4), ...fall],
    wait(0.6),
    say(people.doctor, '破晓序列……真的醒了。快上来，整座城都在等你！'),
    [caption('第一章 · 曙光城', 4.2, 420), fly('wake_leave'), act(PLAYER, 'freeidle', 1), skip()],
    end,
  ),
);

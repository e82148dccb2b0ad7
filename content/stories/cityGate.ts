import { BACKDROP_Z, siteX } from '#content/maps/chapterMaps';
import { PLAYER, StoryNodeID } from '#src/story/graph';
import { hounds, people } from './cast';
import { act, cameraTrack, caption, chain, effect, end, figure, fly, graph, node, say, skip, wait, walk } from './kit';

/** Returns a place in front of the city's gate. */
const at = (side: number, before: number, y = 0.03) => [siteX(0) + side, y, BACKDROP_Z - before] as const;

// Every view faces the wall, which serves as the backdrop. While the hero speaks, the model stays small and above the
// bust.
export const tracks = {
  gate_arrive: cameraTrack(
    4,
    [at(0.4, 12, 2), at(0, 0, 1.9)],
    [at(0.8, 16, 3.4), at(0, 2, 1.6)],
    [at(1.6, 21, 7), at(0, 7.5)],
  ),
  gate_hounds: cameraTrack(1.8, [at(1.6, 21, 7), at(0, 7.5)], [at(1.5, 17.5, 3.2), at(0, 5, 1)]),
};

/** The first steps out of the city. Hounds cut the hero off from the gate, where the fight will be. */
export const cityGate = graph(
  'cityGate',
  chain(
    figure(PLAYER, at(0, 0.8), 180),
    node(StoryNodeID.CAMERA, {}),
    [caption('城门外 · 防护罩的尽头', 4), fly('gate_arrive'), walk(PLAYER, at(0, 5.5), 2, 180), skip()],
    say(people.commander, '从这里往前，地图上只剩下问号了。'),
    say(PLAYER, '那就一个一个，把它们擦掉。'),
    figure(hounds[0], at(7, 4), 270),
    figure(hounds[1], at(-7.5, 3.6), 90),
    [
      fly('gate_hounds'),
      walk(PLAYER, at(0, 9), 3),
      walk(hounds[0], at(1.2, 4), 5, 190),
      walk(hounds[1], at(-1.7, 3.6), 5, 165),
    ],
    [wait(0.7), ...hounds.map((id) => act(id, 'skill')), node(StoryNodeID.VIBRATE, { strength: 0.2, lastTime: 0.5 })],
    [
      node(StoryNodeID.BUBBLE, { mon_id: hounds[0], text: '呜……汪！', duration: 1.8 }),
      effect(PLAYER, 'fx_summon', 1.6),
    ],
    end,
  ),
  { hideRole: true, hideUI: true },
);

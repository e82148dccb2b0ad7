import { road } from '#content/maps/road';
import { PLAYER, StoryNodeID } from '#src/story/graph';
import { hounds, people } from './cast';
import { act, cameraTrack, caption, chain, effect, end, figure, fly, graph, node, say, skip, wait, walk } from './kit';

const hero = [road, 0.03, 9] as const;

export const tracks = {
  gate_arrive: cameraTrack(
    4,
    [
      [road - 7, 9, 30],
      [road, 1, 14],
    ],
    [
      [road - 3, 4, 19],
      [road, 1, 10],
    ],
    [
      [road - 1.5, 2.3, 13.6],
      [road, 1, 9],
    ],
  ),
  gate_hounds: cameraTrack(
    1.8,
    [
      [road + 1.7, 2.1, 3],
      [road, 0.9, 14],
    ],
    [
      [road + 1.1, 2.3, 3.8],
      [road, 0.9, 15],
    ],
  ),
};

/** The first steps out of the city. It plays on the road where the fight will be. */
export const cityGate = graph(
  'cityGate',
  chain(
    figure(PLAYER, [road, 0.03, 3]),
    node(StoryNodeID.CAMERA, {}),
    [caption('城门外 · 防护罩的尽头', 4), fly('gate_arrive'), walk(PLAYER, hero, 3), skip()],
    say(people.commander, '从这里往前，地图上只剩下问号了。'),
    say(PLAYER, '那就一个一个，把它们擦掉。'),
    figure(hounds[0], [road - 1, 0.03, 25], 180),
    figure(hounds[1], [road + 1.6, 0.03, 24], 180),
    [
      fly('gate_hounds'),
      walk(hounds[0], [road - 0.4, 0.03, 17.5], 5, 180),
      walk(hounds[1], [road + 1, 0.03, 16], 5, 180),
    ],
    [wait(0.7), ...hounds.map((id) => act(id, 'skill')), node(StoryNodeID.VIBRATE, { strength: 0.2, lastTime: 0.5 })],
    [
      node(StoryNodeID.BUBBLE, { mon_id: hounds[0], text: '呜……汪！', duration: 1.8 }),
      effect(PLAYER, 'fx_buff_attack', 1.6),
    ],
    end,
  ),
  { hideRole: true, hideUI: true },
);

/** Two scenes in the sleepers' hall that reveal where the call for help comes from. */
import type { View } from '#content/models/kit/flight';
import { StoryNodeID } from '#src/story/graph';
import { drone, people } from './cast';
import {
  attach,
  blackout,
  cameraTrack,
  caption,
  chain,
  DARK,
  effect,
  end,
  figure,
  fly,
  graph,
  hide,
  node,
  remove,
  say,
  show,
  skip,
  wait,
} from './kit';

const { commander, doctor } = people;

// A speaker's bust fills the lower part of the screen, so the characters are either small above it or out of view.
const overBoth: View = [
  [0, 4.2, 18],
  [0, 0, 7.8],
];
const upTheCapsules: View = [
  [0, 4.4, 10],
  [0, 4.6, 0],
];

export const tracks = {
  hall_approach: cameraTrack(
    4,
    [
      [0, 1.8, 10.6],
      [0, 1.1, 4.4],
    ],
    [
      [0, 2.4, 14],
      [0, 1, 5],
    ],
    overBoth,
  ),
  hall_close: cameraTrack(2, overBoth, upTheCapsules),
  hall_leave: cameraTrack(
    4,
    upTheCapsules,
    [
      [0, 2.2, 13],
      [0, 1.5, 4],
    ],
    [
      [0, 4.2, 22],
      [0, 2.4, 4],
    ],
  ),
};

const tremor = node(StoryNodeID.VIBRATE, { strength: 0.25, lastTime: 0.8 });

/** The end of the first chapter. */
export const theSignal = graph(
  'theSignal',
  chain(
    figure(commander, [-0.65, 0.03, 4.4], 35),
    figure(doctor, [0.65, 0.03, 4.4], -35),
    node(StoryNodeID.CAMERA, {}),
    [caption('当夜 · 曙光城地下', 4), fly('hall_approach'), skip()],
    say(commander, '虫后已经死了，这么晚叫我下来做什么？'),
    say(doctor, '你听。三百个休眠舱的指示灯，刚才一起闪了。'),
    [fly('hall_close'), tremor],
    say(commander, '三短，三长，三短……它还在发？'),
    say(doctor, '从丛林那边来的。虫后只是个传话的。'),
    [caption('第二章 · 辐射丛林', 4, 420), fly('hall_leave'), skip()],
    end,
  ),
  { hideUI: true },
);

/** A recording of the night of the disaster, which a main task plays. */
export const lastNight = graph(
  'lastNight',
  chain(
    figure(commander, [-0.65, 0.03, 4.4], 35),
    figure(doctor, [0.65, 0.03, 4.4], -35),
    figure(drone, [0.65, 0.03, 4.4]),
    hide(drone),
    node(StoryNodeID.CAMERA, {}),
    [caption('监控录像 · 十一年前，灾变之夜', 4), fly('hall_approach'), skip()],
    say(doctor, '孩子们都进舱了，三百个，一个不少。'),
    say(commander, '林汐呢？她说好跟最后一班车回来的。'),
    [
      ...blackout('四十分钟后'),
      ...chain(wait(DARK + 0.2), attach(drone, doctor, 'chest', [0.85, -0.15, -0.25]), show(drone)),
      skip(),
    ],
    say(doctor, '最后一班车到了。车上只有她的无人机。'),
    [fly('hall_close'), tremor, effect(doctor, 'fx_quake', 1.2)],
    say(doctor, '实验室的闸门只能从里面关。她……没有上车。'),
    // The commander leaves while the bust covers the place.
    say(commander, '……升起防护罩。', remove(commander)),
    [caption('录像到此中断', 4, 420), fly('hall_leave'), skip()],
    end,
  ),
  { hideUI: true },
);

import { capsules } from '#content/models/scenes/sleepHall';
import { STORY_CAMERA, type StoryNode, StoryNodeID } from '#src/story/graph';
import { heroes, views } from './cast';
import { act, caption, chain, effect, figure, graph, leave, node, skip, wait } from './kit';

type Sleeper = keyof typeof heroes;
const sleepers = capsules.map(([name, place]) => ({ name: name as Sleeper, id: heroes[name as Sleeper], place }));

const camera = (clipname: string) =>
  node(StoryNodeID.ANIMATOR, {
    mon_id: STORY_CAMERA,
    clipname,
    coordinate: [0, 0, 0],
    towards_coordinate: [0, 180, 0],
  });

/** Plays after the hero is named: a flash of light, then a look at the face, which stays while the role logs in. */
const awake = (name: Sleeper): StoryNode[] =>
  chain(
    [effect(heroes[name], 'fx_levelup', 1.7), act(heroes[name], 'skill')],
    wait(1.1),
    [camera(`createkickdoorcam_${name}`), act(heroes[name], 'freeidle', 1)],
    leave,
  );

/** Tapping a sleeper moves the camera closer and opens the naming form. */
const choose = (name: Sleeper): StoryNode =>
  node(
    StoryNodeID.MOUSE,
    { monsterid: heroes[name], position: [0, 0], w: 300, h: 760 },
    ...chain(
      node(StoryNodeID.VARIABLES, {
        id: heroes[name],
        cam: `createshowbackcam_${name}`,
        move: 'freeidle',
      }),
      [
        camera(`createshowcam_${name}`),
        act(heroes[name], 'attack'),
        ...chain(wait(0.9), act(heroes[name], 'freeidle', 1)),
      ],
      node(StoryNodeID.OPENUI, { id: views.nameHero }, ...awake(name)),
    ),
  );

/** The hero selection, which the player can return to. */
const choice = node(
  StoryNodeID.VARIABLES,
  { node: '@next' },
  node(StoryNodeID.OPENUI, { id: views.chooseClass }),
  ...sleepers.map(({ name }) => choose(name)),
);

const ahead = skip(...chain(camera('createskipcam'), choice));

/** The opening story, in which a new player chooses the first hero in the sleepers' hall. */
export const awakening = graph(
  'awakening',
  chain(
    ...sleepers.map(({ id, place }) => figure(id, place)),
    node(StoryNodeID.CAMERA, {}),
    [wait(0.6), camera('createbegincam')],
    [caption('灾变后，第十一年', 2.6), ahead],
    [caption('地下三百个休眠舱，还在等一个黎明', 3.2), ahead],
    [caption('今夜，破晓序列苏醒', 2.6), ahead],
    wait(0.5),
    choice,
  ),
);

import { flight, type View } from '#content/models/kit/flight';
import type { Key } from '#src/engine/d3/format/index';
import {
  type Curve,
  type StoryGraph,
  type StoryNode,
  StoryNodeID,
  type StoryProps,
  type Track,
  type Triple,
} from '#src/story/graph';

/** One node, or several that run at once. The first of them starts the next step when it is done. */
export type Step = StoryNode | readonly [lead: StoryNode, ...beside: StoryNode[]];

/** Chains the steps so that they run in sequence. */
export function chain(...[step, ...rest]: readonly Step[]): StoryNode[] {
  if (!step) return [];
  const [lead, ...beside] = 'type' in step ? [step] : step;
  return [...beside, { ...lead, child: [...(lead.child ?? []), ...chain(...rest)] }];
}

type Maker = <Type extends StoryNodeID>(type: Type, props: StoryProps[Type], ...child: StoryNode[]) => StoryNode<Type>;

export const node = ((type, props, ...child) => ({ type, props, ...(child.length > 0 && { child }) })) as Maker;

export const wait = (time: number) => node(StoryNodeID.TIME, { time });

/** Converts scene coordinates to story coordinates. */
const at = ([x, y, z]: Triple): Triple => [-x, y, z];
const facing = (yaw: number): Triple => [0, -yaw, 0];

export const figure = (mon_id: number, place: Triple, yaw = 0) =>
  node(StoryNodeID.MODEL, { mon_id, coordinate: at(place), towards_coordinate: facing(yaw) });

export const act = (mon_id: number, clipname: string, loop: 0 | 1 = 0) =>
  node(StoryNodeID.ANIMATOR, { mon_id, clipname, loop });

export const effect = (bind_id: number, effectName: string, duration = 1.5, bindName = 'origin') =>
  node(StoryNodeID.EFFECT, { bind_id, effectName, bindName, duration });

export const walk = (mon_id: number, place: Triple, speed: number, yaw = 0) =>
  node(StoryNodeID.MOVE, { mon_id, speed, coordinate: at(place), towards_coordinate: facing(yaw) });

export const hide = (...id: number[]) => node(StoryNodeID.HIDEMODEL, { id, op: 1 });
export const show = (...id: number[]) => node(StoryNodeID.HIDEMODEL, { id, op: 0 });
export const remove = (...mon_id: number[]) => node(StoryNodeID.DESTROY, { mon_id });

/** Attaches a character to a bone of another one. The place is relative to the bone. */
export const attach = (followID: number, targetID: number, bindingName: string, place: Triple) =>
  node(StoryNodeID.BIND, { targetID, followID, bindingName, offsetPos: at(place), offsetEular: [0, 180, 0] });

export const fly = (traceName: string) => node(StoryNodeID.CAMERA, { traceName });

export const end = node(StoryNodeID.END, { isDestroy: true });
/** Ends the story, but leaves its figures in the scene until the next one begins there. */
export const leave = node(StoryNodeID.END, { isDestroy: false });

/** A skip button. Every line and caption adds its own, because the screen is cleared after each. */
export const skip = (...then: StoryNode[]) =>
  node(StoryNodeID.MOUSE, { icon_name: 'img_jump_01.png', position: [618, 30] }, ...(then.length > 0 ? then : [end]));

/** A line of dialogue, shown long enough to be read. */
export const say = (mon_id: number, text: string, ...beside: StoryNode[]): Step => [
  node(StoryNodeID.DIALOG, { mon_id, text, duration: 2 + Math.ceil(text.length / 6) }),
  skip(),
  ...beside,
];

/** By default a caption lies below the characters' feet. */
export const caption = (text: string, duration: number, y = 1230) =>
  node(StoryNodeID.WORD, {
    text,
    fontSize: 34,
    fontColor: 'F2F6FB',
    texName: 'uiRes/story/img_band.png',
    offset: [375, y],
    duration,
    fadeInTime: 0.5,
    fadeOutTime: 0.5,
  });

/** Seconds of a `blackout` until the screen is black. */
export const DARK = 0.7;

/** A caption on a black screen, for a jump in time or place. Changes made after `DARK` seconds are not seen. */
export const blackout = (text: string): readonly [StoryNode, StoryNode] => [
  // The end of a caption clears the screen, so it must outlast the fade.
  caption(text, 3.4, 667),
  node(StoryNodeID.TRANSITION, { fadeInTime: DARK, waitTime: 1.6, fadeOutTime: 0.8 }),
];

export const graph = (id: string, data: readonly StoryNode[], hideObjs?: StoryGraph['hideObjs']): StoryGraph => {
  const [first] = data;
  if (!first || data.length > 1) throw new Error(`${id}: a story begins with one node`);
  return { id, ...(hideObjs && { hideObjs }), data: first };
};

/** A camera track through the views. */
export function cameraTrack(time: number, ...views: View[]): Track {
  const moments = flight(time, views);
  return {
    time,
    posCurve: curve(moments.map(({ seconds, at: [x, y, z] }) => [seconds, -x, y, z])),
    rotCurve: curve(moments.map(({ seconds, pitch, yaw }) => [seconds, pitch, -yaw, 0])),
  };
}

/** A character's track through timed positions. */
export const objectTrack = (time: number, ...places: readonly (readonly [seconds: number, ...Triple])[]): Track => ({
  time,
  posCurve: curve(places.map(([seconds, x, y, z]) => [seconds, -x, y, z])),
  rotCurve: false,
  scaleCurve: false,
});

/** Returns a smooth curve through all keys. */
function curve(keys: readonly Key[]): Curve {
  const axis = (part: number) =>
    keys.map((key, i) => {
      const [before, after] = [keys[i - 1] ?? key, keys[i + 1] ?? key];
      const slope = (after[part]! - before[part]!) / (after[0] - before[0] || 1);
      const tangent = i === 0 || i === keys.length - 1 ? 0 : round(slope);
      return { time: round(key[0]), value: round(key[part]!), inTangent: tangent, outTangent: tangent };
    });
  return { xCurve: axis(1), yCurve: axis(2), zCurve: axis(3) };
}

const round = (value: number): number => Math.round(value * 10_000) / 10_000;

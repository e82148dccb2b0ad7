import { type DisplayNode, Ease, type EaseFn, type Label, Tween, timer } from '#engine';
import { TweenUtil } from '../tween/TweenUtil';

type Node = DisplayNode | null | undefined;

function isMissing(node: Node): node is null | undefined {
  if (!node) ELog.i('对象未定义或者为null');
  return !node;
}

/** Steps of a shake: each has a start time and a target, computed from the node's current or original position. */
type Shake = readonly { readonly at: number; readonly to: (node: DisplayNode, start: Place) => Partial<Place> }[];
interface Place {
  readonly x: number;
  readonly y: number;
}

const byX = (distance: number) => (node: DisplayNode) => ({ x: node.x + distance });
const byY = (distance: number) => (node: DisplayNode) => ({ y: node.y + distance });
const backX = (_: DisplayNode, { x }: Place) => ({ x });

const longShake: Shake = [
  { at: 0, to: byX(-10) },
  { at: 160, to: byX(20) },
  { at: 240, to: byX(-20) },
  { at: 320, to: byX(20) },
  { at: 400, to: backX },
];
const shakes: readonly [sideways: Shake, around: Shake] = [
  [
    { at: 0, to: byX(-10) },
    { at: 80, to: byX(20) },
    { at: 120, to: byX(-20) },
    { at: 160, to: byX(20) },
    { at: 200, to: backX },
  ],
  [
    { at: 0, to: byX(-10) },
    { at: 80, to: byX(20) },
    { at: 120, to: byY(15) },
    { at: 160, to: byY(-20) },
    { at: 200, to: (node, { x }) => ({ x, y: node.y + 10 }) },
    { at: 240, to: (_, start) => start },
  ],
];

function runShake(node: DisplayNode, shake: Shake, ms: number): void {
  const start = { x: node.x, y: node.y };
  for (const { at, to } of shake) {
    const step = () => TweenUtil.to(node, to(node, start), ms);
    if (at === 0) step();
    else timer.once(at, node, step, [], false);
  }
}

/** How the second half of `PlayEffect` grows back, by mode. */
const growBacks: Readonly<Record<number, { readonly ms: number; readonly ease: EaseFn }>> = {
  1: { ms: 500, ease: Ease.elasticOut },
  2: { ms: 500, ease: Ease.backOut },
  3: { ms: 100, ease: Ease.linearNone },
};

let rotating = new Set<DisplayNode>();
/** The node that `PlayEffect` is animating. Only one runs at a time. */
let playing: DisplayNode | null = null;

function turn(node: DisplayNode, ms: number): void {
  node.rotation = 0;
  TweenUtil.to(node, { rotation: 360 }, ms, null, null, () => {
    if (rotating.has(node)) turn(node, ms);
    else node.rotation = 0;
  });
}

/** Effects on a view's nodes. Endless ones stop when the node is destroyed or its tweens are cleared. */
export const nodeEffects = {
  /** Rotates the node until `RemoveRotationEffect` is called. */
  RotationEffect(node: Node, ms = 1000): void {
    // A node whose tween was cleared can be started again.
    rotating = new Set([...rotating].filter((other) => Tween.isTweening(other)));
    if (isMissing(node) || rotating.has(node)) return;
    rotating.add(node);
    turn(node, ms);
  },

  /** Stops after the current rotation. */
  RemoveRotationEffect(node: Node): void {
    if (node) rotating.delete(node);
  },

  /** Rotates endlessly in half turns, counter-clockwise for direction 1. */
  spinTween(node: DisplayNode, direction = 1, ms = 750, turns = 1): void {
    const rotation = 180 * turns * (direction === 1 ? -1 : 1);
    TweenUtil.to(node, { rotation }, ms, null, null, () => nodeEffects.spinTween(node, direction, ms, turns + 1));
  },

  RockObj(node: DisplayNode, ms: number, angle = 20): void {
    const back = () =>
      TweenUtil.to(node, { rotation: -angle }, ms, null, null, () => nodeEffects.RockObj(node, ms, angle));
    TweenUtil.to(node, { rotation: angle }, ms, null, null, back);
  },

  shakeHead(node: DisplayNode, ms: number, angle = 20): void {
    const rest = () => {
      node.rotation = 0;
    };
    const back = () => TweenUtil.to(node, { rotation: -angle }, ms / 2, null, null, rest);
    TweenUtil.to(node, { rotation: angle }, ms / 2, null, null, back);
  },

  FlyObjEffect(node: DisplayNode, ms: number, distance = 50): void {
    const again = () => nodeEffects.FlyObjEffect(node, ms, distance);
    const back = () => TweenUtil.to(node, { y: node.y - distance }, ms, null, null, again);
    TweenUtil.to(node, { y: node.y + distance }, ms, null, null, back);
  },

  ShakeObjEffect(node: Node): void {
    if (!isMissing(node)) runShake(node, longShake, 80);
  },

  ShakeEffect(node: Node, mode = 1): void {
    if (!isMissing(node)) runShake(node, shakes[mode === 1 ? 0 : 1], 40);
  },

  ShakeEffectFront(node: DisplayNode): void {
    const back = () => TweenUtil.to(node, { scaleX: 1, scaleY: 1, fontSize: 18 }, 500);
    TweenUtil.to(node, { scaleX: 1.5, scaleY: 1.5, fontSize: 18 }, 50, null, null, back);
  },

  /** Shrinks the node about its middle and lets it spring back. One node at a time. */
  PlayEffect(node: Node, mode = 1): void {
    if (isMissing(node)) return;
    // A node that was destroyed or whose tween was cleared no longer blocks the others.
    if (playing && Tween.isTweening(playing)) return;
    playing = node;
    const { ms, ease } = growBacks[mode] ?? growBacks[3]!;
    const [right, down] = [node.width / 4, node.height / 4];
    const end = () => {
      playing = null;
    };
    const grow = () =>
      TweenUtil.to(node, { scaleX: 1, scaleY: 1, x: node.x - right, y: node.y - down }, ms, null, ease, end);
    const small = { scaleX: 0.5, scaleY: 0.5, x: node.x + right, y: node.y + down };
    TweenUtil.to(node, small, 100, null, Ease.sineIn, grow);
  },

  PlayScaleEffect(node: Node): void {
    if (isMissing(node)) return;
    TweenUtil.to(node, { scaleX: 1.5, scaleY: 1.5 }, 1000, null, null, () => node.scale(1));
  },

  /** Adds the text to the label one character after the other. */
  TyperEffect(label: Label, text = '', interval = 200): void {
    const type = (character: string) => {
      label.text += character;
    };
    [...text].forEach((character, i) => {
      if (i === 0) type(character);
      else timer.once(interval * i, label, type, [character], false);
    });
  },
};

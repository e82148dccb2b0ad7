/*
 * Holds the building blocks that the social pages share: the player row, the online status, the
 * note for an empty list and the entry count. A page adds its own controls to a row as children,
 * which are drawn last and placed from the row's top left corner. The empty note and the count use
 * fixed var names, so a view should hold one of each. The note is centred unless y is given, and
 * even a y of 0 counts as given.
 */
import type { Children } from '#content/jsx/jsx-runtime';
import { frame } from '#content/kit/frames';
import { middle, size, text } from '#content/kit/type';

/**
 * Callers can change the width, but the height is fixed, so children can rely on 116 when they
 * centre themselves.
 */
const row = { width: 680, height: 116 };

/** A player in a list: portrait, name and level, plus the list's own children. */
export const PlayerRow = ({ width = row.width, children }: { width?: number; children?: Children }) => (
  <box width={width} height={row.height}>
    <image name="bg" {...frame('row')} width={width} height={row.height} />
    <image name="head" x={25} y={15} width={86} height={86} />
    <image name="frame" x={14} y={4} width={108} height={108} />
    <label name="name" x={136} y={20} fontSize={26} bold color={text.bright} />
    <label name="level" x={136} y={64} fontSize={size.normal} color={text.normal} />
    {children}
  </box>
);

/** The player's online status. */
export const State = ({ x }: { x: number }) => (
  <box name="stateBox" x={x} y={42} width={130} height={32} mouseThrough>
    <image name="lamp" skin="uiRes/social/ty_hslid_round_02.png" y={6} />
    <label name="state" x={28} height={32} valign="middle" fontSize={size.normal} />
  </box>
);

/** Placeholder for an empty list. */
export const Nobody = ({ words, y }: { words: string; y?: number }) => (
  <box
    var="empty"
    centerX={0}
    {...(y === undefined ? { centerY: -60 } : { y })}
    width={560}
    height={220}
    visible={false}
  >
    <image skin="uiRes/social/img_nobody.png" centerX={0} />
    <label text={words} y={176} width={560} height={36} {...middle} fontSize={size.normal} color={text.dim} />
  </box>
);

/** Shows the number of entries and the limit. */
export const Count = () => (
  <box width={680} height={56}>
    <image {...frame('plate')} width={360} height={48} y={4} />
    <label
      var="txt_count"
      x={30}
      y={4}
      width={320}
      height={48}
      valign="middle"
      fontSize={size.normal}
      bold
      color={text.amber}
    />
  </box>
);

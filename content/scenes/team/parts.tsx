/*
 * Holds the window, row and list pieces from which the team windows are built. A page file puts
 * its content in `Page`, passes a `Row` template to `RowList` and lays a `Nobody` note over the
 * list. The shared `width` keeps rows, lists and notes aligned. Pieces that take a `name` setting
 * turn it into a scene variable, while those meant for rows have fixed names and are found through
 * their row.
 */
import type { Children, SceneNode } from '#content/jsx/jsx-runtime';
import { PrimaryButton, SecondaryButton } from '#content/kit/buttons';
import { EmptyNote } from '#content/kit/EmptyNote';
import { frame } from '#content/kit/frames';
import { PopUp } from '#content/kit/PopUp';
import { everywhere } from '#content/kit/place';
import { middle, size, text } from '#content/kit/type';
import { ZebraRow } from '#content/kit/ZebraRow';

/** Width of a window's content. */
export const width = 612;

/**
 * `name` is used twice, as the outer box's variable and as the `part` of its pop-up. The pop-up
 * itself is called `popView` in every page, so it has to be reached through that box.
 */
interface PageSettings {
  /** Variable name. */
  name: string;
  title: string;
  /**
   * Goes to `PopUp` unchanged. The pages end their content 94 to 100 short of it: the ready check
   * asks for 570 and its buttons end at 394 + 76 = 470.
   */
  height: number;
  children: Children;
}

/** One of the windows that the scene holds; code shows one at a time. */
export const Page = ({ name, title, height, children }: PageSettings) => (
  <box var={name} {...everywhere} mouseThrough visible={false}>
    <PopUp name="popView" part={name} title={title} height={height}>
      {children}
    </PopUp>
  </box>
);

/** Background of a list row. */
export const Row = ({ height, children }: { height: number; children: Children }) => (
  <box width={width} height={height}>
    <ZebraRow name="bg" width={width} height={height} />
    {children}
  </box>
);

interface RowListSettings {
  /** Variable name. */
  name: string;
  /**
   * A template that the list repeats, so its parts should carry `name`, not `var`.
   */
  row: SceneNode;
  y?: number;
  /**
   * Height of the visible part, not of all rows. The invite page's 656 shows six rows: 6 × 104 + 5
   * × 6 = 654.
   */
  height: number;
  spaceY?: number;
}

/**
 * A single column as wide as `Row`, so the row background reaches both edges.
 */
export const RowList = ({ name, row, y = 4, height, spaceY = 6 }: RowListSettings) => (
  <list var={name} y={y} width={width} height={height} repeatX={1} spaceY={spaceY} vScrollBarSkin="" itemRender={row} />
);

/** A row's refuse and accept buttons. */
export const Answers = ({ y }: { y: number }) => (
  <>
    <SecondaryButton name="btn_refuse" label="拒绝" x={356} y={y} width={116} height={60} />
    <PrimaryButton name="btn_accept" label="同意" x={484} y={y} width={116} height={60} />
  </>
);

/** A player's picture with its frame. */
export const Head = ({ side = 88, ...place }: { side?: number; x: number; y: number }) => (
  <>
    <image skin="uiRes/common2/ty_lab_head.png" {...place} width={side} height={side} />
    <image name="head" x={place.x + 6} y={place.y + 6} width={side - 12} height={side - 12} mouseEnabled />
  </>
);

/** Marks the captain. */
export const CaptainFlag = (place: { x: number; y: number }) => (
  <box name="captain" {...place} width={64} height={30}>
    <image {...frame('btn_amber')} width={64} height={30} />
    <label text="队长" width={64} height={30} {...middle} fontSize={size.small} bold color={text.onAmber} />
  </box>
);

/** Placeholder for an empty list. */
export const Nobody = ({ name, words, y }: { name: string; words: string; y: number }) => (
  <EmptyNote var={name} text={words} sign="nobody" y={y} width={width} height={40} />
);

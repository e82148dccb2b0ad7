/*
 * Stacks a full-size mask and, over it, a panel with a list of kinds, a list of pages and the grid
 * of emojis. The panel takes taps itself, so a tap between its cells doesn't reach the mask. The
 * templates have fixed sizes that the list sizes are matched to.
 */
import { frame } from './frames';
import { everywhere } from './place';
import { middle, size, text } from './type';

const width = 580;

const kind = (
  <box width={92} height={46}>
    <label name="name" width={92} height={46} {...middle} fontSize={size.normal} bold color={text.amber} />
  </box>
);

/**
 * Two pages fill the list exactly: 2 * 76 + 8 = 160. `on` comes first so that it lies behind the
 * icon.
 */
const page = (
  <box width={76} height={52}>
    <image name="on" {...frame('row_on')} width={76} height={52} />
    <image name="icon" width={42} height={42} centerX={0} centerY={0} />
  </box>
);

/**
 * Seven in a row take 7 * 74 + 6 * 4 = 542 of 546 points.
 */
const emoji = (
  <box width={74} height={74}>
    <image name="picture" width={60} height={60} centerX={0} centerY={0} />
  </box>
);

/** The emoji picker above a text input. A tap outside hides it. */
export const EmojiPanel = ({ x, bottom }: { x: number; bottom: number }) => (
  <box var="emoji_box" {...everywhere} visible={false}>
    <box var="emoji_mask" {...everywhere} mouseEnabled ignoresSecondTap />
    <box x={x} bottom={bottom} width={width} height={344} mouseEnabled>
      <image {...frame('tip')} {...everywhere} />
      <list var="emoji_kinds" x={14} y={14} width={300} height={46} repeatY={1} itemRender={kind} />
      <list var="emoji_pages" x={width - 176} y={12} width={160} height={52} repeatY={1} spaceX={8} itemRender={page} />
      <image skin="uiRes/common1/line.png" x={14} y={70} width={width - 28} />
      <list
        var="emoji_list"
        x={18}
        y={84}
        width={546}
        height={248}
        repeatX={7}
        spaceX={4}
        spaceY={8}
        vScrollBarSkin=""
        itemRender={emoji}
      />
    </box>
  </box>
);

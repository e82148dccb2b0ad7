/*
 * Lists ways to get stronger in a window over a mask, one row for each way with an icon, a title,
 * a description and a button. The list starts empty and scrolls when the rows need more than its
 * height of 648.
 */
import { PrimaryButton } from '#content/kit/buttons';
import { frame } from '#content/kit/frames';
import { Mask } from '#content/kit/Mask';
import { screen } from '#content/kit/place';
import { size, text } from '#content/kit/type';
import { Window } from '#content/kit/Window';

/**
 * Shared by the inset, the list and its rows, so that they line up.
 */
const width = 612;

/**
 * Title and description have to end before the button at x = 440; the description reaches 116 +
 * 310 = 426. A long description wraps, then shrinks to stay within its height of 50.
 */
const way = (
  <box width={width} height={112}>
    <image {...frame('row')} width={width} height={106} />
    <image name="icon" x={14} y={10} width={86} height={86} />
    <label name="title" x={116} y={16} width={300} fontSize={size.normal} bold color={text.amber} />
    <label
      name="desc"
      x={116}
      y={50}
      width={310}
      height={50}
      wordWrap
      leading={4}
      fontSize={size.small}
      color={text.normal}
      overflow="shrink"
    />
    <PrimaryButton name="go" label="前 往" x={440} y={20} width={156} height={66} />
  </box>
);

/** Suggests ways to get stronger after a defeat. */
export default (
  <view {...screen}>
    <Mask var="bg" />
    <box name="main_box" {...screen} mouseThrough>
      <Window title="我要变强" height={760} closeVar="btn_close" closesOutside>
        <image {...frame('inset')} width={width} height={660} alpha={0.6} />
        <list
          var="taskList"
          y={6}
          width={width}
          height={648}
          repeatX={1}
          spaceY={4}
          vScrollBarSkin=""
          itemRender={way}
        />
      </Window>
    </box>
  </view>
);

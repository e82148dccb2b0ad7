/*
 * Shows a boss's possible drops in a window over a mask, as a grid with a confirm button below.
 * `main_box` is `mouseThrough`, so clicks beside the window reach the mask `black`.
 */
import { PrimaryButton } from '#content/kit/buttons';
import { CellName } from '#content/kit/CellName';
import { Mask } from '#content/kit/Mask';
import { screen } from '#content/kit/place';
import { Stars } from '#content/kit/Stars';
import { heavy, size, text } from '#content/kit/type';
import { Window } from '#content/kit/Window';

/**
 * Award cell. Five across take 5 × 92 + 4 × 12 = 508 of the list's 509, and two rows take 250, its
 * full height. `chip` and the stars start hidden and are turned on for awards that need them;
 * lists reuse cells, so they must also be turned off again for the others.
 */
const award = (
  <box width={92} height={120}>
    <image name="frame" width={92} height={92} />
    <image name="skin" width={80} height={80} x={6} y={6} />
    <image name="role_skin" width={34} height={34} x={60} y={-4} />
    <image name="chip" skin="uiRes/common1/chip.png" width={20} height={20} x={65} y={7} visible={false} />
    <label name="num" right={8} y={64} fontSize={size.small} color={text.bright} {...heavy} />
    <Stars x={6} y={64} visible={false} />
    <CellName y={96} width={92} />
  </box>
);

/** All possible drops of a world boss. */
export default (
  <view {...screen}>
    <Mask var="black" beyond />
    <box name="main_box" {...screen} mouseThrough>
      <Window title="奖励总览" height={464}>
        <list
          var="sel_list"
          centerX={0}
          y={10}
          width={509}
          height={250}
          repeatX={5}
          spaceX={12}
          spaceY={10}
          hScrollBarSkin=""
          itemRender={award}
        />
        <PrimaryButton var="btn_sure" label="确 定" y={276} width={260} height={80} centerX={0} />
      </Window>
    </box>
  </view>
);

/*
 * Shows the rewards of a gift as a scrolling grid of five columns, with a line for the chosen one
 * and a button to confirm. The list is 250 high, enough for two rows of 116 and the gap of 10.
 */
import { PrimaryButton } from '#content/kit/buttons';
import { CellName } from '#content/kit/CellName';
import { frame } from '#content/kit/frames';
import { PopUp } from '#content/kit/PopUp';
import { screen } from '#content/kit/place';
import { Stars } from '#content/kit/Stars';
import { middle, outlined, size, text } from '#content/kit/type';

/**
 * Five cells of 92 with four gaps of 12 take 508 of the 509 width. The name reaches 6 past each
 * side, half of the gap, so neighbouring names meet without overlapping. Later children draw on
 * top: `role_skin` covers the corner where `chip` sits, and the count lies over the pictures.
 */
const choice = (
  <box width={92} height={116}>
    <image name="frame" width={92} height={92} />
    <image name="skin" width={74} height={74} x={9} y={9} />
    <image name="light" width={102} height={102} x={-5} y={-5} />
    <image name="chip" skin="uiRes/common1/chip.png" width={24} height={24} x={64} y={4} visible={false} />
    <image name="role_skin" width={34} height={34} x={62} y={-4} />
    <Stars x={7} y={68} visible={false} />
    <label name="num" right={8} y={64} fontSize={20} bold color={text.bright} {...outlined} />
    <CellName x={-6} y={92} width={104} />
  </box>
);

/** Lets the player pick one reward from a gift. */
export default (
  <view {...screen}>
    <PopUp title="选择奖励" titleVar="v_title" height={512} maskVar="black">
      <image {...frame('inset')} width={612} height={270} alpha={0.6} />
      <box width={612} height={270} mouseThrough>
        <list
          var="sel_list"
          centerX={0}
          centerY={0}
          width={509}
          height={250}
          spaceX={12}
          spaceY={10}
          repeatX={5}
          vScrollBarSkin=""
          itemRender={choice}
        />
      </box>
      <label var="txt_chosen" y={280} width={612} height={40} {...middle} fontSize={size.normal} color={text.amber} />
      <PrimaryButton var="btn_sure" label="确 定" width={220} centerX={0} y={332} />
    </PopUp>
  </view>
);

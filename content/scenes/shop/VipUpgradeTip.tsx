/*
 * Shows VIP progress above a scrolling list of usable items, with two further buttons below.
 * `VipProgress` is the same part that the VIP page uses, here without `plus`. Each list entry is a
 * `card` whose button carries a long-press script, configured here through its `props`.
 */
import { PrimaryButton, SecondaryButton } from '#content/kit/buttons';
import { Dot } from '#content/kit/Dot';
import { frame } from '#content/kit/frames';
import { PopUp } from '#content/kit/PopUp';
import { screen } from '#content/kit/place';
import { outlined, size, text } from '#content/kit/type';
import { VipProgress } from './vipParts';

/**
 * Two cards and their gap take 2 * 124 + 10 = 258 of the list's 266, and further ones scroll. The
 * item and button are centred vertically: (124 - 96) / 2 = 14 and (124 - 68) / 2 = 28.
 */
const card = (
  <box width={612} height={124}>
    <image {...frame('row')} width={612} height={124} />
    <box name="item" runtime="Bus/Bag/UI/BaseItemUI" x={18} y={14} width={96} height={96} />
    <label name="name" x={132} y={26} fontSize={size.normal} bold color={text.bright} {...outlined} />
    <label name="held" x={132} y={66} fontSize={size.small} color={text.dim} />
    <PrimaryButton
      name="btn_use"
      x={420}
      y={28}
      width={172}
      height={68}
      scripts={[{ runtime: 'Bus/Common/ButtonLongPress', props: { delayTime: 500, speedTime: 300, toScale: 0.95 } }]}
    >
      <Dot x={146} y={-4} />
    </PrimaryButton>
  </box>
);

/** Ways to gain VIP experience. */
export default (
  <view {...screen}>
    <PopUp title="" height={636}>
      <image {...frame('inset')} width={612} height={146} alpha={0.6} />
      <VipProgress y={10} />
      <list
        var="list_cards"
        y={160}
        width={612}
        height={266}
        repeatX={1}
        spaceY={10}
        vScrollBarSkin=""
        itemRender={card}
      />
      <SecondaryButton var="btn_charge" x={0} y={448} width={296} height={76} labelSize={size.normal} />
      <SecondaryButton var="btn_guild" x={316} y={448} width={296} height={76} labelSize={size.normal} />
    </PopUp>
  </view>
);

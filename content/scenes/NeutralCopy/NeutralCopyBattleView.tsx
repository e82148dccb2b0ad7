/*
 * Lays the neutral boss information over the battle, with the damage ranking on the left and the
 * rare drops on the right. The view and `box_rank` let presses through where they have no control,
 * so the battle below stays reachable. `list_award` is a sibling of `box_award` rather than its
 * child, so the two must be moved together. Its width of 176 shows two `smallGain` cells of 88.
 */
import { frame } from '#content/kit/frames';
import { everywhere, screen } from '#content/kit/place';
import { heavy, middle, size, text } from '#content/kit/type';
import { FightButtons } from '../BossCopy/hudParts';
import { smallGain } from './parts';

/**
 * Shared by the ranking's header, rows, background and own-damage bar, so they stay aligned.
 */
const width = 250;
/**
 * Later attributes win over the spread, so the header and own-damage bar replace the height of 32
 * with their own and keep their text vertically centred.
 */
const line = { height: 32, valign: 'middle', fontSize: size.small, ...heavy } as const;

/**
 * One row of `list_rank`. With rows of 32, the list height of 160 shows five at once. Long names
 * shrink to stay within 124, which keeps them from running under the right-aligned damage.
 */
const rank = (
  <box width={width} height={32}>
    <label name="txt_place" x={8} width={26} align="center" {...line} />
    <label name="txt_name" x={38} width={124} overflow="shrink" {...line} />
    <label name="txt_hurt" x={160} width={78} align="right" {...line} />
  </box>
);

/** The neutral boss overlay: damage ranking, best drops and buttons. */
export default (
  <view {...screen} mouseThrough>
    <box var="box_rank" x={8} top={272} width={width} height={260} mouseThrough>
      <image var="list_bg" {...frame('tip')} y={42} width={width} height={172} alpha={0.8} />
      <box var="img_unblod" width={width} height={44} mouseEnabled>
        <image {...frame('tip')} {...everywhere} alpha={0.95} />
        <label text="伤害排名" x={14} {...line} height={44} fontSize={size.small} color={text.amber} />
        <image var="btn_unfold" skin="uiRes/common1/arrow.png" x={width - 28} y={22} anchorX={0.5} anchorY={0.5} />
      </box>
      <list var="list_rank" y={48} width={width} height={160} repeatX={1} vScrollBarSkin="" itemRender={rank} />
      <box var="box_myhurt" y={212} width={width} height={42}>
        <image {...frame('tip')} {...everywhere} alpha={0.95} />
        <label text="我的伤害" x={14} {...line} height={42} color={text.normal} />
        <label var="txt_myhurt" x={110} width={128} align="right" {...line} height={42} color={text.green} />
      </box>
    </box>
    <box var="box_award" right={6} top={272} width={196} height={130} mouseEnabled>
      <image {...frame('tip')} {...everywhere} alpha={0.85} />
      <label text="稀有掉落" y={4} width={196} align="center" {...line} color={text.amber} />
    </box>
    <list var="list_award" right={16} top={306} width={176} height={88} repeatY={1} itemRender={smallGain} />
    <FightButtons name="right_light" count={3} />
    <box var="inspire" right={12} bottom={256} width={320} height={44}>
      <image {...frame('plate')} {...everywhere} />
      <label name="_txt" {...everywhere} {...middle} fontSize={size.normal} color={text.green} {...heavy} />
    </box>
    <button var="btn_exit" skin="uiRes/common1/btn_back.png" stateNum={1} x={20} bottom={150} width={84} height={84} />
  </view>
);

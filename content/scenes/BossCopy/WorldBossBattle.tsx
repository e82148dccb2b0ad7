/*
 * Lays out the overlay for a boss fight: fight buttons, radiation, a panel for the current owner
 * of the drops and a list of rivals under it. The view and its large boxes let clicks through, so
 * the battlefield stays usable between the controls. In the owner panel, `robBtn` and `isSelf`
 * take the same place, and `isSelf` is drawn on top; show the button when someone else owns the
 * drops and the label when the player does.
 */
import { DangerButton } from '#content/kit/buttons';
import { frame } from '#content/kit/frames';
import { everywhere, screen } from '#content/kit/place';
import { heavy, middle, size, text } from '#content/kit/type';
import { FightButtons, LeaveButton, Radiation } from './hudParts';

/**
 * Shared by the owner panel and the rivals so that their edges line up. The panel ends at 270 +
 * 126 = 396, and the list follows at 400.
 */
const width = 224;
/**
 * Text style for player names, spread as `{...name}`; it has nothing to do with the `name="name"`
 * attribute beside it. Shrinking needs a width, which each use supplies: 122 for rivals and 150
 * for the owner.
 */
const name = { overflow: 'shrink', fontSize: size.small, color: text.bright, ...heavy } as const;

/**
 * Rival row. Four rows of 58 fill the list's 232 exactly, and the 56 high background leaves 2
 * between them. `cur_hp` sits inside its back with 4 pixels at each end, so 122 is the width of a
 * full bar, not the 130 of the back. The portrait is `mouseEnabled` and can take clicks of its
 * own.
 */
const rival = (
  <box width={width} height={58}>
    <image {...frame('tip')} width={width} height={56} alpha={0.85} />
    <image skin="uiRes/headicon/ty_quality_white.png" x={6} y={6} width={44} height={44} />
    <image name="skin" x={9} y={9} width={38} height={38} mouseEnabled />
    <label name="name" x={56} y={7} width={122} {...name} />
    <image {...frame('bar_back')} x={54} y={31} width={130} height={16} />
    <image name="cur_hp" {...frame('bar_blue')} x={58} y={34} width={122} height={10} />
    <image name="attack" x={186} y={11} width={34} height={34} />
  </box>
);

/** The boss fight overlay: the current owner of the drops, and the rivals. Radiation shows only in the jungle. */
export default (
  <view {...screen} mouseThrough>
    <box var="wb" {...everywhere} mouseThrough>
      <FightButtons />
      <Radiation help="ask_rad" top={270} />
      <box var="owner_info" x={8} top={270} width={width} height={126} mouseThrough>
        <image {...frame('tip')} {...everywhere} alpha={0.9} />
        <label
          text="当前归属"
          x={12}
          y={6}
          height={26}
          valign="middle"
          fontSize={size.small}
          color={text.amber}
          {...heavy}
        />
        <image skin="uiRes/headicon/ty_quality_orange.png" x={8} y={34} width={50} height={50} />
        <image var="headicon" x={12} y={38} width={42} height={42} />
        <label var="ownerName" x={64} y={34} width={150} {...name} />
        <image {...frame('bar_back')} x={60} y={60} width={158} height={20} />
        <image var="ownerHp" {...frame('bar_green')} x={64} y={63} width={150} height={14} />
        <label
          var="owner_add"
          x={12}
          y={90}
          width={122}
          height={28}
          valign="middle"
          overflow="shrink"
          fontSize={size.small}
          color={text.green}
          {...heavy}
        />
        <DangerButton var="robBtn" label="抢夺" x={138} y={86} width={80} height={36} labelSize={size.small} />
        <box var="isSelf" x={138} y={86} width={80} height={34}>
          <image {...frame('plate')} {...everywhere} />
          <label text="属于我" {...everywhere} {...middle} fontSize={size.small} color={text.amber} {...heavy} />
        </box>
      </box>
      <list
        var="rivalList"
        x={8}
        top={400}
        width={width}
        height={232}
        repeatX={1}
        vScrollBarSkin=""
        itemRender={rival}
      />
      <LeaveButton bottom={150} />
    </box>
  </view>
);

/*
 * Builds the strip along the top of the screen, with the player's block at the left and currencies
 * and clock at the right. The player's box is 480 wide and can reach under the currencies on a
 * narrow screen, so it is mouseThrough and drawn before them. The right side is measured from the
 * screen's edge: the clock takes 6 + 80 = 86, and the currencies start at 88. The shade is 20
 * taller than the strip and fades below it.
 */
import { Bar } from '#content/kit/Bar';
import { Dot } from '#content/kit/Dot';
import { frame } from '#content/kit/frames';
import { golden, heavy, middle, size, text } from '#content/kit/type';
import { art } from './buttons';

/**
 * Cell for the other heroes; five of them fill the list: 5 × 69 = 345. Order matters, as later
 * pictures cover earlier ones: a portrait in "skin" hides the add icon, and without one the empty
 * slot shows through. The health picture lies 2 inside its background on each side, so 56 is its
 * full width. The rank's background and number share a rectangle and should be shown or hidden
 * together.
 */
const heroHead = (
  <box width={69} height={70} mouseEnabled>
    <image skin={art('head_empty')} x={1} width={64} height={64} />
    <image skin={art('icon_add_hero')} x={15} y={14} width={36} height={36} />
    <image name="skin" x={5} y={4} width={56} height={56} />
    <image skin={art('head_edge')} x={1} width={64} height={64} />
    <image name="hp_skin" {...frame('bar_back')} x={3} y={55} width={60} height={12} />
    <image name="hp" {...frame('bar_green')} x={5} y={57} width={56} height={8} />
    <image name="rank_bg" {...frame('amount')} x={33} y={-3} width={34} height={22} />
    <label
      name="rank_num"
      x={33}
      y={-3}
      width={34}
      height={22}
      {...middle}
      fontSize={size.small}
      bold
      color={text.amber}
    />
    <Dot x={42} y={-4} />
  </box>
);

/**
 * Most parts have vars because there is a single leader, whereas the hero cells must use names.
 * The frame is drawn after the portrait and covers its edges: 15 + 96 + 15 = 126. The rank's plate
 * and number share one rectangle, so move them together. The dot comes last to stay above the
 * rest.
 */
const leader = (
  <box var="f_role" x={4} y={4} width={126} height={150} mouseEnabled>
    <image var="r_skin" skin="uiRes/headicon/head_icon.png" x={15} y={15} width={96} height={96} />
    <image var="head_bg" skin="uiRes/frame/frame_steel.png" width={126} height={126} />
    <Bar name="r_hp" color="green" x={14} y={118} width={98} height={16} />
    <image var="img_rank" x={-2} y={78} width={44} height={44} />
    <image {...frame('amount')} x={78} y={92} width={42} height={26} />
    <label
      var="rank_num"
      x={78}
      y={92}
      width={42}
      height={26}
      {...middle}
      fontSize={size.small}
      bold
      color={text.amber}
    />
    <Dot var="frameDot" x={96} y={2} />
  </box>
);

/** The leader's portrait, name and power, and the other heroes. */
const player = (
  <box name="player_box" width={480} height={170} mouseThrough>
    <image skin={art('player_plate')} x={56} width={344} height={90} />
    {leader}
    <label
      var="nick_name"
      x={138}
      y={8}
      width={130}
      height={34}
      valign="middle"
      fontSize={size.normal}
      color={text.bright}
      {...heavy}
      overflow="shrink"
    />
    <box var="vipBtn" x={270} y={6} width={92} height={38} mouseEnabled visible={false}>
      <image skin={art('vip_plate')} />
      <image name="one" skin="uiRes/common2/ty_fclip_VIP_0.png" x={47} y={4} />
      <image name="two" skin="uiRes/common2/ty_fclip_VIP_0.png" x={60} y={4} visible={false} />
      <Dot x={70} y={-8} />
    </box>
    <image skin={art('icon_power')} x={132} y={45} width={38} height={38} />
    <label var="power" x={172} y={44} width={170} height={40} valign="middle" {...golden} fontSize={30} stroke={3} />
    <list var="role_list" x={134} y={94} width={345} height={70} repeatY={1} itemRender={heroHead} />
  </box>
);

/**
 * The icon and the plus picture need their zOrder because the amount's plate is declared after
 * them and would cover them where they overlap. The label runs from x 40 to 102, between the
 * icon's end at 40 and the plus at 103, and shrinks long amounts to fit. Two cells with a gap of 8
 * give the list's width: 132 + 8 + 132 = 272. The label has no name, so code cannot find it by
 * one; take care when adding or reordering children.
 */
const currency = (
  <box width={132} height={40} mouseEnabled>
    <image name="icon" width={40} height={40} zOrder={1} />
    <image name="buy" skin="uiRes/common1/btn_plus.png" x={103} y={6} width={28} height={28} zOrder={1} />
    <image {...frame('amount')} x={16} y={3} width={104} height={34} />
    <label x={40} y={3} width={62} height={34} {...middle} fontSize={size.small} bold overflow="shrink" />
  </box>
);

/** The top strip: player, currencies, clock and buffs. */
export const top = (
  <box left={0} right={0} top={0} height={170} mouseThrough>
    <image skin="uiRes/common2/shade_top.png" left={0} right={0} top={0} height={190} />
    {player}
    <list
      var="currencyList"
      runtime="Bus/Common/CurrenCyListRunTime"
      right={88}
      y={8}
      width={272}
      height={40}
      repeatX={2}
      repeatY={1}
      spaceX={8}
      itemRender={currency}
    />
    <label
      var="txt_time"
      right={6}
      y={8}
      width={80}
      height={40}
      align="right"
      valign="middle"
      fontSize={size.small}
      color={text.normal}
      {...heavy}
    />
    <box var="buffBtn" x={402} y={54} width={80} height={40} mouseEnabled>
      <image skin={art('icon_sys_zengyi')} width={38} height={38} />
      <label text="增益" x={36} y={6} width={44} height={28} valign="middle" {...heavy} fontSize={size.small} />
    </box>
  </box>
);

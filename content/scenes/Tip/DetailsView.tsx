/*
 * Holds a tooltip shell and a hidden store of blocks from which its content is put together. The
 * shell, view_common, starts 200 px high, and its background is tied to all four edges, so it
 * follows when the shell is resized. Blocks inside comp_cache cannot be seen while they stay
 * there, because the parent is invisible. As main_box lets taps through, those that hit none of
 * its children reach UImask beneath.
 */
import type { Children } from '#content/jsx/jsx-runtime';
import { ColoredButton, SecondaryButton } from '#content/kit/buttons';
import { CellName } from '#content/kit/CellName';
import { frame } from '#content/kit/frames';
import { Keypad } from '#content/kit/Keypad';
import { Mask } from '#content/kit/Mask';
import { everywhere, pivoted, screen } from '#content/kit/place';
import { Stars } from '#content/kit/Stars';
import { middle, outlined, size, text } from '#content/kit/type';

/**
 * Shared by the shell, the heads, the counter and the access box, so the blocks stack flush in the
 * shell. The narrower lists and the clip panel set their own widths.
 */
const width = 446;
/**
 * Text starts right of the picture, which is centred at x 72, and ends at 142 + 290 = 432, 14 px
 * before the edge. Long text shrinks instead of running out. Attributes written after the spread
 * win, which is how the name gets a height of 40.
 */
const words = { x: 142, width: 290, height: 30, valign: 'middle', overflow: 'shrink' } as const;

/** Picture and name over a band in the colour of the quality. */
const Head = ({ name, children }: { name: string; children: Children }) => (
  <box var={name} width={width} height={130}>
    <image name="bg" x={3} width={width - 6} height={130} />
    <image skin="uiRes/popup/shade.png" x={3} width={width - 6} height={127} />
    <image name="img_bg" x={72} y={65} {...pivoted} />
    <image name="img_fg" x={72} y={65} {...pivoted} />
    <Stars x={33} y={96} />
    <label name="_name" {...words} y={12} height={40} fontSize={size.large} bold {...outlined} />
    {children}
  </box>
);

/**
 * Both comp_head and comp_head2 take these lines, so they carry a name and not a var, which would
 * claim the same member of the view twice. The lines end at 86 and 118, inside the 130 px head.
 */
const notes = (
  <>
    <label name="_type" {...words} y={56} fontSize={size.small} color={text.normal} {...outlined} />
    <label name="_condition" {...words} y={88} fontSize={size.small} color={text.normal} {...outlined} />
  </>
);

/**
 * The cell has the size of comp_list_btn, 172 by 72, so the list shows one button until it is made
 * taller. The button is 66 px high, which keeps 6 px between stacked ones.
 */
const button = (
  <box width={172} height={72}>
    <ColoredButton
      name="btn"
      skin="uiRes/common2/ty_btn_blue_small.png"
      x={14}
      width={162}
      height={66}
      labelSize={size.normal}
    />
  </box>
);

/**
 * Five cells with 2 px gaps take 5 * 82 + 4 * 2 = 418 of the list's 420 px. The selection frame
 * sticks out by 2 px around the 80 px picture. The group overlaps the lower 10 px of the picture,
 * and the level text sits at y 70 - 20 = 50 over it, so hiding the group hides the level and the
 * rank together.
 */
const hero = (
  <box width={82} height={108}>
    <image skin="uiRes/headicon/ty_quality_white.png" width={80} height={80} />
    <image name="icon" x={40} y={40} {...pivoted} />
    <image name="select" skin="uiRes/popup/select.png" x={-2} y={-2} width={84} height={84} />
    <box name="group" y={70} width={80} height={38}>
      <image name="img_rank" sizeGrid="0,34,0,34,0" width={80} height={38} />
      <label name="_lv" x={8} y={-20} fontSize={size.small} bold color={text.bright} {...outlined} />
      <label
        name="_rank"
        width={80}
        height={35}
        {...middle}
        overflow="shrink"
        fontSize={size.small}
        color={text.bright}
        {...outlined}
      />
    </box>
  </box>
);

/**
 * Four cells with 12 px gaps take 4 * 96 + 3 * 12 = 420 of the 424 px in list_access. The icon
 * ends at y 76, just above the name at 80.
 */
const way = (
  <box width={96} height={112}>
    <image name="fg" width={72} height={72} x={12} y={4} />
    <CellName y={80} width={96} />
  </box>
);

/** The panel's building blocks. Code takes those that it needs. */
const parts = (
  <box var="comp_cache" visible={false}>
    <panel var="comp_clip" width={418} height={0} vScrollBarSkin="uiRes/common1/thumb.png" />
    <list var="comp_list_btn" width={172} height={72} repeatX={1} itemRender={button} />
    <list var="comp_list_role" x={16} width={420} height={108} spaceX={2} repeatX={5} repeatY={1} itemRender={hero} />
    <Head name="comp_head">{notes}</Head>
    <Head name="comp_head2">{notes}</Head>
    <Head name="comp_ArmorEquip">
      <image name="_skill_1" x={10} y={8} />
      <image name="_skill_2" x={102} y={8} />
      <html name="m_name" x={142} y={56} />
      <html name="m_num" x={142} y={90} />
      <label name="_lab_equiped" text="已装备" right={18} y={90} fontSize={size.small} {...outlined} />
    </Head>
    <box var="comp_count" width={width} height={60} zOrder={1}>
      <SecondaryButton var="btn_minus" label="−" x={70} width={72} height={60} />
      <Keypad name="numInputBox" x={143} opensUp />
      <SecondaryButton var="btn_plus" label="+" x={304} width={72} height={60} />
    </box>
    <box var="comp_access" width={width} height={130}>
      <image {...frame('tip')} left={-5} right={-5} top={0} bottom={0} mouseEnabled />
      <list
        var="list_access"
        name="list"
        x={12}
        y={10}
        width={424}
        height={112}
        spaceX={12}
        hScrollBarSkin=""
        itemRender={way}
      />
    </box>
  </box>
);

/** The details tooltip, next to the tapped cell or centred. */
export default (
  <scene {...screen}>
    <box name="UImask" {...everywhere} mouseEnabled ignoresSecondTap />
    <box var="main_box" {...screen} mouseThrough>
      <Mask var="black_mask" beyond />
      <box var="view_common" width={width} height={200} mouseEnabled>
        <image {...frame('tip')} left={-5} right={-5} top={-4} bottom={-8} />
      </box>
      {parts}
    </box>
  </scene>
);

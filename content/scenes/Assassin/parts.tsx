/*
 * Holds the pieces that the drone pages share, so that they agree in size and in the names of
 * their children. The cells are ready elements for a list's itemRender, while Showcase and
 * Footnote are components that a page places itself. Showcase brings its own vars, such as
 * list_drones and txt_name, into the view that uses it, so using it twice in one view would repeat
 * them.
 */
import { Dot } from '#content/kit/Dot';
import { frame } from '#content/kit/frames';
import { ModelView } from '#content/kit/ModelView';
import { pivoted } from '#content/kit/place';
import { heavy, middle, outlined, size, text } from '#content/kit/type';

/**
 * Width of a full page; the popups set their own 612. Showcase measures from its right edge, which
 * puts btn_right at 650 and btn_help at 614.
 */
export const width = 680;
/**
 * In materialCell a faded copy of this lies behind the named frame, so a slot without a material
 * still shows its outline.
 */
const EMPTY_FRAME = 'uiRes/headicon/ty_quality_white.png';

/**
 * The order of children is the drawing order, which keeps the highlight, the slot badge and the
 * dot above the icon. Neither selected nor badge starts hidden, so both need setting for every
 * drone.
 */
const droneCell = (
  <box width={102} height={104}>
    <image name="frame" skin={EMPTY_FRAME} x={4} y={5} width={94} height={94} />
    <image name="icon" x={9} y={10} width={84} height={84} />
    <image name="selected" skin="uiRes/headicon/light.png" y={1} width={102} height={102} />
    <image name="badge" skin="uiRes/assassin/tab_weapon_01.png" x={2} y={3}>
      <label name="slot" width={32} height={32} {...middle} fontSize={size.small} color={text.bright} {...heavy} />
    </image>
    <Dot x={76} />
  </box>
);

/**
 * Shared by both arrows; the left one mirrors the picture with scaleX -1. The y of 52 is half the
 * list's height of 104, which puts the pivots level with the middle of the drones.
 */
const arrow = {
  ...pivoted,
  skin: 'uiRes/common2/ty_btn_arrow_01.png',
  y: 52,
  width: 48,
  height: 48,
  mouseEnabled: true,
};

/** The top half of the main and upgrade pages: the drone list, and the selected drone over its pad. */
export const Showcase = () => (
  <>
    <image var="btn_left" {...arrow} x={30} scaleX={-1} />
    <list var="list_drones" x={62} width={556} height={104} repeatY={1} hScrollBarSkin="" itemRender={droneCell} />
    <image var="btn_right" {...arrow} x={width - 30} />
    <box var="modelBox" y={112} width={width} height={460}>
      <image skin="uiRes/imgs/img_drone_bg.png" sizeGrid="10,0,280,0,0" width={width} height={460} />
      {/* Flattened, so that the effect lies on the pad. */}
      <box var="effectBox" x={-140} y={235} width={600} height={490} scaleX={1.6} scaleY={0.34} />
      <ModelView
        name="model"
        x={110}
        width={460}
        height={460}
        turns
        camera={{ place: [0, 3.05, 2.7], turn: [-16, 0, 0], field: 30 }}
      />
      <image {...frame('plate')} x={190} y={12} width={300} height={50} />
      <label
        var="txt_name"
        x={190}
        y={12}
        width={300}
        height={50}
        {...middle}
        fontSize={size.large}
        color={text.amber}
        {...heavy}
      />
      <label var="txt_state" x={190} y={64} width={300} height={34} {...middle} fontSize={size.normal} {...heavy} />
      <button var="btn_help" skin="uiRes/common1/btn_help.png" x={width - 66} y={10} width={56} height={56} />
    </box>
  </>
);

/**
 * Name and value, 190 and 110 wide, fill the 300 points of the lists that use this cell. Three
 * rows take 96 points, which fits their heights of 98 and 100.
 */
export const attributeCell = (
  <box width={300} height={32}>
    <label name="name" width={190} height={32} valign="middle" fontSize={size.normal} color={text.normal} />
    <label
      name="value"
      x={190}
      width={110}
      height={32}
      valign="middle"
      fontSize={size.normal}
      bold
      color={text.bright}
    />
  </box>
);

/** One of the five material slots, with the chance that its material adds. */
export const materialCell = (
  <box width={116} height={128}>
    <image skin={EMPTY_FRAME} x={10} width={96} height={96} alpha={0.6} />
    <image name="frame" x={10} width={96} height={96} />
    <image name="icon" x={18} y={8} width={80} height={80} />
    <image name="lock" skin="uiRes/headicon/ty_icon_lock.png" x={34} y={24} width={48} height={48} alpha={0.7} />
    <image name="add" skin="uiRes/headicon/icon_add.png" x={34} y={24} width={48} height={48} />
    <box name="luckBox" y={98} width={116} height={28}>
      <label text="成功率" height={28} valign="middle" fontSize={size.small} color={text.dim} />
      <label
        name="luck"
        x={64}
        width={52}
        height={28}
        valign="middle"
        overflow="shrink"
        fontSize={size.small}
        color={text.green}
        {...outlined}
      />
    </box>
  </box>
);

/**
 * The caller gives y because the pages end at different heights, for example 948 and 1018.
 */
export const Footnote = ({ words, y }: { words: string; y: number }) => (
  <label text={words} y={y} width={width} height={30} {...middle} fontSize={size.small} color={text.dim} />
);

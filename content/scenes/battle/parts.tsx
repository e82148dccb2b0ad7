/*
 * Holds the pieces that the fight scenes share. rewardCell and skillCell need no settings, so they
 * are plain elements handed to a list as its `itemRender`; the others are functions, because their
 * node names, position or children differ from place to place. FighterDetail fills its skill_list
 * with skillCell and keeps the hidden no_skill label over the same area for a fighter without
 * skills. Its dark layer is a child that reaches far past the window's edges, so it appears and
 * disappears together with the window.
 */
import type { Children } from '#content/jsx/jsx-runtime';
import { CellName } from '#content/kit/CellName';
import { frame } from '#content/kit/frames';
import { middle, outlined, size, text } from '#content/kit/type';

/** An item or currency of a fight's rewards. */
export const rewardCell = (
  <box width={102} height={102}>
    <image name="frame" skin="uiRes/headicon/ty_quality_white.png" width={102} height={102} />
    <image name="skin" width={80} height={80} x={11} y={11} />
    <image name="chip" skin="uiRes/popup/chip.png" width={22} height={22} x={73} y={7} visible={false} />
    <label name="num" right={10} bottom={8} fontSize={size.small} bold color={text.bright} {...outlined} />
  </box>
);

/**
 * Slightly larger than its picture so that the list can pull cells together. With spaceX -1 the
 * four columns start at 0, 103, 206 and 309; the last picture ends at 309 + 4 + 96 = 409, inside
 * the list's width of 412.
 */
const skillCell = (
  <box width={104} height={104}>
    <image name="skin" width={96} height={96} x={4} y={4} />
  </box>
);

/** Shows what a later stage will unlock. `side` goes into the node names, since victory and defeat each have one. */
export const UnlockNotice = ({ side, y }: { side: 'win' | 'lose'; y: number }) => (
  <box var={`notice_${side}`} y={y} width={612} height={108}>
    <image {...frame('row')} width={612} height={108} />
    <image name="icon" x={20} y={14} width={80} height={80} />
    <box name="plate" x={120} y={14} width={472} height={42}>
      <label name="unlock" height={36} valign="middle" fontSize={size.large} bold color={text.bright} />
    </box>
    <html name="text" x={120} y={62} width={470} height={28} />
  </box>
);

interface FighterDetailSettings {
  /**
   * Becomes part of the image path, as in ty_quality_red.png, so another colour needs a picture of
   * that name as well as a new member here.
   */
  frameColor: 'red' | 'white';
  /**
   * The `var` given to the close button, so that the scene using the window picks the name its
   * code listens to.
   */
  closeVar: string;
  /**
   * Passed on to the outer box as it is; a window that should start closed needs an explicit
   * false.
   */
  visible?: boolean;
}

/** A fighter's portrait, name and skills. Code sets the window's height to fit. */
export const FighterDetail = ({ frameColor, closeVar, visible }: FighterDetailSettings) => (
  <box var="detail_box" width={452} height={340} centerX={0} centerY={0} mouseEnabled visible={visible}>
    <image {...frame('mask')} left={-400} right={-400} top={-1000} bottom={-1000} alpha={0.7} />
    <image var="detail_bg" {...frame('panel')} width={452} height={340} />
    <image skin={`uiRes/headicon/ty_quality_${frameColor}.png`} x={24} y={26} width={108} height={108} />
    <image var="detail_skin" x={33} y={35} width={90} height={90} />
    <label
      var="detail_name"
      x={150}
      y={26}
      width={230}
      height={108}
      valign="middle"
      overflow="shrink"
      fontSize={size.large}
      bold
      color={text.bright}
    />
    <button var={closeVar} skin="uiRes/common1/btn_close.png" x={392} y={-16} />
    <list
      var="skill_list"
      x={20}
      y={156}
      width={412}
      height={104}
      repeatX={4}
      spaceX={-1}
      spaceY={8}
      itemRender={skillCell}
    />
    <label
      var="no_skill"
      text="暂无技能"
      x={20}
      y={170}
      width={412}
      height={40}
      {...middle}
      fontSize={size.normal}
      color={text.dim}
      visible={false}
    />
  </box>
);

/** The picture of a fighter with its name below. */
export const FighterCell = ({ children }: { children?: Children }) => (
  <box width={140} height={164}>
    <image skin="uiRes/headicon/ty_quality_red.png" width={124} height={124} x={8} />
    <image name="skin" width={102} height={102} x={19} y={11} />
    <CellName y={130} width={140} color={text.bright} />
    {children}
  </box>
);

/*
 * Builds six hidden panels, each with a popup of its own, from a few shared pieces. Panels and
 * empty notes are reached by `var`, which must be unique in the view. The parts inside mostly have
 * plain names that repeat from panel to panel, such as `_list_cur_attr`, so a lookup has to start
 * from the right panel. Two coordinate systems are in use: plain children count from the 612 wide
 * content area, while children of `Whole` count from the window's corner and span 660.
 */
import type { Children } from '#content/jsx/jsx-runtime';
import { captions } from '#content/kit/buttons';
import { EmptyNote } from '#content/kit/EmptyNote';
import { frame } from '#content/kit/frames';
import { Heading } from '#content/kit/Heading';
import { PopUp } from '#content/kit/PopUp';
import { screen } from '#content/kit/place';
import { middle, outlined, size, text } from '#content/kit/type';
import { windowMargin } from '#content/kit/Window';
import { cost } from './parts';

/** Width of a window's content. */
const inner = 612;
/**
 * Row height for both totals and steps. The step lists are three of these high, so they show three
 * attributes.
 */
const line = 40;

interface PanelSettings {
  /**
   * Becomes the `var` of the outer box and is also passed to the popup as `part`.
   */
  readonly name: string;
  readonly title: string;
  /**
   * Height of the popup, not of the space left for the children.
   */
  readonly height: number;
  /**
   * Placed in the content area unless wrapped in `Whole`.
   */
  readonly children: Children;
}

/**
 * Hides the full-screen box rather than the popup, so showing a panel means changing the box's
 * `visible`. The popups all carry the same name, `scalePopView`, and can only be told apart
 * through their panel.
 */
const Panel = ({ name, title, height, children }: PanelSettings) => (
  <box var={name} {...screen} mouseThrough visible={false}>
    <PopUp name="scalePopView" part={name} title={title} height={height}>
      {children}
    </PopUp>
  </box>
);

// ── Totals ──

const total = (width: number, kind: 'fashion' | 'color') => (
  <box width={width} height={line}>
    <label
      name={`_${kind}_attrs_name`}
      width={width * 0.48}
      height={line}
      align="right"
      valign="middle"
      fontSize={size.normal}
      color={text.normal}
    />
    <label
      name={`_${kind}_attrs`}
      x={width * 0.5}
      width={width * 0.48}
      height={line}
      valign="middle"
      fontSize={size.normal}
      bold
      color={text.green}
    />
  </box>
);

/**
 * Draws a plate with a list inset by 14 at top and bottom. At a height of 380 the list gets 352,
 * enough for eight rows: 8 × 40 + 7 × 4 = 348. Names end at 48% of the width and values begin at
 * 50%, which leaves a gap of about 6 at a width of 296.
 */
const Totals = ({
  name,
  x = 0,
  y,
  width,
  high,
}: {
  /**
   * Also picks the label names in the rows: `_list_color_attrs` gives `_color_attrs`, while names
   * without "color", such as `_list_wardrobe_attrs`, give `_fashion_attrs`. Renaming a list can
   * therefore break the code that fills its rows.
   */
  name: string;
  x?: number;
  /**
   * Top of the plate; the list starts 14 lower.
   */
  y: number;
  width: number;
  /**
   * Height of the plate, 28 more than the list's.
   */
  high: number;
}) => (
  <>
    <image {...frame('inset')} x={x} y={y} width={width} height={high} alpha={0.8} />
    <list
      name={name}
      x={x}
      y={y + 14}
      width={width}
      height={high - 28}
      repeatX={1}
      spaceY={4}
      vScrollBarSkin=""
      itemRender={total(width, name.includes('color') ? 'color' : 'fashion')}
    />
  </>
);

// ── Steps ──

const step = (label: '_label_attr' | '_label_next_attr', color: string) => (
  <box width={280} height={line}>
    <label name={label} width={280} height={line} {...middle} fontSize={size.normal} bold color={color} />
  </box>
);

/**
 * Needs a 660 wide parent such as `Whole`: the lists leave 20 at either side and the arrow is
 * centred at 312 + 18 = 330. Only the arrow's name varies between panels; the lists and their
 * labels keep the same names.
 */
const Steps = ({ y, arrow }: { y: number; arrow: string }) => (
  <>
    <list
      name="_list_cur_attr"
      x={20}
      y={y}
      width={280}
      height={3 * line}
      repeatX={1}
      itemRender={step('_label_attr', text.bright)}
    />
    <image name={arrow} skin="uiRes/common1/btn_next.png" x={312} y={y + 37} width={36} height={36} />
    <list
      name="_list_next_attr"
      x={360}
      y={y}
      width={280}
      height={3 * line}
      repeatX={1}
      itemRender={step('_label_next_attr', text.green)}
    />
  </>
);

/**
 * Lies across the cost list in both panels that use it, so showing it calls for hiding the costs.
 */
const Full = ({ y, words }: { y: number; words: string }) => (
  <label
    name="_label_full"
    text={words}
    y={y}
    width={660}
    height={120}
    {...middle}
    fontSize={size.large}
    bold
    color={text.amber}
    visible={false}
  />
);

/** Positions inside this box are relative to the window's corner. */
const Whole = ({ children }: { children: Children }) => (
  <box x={-windowMargin} y={-64} width={660} height={700} mouseThrough>
    {children}
  </box>
);

/**
 * Sets no x, so a cell stays at the left edge of its parent until it is given one. The 78 wide
 * icon leaves a border of 5.
 */
const Skill = ({ name, y }: { name: string; y: number }) => (
  <box name={name} y={y} width={88} height={88} mouseEnabled visible={false}>
    <image name="frame" {...frame('inset')} width={88} height={88} />
    <image name="skin" x={5} y={5} width={78} height={78} />
    <label name="num" y={62} width={84} align="right" fontSize={size.small} bold {...outlined} />
  </box>
);

/**
 * `more` is the suffix for all three names, giving `_curSkill` and `_curSkill2`. The arrow is a
 * sibling of the cells, so hiding them leaves it in place. Its middle, 26 + 18 = 44, matches half
 * a cell's height.
 */
const SkillRow = ({ more, y }: { more: '' | '2'; y: number }) => (
  <>
    <Skill name={`_curSkill${more}`} y={y} />
    <image name={`_skillArrow${more}`} skin="uiRes/common1/btn_next.png" x={312} y={y + 26} width={36} height={36} />
    <Skill name={`_nextSkill${more}`} y={y} />
  </>
);

/**
 * Serves outfits and footprints alike, with identical inner names. Skill rows and attribute steps
 * both start at y 283, so they are alternatives for the same space. The costs, the full-level text
 * and the button sit in `_group_buttom` and move as one; the button's y of 206 means 425 + 206 =
 * 631 in `Whole`, below the plate that ends at 598. The button is a box, so its plate, caption and
 * red dot shrink together when the script scales it to 0.95.
 */
const UpgradePanel = ({ name, title }: { name: string; title: string }) => (
  <Panel name={name} title={title} height={758}>
    <Whole>
      <image name="frame" {...frame('inset')} x={24} y={64} width={612} height={534} alpha={0.8} />
      <image name="quality" skin="uiRes/headicon/ty_quality_white.png" x={56} y={86} width={120} height={120} />
      <image name="icon" x={67} y={97} width={98} height={98} />
      <label name="name" x={200} y={98} fontSize={size.large} bold color={text.bright} />
      <label name="level" x={200} y={146} fontSize={size.normal} color={text.amber} />
      <label name="desc" y={226} width={660} height={46} {...middle} fontSize={size.normal} color={text.amber} />
      <SkillRow more="" y={283} />
      <SkillRow more="2" y={383} />
      <Steps y={283} arrow="_arrow_upgrade" />
      <box name="_group_buttom" y={425} width={660} height={320} mouseThrough>
        <list name="_costList2" x={255} y={4} width={150} height={164} repeatX={1} repeatY={1} itemRender={cost} />
        <Full y={20} words="已达到最高等级" />
        <box
          name="_btn_upgrade"
          x={205}
          y={206}
          width={250}
          height={84}
          mouseEnabled
          scripts={[{ runtime: 'Bus/Common/ButtonLongPress', props: { toScale: 0.95 } }]}
        >
          <image {...frame('btn_amber')} width={250} height={84} />
          <label name="label" width={250} height={84} {...captions.primary} />
          <image name="upgradeRedDot" skin="uiRes/common1/dot.png" x={222} y={-8} visible={false} />
        </box>
      </box>
    </Whole>
  </Panel>
);

/** Six panels for outfit bonuses and for the next dye or level. Code shows one at a time. */
export default (
  <view {...screen}>
    <box var="main_box" {...screen} mouseThrough>
      <Panel name="panel_attrs" title="时装属性" height={540}>
        <Heading text="时装加成" y={6} width={296} />
        <Heading text="染色加成" x={316} y={6} width={296} />
        <Totals name="_list_fashion_attrs" y={62} width={296} high={380} />
        <Totals name="_list_color_attrs" x={316} y={62} width={296} high={380} />
        <EmptyNote var="txt_noFashion" sign="fashions" text="还没有激活时装" y={62} width={296} height={380} />
        <EmptyNote var="txt_noDye" sign="dyes" text="还没有解锁染色" x={316} y={62} width={296} height={380} />
      </Panel>

      <Panel name="panel_color" title="解锁染色" height={600}>
        <Whole>
          <image {...frame('inset')} x={24} y={64} width={612} height={392} alpha={0.8} />
          <image name="swatch" x={298} y={80} width={64} height={64} />
          <label name="color" y={148} width={660} {...middle} fontSize={size.normal} bold color={text.bright} />
          <Steps y={182} arrow="_arrow_color" />
          <list name="_costList" x={85} y={304} width={490} height={150} repeatY={1} spaceX={50} itemRender={cost} />
          <Full y={330} words="无需解锁" />
          <image name="_submitBtn" {...frame('btn_amber')} x={205} y={478} width={250} height={84} mouseEnabled>
            <label name="label" width={250} height={84} {...captions.primary} />
          </image>
        </Whole>
      </Panel>

      <UpgradePanel name="panel_upgrade" title="时装升级" />

      <Panel name="panel_attrs_ward" title="收集加成" height={480}>
        <hbox y={10} height={44} space={12} align="middle" centerX={0}>
          <label text="已收集" fontSize={size.large} bold color={text.normal} />
          <label name="_title" fontSize={size.large} bold />
        </hbox>
        <Totals name="_list_wardrobe_attrs" y={66} width={inner} high={180} />
        <label
          text={'每名英雄的时装与足迹越多，收集加成越高。\n属性只对这名英雄生效。'}
          y={270}
          width={inner}
          height={90}
          {...middle}
          leading={10}
          fontSize={size.small}
          color={text.dim}
        />
      </Panel>

      <Panel name="panel_attrs_FootPrint" title="足迹属性" height={420}>
        <Totals name="_list_fashion_attrs" y={10} width={inner} high={310} />
        <EmptyNote var="txt_noFootprint" sign="footprints" text="还没有激活足迹" y={62} width={inner} height={310} />
      </Panel>

      <UpgradePanel name="panel_upgrade_FootPrint" title="足迹升级" />
    </box>
  </view>
);

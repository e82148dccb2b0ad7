/*
 * Stacks a type cell for the current tactic above two boxes that start at the same y, 150.
 * `box_nonDetail` is visible at first and holds the field, bonuses, skill and upgrade cost;
 * `box_detail` starts hidden and lists tactics with the same type cell. `positions` is walked
 * twice, captions first, so the hero boxes draw over them, and `box_posDrag` follows to lie on
 * top. The field's `zOrder` keeps a hero dragged off it above the panels below, and the button on
 * the field needs the higher value 2 to stay visible. `lv_pre` and `txt_midLv` start at the same
 * point, so showing both prints one over the other.
 */
import { ink } from '#content/art/colors';
import { PrimaryButton, SecondaryButton } from '#content/kit/buttons';
import { frame } from '#content/kit/frames';
import { ListSign } from '#content/kit/ListSign';
import { Photo } from '#content/kit/Photo';
import { everywhere, pivoted, screen } from '#content/kit/place';
import { TabPage } from '#content/kit/TabPage';
import { middle, outlined, size, text } from '#content/kit/type';
import { HeroName, HeroPlace, SkillPicture } from './parts';

/**
 * Equals the root size in TacticsTypeCell.tsx, so the two must change together. It sizes both the
 * single cell at the top and the list entries; 640 leaves 20 on either side of the 680 wide page.
 */
const cell = { width: 640, height: 110 };
/** The vanguard stands ahead, the rear behind. */
const positions = [
  { x: 288, y: 8, name: '前锋' },
  { x: 90, y: 96, name: '左翼' },
  { x: 288, y: 142, name: '中军' },
  { x: 486, y: 96, name: '右翼' },
  { x: 288, y: 276, name: '后卫' },
];

/**
 * Caption in a strip 30 wide that ends where the hero box begins: for 左翼 at x 90 it covers x 60 to
 * 90 and y 116 to 176. The width is so small that `wordWrap` is needed to stack the two
 * characters. An x below 30 would push the strip past the left edge of the field. Here `name` is
 * the displayed text, whereas in `Place` it is a variable name.
 */
const Position = ({ x, y, name }: { x: number; y: number; name: string }) => (
  <label
    text={name}
    x={x - 30}
    y={y + 20}
    width={30}
    height={60}
    wordWrap
    {...middle}
    fontSize={size.small}
    color={text.amber}
    bgColor={ink}
  />
);

/**
 * Box for one hero on the field. Its height is the 104 portrait plus a gap of 2 and a name 30
 * high, so the lowest position, y 276, ends at 412 within the 416 field. The parts inside have the
 * same names in all six boxes (`bg`, `icon`, `txt_name`), so they have to be looked up through
 * their own box.
 */
const Place = ({
  name,
  ...settings
}: {
  /**
   * Becomes the box's `var`, so it must be unique in the scene. The fixed places count from 1 in
   * the order of `positions`: index 0, 前锋, is `box_pos1` and index 4, 后卫, is `box_pos5`.
   * Reordering that table therefore moves the numbered boxes.
   */
  name: string;
  /**
   * Left out, like `y`, for `box_posDrag`, which has no place of its own in the layout.
   */
  x?: number;
  y?: number;
  /**
   * Set on the five fixed places; `box_posDrag` goes without it and so isn't declared a mouse
   * target.
   */
  mouseEnabled?: boolean;
  /**
   * False for `box_posDrag`, so that no sixth hero box shows until code reveals it.
   */
  visible?: boolean;
}) => (
  <box var={name} width={104} height={136} {...settings}>
    <HeroPlace />
    <HeroName />
  </box>
);

/**
 * One bonus line. Four of them fill the list exactly, 4 × 36 + 3 × 4 = 156. The arrow and number
 * sit at fixed x, while the name has no width limit and would run under the arrow if it grew past
 * 270.
 */
const attribute = (
  <box width={400} height={36}>
    <label name="name" height={36} valign="middle" fontSize={size.small} color={text.normal} />
    <image name="img_arr" skin="uiRes/headicon/ty_arrow_up.png" x={270} y={6} width={24} height={24} />
    <label name="num" x={300} height={36} valign="middle" fontSize={size.small} bold color={text.green} />
  </box>
);

/**
 * One price: the icon ends at 14 + 68 = 82 and the number starts at 88, growing to the right.
 * Three cells of 200 fill the list's width of 600.
 */
const cost = (
  <box width={200} height={76}>
    <image name="cost_icon" x={14} y={4} width={68} height={68} />
    <label name="cost_num" x={88} height={76} valign="middle" fontSize={size.normal} bold {...outlined} />
  </box>
);

/** The tactics page: the active tactic, the heroes' positions and the next level's bonuses. */
export default (
  <view {...screen}>
    <TabPage stretchAt={[300, 300, 644, 810, 822, 912]}>
      <label var="txt_tacticsHead1" x={20} y={0} height={30} fontSize={size.small} color={text.dim} />
      <image var="info_btn" skin="uiRes/common1/btn_help.png" x={620} y={-8} width={40} height={40} mouseEnabled />
      <label
        var="txt_rule"
        x={460}
        y={0}
        width={154}
        height={30}
        align="right"
        valign="middle"
        fontSize={size.small}
        color={text.dim}
      />
      <box var="ui_type" runtime="Bus/TacTics/View/TacticsTypeCell" x={20} y={36} {...cell} />
      <image skin="uiRes/common1/arrow.png" {...pivoted} x={626} y={88} />

      <box var="box_nonDetail" y={150} width={680} height={890} mouseThrough>
        <box var="main_box" width={680} height={416} zOrder={1} mouseThrough>
          <Photo skin="uiRes/tactics/field.png" height={416} />
          <box width={680} height={416} sink={0.5} mouseThrough>
            <label var="txt_locationHead" x={20} y={8} height={30} fontSize={size.small} color={text.dim} />
            {positions.map((place) => (
              <Position {...place} />
            ))}
            {positions.map(({ x, y }, index) => (
              <Place name={`box_pos${index + 1}`} x={x} y={y} mouseEnabled />
            ))}
            <Place name="box_posDrag" visible={false} />
          </box>
        </box>
        <SecondaryButton
          var="img_location"
          label="调整位置"
          labelSize={size.small}
          x={20}
          y={344}
          width={150}
          height={56}
          zOrder={2}
        />

        <image {...frame('inset')} y={430} width={680} height={236} alpha={0.7} />
        <label
          var="lv_pre"
          x={24}
          y={440}
          width={120}
          height={44}
          valign="middle"
          fontSize={size.large}
          bold
          color={text.bright}
        />
        <image var="img_lvUpgrade" skin="uiRes/common1/btn_next.png" x={150} y={446} width={32} height={32} />
        <label
          var="lv_next"
          x={200}
          y={440}
          width={120}
          height={44}
          valign="middle"
          fontSize={size.large}
          bold
          color={text.green}
        />
        <label
          var="txt_midLv"
          x={24}
          y={440}
          width={420}
          height={44}
          valign="middle"
          fontSize={size.large}
          bold
          color={text.amber}
        />
        <image skin="uiRes/common1/line.png" x={20} y={488} width={430} />
        <list
          var="list_attrs"
          x={24}
          y={500}
          width={420}
          height={156}
          repeatX={1}
          spaceY={4}
          vScrollBarSkin=""
          itemRender={attribute}
        />
        <label
          text="战术技能"
          x={470}
          y={442}
          width={190}
          height={40}
          {...middle}
          fontSize={size.small}
          color={text.amber}
        />
        <image skin="uiRes/common1/line.png" x={470} y={488} width={190} />
        <SkillPicture tap="img_skill" lock="img_skillLock" x={517} y={520} />

        <box x={-35} y={678} width={screen.width} height={76}>
          <list var="list_cost" x={275} width={600} height={76} repeatY={1} itemRender={cost} />
        </box>
        <PrimaryButton var="btn_upgrade" label="升级" centerX={0} y={772} width={260} height={84}>
          <image var="img_UpgradeDot" skin="uiRes/common1/dot.png" x={232} y={-6} visible={false} />
        </PrimaryButton>
      </box>

      <box var="box_detail" top={150} bottom={0} width={680} visible={false} mouseThrough>
        <image {...frame('tip')} {...everywhere} left={8} right={8} mouseEnabled />
        <label
          var="txt_tacticsHead2"
          x={30}
          y={14}
          height={36}
          valign="middle"
          fontSize={size.small}
          color={text.dim}
        />
        <ListSign list="list_tactics" sign="tactics" />
        <list
          var="list_tactics"
          x={20}
          top={50}
          bottom={6}
          width={cell.width}
          repeatX={1}
          spaceY={4}
          vScrollBarSkin=""
          itemRender={<box runtime="Bus/TacTics/View/TacticsTypeCell" {...cell} />}
        />
      </box>
    </TabPage>
  </view>
);

/*
 * Draws the hero's model, centred by x = (750 - 1100) / 2 = -175, with a column of six slots on
 * both sides and a panel below. The panel is measured upwards from `floor`: EquipView's dock of
 * 274 puts its top at 1204 - 274 = 930. The slot columns end at 238 + 678 = 916, so a dock above
 * 288 would run into them. Children are drawn last, over the panel, and use the stage's own
 * coordinates, so they do not move when `dock` changes.
 */
import type { Children } from '#content/jsx/jsx-runtime';
import { Dot } from '#content/kit/Dot';
import { frame } from '#content/kit/frames';
import { Ground } from '#content/kit/Ground';
import { ModelView } from '#content/kit/ModelView';
import { TallBox } from '#content/kit/stretch';
import { golden, heavy, middle, outlined, size, text } from '#content/kit/type';

/**
 * Edge of a square slot. It must stay below `step`, since the difference, 113 - 100 = 13, is the
 * gap between slots. The item picture's 84 and its offset of 8 are fixed and need adjusting along
 * with it.
 */
const side = 100;
/** Distance between slots. */
const step = 113;

/** An equipment slot. */
const place = (
  <box width={side} height={side}>
    <image name="frame" skin="uiRes/headicon/ty_quality_white.png" width={side} height={side} />
    <image name="hint" x={18} y={18} />
    <image name="skin" width={84} height={84} x={8} y={8} />
    <image name="add" width={34} height={34} right={5} bottom={5} />
    <label name="strg_num" right={9} bottom={6} fontSize={size.small} bold color={text.green} {...outlined} />
    <box name="over" y={32} width={side} height={34} visible={false}>
      <image {...frame('mask')} x={7} width={side - 14} height={34} alpha={0.8} />
      <label
        text="过期"
        width={side}
        height={34}
        {...middle}
        fontSize={size.small}
        bold
        color={text.red}
        {...outlined}
      />
    </box>
    <Dot x={74} y={-4} />
  </box>
);

/**
 * Builds one column and derives the names from the side: 'left' gives left_box and left_list. At x
 * 16 and 624 with a width of 110, both columns keep 16 from the edges of the 750 wide stage. The
 * height of six steps includes one spare gap after the last slot: 6 * 100 + 5 * 13 = 665 of 678.
 */
const Places = ({ name, x }: { name: 'left' | 'right'; x: number }) => (
  <box var={`${name}_box`} x={x} y={238} width={110} height={6 * step} mouseThrough>
    <list
      var={`${name}_list`}
      width={110}
      height={6 * step}
      repeatX={1}
      repeatY={6}
      spaceY={step - side}
      itemRender={place}
    />
  </box>
);

/**
 * One line with icon, caption and value. `name` becomes the value's `var` and has to be unique in
 * the scene, while `icon` completes the path of the picture. With a dock of 274 the rows start at
 * 962 and 1010 and end at 1054, inside the background that spans 952 to 1064.
 */
const attribute = (name: string, icon: string, label: string, x: number, y: number) => (
  <box x={x} y={y} width={270} height={44}>
    <image skin={`uiRes/common2/attr_${icon}.png`} width={34} height={34} y={5} />
    <label text={label} x={44} height={44} valign="middle" fontSize={size.normal} color={text.normal} />
    <label var={name} x={116} height={44} valign="middle" fontSize={size.normal} bold color={text.bright} />
  </box>
);

/** Lower edge of the panel below the hero. */
const floor = 1204;

/**
 * A hero in the armoury between its equipment slots. `dock` is the height of the panel below, which starts with the
 * attributes.
 */
export const HeroStage = ({ dock, children }: { dock: number; children?: Children }) => (
  <>
    <Ground skin="uiRes/imgs/img_equip_bg.png" />
    <TallBox stretchAt={[277, 926]}>
      <box var="hero_show_box" x={-175} y={48} sink={0.5} width={1100} height={1100} mouseThrough>
        <ModelView
          name="hero_texture"
          width={1100}
          height={1100}
          camera={{ place: [0, 1.6, 7.5], turn: [-5, 0, 0], field: 29.5 }}
          turns
        />
      </box>

      <image {...frame('plate')} x={165} y={218} width={420} height={48} />
      <label
        var="hero_name"
        x={215}
        y={218}
        width={320}
        height={48}
        {...middle}
        fontSize={size.large}
        bold
        color={text.bright}
        {...outlined}
      />
      <button var="btn_rename" skin="uiRes/equips/rename.png" x={520} y={218} width={48} height={48} visible={false} />
      <hbox y={262} sink={0} height={54} space={10} align="middle" centerX={0}>
        <label text="战力" fontSize={size.large} {...heavy} color={text.normal} />
        <label var="hero_power" fontSize={44} {...golden} />
      </hbox>

      <Places name="left" x={16} />
      <Places name="right" x={624} />

      <image {...frame('panel')} x={0} y={floor - dock} width={750} height={dock} />
      <image {...frame('inset')} x={26} y={floor - dock + 22} width={698} height={112} />
      {attribute('att_attack', 'attack', '攻击：', 48, floor - dock + 32)}
      {attribute('att_defence', 'defence', '防御：', 314, floor - dock + 32)}
      {attribute('att_speed', 'speed', '攻速：', 48, floor - dock + 80)}
      {attribute('att_life', 'life', '生命：', 314, floor - dock + 80)}
      {children}
    </TallBox>
  </>
);

/*
 * Lays out the reagent page from top to bottom: a strip of reagents, the selected one enlarged
 * over a picture, its description, and a panel of bonuses with the use button below. The enlarged
 * `_item` repeats the child names `_quality`, `_icon` and `_num` of the strip's cell, so both can
 * be filled by the same names. The bonus panel sets current values beside those after one more
 * use, in three lists that must stay level with each other.
 */
import { AtTop } from '#content/kit/AtTop';
import { PrimaryButton } from '#content/kit/buttons';
import { frame } from '#content/kit/frames';
import { Heading } from '#content/kit/Heading';
import { screen } from '#content/kit/place';
import { TabPage } from '#content/kit/TabPage';
import { middle, outlined, size, text } from '#content/kit/type';

/**
 * The strip is one cell high, and five cells with gaps of 23 fill it exactly: 5 * 112 + 4 * 23 =
 * 652.
 */
const side = 112;
/**
 * Current values, arrows and increases take their row height from here. If one of them used
 * another height, its second row would no longer line up with its neighbours.
 */
const line = 46;
/**
 * Room for two rows, 2 * 46 = 92. The `y` counts from the page, while the lists inside `box_next`
 * count from that box's top at 768, so they use 846 - 768 = 78. They set `y` after spreading
 * `rows`, because the later attribute wins.
 */
const rows = { y: 846, height: 2 * line, repeatX: 1 };

/**
 * The icon is inset by (112 - 92) / 2 = 10 to centre it on the quality frame. The glow and the red
 * dot start hidden and are drawn after the icon, so they appear over it.
 */
const cell = (
  <box width={side} height={side}>
    <image name="_quality" skin="uiRes/headicon/ty_quality_white.png" width={side} height={side} />
    <image name="_icon" width={92} height={92} x={10} y={10} />
    <image name="_outLight" skin="uiRes/headicon/light.png" width={side} height={side} visible={false} />
    <label name="_num" right={12} bottom={8} fontSize={size.small} bold {...outlined} />
    <image name="_reddot" skin="uiRes/common1/dot.png" x={84} y={-2} visible={false} />
  </box>
);

/**
 * Builds the cell for both value lists: 320 wide and bright for the current values, 220 wide and
 * green for the increases. Both name their label `_txt`, so one way of filling rows suits either
 * list.
 */
const attribute = (width: number, color: string) => (
  <box width={width} height={line}>
    <label name="_txt" width={width} height={line} {...middle} fontSize={size.normal} bold color={color} />
  </box>
);

/**
 * One arrow per attribute row. The picture is centred in its row, (46 - 32) / 2 = 7, and needs no
 * data. The `_arrows` list still needs as many entries as the value lists to give each row its
 * arrow.
 */
const arrow = (
  <box width={40} height={line}>
    <image skin="uiRes/common1/btn_next.png" width={32} height={32} x={4} y={7} />
  </box>
);

/** Reagents that strengthen all heroes, and the selected one's total bonus. */
export default (
  <scene {...screen}>
    <TabPage stretchAt={[148, 148, 596, 684, 760, 950, 966]}>
      <image {...frame('inset')} width={680} height={140} alpha={0.7} />
      <list
        var="_items"
        x={14}
        y={14}
        width={652}
        height={side}
        repeatY={1}
        spaceX={23}
        hScrollBarSkin=""
        itemRender={cell}
      />

      <image skin="uiRes/imgs/img_reagent_a.png" y={156} width={680} height={430} />
      <box var="_item" x={265} y={272} width={150} height={150} mouseEnabled>
        <image name="_quality" skin="uiRes/headicon/ty_quality_white.png" width={150} height={150} />
        <image name="_icon" width={124} height={124} x={13} y={13} />
        <label name="_num" right={14} bottom={10} fontSize={size.normal} bold {...outlined} />
      </box>
      <image {...frame('plate')} x={130} y={520} width={420} height={50} />
      <label
        var="_reagentName"
        x={130}
        y={520}
        width={420}
        height={50}
        {...middle}
        fontSize={size.large}
        bold
        {...outlined}
      />
      <box name="help" x={524} y={172} width={140} height={48} mouseThrough>
        <image var="rule_tips" skin="uiRes/common1/btn_help.png" x={-4} width={44} height={44} y={2} mouseEnabled />
        <label var="_txt2" x={44} height={48} valign="middle" fontSize={size.normal} color={text.amber} mouseEnabled />
      </box>

      <html var="_describe" x={20} y={604} width={640} height={76} />
      <image {...frame('inset')} y={688} width={680} height={272} alpha={0.7} />
      <Heading text="属性提升" x={24} y={704} width={632} />
      <label text="当前" x={24} y={768} width={320} height={60} {...middle} fontSize={size.normal} color={text.dim} />
      <list var="_attributes" x={24} {...rows} width={320} itemRender={attribute(320, text.bright)} />
      <box var="box_next" x={362} y={768} width={278} height={170} mouseThrough>
        <label text="再用一支" x={58} width={220} height={60} {...middle} fontSize={size.normal} color={text.dim} />
        <list var="_arrows" {...rows} y={rows.y - 768} width={40} itemRender={arrow} />
        <list
          var="_attributes_add"
          x={58}
          {...rows}
          y={rows.y - 768}
          width={220}
          itemRender={attribute(220, text.green)}
        />
      </box>

      <label
        var="_txt1"
        x={20}
        y={964}
        width={360}
        height={72}
        valign="middle"
        fontSize={size.small}
        color={text.dim}
      />
      <PrimaryButton
        var="btn_use"
        label="使用"
        x={420}
        y={964}
        width={240}
        height={72}
        scripts={[{ runtime: 'Bus/Common/ButtonLongPress', props: { delayTime: 400, speedTime: 200, toScale: 0.95 } }]}
      />
      <AtTop var="txt_max" text="已达上限" y={980} width={680} />
    </TabPage>
  </scene>
);

/*
 * Shows two rates side by side, then a row of possible goods and an explanatory note, in a window
 * above a mask. The rates and the goods list carry vars, while the note is fixed text.
 */
import { frame } from '#content/kit/frames';
import { GoodsCell } from '#content/kit/GoodsCell';
import { Heading } from '#content/kit/Heading';
import { Mask } from '#content/kit/Mask';
import { screen } from '#content/kit/place';
import { size, text } from '#content/kit/type';
import { Window } from '#content/kit/Window';

/**
 * Also places the second rate plate: 612 - 296 = 316, which leaves 20 between the plates and ends
 * flush right.
 */
const width = 612;

/**
 * name becomes the var of the value label, so each call needs a different one. The value is
 * anchored to the right edge and grows leftwards, towards the caption at 74.
 */
const speed = (name: string, picture: string, label: string, x: number) => (
  <box x={x} width={296} height={76}>
    <image {...frame('row')} width={296} height={76} />
    <image skin={picture} x={14} y={14} width={48} height={48} />
    <label text={label} x={74} height={76} valign="middle" fontSize={size.normal} color={text.dim} />
    <label
      var={name}
      right={18}
      width={150}
      height={76}
      align="right"
      valign="middle"
      fontSize={size.large}
      bold
      color={text.bright}
    />
  </box>
);

/** Idle drops of the current stage. */
export default (
  <view {...screen}>
    <Mask var="black" beyond />
    <Window title="挂机掉落" height={430} closeVar="close_btn">
      {speed('exp_speed', 'uiRes/headicon/item_jingyan.png', '经验', 0)}
      {speed('coin_speed', 'uiRes/common2/coin.png', '金币', width - 296)}
      <Heading text="可能掉落" y={96} width={width} />
      <list
        var="goods_list"
        y={156}
        width={width}
        height={96}
        spaceX={12}
        hScrollBarSkin=""
        itemRender={<GoodsCell />}
      />
      <label
        text={'经验为关卡的基础产出，宠物、经验卡与兵团的加成另计\n掉落物品会存入挂机宝箱'}
        y={274}
        width={width}
        align="center"
        leading={8}
        fontSize={size.small}
        color={text.dim}
      />
    </Window>
  </view>
);

import { PrimaryButton } from '#content/kit/buttons';
import { frame } from '#content/kit/frames';
import { PopUp } from '#content/kit/PopUp';
import { screen } from '#content/kit/place';
import { size, text } from '#content/kit/type';
import { Nothing, tickCell } from './parts';

/** Picks other genes as material for a fusion. */
export default (
  <view {...screen}>
    <PopUp title="选择融合材料" height={900}>
      <label text="融合会消耗所选的基因" x={4} height={40} valign="middle" fontSize={size.small} color={text.normal} />
      <hbox right={4} height={40} space={6} align="middle">
        <label text="已选择：" fontSize={size.normal} color={text.normal} />
        <label var="num" text="0/0" fontSize={size.large} bold color={text.amber} />
      </hbox>
      <image {...frame('inset')} y={50} width={612} height={652} alpha={0.6} />
      <list
        var="list_gene"
        x={4}
        y={58}
        width={604}
        height={636}
        repeatX={2}
        spaceX={8}
        spaceY={4}
        vScrollBarSkin=""
        itemRender={tickCell}
      />
      <Nothing name="none_tips" text="背包里没有可用作材料的基因" y={260} />
      <PrimaryButton var="btn_sure" label="确 定" y={722} width={260} height={78} centerX={0} />
    </PopUp>
  </view>
);

/*
 * Lays out the money tree page: the picture above, and below it the remaining shakes, the waiting
 * time, the price and the button. On a tall screen the picture takes 0.8 of the extra height and
 * the nodes tied to it sink by the same share, so they keep their place on the tree. The lower box
 * sinks by that share and grows by the remaining 0.2, which keeps its bottom edge at the end of
 * the page. With 100 extra pixels, that is 80 down and 20 taller. The title and the next reward
 * have no share and stay at the top.
 */
import { PrimaryButton } from '#content/kit/buttons';
import { frame } from '#content/kit/frames';
import { screen } from '#content/kit/place';
import { TabPage } from '#content/kit/TabPage';
import { golden, middle, outlined, size, text } from '#content/kit/type';

/**
 * A full-width text line of the lower box. It is as wide as the column, so centred text ends up in
 * the middle of the page. The lines for the waiting time and the price leave it out, because they
 * are as wide as their content and the column centres them.
 */
const row = { width: 680, height: 40 } as const;
/** The picture's share of a tall screen's extra height. */
const sky = 0.8;

/** The money tree, its reward and the shake button. */
export default (
  <view {...screen}>
    <TabPage closes>
      <image skin="uiRes/cashew/img_cash_cow_bg.png" width={680} height={640} grow={sky} />
      <image skin="uiRes/cashew/img_cash_cow_1.png" x={40} y={16} sink={sky} width={600} height={570} />
      <box var="box_tree" x={340} y={30} sink={sky} width={2} height={2} />
      <label text="摇钱树" x={32} y={24} fontSize={50} {...golden} />
      <box var="box_next" x={452} y={26} width={204} height={64}>
        <image {...frame('amount')} width={204} height={64} alpha={0.85} />
        <hbox centerX={0} height={64} align="middle" space={8}>
          <label var="txt_next" fontSize={size.normal} color={text.bright} {...outlined} />
          <label var="txt_next_bonus" fontSize={size.normal} bold color={text.green} {...outlined} />
        </hbox>
      </box>
      <image
        var="img_multiple"
        x={340}
        y={270}
        sink={sky}
        width={520}
        height={180}
        anchorX={0.5}
        anchorY={0.5}
        visible={false}
      />

      <image skin="uiRes/cashew/lab_cash_cow_frame3.png" x={90} y={592} sink={sky} width={500} height={92} />
      <hbox y={592} sink={sky} height={92} centerX={0} align="middle" space={10}>
        <image skin="uiRes/common1/coins.png" width={44} height={44} />
        <label var="txt_gold" fontSize={size.title} bold color={text.amber} {...outlined} />
        <label var="txt_bonus" fontSize={size.small} color={text.green} {...outlined} />
      </hbox>

      <box y={690} width={680} height={310} sink={sky} grow={1 - sky} mouseThrough>
        <vbox width={680} centerY={0} align="center" space={14} mouseThrough>
          <label var="txt_rest" {...row} {...middle} fontSize={size.normal} color={text.normal} />
          <label var="txt_limit" {...row} {...middle} fontSize={size.normal} color={text.red} visible={false} />
          <hbox var="box_wait" height={40} align="middle" space={4}>
            <label var="txt_wait" fontSize={size.normal} color={text.normal} />
            <label var="txt_time" fontSize={size.normal} bold color="#2ce309" />
          </hbox>
          <label
            var="txt_none"
            text="当天免费次数已达上限"
            {...row}
            {...middle}
            fontSize={size.normal}
            color={text.dim}
          />
          <hbox var="box_price" height={40} align="middle" space={6}>
            <image skin="uiRes/common1/icon_diamond.png" width={36} height={36} />
            <label var="txt_price" fontSize={size.large} bold {...outlined} />
          </hbox>
          <PrimaryButton var="btn_shake" label="摇一摇" width={300} height={88} />
        </vbox>
      </box>
    </TabPage>
  </view>
);

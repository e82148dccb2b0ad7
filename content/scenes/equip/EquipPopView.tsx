/*
 * Places a panel and a column of buttons side by side in one centred box. Since the centring
 * counts the buttons' 152, the panel itself sits 76 left of the middle.
 */
import { SecondaryButton } from '#content/kit/buttons';
import { frame } from '#content/kit/frames';
import { Mask } from '#content/kit/Mask';
import { screen } from '#content/kit/place';
import { outlined, size, text } from '#content/kit/type';

/**
 * Width of the panel alone; the button column starts at this x. Name and attributes both end at
 * 424, which keeps the margin of 22.
 */
const width = 446;

/**
 * Makes two handles from one word: 'wear' gives the `var` wear_btn and the `name` wear. It sets no
 * position, so all five buttons start on the same spot in btn_group.
 */
const button = (name: string, label: string) => (
  <SecondaryButton var={`${name}_btn`} name={name} label={label} width={150} height={70} />
);

/** A piece of equipment with its attributes, and buttons beside it. */
export default (
  <view {...screen}>
    <Mask var="black" />
    <box name="main_box" {...screen} mouseThrough>
      <box var="wrap" centerX={0} centerY={0} width={width + 152} height={400} mouseThrough>
        <box var="h_panel" width={width} height={400} mouseEnabled>
          <image var="bg" {...frame('tip')} width={width} height={400} />
          <image var="g_frame" skin="uiRes/headicon/ty_quality_white.png" x={22} y={22} width={104} height={104} />
          <image var="g_skin" x={31} y={31} width={86} height={86} />
          <label var="g_name" x={144} y={24} width={280} fontSize={size.large} bold color={text.bright} {...outlined} />
          <label var="type" x={144} y={64} fontSize={size.small} color={text.normal} />
          <label var="need_rank" x={144} y={96} fontSize={size.small} color={text.normal} />
          <panel var="more_panel" x={22} y={142} width={width - 44} height={200} vScrollBarSkin="" />
        </box>
        <box var="btn_group" x={width} width={152} height={81}>
          {button('wear', '穿戴')}
          {button('unwear', '卸下')}
          {button('refine', '精炼')}
          {button('forge', '锻造')}
          {button('access', '获取')}
        </box>
      </box>
    </box>
  </view>
);

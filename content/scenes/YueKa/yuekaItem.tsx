/*
 * Lays out one card as a fixed 680 by 480 panel: a sliced background, a name and time at the top,
 * a box with days and rate, then two reward rows and the buy button. The whole tree goes through
 * stretch together with three positions, 162, 308 and 456. Texts without a fixed string carry a
 * var, so they stay blank until code fills them.
 */
import { PrimaryButton } from '#content/kit/buttons';
import { Dot } from '#content/kit/Dot';
import { stretch } from '#content/kit/stretch';
import { golden, outlined, size, text } from '#content/kit/type';

/**
 * Both lists share this renderer. It has no children because the class named in runtime builds the
 * content; 86 fits the 88 high rows.
 */
const reward = <box runtime="Bus/YueKa/view/rewardItem" width={86} height={86} />;
/**
 * list_daily sets width 400 after spreading this, which replaces 620 and ends the row at 432,
 * before the button at 452. Put ahead of the spread, that width would be lost.
 */
const line = { width: 620, height: 88, repeatY: 1, spaceX: 14, hScrollBarSkin: '', itemRender: reward } as const;
/**
 * Holds no y, since each caption adds its own, 36 above its list: 174 for 210 and 318 for 354.
 */
const caption = { x: 34, fontSize: size.normal, bold: true, color: text.amber, ...outlined } as const;

/** A card that is sold for real money, with its rewards. */
export default (
  <view width={680} height={480}>
    {stretch(
      <>
        <image
          var="img_bg"
          skin="uiRes/yueka/lab_weekcard_advertisement.png"
          sizeGrid="290,0,40,0,0"
          width={680}
          height={480}
        />
        <label var="txt_name" x={168} y={26} fontSize={50} {...golden} />
        <label var="txt_time" x={170} y={94} fontSize={size.small} color={text.bright} {...outlined} />
        <box var="box_week" x={356} y={34} width={220} height={100}>
          <label text="有效天数" y={4} fontSize={size.small} color={text.normal} {...outlined} />
          <label var="txt_days" x={96} y={-4} fontSize={size.title} bold color={text.amber} {...outlined} />
          <label text="超值返还" y={54} fontSize={size.small} color={text.normal} {...outlined} />
          <label var="txt_rate" x={96} y={46} fontSize={size.title} bold color={text.amber} {...outlined} />
        </box>
        <image
          var="btn_detail"
          skin="uiRes/yueka/icon_honourable_privilege.png"
          x={586}
          y={36}
          width={72}
          height={72}
          mouseEnabled
        />

        <label var="txt_buyReward" {...caption} y={174} />
        <list var="list_buy" x={32} y={210} {...line} />
        <label var="txt_dailyReward" {...caption} y={318} />
        <list var="list_daily" x={32} y={354} {...line} width={400} />
        <PrimaryButton var="btn_buy" x={452} y={358} width={204} height={76}>
          <Dot x={178} y={-4} />
        </PrimaryButton>
      </>,
      [162, 308, 456],
    )}
  </view>
);

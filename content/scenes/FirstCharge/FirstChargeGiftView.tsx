/*
 * Shows a window with a banner, three day tabs, the rewards of a day and four prices to choose
 * from. The bottom strip serves two states: the price buttons cover 800 to 900, and the claim
 * button, hidden at first, covers 802 to 886 in the middle of them, so code must swap one for the
 * other. The red dot sits at the claim button's corner but is its sibling, so hiding the button
 * does not hide the dot. Tabs and item cells name their classes by a runtime path and give just a
 * size here.
 */
import { PrimaryButton } from '#content/kit/buttons';
import { Dot } from '#content/kit/Dot';
import { frame } from '#content/kit/frames';
import { Mask } from '#content/kit/Mask';
import { everywhere, pivoted, screen } from '#content/kit/place';
import { golden, middle, outlined, size, text } from '#content/kit/type';
import geneReward from './FirstChargeGiftRewardItem';

/**
 * The fixed positions inside the window are balanced around this width. The price buttons start at
 * 36, 200, 364 and 528, and the last ends at 684, which leaves 36 on the right as on the left. The
 * tabs take 3 * 196 + 2 * 12 = 612 and leave 54 on both sides. Another width needs new numbers for
 * both rows.
 */
const width = 720;
/**
 * Leaves room for the time label, which ends at 888 + 34 = 922.
 */
const height = 940;

/** A first recharge option with its price and diamonds. */
const Tier = ({ name, x }: { name: string; x: number }) => (
  <box var={name} x={x} y={800} width={156} height={100} mouseEnabled>
    <image {...frame('btn_amber')} width={156} height={100} />
    <label name="price" y={12} width={156} height={40} {...middle} fontSize={size.large} bold color={text.onAmber} />
    <label name="gain" y={52} width={156} height={30} {...middle} fontSize={size.small} bold color={text.onAmber} />
  </box>
);

/** The first recharge and its three-day gift. */
export default (
  <scene {...screen}>
    <Mask var="img_mask" />
    <box name="main_box" {...screen} mouseThrough>
      <box var="box_win" x={375} y={667} width={width} height={height} {...pivoted} mouseEnabled>
        <image {...frame('panel')} {...everywhere} />
        <image skin="uiRes/active/img_first_charge.png" x={20} y={20} width={680} height={320} />
        <box var="mark_effect" x={456} y={96} width={130} height={130} />
        <label var="txt_title" x={56} y={88} fontSize={60} {...golden} />
        <label
          var="txt_subtitle"
          x={58}
          y={178}
          width={340}
          wordWrap
          leading={8}
          fontSize={size.normal}
          color={text.bright}
          {...outlined}
        />
        <button var="btn_close" skin="uiRes/common1/btn_close.png" stateNum={1} x={width - 60} y={-14} />

        <list
          var="list_days"
          x={54}
          y={360}
          width={612}
          height={62}
          repeatX={3}
          repeatY={1}
          spaceX={12}
          itemRender={<box runtime="Bus/Active/FirstChargeGift/FirstChargeGiftPageItem" width={196} height={62} />}
        />
        <html var="txt_desc" x={50} y={442} width={620} height={40} />
        <image {...frame('inset')} x={34} y={492} width={652} height={290} />
        <list
          var="list_items"
          y={512}
          centerX={0}
          width={480}
          height={110}
          repeatY={1}
          spaceX={12}
          itemRender={<box runtime="Bus/Bag/UI/BaseItemUI" width={110} height={110} />}
        />
        <list
          var="list_genes"
          y={634}
          centerX={0}
          width={122}
          height={142}
          repeatX={1}
          repeatY={1}
          itemRender={geneReward}
        />

        {[1, 2, 3, 4].map((tier) => (
          <Tier name={`btn_tier${tier}`} x={36 + 164 * (tier - 1)} />
        ))}
        <PrimaryButton var="btn_claim" y={802} width={280} height={84} centerX={0} visible={false} />
        <Dot var="img_dot" x={478} y={794} />
        <label
          var="txt_time"
          y={888}
          width={width}
          height={34}
          {...middle}
          fontSize={size.small}
          color={text.amber}
          visible={false}
        />
      </box>
    </box>
  </scene>
);

/*
 * Shows a banner with help text and remaining time above a scrolling list of reward rows. The list
 * is tied to the page's top and bottom, so it takes the height left under the banner, whose 200
 * pixels end 12 above it. Code fills the rows through the names inside the shared row template.
 */
import { PrimaryButton, SecondaryButton } from '#content/kit/buttons';
import { frame } from '#content/kit/frames';
import { ItemCell } from '#content/kit/ItemCell';
import { screen } from '#content/kit/place';
import { TabPage } from '#content/kit/TabPage';
import { golden, middle, outlined, size, text } from '#content/kit/type';

/**
 * Used for both the cell size and the list's height, so the rewards fit their row exactly.
 */
const small = 88;

/**
 * The claim button, the grey lock button and the claimed mark occupy the same spot, so code must
 * show one of the three according to the row's state. The box is 8 taller than its plate, which
 * leaves the gap between rows, as the list sets no spacing.
 */
const stall = (
  <box width={680} height={168}>
    <image {...frame('row')} width={680} height={160} />
    <label name="title" x={22} y={14} fontSize={size.normal} bold color={text.bright} {...outlined} />
    <list
      name="rewards"
      x={20}
      y={56}
      width={450}
      height={small}
      repeatY={1}
      spaceX={10}
      hScrollBarSkin=""
      itemRender={<ItemCell size={small} />}
    />
    <label name="left" x={480} y={16} width={184} {...middle} fontSize={size.small} {...outlined} />
    <PrimaryButton name="claim" label="领取" x={488} y={54} width={168} height={70} />
    <SecondaryButton name="lock" x={488} y={54} width={168} height={70} gray />
    <box name="claimed" x={497} y={60} width={150} height={56}>
      <image skin="uiRes/common2/ty_lab_completed_green.png" width={150} height={56} />
      <label text="已领取" width={150} height={56} {...middle} fontSize={size.normal} bold color={text.green} />
    </box>
  </box>
);

/** Rewards for reaching hero levels, and the time left to earn them. */
export default (
  <view {...screen}>
    <TabPage closes>
      <image skin="uiRes/LevelAward/lab_levelaward_advertisement.png" width={680} height={200} />
      <label text="等级竞速" x={32} y={26} fontSize={50} {...golden} />
      <label
        var="txt_help"
        x={34}
        y={98}
        width={340}
        wordWrap
        leading={6}
        fontSize={size.small}
        color={text.normal}
        {...outlined}
      />
      <hbox x={34} y={158} height={30} align="middle" space={8}>
        <label text="剩余时间" fontSize={size.small} color={text.normal} {...outlined} />
        <label var="txt_time" fontSize={size.normal} bold {...outlined} />
      </hbox>
      <list var="list_stalls" top={212} bottom={0} width={680} repeatX={1} vScrollBarSkin="" itemRender={stall} />
    </TabPage>
  </view>
);

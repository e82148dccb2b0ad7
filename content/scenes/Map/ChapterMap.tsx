/*
 * Puts a chapter's map below a fixed layer of controls. Stage nodes belong in a box shifted right
 * by CHAPTER_EDGE, while the two map pictures inside it are shifted back by the same amount, so
 * they start at the land's left edge. A node at x 10 thus lies at CHAPTER_EDGE + 10 on the
 * picture. The box is narrower by that edge, which keeps its right side on the land's. Controls
 * sit beside the land in the tree, not inside it, so moving the map leaves them in place.
 */
import { SecondaryButton } from '#content/kit/buttons';
import { frame } from '#content/kit/frames';
import { everywhere, pivoted, screen } from '#content/kit/place';
import { Title } from '#content/kit/Title';
import { heavy, middle, outlined, size, text } from '#content/kit/type';
import { CHAPTER_EDGE, chapterSize } from '#content/maps/mainLine';
import { backButton, Land } from './parts';

/**
 * Progress and ranking start hidden, and code shows them where they apply. The ranking label needs
 * mouseEnabled to act as a link, as its parent lets presses through to the map.
 */
const heading = (
  <box top={28} width={750} height={150} centerX={0} mouseThrough>
    <Title var="mName" />
    <box var="progress_box" y={82} width={480} height={40} centerX={0} visible={false}>
      <image {...frame('plate')} width={480} height={40} />
      <html var="mProgress" width={400} height={20} x={40} y={9} />
    </box>
    <label
      var="label_rank"
      text="领地征服榜"
      y={132}
      right={24}
      underline
      fontSize={size.normal}
      color={text.amber}
      {...outlined}
      visible={false}
      mouseEnabled
    />
  </box>
);

/**
 * The label starts at 94, over the lower 14 of the picture, which ends at 108.
 */
const worldButton = (
  <box var="btn_world" right={24} bottom={32} width={120} height={132} mouseEnabled>
    <image skin="uiRes/battle/btn_world.png" x={6} width={108} height={108} />
    <label
      var="mWorld"
      text="世界地图"
      y={94}
      width={120}
      height={34}
      {...middle}
      fontSize={size.normal}
      color={text.bright}
      {...heavy}
    />
  </box>
);

/** A chapter's map with its stages. */
export default (
  <view {...screen}>
    <Land size={chapterSize}>
      <box var="nodes" x={CHAPTER_EDGE} {...chapterSize} width={chapterSize.width - CHAPTER_EDGE} mouseThrough>
        <image var="bg" {...frame('mask')} x={-CHAPTER_EDGE} {...chapterSize} />
        <image var="op" x={-CHAPTER_EDGE} {...chapterSize} />
        <box var="mapfire" width={100} height={100} {...pivoted} zOrder={1} />
      </box>
    </Land>
    <box var="main_box" {...everywhere} mouseThrough>
      {heading}
      <SecondaryButton var="btn_normal" label="普 通" bottom={40} centerX={-90} width={150} visible={false} />
      <SecondaryButton var="btn_elite" label="精 英" bottom={40} centerX={90} width={150} visible={false} />
      {backButton}
      {worldButton}
    </box>
  </view>
);

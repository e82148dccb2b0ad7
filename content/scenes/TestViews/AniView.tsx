/*
 * Lays out a test page on which a four-column list shows one framed cell per effect. The list
 * fills the page below the heading.
 */
import { CellName } from '#content/kit/CellName';
import { frame } from '#content/kit/frames';
import { Heading } from '#content/kit/Heading';
import { screen } from '#content/kit/place';
import { TabPage } from '#content/kit/TabPage';

/**
 * The 280 by 270 place box is drawn at 0.535, so about 150 by 144. It ends near y 146, just above
 * the name at 148.
 */
const effect = (
  <box width={166} height={190}>
    <image {...frame('inset')} width={158} height={182} />
    <box name="place" x={4} y={2} width={280} height={270} scaleX={0.535} scaleY={0.535} />
    <CellName y={148} width={158} />
  </box>
);

/** The effects of `cfg_uecontrol`: a tap plays one. */
export default (
  <view {...screen}>
    <TabPage>
      <Heading text="界面特效" y={0} width={680} />
      <list var="effects" x={8} top={56} bottom={0} width={672} repeatX={4} vScrollBarSkin="" itemRender={effect} />
    </TabPage>
  </view>
);

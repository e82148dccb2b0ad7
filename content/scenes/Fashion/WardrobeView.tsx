/*
 * Stacks two grids with their headings in one panel, and both draw their entries with the same
 * card. Positions below the first grid derive from the card height, so with 206 the first list
 * ends at 262, the second heading sits at 286 and its list at 342. ListSign refers to list_panel
 * by its string, so the two names must change together.
 */
import { SecondaryButton } from '#content/kit/buttons';
import { Heading } from '#content/kit/Heading';
import { ListSign } from '#content/kit/ListSign';
import { screen } from '#content/kit/place';
import { TabPage } from '#content/kit/TabPage';
import { middle, outlined, size, text } from '#content/kit/type';

const [width, height, gap] = [154, 206, 14];
const pageWidth = 680;

const outfit = (
  <box width={width} height={height}>
    <image name="itemQuality" skin="uiRes/Fashion/img_wardrobe_01.png" width={width} height={height} />
    <image name="itemIcon" x={14} y={10} width={128} height={149} />
    <label name="name" y={152} width={width} {...middle} fontSize={size.small} bold {...outlined} />
    <label name="level" y={177} width={width} {...middle} fontSize={size.small} color={text.normal} {...outlined} />
    <image name="lock" skin="uiRes/headicon/ty_icon_lock.png" x={108} y={10} width={38} height={38} />
    <image name="itemRedDot" skin="uiRes/common1/dot.png" x={134} y={-4} visible={false} />
  </box>
);

/**
 * Shared by both lists. Four cards and three gaps take 4 * 154 + 3 * 14 = 658 of the 680
 * available. It holds no height because the lists differ, and it is spread last, so a height added
 * here would override both.
 */
const grid = { width: pageWidth, repeatX: 4, spaceX: gap, spaceY: gap, vScrollBarSkin: '', itemRender: outfit };

/** All fashions and footprints, and which of them a hero has. */
export default (
  <view {...screen}>
    <TabPage>
      <box var="main_box" x={-35} y={-14} width={750} height={112} mouseThrough />
      <SecondaryButton var="attrBtn" label="收集加成" x={500} y={112} width={180} height={56} />
      <ListSign list="list_panel" sign="wardrobe" />
      <panel var="list_panel" top={186} bottom={0} width={pageWidth} vScrollBarSkin="">
        <Heading text="时装" y={0} width={pageWidth} />
        <list var="childBoxList" y={56} height={height} {...grid} />
        <Heading text="足迹" y={height + 80} width={pageWidth} />
        <list var="childBoxList2" y={height + 136} height={2 * height + gap} {...grid} />
      </panel>
    </TabPage>
  </view>
);

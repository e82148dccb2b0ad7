/*
 * Shows two ways to page through a list. The first hands a page template to PagedList. The second
 * builds the same idea from two plain lists, where the PageList script on the posters receives
 * both lists by reference, so the names posters and marks must match its props.
 */
import { frame } from '#content/kit/frames';
import { Heading } from '#content/kit/Heading';
import { PagedList } from '#content/kit/PagedList';
import { screen } from '#content/kit/place';
import { TabPage } from '#content/kit/TabPage';
import { outlined, size, text } from '#content/kit/type';

const width = 680;

/**
 * The page is 520 px wide in a 680 px PagedList, which leaves 160 px beside it. The frame is inset
 * by 6 px on both sides, so neighbouring pages do not touch.
 */
const hero = (
  <box width={520} height={420}>
    <image {...frame('inset')} x={6} width={508} height={420} />
    <image name="icon" x={160} y={50} width={200} height={200} />
    <label
      name="name"
      y={276}
      width={520}
      align="center"
      fontSize={size.title}
      bold
      color={text.bright}
      {...outlined}
    />
    <label name="des" y={334} width={520} align="center" fontSize={size.normal} color={text.normal} />
  </box>
);

/**
 * Exactly as large as the posters list, 680 by 180, so one poster fills the visible area.
 */
const poster = (
  <box width={680} height={180}>
    <image {...frame('row_on')} width={680} height={180} />
    <image name="icon" x={40} y={30} width={120} height={120} />
    <label name="name" x={200} y={46} fontSize={size.title} bold color={text.bright} {...outlined} />
    <label name="des" x={200} y={102} fontSize={size.normal} color={text.amber} />
  </box>
);

/**
 * The 40 px cell holds a 28 px dot, which leaves 12 px of spacing. Three marks starting at x 286
 * therefore end at 286 + 80 + 28 = 394, and their centre is 340, the middle of the page.
 */
const mark = (
  <box width={40} height={28}>
    <image skin="uiRes/common1/radio.png" width={28} height={28} />
    <image name="_selected" skin="uiRes/common1/radio_on.png" width={28} height={28} />
  </box>
);

/** Examples of paged lists. */
export default (
  <view {...screen}>
    <TabPage>
      <Heading text="箭头与滑动翻页" y={0} width={width} />
      <PagedList name="heroes" page={hero} y={70} width={width} height={420} />

      <Heading text="滑动翻页" y={590} width={width} />
      <list
        var="posters"
        y={660}
        width={width}
        height={180}
        repeatY={1}
        hScrollBarSkin=""
        itemRender={poster}
        scripts={[{ runtime: 'Bus/Common/PageList', props: { list: '@posters', pageList: '@marks' } }]}
      />
      <list var="marks" x={286} y={862} width={120} height={28} repeatY={1} itemRender={mark} />
    </TabPage>
  </view>
);

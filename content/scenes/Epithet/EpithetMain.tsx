/*
 * Shows titles as a list of categories, with one separate details box that holds the titles of a
 * category. Fixed column headers stand above both. The lists sit in a 750 wide box shifted 35 to
 * the left, so x values inside the rows are 35 larger than the same place on the page. The details
 * box and its list start almost flat, at height 0.1, and need a real height before their rows can
 * be seen.
 */
import { SecondaryButton } from '#content/kit/buttons';
import { frame } from '#content/kit/frames';
import { ListSign } from '#content/kit/ListSign';
import { screen } from '#content/kit/place';
import { TabPage } from '#content/kit/TabPage';
import { middle, outlined, size, text } from '#content/kit/type';

/** The lists span the full screen width, but their rows don't. */
const full = 750;
/**
 * Centres the row plates: 38 + 674 + 38 = 750. On the 680 wide page they start at 38 − 35 = 3 and
 * leave 3 at the right.
 */
const [inset, inner] = [38, 674];

/**
 * The `select` box turns about its top left corner, so at 180 degrees it covers x 652 to 693 and y
 * 30 to 49, the middle of the 78 high plate. The flipped image inside cancels the upside-down part
 * of that turn.
 */
const category = (
  <box width={full} height={84}>
    <image {...frame('row')} x={inset} width={inner} height={78} />
    <image skin="uiRes/main-view/icon_sys_chenghao.png" x={inset + 18} y={11} width={56} height={56} />
    <label name="name" x={inset + 92} height={78} valign="middle" fontSize={size.large} bold color={text.bright} />
    <box name="select" x={693} y={49} width={41} height={19} rotation={180}>
      <image skin="uiRes/common1/arrow.png" y={19} width={41} height={19} scaleY={-1} />
    </box>
    <image name="redDot" skin="uiRes/common1/dot.png" x={inset + 58} y={2} visible={false} />
  </box>
);

/**
 * The box is wider than its 48 mark so that a click on the words beside it counts too.
 */
const check = (name: string, y: number) => (
  <box name={name} x={inset + 456} y={y} width={190} height={48} mouseEnabled>
    <image skin="uiRes/common1/check.png" width={48} height={48} />
    <image name="mark" skin="uiRes/common1/check_on.png" width={48} height={48} visible={false} />
  </box>
);

/**
 * `eff` and `icon` share one area, and the icon is drawn on top. One label captions both checks:
 * its middle, 4 + 69 = 73, is halfway between theirs at 44 and 102, so its `leading` must follow
 * their spacing.
 */
const title = (
  <box width={full} height={146}>
    <image name="bg" {...frame('inset')} x={inset} y={4} width={inner} height={138} mouseEnabled />
    <box name="eff" x={inset + 16} y={37} width={260} height={72} />
    <image name="icon" x={inset + 16} y={37} width={260} height={72} />
    <box name="surplusTime" x={inset + 286} y={34} width={160} height={80}>
      <label name="state" width={160} height={40} {...middle} fontSize={size.small} color={text.normal} />
      <label
        name="time"
        y={38}
        width={160}
        height={40}
        {...middle}
        overflow="shrink"
        fontSize={size.small}
        bold
        color={text.amber}
      />
    </box>
    {check('cb_display', 20)}
    {check('cb_att', 78)}
    <label
      text={'显示称号\n佩戴属性'}
      x={inset + 514}
      y={4}
      width={140}
      height={138}
      valign="middle"
      fontSize={size.normal}
      leading={34}
      color={text.normal}
    />
    <image name="redDot" skin="uiRes/common1/dot.png" x={inset + 642} y={0} visible={false} />
  </box>
);

/**
 * Uses page coordinates, so a column must be matched by hand to the rows: the time box starts at
 * 38 + 286 − 35 = 289, under the header at 290.
 */
const header = (words: string, x: number, width: number) => (
  <label
    text={words}
    x={x}
    y={72}
    width={width}
    height={48}
    {...middle}
    fontSize={size.small}
    color={text.dim}
    {...outlined}
  />
);

/** The player's titles, grouped by how they are earned. */
export default (
  <view {...screen}>
    <TabPage>
      <SecondaryButton var="btn_activated" label="当前激活属性" width={230} height={60} right={0} />
      <label var="hint" height={60} valign="middle" fontSize={size.small} color={text.normal} />
      <image {...frame('inset')} y={72} width={680} height={48} alpha={0.7} />
      {header('称号显示', 0, 290)}
      {header('时效', 290, 160)}
      {header('使用状态', 460, 200)}

      <box var="main_box" width={full} x={-35} top={128} bottom={0} mouseThrough>
        <ListSign list="list" sign="medal" />
        <list
          var="list"
          runtime="Bus/Common/ComboListRunTime"
          width={full}
          top={0}
          bottom={0}
          repeatX={1}
          vScrollBarSkin=""
          itemRender={category}
        />
        <box var="detailsBox" width={full} height={0.1}>
          <list var="epithets" width={full} height={0.1} repeatX={1} itemRender={title} />
        </box>
      </box>
    </TabPage>
  </view>
);

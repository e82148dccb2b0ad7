/*
 * Builds the page for forging equipment, from the choice of a goal down to the button that makes
 * it. A tab in `parentList` stands for a group, `childBoxList` shows the recipes of a group in one
 * row, and `equipView` shows the selected recipe with its materials and cost. Positions inside
 * `equipView` count from its top at 444, so its lower panel at 388 lies at 832 on the page.
 * `maxLabel` covers the same strip as the two buttons and is drawn over them, so the code that
 * selects a recipe must show either the label or the buttons.
 */
import { PrimaryButton, SecondaryButton } from '#content/kit/buttons';
import { frame } from '#content/kit/frames';
import { Ground } from '#content/kit/Ground';
import { Heading } from '#content/kit/Heading';
import { MaterialCell } from '#content/kit/MaterialCell';
import { pivoted, screen } from '#content/kit/place';
import { TallBox } from '#content/kit/stretch';
import { middle, outlined, size, text } from '#content/kit/type';

/**
 * The red dot starts 4 pixels above the tab and hidden. With gaps of 3 a tab takes a step of 171,
 * so four of them end at 681, about the list's width of 680.
 */
const tab = (
  <box width={168} height={64}>
    <image name="titleBg" skin="uiRes/common2/ty_btn_paging2.png" sizeGrid="0,30,0,30,0" width={168} height={60} />
    <label
      name="title"
      width={168}
      height={60}
      {...middle}
      fontSize={size.normal}
      bold
      color={text.bright}
      {...outlined}
    />
    <image name="smallRedDot" skin="uiRes/common1/dot.png" x={142} y={-4} visible={false} />
  </box>
);

/**
 * Five recipes fill the row exactly: 5 × 102 + 4 × 11 = 554. The layers go from quality to icon to
 * selection frame, with the band for a reached limit above them; the band's middle, 34 + 17 = 51,
 * is the middle of the cell. Frame, band and dot start hidden, so the code that fills a cell
 * decides on each of them separately.
 */
const recipe = (
  <box width={102} height={102}>
    <image name="itemQuality" x={3} y={3} width={96} height={96} />
    <image name="itemIcon" x={11} y={11} width={80} height={80} />
    <image name="selectFrame" skin="uiRes/headicon/light.png" width={102} height={102} visible={false} />
    <box name="hasForgeImg" x={3} y={34} width={96} height={34} visible={false}>
      <image {...frame('mask')} x={4} width={88} height={34} alpha={0.8} />
      <label text="已达上限" width={96} height={34} {...middle} fontSize={size.small} bold color={text.amber} />
    </box>
    <image name="itemRedDot" skin="uiRes/common1/dot.png" x={74} y={-2} visible={false} />
  </box>
);

/**
 * Shared by both arrows, which use one image; the left one is turned by 180 degrees. The pivot
 * lies in the centre, so turning doesn't move it, and x and y give the middle: 346 is the middle
 * of the inset, 278 + 68. At 52 wide the arrows span 36 to 88 and 662 to 714, which leaves 10
 * pixels on either side of the list from 98 to 652. `mouseEnabled` lets the images take taps.
 */
const arrow = {
  skin: 'uiRes/common2/ty_btn_arrow_01.png',
  ...pivoted,
  y: 346,
  width: 52,
  height: 52,
  mouseEnabled: true,
};

/** A row of recipes, with the selected one's result and materials. */
export const ForgePage = ({ goal }: { goal: string }) => (
  <view {...screen}>
    <Ground skin="uiRes/imgs/img_intensify_bg.png" />
    <TallBox stretchAt={[520, 828]}>
      <image {...frame('panel')} x={5} y={104} width={740} height={340} />
      <Heading text="选择打造目标" x={35} y={132} width={680} />
      <list
        var="parentList"
        x={35}
        y={190}
        width={680}
        height={64}
        repeatY={1}
        spaceX={3}
        hScrollBarSkin=""
        itemRender={tab}
      />
      <image {...frame('inset')} x={30} y={278} width={690} height={136} />
      <image var="leftArrow" {...arrow} x={62} rotation={180} />
      <list
        var="childBoxList"
        x={98}
        y={296}
        width={554}
        height={102}
        repeatY={1}
        spaceX={11}
        hScrollBarSkin=""
        itemRender={recipe}
      />
      <image var="rightArrow" {...arrow} x={688} />

      <box var="equipView" y={444} width={750} height={760} mouseThrough>
        <image skin="uiRes/imgs/img_intensify_press.png" x={375} y={150} width={276} height={276} {...pivoted} />
        <image var="iconBg" x={307} y={82} width={136} height={136} mouseEnabled />
        <image var="icon" x={319} y={94} width={112} height={112} />
        <image {...frame('plate')} x={165} y={296} width={420} height={52} />
        <label
          var="selectNameLabel"
          x={165}
          y={296}
          width={420}
          height={52}
          {...middle}
          fontSize={size.large}
          bold
          color={text.bright}
          {...outlined}
        />
        <label
          var="probabilityText"
          x={165}
          y={349}
          width={420}
          height={36}
          {...middle}
          fontSize={size.normal}
          color={text.green}
          {...outlined}
        />
        <box x={560} y={16} width={170} height={48} mouseThrough>
          <image var="helpBtn" skin="uiRes/common1/btn_help.png" width={44} height={44} y={2} mouseEnabled />
          <label
            text="规则说明"
            x={52}
            height={48}
            valign="middle"
            fontSize={size.normal}
            color={text.amber}
            {...outlined}
          />
        </box>
        <image {...frame('panel')} x={5} y={388} width={740} height={358} />
        <list
          var="costList"
          x={93}
          y={424}
          width={564}
          height={146}
          repeatX={4}
          repeatY={1}
          spaceX={20}
          itemRender={<MaterialCell />}
        />
        <hbox var="gold_coin" centerX={0} y={578} height={40} space={8} align="middle">
          <label text="消耗货币：" fontSize={size.normal} color={text.normal} />
          <image name="icon" width={36} height={36} />
          <label name="num" fontSize={size.normal} bold color={text.bright} />
        </hbox>
        <SecondaryButton var="autoSelectBtn" label="自动选择" x={125} y={628} width={230} height={80} />
        <PrimaryButton var="syntheticBtn" label="打 造" x={395} y={628} width={230} height={80} />
        <label
          var="maxLabel"
          text={`请打造更高品质的${goal}`}
          y={628}
          width={750}
          height={80}
          {...middle}
          fontSize={size.large}
          bold
          color={text.amber}
          {...outlined}
        />
      </box>
    </TallBox>
  </view>
);

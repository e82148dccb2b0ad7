import { captions, PrimaryButton, SecondaryButton } from '#content/kit/buttons';
import { frame } from '#content/kit/frames';
import { Heading } from '#content/kit/Heading';
import { Mask } from '#content/kit/Mask';
import { everywhere, screen } from '#content/kit/place';
import { golden, middle, size, text } from '#content/kit/type';
import { Window } from '#content/kit/Window';
import { AwardList } from './awards';

/**
 * Leaves 45 free on each side of the 750-wide popup. The height is left to each user, 700 for the
 * result and 410 for the victory; sizeGrid keeps the borders undistorted at both.
 */
const plate = { skin: 'uiRes/battleWin/ty_flat_win.png', sizeGrid: '110,60,60,60,0', x: 45, y: 180, width: 660 };
/**
 * Measured from the popup's corner. In the victory popup the banner is a child of the plate and
 * moves with it, so the plate's position is subtracted: 75 - 45 = 30 and 40 - 180 = -140, which is
 * 140 above the plate's top edge.
 */
const banner = { skin: 'uiRes/battleWin/img_win_01.png', x: 75, y: 40 };
/**
 * A full-width centred row, so a user needs to add just a y. Height, size or colour that differ
 * must come after the spread, as in the victory title with its height of 60 and size of 40.
 */
const line = { width: 750, height: 40, ...middle, fontSize: size.normal };
/**
 * Centres a popup 40 above the middle of the screen and keeps it hidden until the script shows it.
 * Each popup adds its own height, which has to contain its lowest button.
 */
const panel = { width: 750, centerX: 0, centerY: -40, visible: false };

/**
 * One row of the auto-manage list. The reward text and the not-activated notice start at the same
 * x and overlap, so the script has to show one of them. The title is a child of the icon and
 * reaches 8 past its right edge. With the gap of 8 a row takes 132, so the 600-high list shows
 * four rows and part of a fifth, a hint that it scrolls.
 */
const layer = (
  <box width={612} height={124}>
    <image {...frame('row')} {...everywhere} />
    <image name="icon" x={16} y={12} width={100} height={100}>
      <image name="title" x={60} y={60} width={48} height={44} />
    </image>
    <html name="text" x={140} y={30} width={358} height={98} />
    <label
      name="unactiveTipsL"
      text="评价未达标，尚未激活"
      x={140}
      height={124}
      valign="middle"
      fontSize={22}
      color={text.dim}
    />
  </box>
);

/** The trial's three popups: a layer's result, a won pass, and auto-manage. */
export default (
  <view {...screen}>
    <box name="main_box" {...screen} centerX={0} centerY={0} mouseThrough>
      <Mask var="closeMask" beyond />
      <box var="resultPop" height={900} {...panel}>
        <image var="resultBg" {...plate} height={700} />
        <image var="titleImg" {...banner} />
        <image var="scoreLvImg" x={150} y={300} width={220} height={130} />
        <label var="lvlL" x={380} y={310} height={60} valign="middle" fontSize={44} {...golden} />
        <label var="resultL" x={380} y={376} height={40} valign="middle" fontSize={size.normal} color={text.bright} />
        <Heading text="考核奖励" x={91} y={470} width={568} />
        <AwardList y={546} />
        <label var="noAwardL" text="本考没有获得奖励" y={578} {...line} color={text.dim} />
        <label var="tipsL" y={684} {...line} color={text.amber} />
        <PrimaryButton var="sureBtn" y={756} centerX={0} width={280} height={80}>
          <label var="withTimeL" width={280} height={76} {...captions.primary} />
        </PrimaryButton>
      </box>
      <box var="panel_victory" height={620} {...panel}>
        <image name="victoryBg" {...plate} height={410}>
          <image {...banner} x={banner.x - plate.x} y={banner.y - plate.y} />
        </image>
        <box
          var="victoryFrame"
          {...everywhere}
          scripts={[{ runtime: 'Bus/Common/VictoryPopWinComp', props: { bg: '@victoryBg' } }]}
        >
          <label text="目标完成" y={310} {...line} height={60} fontSize={40} {...golden} />
          <label
            var="countDownL"
            x={246}
            y={386}
            width={40}
            height={40}
            {...middle}
            fontSize={size.large}
            bold
            color={text.green}
          />
          <label
            var="timeOutTips"
            text="秒后返回收容大厅"
            x={290}
            y={386}
            height={40}
            valign="middle"
            fontSize={size.normal}
            color={text.normal}
          />
          <SecondaryButton var="btn_stat" label="战斗统计" x={117} y={466} width={220} height={76} />
          <PrimaryButton var="btn_confirm" x={413} y={466} width={220} height={76}>
            <label var="okL" text="确定" width={220} height={72} {...captions.primary} />
          </PrimaryButton>
        </box>
      </box>
      <box var="autoManagePop" {...everywhere} visible={false} mouseThrough>
        <Window title="自动托管" height={860} closeVar="btn_close">
          <list
            var="layerInfoList"
            width={612}
            height={600}
            repeatX={1}
            spaceY={8}
            vScrollBarSkin=""
            itemRender={layer}
          />
          <box var="activeTips" y={616} width={612} height={48}>
            <label var="activeTipsL" {...everywhere} {...middle} fontSize={size.normal} color={text.amber} />
          </box>
          <PrimaryButton var="startBtn" y={678} centerX={0} width={280} height={80} />
        </Window>
      </box>
    </box>
  </view>
);

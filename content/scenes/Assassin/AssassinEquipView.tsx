/*
 * Shows the fitted drones as a column of three large cards, above a footnote saying that skills
 * fire in the order of equipment in PVP. The order of the slots therefore carries meaning for the
 * player.
 */
import { ColoredButton } from '#content/kit/buttons';
import { frame } from '#content/kit/frames';
import { screen } from '#content/kit/place';
import { TabPage } from '#content/kit/TabPage';
import { heavy, middle, size, text } from '#content/kit/type';
import { Footnote, width } from './parts';

/**
 * Three cards and two gaps of 16 make the list 932 tall. The stretch point at 940 and the footnote
 * at 948 are plain numbers chosen to fall after that end, so they must move if this changes.
 */
const height = 300;

/**
 * Later children draw over earlier ones, so shade and lock cover the icon. The shade has the same
 * place and size as the backdrop. Neither starts hidden, so both have to be switched off for a
 * card that shows its drone clearly.
 */
const slot = (
  <box width={width} height={height}>
    <image {...frame('row')} width={width} height={height} />
    <image skin="uiRes/imgs/img_drone_bg.png" x={20} y={60} width={310} height={216} />
    <image name="icon" x={95} y={80} width={160} height={160} />
    <image name="shade" {...frame('mask')} x={20} y={60} width={310} height={216} alpha={0.7} />
    <image name="lock" skin="uiRes/common1/icon_lock.png" x={135} y={124} width={80} height={80} />
    <image name="titleBg" skin="uiRes/assassin/tab_weapon_04.png" x={20} y={20} />
    <label
      name="title"
      x={20}
      y={20}
      width={170}
      height={44}
      {...middle}
      fontSize={size.normal}
      color={text.bright}
      {...heavy}
    />
    <label
      name="name"
      x={344}
      y={66}
      width={320}
      height={44}
      {...middle}
      fontSize={size.large}
      color={text.amber}
      {...heavy}
    />
    <label
      name="detail"
      x={344}
      y={120}
      width={320}
      height={40}
      {...middle}
      overflow="shrink"
      fontSize={size.small}
      color={text.normal}
    />
    <ColoredButton name="button" skin="uiRes/common2/ty_btn_yellow_small.png" x={409} y={196} width={190} height={68} />
  </box>
);

/** The three slots for drones that join fights. */
export default (
  <view {...screen}>
    <TabPage stretchAt={[940]}>
      <list
        var="list_slots"
        sink={0.25}
        grow={0.5}
        spreadsRows
        width={width}
        height={3 * height + 32}
        repeatX={1}
        repeatY={3}
        spaceY={16}
        itemRender={slot}
      />
      <Footnote words="PVP战斗中，机括暗器根据装备顺序释放暗器技能" y={948} />
    </TabPage>
  </view>
);

/*
 * Builds the lower part of the main screen: the chat strip, the menu bar under it and the grid
 * that opens from the "more" button. The three are separate pieces placed from the bottom edge, so
 * their offsets depend on each other. The menu is 150 high, the chat starts at 156, and the grid's
 * mask stops at 150 to leave the menu uncovered. Changing the menu's height means changing the
 * other two.
 */
import type { Children } from '#content/jsx/jsx-runtime';
import { Bar } from '#content/kit/Bar';
import { Dot } from '#content/kit/Dot';
import { frame } from '#content/kit/frames';
import { Mask } from '#content/kit/Mask';
import { everywhere, pivoted } from '#content/kit/place';
import { heavy, middle, size, text } from '#content/kit/type';
import { art, MainButton } from './buttons';

/**
 * Left and right together stretch the strip with the screen. The plate ends 180 from the right
 * edge, which leaves room for the two buttons in their box of 174. The scrolling panel ends at
 * 188, so messages stay 8 inside the plate.
 */
export const chat = (
  <box var="chat_area_short" left={8} right={8} bottom={156} height={92} mouseThrough>
    <image skin={art('chat_plate')} sizeGrid="20,20,20,20,0" left={0} right={180} height={88} />
    <panel var="common_chat_pannel" left={14} right={188} y={5} height={78} vScrollBarSkin="" mouseEnabled>
      <vbox var="common_chat_vbox" width={530} space={0} />
    </panel>
    <box right={0} width={174} height={92} mouseThrough>
      <MainButton var="firendBtn" picture="icon_sys_haoyouliebiao" label="好友" width={84} icon={74} />
      <MainButton var="mailBtn" picture="icon_sys_youjian" label="邮件" width={84} icon={74} x={88} />
    </box>
  </box>
);

/**
 * Shared by three buttons as a starting picture; code can replace it in each button through the
 * name "skin". As it is pivoted at its centre, x 52 is the middle of a button 104 wide.
 */
const emblem = <image name="skin" skin={art('icon_02')} {...pivoted} x={52} y={46} width={92} height={92} />;

/** One of the four large buttons. */
const LargeButton = (settings: { name: string; x: number; label?: string; children: Children }) => (
  <box var={settings.name} x={settings.x} y={20} width={104} height={128} mouseEnabled>
    {settings.children}
    <label
      name="name"
      text={settings.label}
      y={88}
      width={104}
      height={34}
      {...middle}
      {...heavy}
      fontSize={22}
      color={text.bright}
    />
    <Dot x={72} y={2} />
  </box>
);

/**
 * Shared by the city button and the experience pool so that they mirror each other: one starts at
 * x 6, the other ends at 594 + 150 = 744, both 6 from the edge of the 750 wide menu.
 */
const corner = { y: -2, width: 150, height: 150, mouseEnabled: true };

/** The experience pool, shown as a liquid level. */
const pool = (
  <box var="exp_pool" x={594} {...corner}>
    <image name="frame" skin={art('btn_maincity_rightdown')} />
    <box var="mask_exp_box" x={23} y={23} width={104} height={104} mouseThrough>
      <image name="liquid" skin={art('liquid_0')} />
    </box>
    <label
      name="expPerL"
      y={46}
      width={150}
      height={40}
      {...middle}
      fontSize={size.large}
      bold
      stroke={4}
      strokeColor="#06240c"
    />
    <label
      text="经验池"
      y={84}
      width={150}
      height={26}
      {...middle}
      {...heavy}
      fontSize={size.small}
      color={text.normal}
    />
  </box>
);

/**
 * The tab bar runs from x -400 to 1150, so it still reaches the screen's sides when the screen is
 * wider than the 750 of the centred menu. The experience text and its bar have the same middle, y
 * 6, so the text lies across the bar. Three of the large buttons have no label here and need one
 * from code.
 */
export const menu = (
  <box var="menu" width={750} height={150} centerX={0} bottom={0} mouseThrough>
    <image {...frame('tab_bar')} x={-400} y={40} width={1550} height={110} />
    <image skin={art('menu_bar')} y={18} mouseEnabled />
    <box var="total_exp" x={166} y={-2} width={418} height={16}>
      <Bar name="cur_exp" width={418} height={16} />
    </box>
    <label var="exp_val" x={166} y={-8} width={418} height={28} {...middle} fontSize={size.small} {...heavy} />
    <LargeButton name="gene" x={160}>
      {emblem}
    </LargeButton>
    <LargeButton name="role" x={268}>
      {emblem}
    </LargeButton>
    <LargeButton name="sect" x={376}>
      {emblem}
    </LargeButton>
    <LargeButton name="moreBtn" x={484} label="更多">
      <image skin={art('more_ground')} x={6} />
      <image name="skin" skin={art('more_cross')} {...pivoted} x={52} y={46} />
    </LargeButton>
    <box var="maincity" x={6} {...corner}>
      <image name="frame" skin={art('btn_maincity_leftdown')} />
      <image name="skin" skin={art('icon_sys_yewai')} {...pivoted} x={75} y={73} width={92} height={92} />
    </box>
    {pool}
  </box>
);

/**
 * One button row plus the gap below it: the icon of 92 gives a button height of 110, and 110 + 16
 * = 126. The background starts 24 above the list, so the first line falls at 14 + 126 - 24 = 116,
 * inside the gap from 110 to 126. Change the icon size or spaceY and this value must follow. The
 * list is one row high and fixed at its bottom, so added height grows upwards and the background
 * stretches with it.
 */
const ROW = 126;

/** The menu behind the "more" button, with lines between its rows. */
export const more = (
  <box var="moreBox" {...everywhere} mouseThrough visible={false}>
    <Mask var="closeMoreBoxBg" bottom={150} alpha={0.45} />
    <list
      var="cultivateBtnList"
      centerX={0}
      bottom={186}
      width={472}
      height={ROW}
      repeatX={4}
      spaceX={8}
      spaceY={16}
      itemRender={<MainButton width={112} icon={92} />}
    >
      <box name="bg" zOrder={-1} left={-24} right={-24} top={-24} bottom={-8} mouseThrough>
        <image {...frame('panel')} {...everywhere} mouseEnabled />
        {[1, 2, 3, 4, 5].map((row) => (
          <image name={`line${row}`} skin="uiRes/common1/line.png" left={20} right={20} y={14 + ROW * row} />
        ))}
      </box>
    </list>
  </box>
);

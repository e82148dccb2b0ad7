/*
 * Shows the contribution earned today by helping, the missions that wait for help, and a button to
 * speed up all of them at once. The empty note lies at y 360, inside the list's area, so it suits
 * only a list without rows.
 */
import { PrimaryButton } from '#content/kit/buttons';
import { EmptyNote } from '#content/kit/EmptyNote';
import { PopUp } from '#content/kit/PopUp';
import { screen } from '#content/kit/place';
import { middle, size, text } from '#content/kit/type';
import { ZebraRow } from '#content/kit/ZebraRow';
import { Amount, Columns, contributionIcon } from './parts';

/**
 * Rows repeat every 104 + 6 = 110 units, so the list's 470 hold four whole rows and the top of a
 * fifth.
 */
const row = { width: 612, height: 104 };

/**
 * btn_go and item_get fill the same rectangle, so a row should show only one of them. The times
 * label and the button repeat the x and width of their Columns entries; the portrait is only
 * centred under its title, as 16 + 88 / 2 and 10 + 100 / 2 are both 60.
 */
const call = (
  <box {...row}>
    <ZebraRow name="item_bg" {...row} />
    <image skin="uiRes/headicon/ty_quality_white.png" x={16} y={8} width={88} height={88} />
    <image name="role_icon" x={22} y={14} width={76} height={76} />
    <hbox name="hbox" x={112} y={27} height={32} space={0} />
    <label name="times" x={364} width={78} height={104} {...middle} fontSize={size.normal} color={text.normal} />
    <PrimaryButton name="btn_go" label="加 速" x={446} y={22} width={146} height={60} />
    <label
      name="item_get"
      text="已加速"
      x={446}
      y={22}
      width={146}
      height={60}
      {...middle}
      fontSize={size.normal}
      color={text.green}
    />
  </box>
);

/** Missions of guild mates that the player can speed up. */
export default (
  <view {...screen}>
    <PopUp title="任务加速" height={800}>
      <label
        text="今日加速获得贡献"
        x={40}
        width={210}
        height={44}
        valign="middle"
        fontSize={size.normal}
        color={text.normal}
      />
      <Amount name="contribution_num" icon={contributionIcon} x={290} y={0} width={240} />
      <Columns
        y={60}
        width={612}
        columns={[
          ['成员', 10, 100],
          ['任务星级', 112, 250],
          ['已加速', 364, 78],
          ['操作', 446, 146],
        ]}
      />
      <list var="list" y={112} width={612} height={470} repeatX={1} spaceY={6} vScrollBarSkin="" itemRender={call} />
      <EmptyNote var="txt_empty" text="暂时没有成员请求加速" sign="nobody" y={360} width={612} height={40} />
      <PrimaryButton var="btn_all_go" label="一键加速" centerX={0} y={606} width={260} height={80} />
    </PopUp>
  </view>
);

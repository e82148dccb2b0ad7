/*
 * Lays out a popup with the shop's level and the player's contribution on top, a scrolling list of
 * goods in the middle and an upgrade button below. BuildingHead brings its own variables,
 * contribution_num and help, besides the storeLv passed to it. The rows are copies of one
 * template, whose parts are found by name within a row.
 */
import { PrimaryButton } from '#content/kit/buttons';
import { Centred } from '#content/kit/Centred';
import { Dot } from '#content/kit/Dot';
import { frame } from '#content/kit/frames';
import { PopUp } from '#content/kit/PopUp';
import { screen } from '#content/kit/place';
import { middle, text } from '#content/kit/type';
import { BuildingHead, contributionIcon } from './parts';

/**
 * Size of a row and of its background; the width equals that of storeList. With a gap of 8, five
 * rows end at 612, so the 652 high list also shows the top 32 of a sixth.
 */
const row = { width: 612, height: 116 };

/**
 * The price button and the red need_store text share x 436 and width 160, so a row should show one
 * of them at a time. The icon sits 8 inside its 92 wide frame: 14 + 8 = 22.
 */
const goods = (
  <box {...row}>
    <image {...frame('row')} {...row} mouseEnabled />
    <image name="item_frame" skin="uiRes/headicon/ty_quality_white.png" x={14} y={12} width={92} height={92} />
    <image name="item_icon" x={22} y={20} width={76} height={76} />
    <label name="item_name" x={126} y={18} height={40} valign="middle" fontSize={26} bold />
    <label text="今日可购" x={126} y={64} width={96} height={34} valign="middle" fontSize={22} color={text.dim} />
    <label name="item_num" x={226} y={64} height={34} valign="middle" fontSize={22} bold />
    <box name="price" x={436} y={28} width={160} height={60} mouseThrough>
      <image {...frame('btn_amber')} width={160} height={60} />
      <Centred width={160} height={58}>
        <image skin={contributionIcon} width={38} height={38} />
        <label name="price_num" fontSize={26} bold color={text.onAmber} />
      </Centred>
    </box>
    <label name="need_store" x={436} y={36} width={160} height={44} {...middle} fontSize={22} color={text.red} />
  </box>
);

/** The guild shop, which takes contribution points. */
export default (
  <view {...screen}>
    <PopUp title="兵团商店" height={980}>
      <image skin="uiRes/guild/store.png" x={-4} y={4} width={112} height={80} />
      <BuildingHead caption="商店等级" level="storeLv" x={112} y={22} />
      <list
        var="storeList"
        y={100}
        width={612}
        height={652}
        repeatX={1}
        spaceY={8}
        vScrollBarSkin=""
        itemRender={goods}
      />
      <PrimaryButton var="btn_up" label="升级商店" centerX={0} y={780} width={260} height={80}>
        <Dot var="up_dot" x={234} y={-8} />
      </PrimaryButton>
    </PopUp>
  </view>
);

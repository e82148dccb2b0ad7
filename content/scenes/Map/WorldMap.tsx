/*
 * Builds the world map from a draggable land, with screen-fixed layers over it. Fog pieces and the
 * arrow are children of `Land`, so they move with the picture, while the clouds, title and back
 * button stay in place. Later siblings lie above earlier ones, so the chapter window comes after
 * its mask, and `mask_box` comes last to cover even the window while it is shown.
 */
import { PrimaryButton } from '#content/kit/buttons';
import { frame } from '#content/kit/frames';
import { Mask } from '#content/kit/Mask';
import { everywhere, pivoted, screen } from '#content/kit/place';
import { Title } from '#content/kit/Title';
import { middle, outlined, size, text } from '#content/kit/type';
import { Window } from '#content/kit/Window';
import { chapters, worldSize } from '#content/maps/mainLine';
import { backButton, Land } from './parts';

/**
 * Each piece is shifted by 140 and 250 from its chapter's position, so the chapter lies inside the
 * fog. A chapter at 300, 600 gets fog from 160, 350 to 680, 750. If the size changes, the two
 * offsets need to change with it.
 */
const fog = { skin: 'uiRes/imgs/map/fog.png', width: 520, height: 400, alpha: 0.94 };
/**
 * The negative margins stretch a cloud 160 beyond the top and bottom of the view. Placed at 0 and
 * 380, the two clouds overlap between 380 and 760, so no gap shows in the middle.
 */
const cloud = { skin: 'uiRes/imgs/map/cloud.png', top: -160, bottom: -160, width: 760 };
/**
 * Shared by `btn_go` and `map_tips`, which fill the same spot as alternatives.
 */
const way = { y: 452, width: 260, height: 80, centerX: 0 };

/** A chapter's window: preview, story and entry button. */
const chapter = (
  <box var="win_box" width={660} height={640} centerX={0} centerY={0} {...pivoted} visible={false}>
    <Window title="章节" titleVar="map_name" closeVar="box_close" height={630}>
      <image {...frame('inset')} x={14} y={8} width={584} height={324} />
      <image var="map_op" x={26} y={20} width={560} height={300} />
      <label
        var="details"
        x={18}
        y={350}
        width={576}
        height={110}
        {...middle}
        wordWrap
        leading={10}
        fontSize={size.normal}
        color={text.normal}
      />
      <PrimaryButton var="btn_go" label="立即前往" {...way} />
      <label var="map_tips" text="未抵达" {...way} {...middle} fontSize={size.title} bold {...outlined} />
    </Window>
  </box>
);

/** The world map with all chapters and their fog. */
export default (
  <view {...screen}>
    <Land size={worldSize}>
      <image skin="uiRes/imgs/map/world.jpg" {...worldSize} />
      {chapters.map(({ pos: [x, y] }, index) => (
        <image var={`area${index + 1}`} {...fog} x={x - 140} y={y - 250} />
      ))}
      <image var="arrow" skin="uiRes/battle/img_checkpoint_battle.png" visible={false} />
    </Land>
    <image var="left_cloud" {...cloud} x={0} />
    <image var="right_cloud" {...cloud} x={380} />
    <Title text="世界地图" y={28} />
    {backButton}
    <Mask var="win_mask" visible={false} />
    {chapter}
    <box var="mask_box" {...everywhere} mouseEnabled visible={false} />
  </view>
);

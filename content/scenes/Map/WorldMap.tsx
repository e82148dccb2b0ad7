import { PrimaryButton } from '../../kit/buttons';
import { frame } from '../../kit/frames';
import { outlined, size, text } from '../../kit/type';
import { Window } from '../../kit/Window';
import { chapters, worldSize } from '../../maps/mainLine';

const middle = { align: 'center', valign: 'middle' } as const;
const everywhere = { left: 0, right: 0, top: 0, bottom: 0 };
const fog = { width: 520, height: 400 };

const map = (
  <panel var="map_panel" {...everywhere} hScrollBarSkin="">
    <box var="parent_box" {...worldSize} centerY={0} mouseThrough>
      <image skin="uiRes/imgs/map/world.jpg" {...worldSize} />
      {chapters.map(({ pos: [x, y] }, index) => (
        <image var={`area${index + 1}`} skin="uiRes/imgs/map/fog.png" x={x - 140} y={y - 250} {...fog} alpha={0.94} />
      ))}
      <image var="arrow" skin="uiRes/battle/img_checkpoint_battle.png" visible={false} />
    </box>
  </panel>
);

/** One chapter: its land, its story, and the way there. */
const chapter = (
  <box var="win_box" width={660} height={640} centerX={0} centerY={0} anchorX={0.5} anchorY={0.5} visible={false}>
    <Window title="章节" titleVar="map_name" closeVar="box_close" width={640} height={630}>
      <image {...frame('inset')} x={4} y={8} width={584} height={324} />
      <image var="map_op" x={16} y={20} width={560} height={300} />
      <label
        var="details"
        x={18}
        y={350}
        width={556}
        height={110}
        wordWrap
        leading={10}
        fontSize={size.normal}
        color={text.normal}
      />
      <PrimaryButton var="btn_go" label="立即前往" width={260} height={80} centerX={0} y={452} />
      <label
        var="map_tips"
        text="未抵达"
        y={452}
        width={260}
        height={80}
        centerX={0}
        {...middle}
        fontSize={size.title}
        bold
        {...outlined}
      />
    </Window>
  </box>
);

export default (
  <view width={750} height={1334}>
    <image {...frame('mask')} {...everywhere} mouseEnabled />
    {map}
    <image var="left_cloud" skin="uiRes/imgs/map/cloud.png" top={-160} bottom={-160} x={0} width={760} />
    <image var="right_cloud" skin="uiRes/imgs/map/cloud.png" top={-160} bottom={-160} x={380} width={760} />
    <image {...frame('panel_title')} width={420} centerX={0} top={28} />
    <label
      text="世界地图"
      top={28}
      width={300}
      height={70}
      centerX={0}
      {...middle}
      fontSize={size.title}
      bold
      color={text.bright}
      stroke={3}
      strokeColor="#1a2432"
    />
    <button var="btn_close" skin="uiRes/common1/btn_back.png" x={28} bottom={44} width={88} height={88} />
    <image var="win_mask" {...frame('mask')} {...everywhere} alpha={0.72} visible={false} mouseEnabled />
    {chapter}
    <box var="mask_box" {...everywhere} mouseEnabled visible={false} />
  </view>
);

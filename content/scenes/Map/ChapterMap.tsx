import { SecondaryButton } from '../../kit/buttons';
import { frame } from '../../kit/frames';
import { outlined, size, text } from '../../kit/type';
import { CHAPTER_EDGE, chapterSize } from '../../maps/mainLine';

const middle = { align: 'center', valign: 'middle' } as const;

/** Half of the picture's height beyond the smallest screen shows on taller ones. */
const map = (
  <panel var="map_panel" left={0} right={0} top={0} bottom={0} hScrollBarSkin="">
    <box var="parent_box" {...chapterSize} centerY={0} mouseThrough>
      <box
        var="nodes"
        x={CHAPTER_EDGE}
        width={chapterSize.width - CHAPTER_EDGE}
        height={chapterSize.height}
        mouseThrough
      >
        <image var="bg" {...frame('mask')} x={-CHAPTER_EDGE} {...chapterSize} />
        <image var="op" x={-CHAPTER_EDGE} {...chapterSize} />
        <box var="mapfire" width={100} height={100} anchorX={0.5} anchorY={0.5} zOrder={1} />
      </box>
    </box>
  </panel>
);

const heading = (
  <box top={28} width={750} height={150} mouseThrough>
    <image {...frame('panel_title')} width={420} centerX={0} />
    <label
      var="mName"
      width={300}
      height={70}
      centerX={0}
      {...middle}
      fontSize={size.title}
      bold
      color={text.bright}
      stroke={3}
      strokeColor="#1a2432"
      overflow="shrink"
    />
    <box var="progress_box" y={82} width={480} height={40} centerX={0} visible={false}>
      <image {...frame('plate')} width={480} height={40} />
      <html var="mProgress" width={400} height={20} x={40} y={9} />
    </box>
    <label
      var="label_rank"
      text="领地征服榜"
      y={132}
      right={24}
      underline
      fontSize={size.normal}
      color={text.amber}
      {...outlined}
      visible={false}
      mouseEnabled
    />
  </box>
);

export default (
  <view width={750} height={1334}>
    <image {...frame('mask')} left={0} right={0} top={0} bottom={0} mouseEnabled />
    {map}
    <box var="main_box" left={0} right={0} top={0} bottom={0} mouseThrough>
      {heading}
      <SecondaryButton var="btn_normal" label="普 通" bottom={40} x={210} width={150} visible={false} />
      <SecondaryButton var="btn_elite" label="精 英" bottom={40} x={390} width={150} visible={false} />
      <button var="btn_close" skin="uiRes/common1/btn_back.png" x={28} bottom={44} width={88} height={88} />
      <box var="btn_world" right={24} bottom={32} width={120} height={132} mouseEnabled>
        <image skin="uiRes/battle/btn_world.png" x={6} width={108} height={108} />
        <label
          var="mWorld"
          text="世界地图"
          y={94}
          width={120}
          height={34}
          {...middle}
          fontSize={size.normal}
          bold
          color={text.bright}
          stroke={3}
          strokeColor="#070c14"
        />
      </box>
    </box>
  </view>
);

import { SecondaryButton } from '../../kit/buttons';
import { frame } from '../../kit/frames';
import { Keypad } from '../../kit/Keypad';
import { outlined, size, text } from '../../kit/type';

const width = 446;
const star = <image skin="uiRes/gene/star.png" width={26} height={26} />;
/** Lets names in the colour of the quality be read on its band. */
const shade = <image skin="uiRes/popup/shade.png" x={3} width={width - 6} height={127} />;
const words = { x: 142, width: 290, height: 30, valign: 'middle', overflow: 'shrink' } as const;

/** Picture, name and two notes over a band in the colour of the quality. */
const head = (name: string) => (
  <box var={name} width={width} height={130}>
    <image name="bg" x={3} width={width - 6} height={130} />
    {shade}
    <image name="img_bg" x={72} y={65} anchorX={0.5} anchorY={0.5} />
    <image name="img_fg" x={72} y={65} anchorX={0.5} anchorY={0.5} />
    <box name="stars" x={33} y={96} width={78} height={26}>
      {star}
      {star}
      {star}
    </box>
    <label name="_name" {...words} y={12} height={40} fontSize={size.large} bold {...outlined} />
    <label name="_type" {...words} y={56} fontSize={size.small} color={text.normal} {...outlined} />
    <label name="_condition" {...words} y={88} fontSize={size.small} color={text.normal} {...outlined} />
  </box>
);

const button = (
  <box width={172} height={72}>
    <button
      name="btn"
      sizeGrid="0,34,0,34,0"
      skin="uiRes/common2/ty_btn_blue_small.png"
      stateNum={1}
      width={172}
      height={66}
      labelSize={size.normal}
      labelBold
      labelColors={`${text.bright},${text.bright},${text.bright}`}
      labelStroke={3}
      labelStrokeColor="#2a1a0a"
    />
  </box>
);

const hero = (
  <box width={82} height={108}>
    <image skin="uiRes/headicon/ty_quality_white.png" width={80} height={80} />
    <image name="icon" x={40} y={40} anchorX={0.5} anchorY={0.5} />
    <image name="select" skin="uiRes/popup/select.png" x={-2} y={-2} width={84} height={84} />
    <box name="group" y={70} width={80} height={38}>
      <image name="img_rank" sizeGrid="0,34,0,34,0" width={80} height={38} />
      <label name="_lv" x={8} y={-20} fontSize={18} bold color={text.bright} {...outlined} />
      <label
        name="_rank"
        width={80}
        height={35}
        align="center"
        valign="middle"
        overflow="shrink"
        fontSize={18}
        color={text.bright}
        {...outlined}
      />
    </box>
  </box>
);

const way = (
  <box width={96} height={112}>
    <image name="fg" width={72} height={72} x={12} y={4} />
    <label
      name="name"
      y={80}
      width={96}
      align="center"
      overflow="shrink"
      fontSize={size.small}
      color={text.normal}
      {...outlined}
    />
  </box>
);

export default (
  <scene width={750} height={1334}>
    <box name="UImask" left={0} right={0} top={0} bottom={0} mouseEnabled />
    <box var="main_box" width={750} height={1334} mouseThrough>
      <image
        var="black_mask"
        {...frame('mask')}
        x={-400}
        y={-400}
        width={1550}
        height={2134}
        alpha={0.72}
        mouseEnabled
      />
      <box var="view_common" width={width} height={200} mouseEnabled>
        <image {...frame('tip')} left={-5} right={-5} top={-4} bottom={-8} />
      </box>
      <box var="comp_cache" visible={false}>
        <panel var="comp_clip" width={418} height={0} vScrollBarSkin="uiRes/common1/thumb.png" />
        <list var="comp_list_btn" width={172} height={72} repeatX={1} itemRender={button} />
        <list
          var="comp_list_role"
          x={16}
          width={420}
          height={108}
          spaceX={2}
          repeatX={5}
          repeatY={1}
          itemRender={hero}
        />
        {head('comp_head')}
        {head('comp_head2')}
        <box var="comp_ArmorEquip" width={width} height={130}>
          <image name="bg" x={3} width={width - 6} height={130} />
          {shade}
          <image name="img_bg" x={72} y={65} anchorX={0.5} anchorY={0.5} />
          <image name="img_fg" x={72} y={65} anchorX={0.5} anchorY={0.5} />
          <image name="_skill_1" x={10} y={8} />
          <image name="_skill_2" x={102} y={8} />
          <box name="stars" x={33} y={96} width={78} height={26}>
            {star}
            {star}
            {star}
          </box>
          <label name="_name" {...words} y={12} height={40} fontSize={size.large} bold {...outlined} />
          <html name="m_name" x={142} y={56} />
          <html name="m_num" x={142} y={90} />
          <label name="_lab_equiped" text="已装备" right={18} y={90} fontSize={size.small} {...outlined} />
        </box>
        <box var="comp_count" width={width} height={60} zOrder={1}>
          <SecondaryButton var="btn_minus" label="−" x={70} width={72} height={60} />
          <Keypad name="numInputBox" x={143} />
          <SecondaryButton var="btn_plus" label="+" x={304} width={72} height={60} />
        </box>
        <box var="comp_access" width={width} height={130}>
          <image {...frame('tip')} left={-5} right={-5} top={0} bottom={0} mouseEnabled />
          <list
            var="list_access"
            name="list"
            x={12}
            y={10}
            width={424}
            height={112}
            spaceX={12}
            hScrollBarSkin=""
            itemRender={way}
          />
        </box>
      </box>
    </box>
  </scene>
);

/*
 * Lays out the mount page: a 3D model in front of the garage picture, a strip of mounts to pick
 * from, the selected mount's attributes and skills, and an action at the bottom. btn_ride and
 * box_buy share that bottom spot and box_buy starts hidden, so only one of them should show. The
 * stretchAt values 738 and 950 fall in the gaps above and below the attribute panel, which runs
 * from 744 to 944, so they have to move with it.
 */
import { PrimaryButton } from '#content/kit/buttons';
import { frame } from '#content/kit/frames';
import { Heading } from '#content/kit/Heading';
import { ModelView } from '#content/kit/ModelView';
import { screen } from '#content/kit/place';
import { TabPage } from '#content/kit/TabPage';
import { middle, outlined, size, text } from '#content/kit/type';
import { garage, HelpLink, NamePlate, pageWidth } from './parts';

/**
 * Used for the tag on a mount in the strip and for the one beside the model. The latter starts
 * hidden, but the strip's tag does not, so it must be set for each mount.
 */
const tag = { skin: 'uiRes/ride/lab_drivingtag.png', width: 78, height: 30 };
/**
 * The caption is as large as the tag picture, which keeps it centred; change both sizes together.
 */
const tagText = <label text="驾驶中" width={78} height={30} {...middle} fontSize={size.small} bold {...outlined} />;

/**
 * The tag comes last so that it is drawn over the icon. Long names shrink to fit 160. Four mounts
 * with gaps of 13 take 4 × 160 + 3 × 13 = 679, and more are reached by scrolling.
 */
const mount = (
  <box width={160} height={160}>
    <image name="img_bg" skin="uiRes/common2/ty_lab_quality.png" sizeGrid="10,10,10,10,1" width={160} height={160} />
    <image name="icon" x={10} y={8} width={140} height={108} />
    <label
      name="name"
      y={122}
      width={160}
      height={30}
      {...middle}
      overflow="shrink"
      fontSize={size.small}
      {...outlined}
    />
    <image name="tag" {...tag} x={2} y={2}>
      {tagText}
    </image>
  </box>
);

/**
 * The name ends at 210 and the bonus starts at 220. Three rows take 3 × 38 = 114 of the list's
 * height of 120, and that list has no scroll bar.
 */
const attribute = (
  <box width={420} height={38}>
    <label name="name" width={210} height={38} valign="middle" fontSize={22} color={text.normal} />
    <label name="add" x={220} width={190} height={38} valign="middle" fontSize={22} bold color={text.green} />
  </box>
);

/**
 * Two skills fill the list exactly, as 2 × 92 + 6 = 190. The icon leaves a border of 6 on each
 * side.
 */
const skill = (
  <box width={92} height={92}>
    <image {...frame('inset')} width={92} height={92} />
    <image name="icon" x={6} y={6} width={80} height={80} />
  </box>
);

/** All mounts and the selected one's bonuses. */
export default (
  <view {...screen}>
    <TabPage stretchAt={[200, 200, 200, 738, 950]}>
      <image {...garage} height={560} />
      <box var="back_effect_pos" x={340} y={250} width={1} height={1} scaleX={1.7} scaleY={1.7} />
      <ModelView
        name="hero_show_box"
        x={-10}
        y={-92}
        width={700}
        height={700}
        camera={{ place: [0, 2.1, 7.5], turn: [-9, 0, 0], field: 30 }}
        turns
      />
      <NamePlate name="label_ride_name" y={10} />
      <label var="label_active" x={150} y={70} width={380} height={32} {...middle} fontSize={22} bold {...outlined} />
      <image var="img_riding" {...tag} x={20} y={22} visible={false}>
        {tagText}
      </image>
      <HelpLink x={540} y={12} />

      <list
        var="ride_icon_list"
        y={572}
        width={pageWidth}
        height={160}
        repeatY={1}
        spaceX={13}
        hScrollBarSkin=""
        itemRender={mount}
      />

      <image {...frame('inset')} y={744} width={pageWidth} height={200} alpha={0.7} />
      <Heading text="座驾属性 ：" x={20} y={754} width={420} />
      <list var="list_attr" x={30} y={806} width={420} height={120} repeatX={1} itemRender={attribute} />
      <Heading text="座驾技能 ：" x={466} y={754} width={194} />
      <list var="list_skill" x={476} y={816} width={190} height={92} repeatY={1} spaceX={6} itemRender={skill} />

      <PrimaryButton var="btn_ride" label="驾 驶" x={220} y={962} width={240} height={76} />
      <box var="box_buy" x={190} y={966} width={300} height={68} mouseEnabled visible={false}>
        <label text="获得途径：" width={150} height={68} align="right" valign="middle" fontSize={size.normal} />
        <label
          var="txt_source"
          text="道具商城"
          x={152}
          height={68}
          valign="middle"
          fontSize={size.normal}
          bold
          color={text.amber}
          underline
        />
      </box>
    </TabPage>
  </view>
);

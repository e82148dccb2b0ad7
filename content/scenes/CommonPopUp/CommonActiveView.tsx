/*
 * Presents a newly gained hero or similar model over the whole screen, with its name, its
 * attributes and a button. The order of the nodes is the drawing order: backdrop, rays, model,
 * then the plate with the texts. The backdrop reaches from -100 to 850 across and from -200 to
 * 1534 down, so it extends past the view's top left corner.
 */
import { PrimaryButton } from '#content/kit/buttons';
import { frame } from '#content/kit/frames';
import { Mask } from '#content/kit/Mask';
import { ModelView } from '#content/kit/ModelView';
import { pivoted, screen } from '#content/kit/place';
import { heavy, middle, outlined, size, text } from '#content/kit/type';

/**
 * The name ends at 138 and the value starts at 140, so the pairs line up whatever their length.
 */
const attribute = (
  <box width={280} height={38}>
    <label name="name" width={138} align="right" fontSize={size.normal} color={text.normal} {...outlined} />
    <label name="add" x={140} fontSize={size.normal} bold color={text.green} {...outlined} />
  </box>
);

/**
 * The attribute list holds two columns, 2 × 280 + 20 = 580, and three rows, 3 × 38 + 2 × 2 = 118
 * of 120.
 */
export default (
  <view {...screen}>
    <Mask />
    <box name="main_box" {...screen} mouseThrough>
      <box name="panel_active" {...screen} mouseThrough>
        <box var="maskBg" {...screen} />
        <box var="img_bg" x={-100} y={-200} width={950} height={1734} mouseEnabled />
        <image var="img_rays" skin="uiRes/popup/rays.png" {...pivoted} width={960} height={960} x={375} y={560} />
        <image var="img_title" centerX={0} y={150} />
        <ModelView
          name="hero_show_box"
          x={75}
          y={300}
          width={600}
          height={560}
          camera={{ place: [0, 1.38, 3.2], field: 30 }}
          turns
        />
        <image {...frame('plate')} sizeGrid="8,60,8,60,0" y={868} width={700} height={200} centerX={0} />
        <label
          var="txt_name"
          y={868}
          width={560}
          height={66}
          centerX={0}
          {...middle}
          fontSize={size.title}
          {...heavy}
        />
        <list
          var="list_attr"
          centerX={0}
          y={954}
          width={580}
          height={120}
          spaceX={20}
          spaceY={2}
          itemRender={attribute}
        />
        <PrimaryButton var="btn_ok" label="太棒了" width={230} centerX={0} y={1096} />
      </box>
    </box>
  </view>
);

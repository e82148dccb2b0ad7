/*
 * Builds a sale window over a mask, from top to bottom: a banner, a row of packs, the chosen
 * contents, the time left and the buy button. Two banner boxes share the same area and the second
 * starts hidden, as does the model in front of them, so a script switches styles by visibility
 * without moving anything. The cells of both lists are empty boxes with a runtime class, which
 * supplies what they show; only their sizes are fixed here. Both arrows use one picture, and the
 * left one is mirrored around its pivot by a negative scale.
 */
import { PrimaryButton } from '#content/kit/buttons';
import { frame } from '#content/kit/frames';
import { Mask } from '#content/kit/Mask';
import { ModelView } from '#content/kit/ModelView';
import { everywhere, pivoted, screen } from '#content/kit/place';
import { golden, middle, outlined, size, text } from '#content/kit/type';

/**
 * The inner parts are placed against this width by fixed numbers: the item list leaves 90 on both
 * sides of its 540, and the arrows at 66 and 654 are both 294 from the middle at 360. A new width
 * means moving them as well, while the close button follows by itself at width - 60.
 */
const width = 720;
/**
 * The buy button ends at 656 + 84 = 740, which leaves 40 below it. The panel's picture stretches
 * with the window, but the rows inside keep their fixed positions.
 */
const height = 780;

/** Gift packs that are on sale for a short time. */
export default (
  <scene {...screen}>
    <Mask var="img_mask" />
    <box name="main_box" {...screen} mouseThrough>
      <box var="box_win" x={375} y={667} width={width} height={height} {...pivoted} mouseEnabled>
        <image {...frame('panel')} {...everywhere} />
        <box var="box_style1" width={width} height={360} mouseThrough>
          <image skin="uiRes/active/img_limited_gift.png" x={20} y={20} width={680} height={320} />
        </box>
        <box var="box_style2" width={width} height={360} mouseThrough visible={false}>
          <image skin="uiRes/active/img_limited_model.png" x={20} y={20} width={680} height={320} />
        </box>
        <ModelView
          name="img_model"
          x={340}
          y={10}
          width={350}
          height={350}
          camera={{ place: [0, 1.4, 7.5], field: 35 }}
          turns
          visible={false}
        />
        <label var="txt_name" x={56} y={100} width={330} wordWrap leading={6} fontSize={50} {...golden} />
        <label text="错过可就没有了！" x={58} y={230} fontSize={size.normal} color={text.bright} {...outlined} />
        <button var="btn_close" skin="uiRes/common1/btn_close.png" stateNum={1} x={width - 60} y={-14} />

        <list
          var="list_packs"
          x={300}
          y={358}
          width={75}
          height={75}
          repeatY={1}
          spaceX={10}
          itemRender={<box runtime="Bus/Active/TimeLimlitedGift/TimeLimlitedGiftPageItem" width={75} height={75} />}
        />
        <image {...frame('inset')} x={34} y={446} width={652} height={142} />
        <list
          var="list_items"
          x={90}
          y={466}
          width={540}
          height={102}
          repeatY={1}
          spaceX={10}
          itemRender={<box runtime="Bus/Active/TimeLimlitedGift/TimeLimlitedGiftRewardItem" width={102} height={102} />}
        />
        <image
          var="btn_left"
          skin="uiRes/common2/ty_btn_arrow_01.png"
          {...pivoted}
          scaleX={-1}
          x={66}
          y={396}
          mouseEnabled
        />
        <image var="btn_right" skin="uiRes/common2/ty_btn_arrow_01.png" {...pivoted} x={654} y={396} mouseEnabled />
        <label
          var="txt_time"
          y={600}
          width={width}
          height={40}
          {...middle}
          fontSize={size.normal}
          color={text.green}
          {...outlined}
        />
        <PrimaryButton var="btn_buy" y={656} width={280} height={84} centerX={0} />
      </box>
    </box>
  </scene>
);

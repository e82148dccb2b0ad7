/*
 * Builds the screen in three bands: a header strip, a stage with the boss model, and a strip of
 * hero cells above the enter button. The background picture, the photo frame and the box with the
 * model all spread the same stage margins, so they cover one rectangle, and the name plate, bonus
 * box and side buttons are placed from that box's edges. Later siblings draw over earlier ones,
 * which keeps the controls above the model. The enter button and txt_clearance share one spot at
 * the bottom; the label starts hidden, so showing it calls for hiding the button.
 */
import { PrimaryButton } from '#content/kit/buttons';
import { frame } from '#content/kit/frames';
import { ModelView } from '#content/kit/ModelView';
import { screen } from '#content/kit/place';
import { TabPage } from '#content/kit/TabPage';
import { heavy, middle, outlined, size, text } from '#content/kit/type';
import { SideButton } from '../BossCopy/hudParts';
import { heroCell } from './parts';

/**
 * Shared by the header strip, the stage layers and the hero strip, so their edges line up. The
 * hero list is 640 and centred, leaving 20 on either side, and its five cells fill it exactly: 5 *
 * 112 + 4 * 20 = 640. The stage margins depend on the strips too: the header ends at 92 and the
 * stage starts at 104, while the hero strip reaches 112 + 174 = 286 from the bottom and the stage
 * stops at 296.
 */
const width = 680;
/** Margins of the area between the headline and the heroes. */
const stage = { top: 104, bottom: 296 };

/**
 * One row of list_bonus, with its parts found by name because the row is repeated. The value
 * starts at x 50 and the name has no width limit, so a long name runs into the value. Three rows
 * take 3 * 34 = 102 of the list's 108; more have to scroll. txt_noBonus lies over the same area
 * and neither is hidden here, so the code that fills the list also has to choose which one shows.
 */
const bonus = (
  <box width={150} height={34}>
    <label name="name" height={34} valign="middle" fontSize={size.small} color={text.normal} {...outlined} />
    <label
      name="value"
      x={50}
      height={34}
      valign="middle"
      fontSize={size.small}
      bold
      color={text.green}
      {...outlined}
    />
  </box>
);

/** The next layer with its boss, and the five heroes who take turns. */
export default (
  <view {...screen}>
    <TabPage>
      <image {...frame('inset')} width={width} height={92} alpha={0.8} />
      <label var="txt_layer" x={24} y={10} height={40} valign="middle" fontSize={size.large} bold color={text.amber} />
      <label var="txt_time" x={24} y={52} height={30} valign="middle" fontSize={size.small} color={text.normal} />
      <box var="box_help" x={608} y={18} width={56} height={56} mouseEnabled>
        <image skin="uiRes/common1/btn_help.png" width={56} height={56} />
      </box>

      <image skin="uiRes/imgs/battle/img_barrier_bg.png" width={width} {...stage} />
      <image {...frame('photo')} width={width} {...stage} />
      <box width={width} {...stage} mouseThrough>
        <ModelView
          name="img_model"
          width={620}
          height={620}
          // The camera for monsters stands 0.1 m right of the pedestal.
          centerX={10}
          bottom={20}
          camera={{ place: [0.1, 1, 7.5], field: 35 }}
          mouseEnabled
        />
        <box var="box_name" width={340} height={60} centerX={0} bottom={14} mouseEnabled>
          <image {...frame('plate')} width={340} height={60} />
          <label
            var="txt_boss"
            x={60}
            width={220}
            height={60}
            {...middle}
            overflow="shrink"
            fontSize={size.normal}
            color={text.bright}
            {...heavy}
          />
          <image skin="uiRes/common1/btn_help.png" x={280} y={12} width={36} height={36} />
        </box>
        <box var="box_bonus" x={14} y={16} width={166} height={156} mouseThrough>
          <image {...frame('inset')} width={166} height={156} alpha={0.6} />
          <label text="本周增益" width={166} height={40} {...middle} fontSize={size.small} bold color={text.amber} />
          <label
            var="txt_noBonus"
            text="突破时获得"
            y={70}
            width={166}
            height={40}
            {...middle}
            fontSize={size.small}
            color={text.dim}
          />
          <list
            var="list_bonus"
            x={14}
            y={42}
            width={150}
            height={108}
            repeatX={1}
            vScrollBarSkin=""
            itemRender={bonus}
          />
        </box>
        <SideButton var="btn_buff" skin="uiRes/barrier/btn_buff.png" label="增益道具" right={10} top={16} />
        <SideButton
          var="btn_shop"
          skin="uiRes/barrier/btn_mystery_merchant.png"
          label="神秘商人"
          right={10}
          top={142}
        />
        <SideButton var="btn_rank" skin="uiRes/barrier/btn_rank.png" label="排行榜" right={10} top={268} />
      </box>

      <image {...frame('inset')} width={width} height={174} bottom={112} alpha={0.8} />
      <list
        var="list_hero"
        width={640}
        height={150}
        centerX={0}
        bottom={120}
        repeatX={5}
        repeatY={1}
        spaceX={20}
        itemRender={heroCell({ isFighter: true })}
      />
      <PrimaryButton var="btn_enter" label="开始突破" width={300} height={88} centerX={0} bottom={10} labelSize={32} />
      <label
        var="txt_clearance"
        text="已突破全部屏障"
        width={500}
        height={88}
        centerX={0}
        bottom={10}
        {...middle}
        fontSize={32}
        color={text.amber}
        {...heavy}
        visible={false}
      />
    </TabPage>
  </view>
);

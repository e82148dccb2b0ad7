/*
 * Draws the exploration home page: a map with the patrol's marker and reward box, the energy and
 * today's progress over it, then the rewards and two buttons. Inside _main_box the path comes
 * first, so the marker and the reward box are drawn above it. The remaining stretch points, 716
 * and 910, lie just above the reward heading and the buttons, so these blocks move down as the
 * page grows.
 */
import { PrimaryButton, SecondaryButton } from '#content/kit/buttons';
import { frame } from '#content/kit/frames';
import { Heading } from '#content/kit/Heading';
import { Photo } from '#content/kit/Photo';
import { screen } from '#content/kit/place';
import { TabPage } from '#content/kit/TabPage';
import { heavy, middle, size, text } from '#content/kit/type';
import { Amount, art, itemRow, strong, words } from './parts';

/**
 * Shared by the photo's height and the layers over it, so that positions on the path match the
 * picture. The overlay keeps this size while the picture grows by 4/6 of the extra height, so it
 * must sink by half of that, 1/3. With 90 extra, the picture gains 60 and the overlay moves 30,
 * leaving 30 above and below.
 */
const map = { width: 680, height: 640 };
/**
 * Plate and text use the same size, which keeps the text centred on its plate. Hiding is_over
 * removes both, but hand_time is a sibling of its plate, so hiding it leaves the plate in view.
 */
const notice = { width: 460, height: 52 };

/** The home page: the patrol map above, the entry to the run below. */
export default (
  <view {...screen}>
    <TabPage stretchAt={[300, 300, 300, 300, 716, 910]}>
      <Photo skin="uiRes/imgs/img_expedition_map.jpg" height={map.height} />
      {/* Stays in the middle of the picture, which grows by 4 of the 6 shares. */}
      <box var="_main_box" {...map} sink={1 / 3} mouseThrough>
        <image var="hand_path" skin="uiRes/imgs/img_expedition_path.png" {...map} />
        <box var="hand_map" {...map} mouseThrough />
        <box var="hand_bg" x={304} y={434} width={72} height={100}>
          <image skin="uiRes/headicon/ty_quality_blue.png" width={72} height={72} />
          <image var="hand_head" x={6} y={6} width={60} height={60} />
          <label text="巡逻中" y={72} width={72} align="center" fontSize={size.small} color={text.bright} {...heavy} />
        </box>
        <box var="award_box" x={536} y={478} width={130} height={180}>
          <image skin="uiRes/common1/cel_01.png" sizeGrid="16,16,16,16,0" x={13} y={3} width={104} height={104} />
          <image var="box_icon" x={19} y={9} width={92} height={92} />
          <label
            text="巡逻收益"
            y={112}
            width={130}
            align="center"
            fontSize={size.normal}
            color={text.amber}
            {...heavy}
          />
        </box>
      </box>
      <Amount name="e_value" icon={art('icon_energy')} x={14} y={14} />
      <box x={200} y={14} width={230} height={48}>
        <image {...frame('amount')} y={4} width={230} height={40} />
        <label text="今日通过" x={22} height={48} valign="middle" {...words} />
        <label var="r_value" x={130} width={80} height={48} {...middle} {...strong} color={text.amber} />
      </box>
      <SecondaryButton var="helpBtn" label="规则" right={14} y={12} width={120} height={54} />
      <box var="is_over" {...notice} centerX={0} y={90}>
        <image {...frame('plate')} {...notice} />
        <label text="通关今日探索后即可巡逻" {...notice} {...middle} {...strong} />
      </box>
      <image {...frame('plate')} {...notice} centerX={0} y={652} />
      <label var="hand_time" {...notice} centerX={0} y={652} {...middle} {...strong} />
      <Heading text="探索奖励" y={722} width={680} />
      <list var="list" y={782} {...itemRow} />
      <SecondaryButton var="btn_hand" label="巡逻" x={50} y={928} width={260} height={84} />
      <PrimaryButton var="btn_challenge" label="开始探索" x={370} y={928} width={260} height={84} />
    </TabPage>
  </view>
);

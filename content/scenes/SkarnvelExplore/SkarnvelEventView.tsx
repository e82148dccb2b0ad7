/*
 * Draws an event with a portrait and its text above, and one of three sections below. The sections
 * for battle, award and choice lie on the same spot and none starts hidden, so code has to show
 * the one that fits. The choice section has no children here.
 */
import { PrimaryButton } from '#content/kit/buttons';
import { CellName } from '#content/kit/CellName';
import { frame } from '#content/kit/frames';
import { Heading } from '#content/kit/Heading';
import { PopUp } from '#content/kit/PopUp';
import { screen } from '#content/kit/place';
import { size, speech } from '#content/kit/type';
import { itemRow } from './parts';

/**
 * Fits between the frame above, which ends at 308, and the confirm button at 532: the section
 * spans 322 to 522.
 */
const section = { y: 322, width: 612, height: 200 };

/**
 * Replaces the item cell in battle_list. The height and itemRender there must follow the itemRow
 * spread, since later props win.
 */
const enemy = (
  <box width={110} height={140}>
    <image skin="uiRes/headicon/ty_quality_red.png" x={3} width={104} height={104} />
    <image name="head" x={12} y={9} width={86} height={86} />
    <CellName x={-5} y={108} width={120} />
  </box>
);

/** An event: a speaker's text, with the upcoming enemies or rewards below. */
export default (
  <view {...screen}>
    <PopUp title="" titleVar="title" height={710}>
      <image {...frame('inset')} y={4} width={612} height={304} />
      <image var="hero_pics" x={8} y={10} width={252} height={293} />
      <label
        var="event_dialog"
        x={276}
        y={24}
        width={316}
        height={264}
        valign="middle"
        {...speech}
        fontSize={size.normal}
      />
      <box var="event_battle" {...section}>
        <Heading text="对手" y={0} width={612} />
        <list var="battle_list" y={54} {...itemRow} height={140} itemRender={enemy} />
      </box>
      <box var="event_award" {...section}>
        <Heading text="奖励" y={0} width={612} />
        <list var="award_list" y={62} {...itemRow} />
      </box>
      <box var="event_choose" {...section} />
      <PrimaryButton var="event_confirm" label="确定" centerX={0} y={532} width={240} height={80} />
    </PopUp>
  </view>
);

/*
 * Places the minimap, idle income, loot chest and next stage button over the field. Except for the
 * income, they start hidden, and code shows them when they apply. The income's starting place
 * overlaps the minimap's corner, so code has to move it down before both can be read. The chest's
 * countdown is hidden separately inside the chest, so showing the chest alone does not show it.
 */
import { frame } from '#content/kit/frames';
import { heavy, middle, size, text } from '#content/kit/type';
import { art } from './buttons';

/**
 * Shared by two boxes that must cover each other exactly, so a move or resize belongs here and not
 * on one of them. Both start hidden.
 */
const mapPlace = { right: 4, top: 58, width: 200, height: 122, visible: false };

/**
 * The framed mapBox takes the presses. The map box lies over it as a layer for code to fill, and
 * mouseThrough lets presses on its empty area reach the box below. The inner miniMap leaves a
 * border of 6 at the left, top and right: 6 + 188 + 6 = 200.
 */
export const smallMap = (
  <>
    <box var="mapBox" {...mapPlace} mouseEnabled>
      <image {...frame('tip')} width={200} height={122} />
      <box name="miniMap" x={6} y={6} width={188} height={108} mouseThrough />
    </box>
    <box var="map" {...mapPlace} mouseThrough />
  </>
);

/** The field's buttons: the loot chest, below the idle income and clear of the fighters, and the next stage. */
export const challenges = (
  <>
    <image
      var="hand_award"
      skin="uiRes/battle/img_box_01.png"
      right={24}
      top={296}
      width={112}
      height={112}
      mouseEnabled
      visible={false}
    >
      <label
        name="hand_cd"
        y={84}
        width={112}
        height={28}
        {...middle}
        fontSize={size.small}
        {...heavy}
        visible={false}
      />
    </image>
    <box var="goChallenge_box" right={4} bottom={290} width={168} height={92} mouseThrough visible={false}>
      <box var="effect_next" width={168} height={92} mouseThrough />
      <box var="goChallenge" width={168} height={92} mouseEnabled>
        <image skin={art('btn_challenge')} />
        <label
          name="name"
          text="攻占领地"
          width={168}
          height={88}
          {...middle}
          fontSize={size.large}
          bold
          italic
          stroke={4}
          strokeColor="#5c0f08"
        />
      </box>
    </box>
  </>
);

/** Idle income, below the currencies or the minimap. */
export const earnings = (
  <box var="exp_tips" right={0} top={56} width={250} height={58} mouseEnabled>
    <image {...frame('tip')} y={4} width={262} height={58} />
    <vbox name="lines" x={14} width={228} centerY={4} mouseThrough>
      <label
        name="hangup_name"
        width={228}
        height={24}
        align="right"
        valign="middle"
        fontSize={size.small}
        color={text.amber}
        {...heavy}
        overflow="shrink"
      />
      <box width={228} height={20} mouseThrough>
        <label
          name="expTitleL"
          text="挂机"
          y={-2}
          width={44}
          height={24}
          valign="middle"
          fontSize={size.small}
          color={text.normal}
          {...heavy}
        />
        <label
          name="exp_speed"
          x={44}
          y={-2}
          width={184}
          height={24}
          align="right"
          valign="middle"
          fontSize={size.small}
          color={text.bright}
          {...heavy}
          overflow="shrink"
        />
      </box>
    </vbox>
  </box>
);

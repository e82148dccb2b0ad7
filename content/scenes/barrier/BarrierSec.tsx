/*
 * Shows the chosen team in one row and, beneath it, a lane of candidates for each slot. The lanes
 * are generated from places, and the index gives both the lane's y and its list's var, from list_0
 * to list_4.
 */
import { PrimaryButton } from '#content/kit/buttons';
import { frame } from '#content/kit/frames';
import { Heading } from '#content/kit/Heading';
import { PopUp } from '#content/kit/PopUp';
import { screen } from '#content/kit/place';
import { middle, size, text } from '#content/kit/type';
import { heroCell } from './parts';

/**
 * The order is the slot order, and code finds a lane by its zero-based number. The last lane
 * starts at 232 + 4 * 128 = 744 and ends at 866, just above the note at 882, so a sixth name would
 * need the note, button and pop-up moved.
 */
const places = ['一号位', '二号位', '三号位', '四号位', '五号位'];

/** Assigns a hero to each team slot. */
export default (
  <view {...screen}>
    <PopUp title="选择出战英雄" height={1090}>
      <Heading text="出战英雄" y={0} width={612} />
      <list
        var="list_fighter"
        y={52}
        width={612}
        height={112}
        repeatX={5}
        repeatY={1}
        spaceX={13}
        itemRender={heroCell()}
      />
      <Heading text="候选英雄" y={182} width={612} />
      {places.map((name, place) => (
        <box y={232 + place * 128} width={612} height={122} mouseThrough>
          <image {...frame('inset')} width={612} height={122} alpha={0.6} />
          <label text={name} width={104} height={122} {...middle} fontSize={size.normal} bold color={text.amber} />
          <list
            var={`list_${place}`}
            x={108}
            y={5}
            width={496}
            height={112}
            repeatY={1}
            spaceX={14}
            hScrollBarSkin=""
            itemRender={heroCell()}
          />
        </box>
      ))}
      <label
        text="本周内不能更换，生命会一直保留"
        y={882}
        width={612}
        height={32}
        {...middle}
        fontSize={size.small}
        color={text.dim}
      />
      <PrimaryButton var="btn_ok" label="确认出战" y={920} width={270} height={76} centerX={0} />
    </PopUp>
  </view>
);

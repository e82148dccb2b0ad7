import { EmptyNote } from '#content/kit/EmptyNote';
import { frame } from '#content/kit/frames';
import { PopUp } from '#content/kit/PopUp';
import { screen } from '#content/kit/place';
import { choiceSize } from './parts';

/** Lists the options for a talent: stones, conditions or effects. */
export default (
  <scene {...screen}>
    <PopUp title="点击选择装备" titleVar="title" height={780}>
      <image {...frame('inset')} width={612} height={680} alpha={0.6} />
      <EmptyNote
        var="txt_none"
        sign="talents"
        text="没有合适的天赋石，可在天赋商店兑换天赋石匣"
        width={612}
        height={680}
      />
      <list var="list" x={6} y={8} width={choiceSize.width} height={664} repeatX={1} spaceY={6} vScrollBarSkin="" />
    </PopUp>
  </scene>
);

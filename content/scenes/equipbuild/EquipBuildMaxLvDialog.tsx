/*
 * Shows a part that cannot be raised further: the part itself, a notice that the limit is reached,
 * and the suit's name and bonuses. It has no cost list or upgrade button.
 */
import { PopUp } from '#content/kit/PopUp';
import { screen } from '#content/kit/place';
import { size, text } from '#content/kit/type';
import { BonusPanel, PartBox } from './parts';

/**
 * Centres the texts and leaves 16 points at both sides of the 480-wide bonus panel.
 */
const width = 512;

/** A part at its highest tier. */
export default (
  <view {...screen}>
    <PopUp title="升 阶" width={560} height={760}>
      <label text="当前装备" width={width} align="center" fontSize={size.normal} color={text.amber} />
      <PartBox name="cur_part" centerX={0} y={40} />
      <label text="升阶达到上限" y={230} width={width} align="center" fontSize={size.normal} color={text.green} />
      <label var="txt_suitname" y={272} width={width} align="center" fontSize={size.large} bold color={text.bright} />
      <BonusPanel name="vbox" x={16} y={320} height={340} />
    </PopUp>
  </view>
);

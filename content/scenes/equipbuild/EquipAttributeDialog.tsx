/*
 * Lays out the suit bonus dialog as two rows of choices above their result. A group button and a
 * tier button together pick a suit, whose name, parts and bonuses fill `box_suit`.
 */
import { ColoredButton, SecondaryButton } from '#content/kit/buttons';
import { PopUp } from '#content/kit/PopUp';
import { screen } from '#content/kit/place';
import { size, text } from '#content/kit/type';
import { BonusPanel, members } from './parts';

/**
 * Both button rows end exactly at this width: the groups at 416 + 196 and the tiers at 7 * 77 +
 * 73.
 */
const width = 612;
/**
 * The space before `_blue` belongs to the path, as it does in `EquipBuildMainView`.
 */
const unselected = 'uiRes/common2/ty_btn _blue_mid.png';
/**
 * The index becomes both the variable, `btn_part0` to `btn_part7`, and the position in steps of
 * 77.
 */
const grades = [0, 1, 2, 3, 4, 5, 6, 7];

/**
 * Each group starts with the unselected skin, so no choice is marked until a skin is changed.
 */
const group = (name: string, label: string, x: number) => (
  <ColoredButton var={name} label={label} skin={unselected} x={x} width={196} height={68} labelSize={size.normal} />
);

/** A hero's suit bonuses by group and tier. */
export default (
  <view {...screen}>
    <PopUp title="套装属性" height={900}>
      {group('btn_defen', '防具套装', 0)}
      {group('btn_adorn', '首饰套装', 208)}
      {group('btn_weapon', '武器套装', 416)}
      <box var="box_btn" y={82} width={width} height={56}>
        {grades.map((index) => (
          <SecondaryButton var={`btn_part${index}`} x={index * 77} width={73} height={54} labelSize={size.small} />
        ))}
      </box>
      <box var="box_suit" top={156} bottom={12} width={width} mouseThrough>
        <label var="txt_suitname" width={width} align="center" fontSize={size.large} bold color={text.amber} />
        <list
          var="list_armer"
          centerX={0}
          y={48}
          width={596}
          height={70}
          repeatX={3}
          spaceX={4}
          spaceY={4}
          itemRender={members(196)}
        />
        <BonusPanel name="vbox_attr" centerX={0} top={134} bottom={0} />
      </box>
    </PopUp>
  </view>
);

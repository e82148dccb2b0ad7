/*
 * Lays out a pop-up in which the player picks a hero from the bottom row and then a position above
 * it. The panel height, 880, drives the rest: the hint, the hero row, the button and the window
 * are placed by adding to it, so a new height moves them together. `box_pos` has no children here;
 * five rows the size of `TacticsPosCell` would take 5 × 170 + 4 × 6 = 874 and fit.
 */
import { PrimaryButton } from '#content/kit/buttons';
import { frame } from '#content/kit/frames';
import { PopUp } from '#content/kit/PopUp';
import { screen } from '#content/kit/place';
import { size, text } from '#content/kit/type';

/**
 * Six of these across fill the list exactly: 6 × 92 + 5 × 8 = 592. `selectFrame` comes last so
 * that it draws over the portrait, and it starts hidden, while `lock` starts visible.
 */
const hero = (
  <box width={92} height={92}>
    <image skin="uiRes/common1/cel_01.png" sizeGrid="16,16,16,16,0" width={92} height={92} />
    <image name="skin" x={5} y={5} width={82} height={82} />
    <image name="lock" skin="uiRes/common2/ty_icon_lock.png" x={26} y={24} width={40} height={40} />
    <image name="selectFrame" skin="uiRes/headicon/light.png" width={92} height={92} visible={false} />
  </box>
);

/** All five positions. */
const positions = 880;

/** Moves a hero to another position of a tactic. */
export default (
  <view {...screen}>
    <PopUp name="main_box" title="调整位置" height={positions + 336}>
      <image {...frame('inset')} width={612} height={positions + 16} alpha={0.6} />
      <panel var="panel_pos" x={8} y={8} width={596} height={positions} vScrollBarSkin="" mouseEnabled>
        <vbox var="box_pos" width={596} height={positions} space={6} mouseThrough />
      </panel>
      <label
        text="选择英雄，再选择上方的位置"
        y={positions + 24}
        height={30}
        valign="middle"
        fontSize={size.small}
        color={text.dim}
      />
      <image var="img_bg2" {...frame('row')} y={positions + 56} width={612} height={108} />
      <list
        var="list_hero"
        x={10}
        y={positions + 64}
        width={592}
        height={92}
        repeatX={6}
        repeatY={1}
        spaceX={8}
        selectEnable
        itemRender={hero}
      />
      <PrimaryButton var="btn_ok" label="更换" centerX={0} y={positions + 172} width={240} height={70} />
    </PopUp>
  </view>
);

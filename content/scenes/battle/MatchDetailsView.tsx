/*
 * Lays out fixed nodes and leaves their content to code, which reaches them by their `var` names.
 * Both lists take their cells from ./parts: the enemies a FighterCell, the rewards the same
 * rewardCell that the result view uses. The fight button, label_level and btn_level share the
 * space at the bottom. Both labels start hidden, because the button covers y 590 to 678 and
 * label_level 596 to 640, so showing them together makes them overlap.
 */
import { PrimaryButton } from '#content/kit/buttons';
import { frame } from '#content/kit/frames';
import { Heading } from '#content/kit/Heading';
import { Mask } from '#content/kit/Mask';
import { pivoted, screen } from '#content/kit/place';
import { middle, size, text } from '#content/kit/type';
import { Window } from '#content/kit/Window';
import { FighterCell, rewardCell } from './parts';

/**
 * Common place of the two labels that can stand where the fight button is. label_level sets its
 * own y after the spread, and the later attribute wins, so it runs from 596 to 640 while btn_level
 * keeps 650. With y written before the spread, both would land on the same line.
 */
const bottom = { y: 650, height: 44, ...middle } as const;

/** The next stage's enemies and rewards. */
export default (
  <scene {...screen}>
    <Mask name="UImask" />
    <box name="main_box" {...screen} mouseThrough>
      <box name="common_pop" var="common_pop" width={660} height={860} x={375} y={667} {...pivoted} mouseThrough>
        <Window title="关卡" titleVar="title" closeVar="btn_close" height={850}>
          <image {...frame('inset')} y={18} width={612} height={96} alpha={0.6} />
          <label
            var="dec"
            x={20}
            y={18}
            width={572}
            height={96}
            valign="middle"
            wordWrap
            leading={8}
            fontSize={size.normal}
            color={text.normal}
          />
          <Heading text="敌人情报" y={134} width={612} />
          <box name="enemy_box" y={192} width={612} height={170}>
            <list
              var="list_enemy"
              width={612}
              height={164}
              centerX={0}
              spaceX={16}
              hScrollBarSkin=""
              itemRender={<FighterCell />}
            />
          </box>
          <Heading text="首通奖励" y={382} width={612} more="more_awards" />
          <list
            var="list_award"
            y={442}
            width={550}
            height={102}
            centerX={0}
            spaceX={10}
            hScrollBarSkin=""
            itemRender={rewardCell}
          />
          <PrimaryButton var="btn_fight" label="进入战斗" y={590} width={300} height={88} centerX={0} />
          <label
            var="label_level"
            {...bottom}
            y={596}
            width={612}
            fontSize={size.large}
            bold
            color={text.red}
            visible={false}
          />
          <label
            var="btn_level"
            text="前往升级"
            {...bottom}
            width={200}
            centerX={0}
            fontSize={size.large}
            underline
            color={text.amber}
            mouseEnabled
            visible={false}
          />
        </Window>
      </box>
    </box>
  </scene>
);

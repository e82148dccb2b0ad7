/*
 * Places the camp's tip bar, facts panel and buttons around the screen. The three side buttons
 * step left from the right edge by 112 units, at 8, 120 and 232. The quiz dot sits in a box of its
 * own, so it has to be moved together with the quiz button.
 */
import { Dot } from '#content/kit/Dot';
import { frame } from '#content/kit/frames';
import { everywhere, screen } from '#content/kit/place';
import { heavy, middle, size, text } from '#content/kit/type';
import { SideButton } from '../BossCopy/hudParts';

/**
 * Each pair is a fixed caption and the var of its value. Lines start at 44 + index * 40, so the
 * fourth runs from 164 to 204 in a panel of 212; a fifth needs a taller panel.
 */
const facts = [
  ['今日经验', 'exp_num'],
  ['经验加成', 'exp_time'],
  ['营地人数', 'hand_num'],
  ['盛宴美食', 'have_eat'],
] as const;

/**
 * The panel's title spreads this before its own fontSize, so that its size wins.
 */
const line = { height: 40, valign: 'middle', fontSize: size.small, ...heavy } as const;

/**
 * The camp overlay: feast rewards, quiz, cheer and exit button. The main screen's lists take the taps along both sides.
 */
export default (
  <view {...screen} mouseThrough>
    <box var="top_tip" centerX={0} top={310} width={400} height={52}>
      <image {...frame('tip')} {...everywhere} alpha={0.9} />
      <label var="top_text" {...everywhere} {...middle} fontSize={size.normal} {...heavy} />
    </box>
    <box var="camp_info" x={8} bottom={262} width={236} height={212} mouseThrough>
      <image {...frame('tip')} {...everywhere} alpha={0.85} />
      <label text="篝火盛宴" x={14} y={4} {...line} fontSize={size.normal} color={text.amber} />
      {facts.map(([caption, name], index) => (
        <>
          <label text={caption} x={14} y={44 + index * 40} {...line} color={text.normal} />
          <label var={name} x={108} y={44 + index * 40} width={114} align="right" {...line} color={text.green} />
        </>
      ))}
    </box>
    <SideButton var="btn_cheer" skin="uiRes/guildCamp/icon_cheer.png" label="助 力" right={232} bottom={262} />
    <SideButton var="btn_question" skin="uiRes/guildCamp/icon_question.png" label="答 题" right={120} bottom={262} />
    <box right={116} bottom={352} width={30} height={30}>
      <Dot var="ques_dot" x={0} />
    </box>
    <SideButton var="btn_exit" skin="uiRes/common1/btn_back.png" label="离 开" right={8} bottom={262} />
  </view>
);

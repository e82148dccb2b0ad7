/*
 * Shows the remaining challenges at the top and the bosses by level group below. `ComboList`
 * repeats `group` for the rows, while `combox` holds the bosses of the open group, drawn with
 * `bossCell`. `box_recovery` and `txt_full` occupy the same line, so they are alternatives and
 * should not be visible together. The plus icon sits inside a larger box, which gives it a press
 * area of 72 rather than 40.
 */
import { ComboList } from '#content/kit/ComboList';
import { frame } from '#content/kit/frames';
import { screen } from '#content/kit/place';
import { TabPage } from '#content/kit/TabPage';
import { size, text } from '#content/kit/type';
import { bossCell, group } from './parts';

/**
 * The labels spread this first and then add their own x and colour.
 */
const line = { y: 8, height: 40, valign: 'middle', fontSize: size.normal } as const;
/**
 * Has no y because it serves two cases: `txt_full` sets 46 itself, while the labels in
 * `box_recovery` start at the top of a box that is already at 46.
 */
const note = { height: 32, valign: 'middle', fontSize: size.small } as const;

/** The neutral bosses by level groups. The open group shows its bosses below its row. */
export default (
  <view {...screen}>
    <TabPage>
      <image {...frame('inset')} width={680} height={88} alpha={0.7} />
      <label text="挑战次数：" x={24} {...line} color={text.normal} />
      <label var="txt_challenge_num" x={144} {...line} bold color={text.bright} />
      <box var="box_recovery" x={24} y={46} width={240} height={32}>
        <label var="txt_time" {...note} color={text.green} />
        <label text="后恢复一次" x={92} {...note} color={text.dim} />
      </box>
      <label var="txt_full" text="伤害越高，奖励越好" x={24} y={46} {...note} color={text.dim} />
      <box var="btn_add" x={240} y={8} width={72} height={72} mouseEnabled>
        <image skin="uiRes/common1/btn_plus.png" x={16} y={16} width={40} height={40} />
      </box>
      <button
        var="btn_vip"
        skin="uiRes/main-view/icon_sys_guibin.png"
        stateNum={1}
        x={520}
        y={4}
        width={80}
        height={80}
      />
      <button var="tip_info" skin="uiRes/common1/btn_help.png" x={612} y={20} />
      <ComboList name="list_boss" row={group} top={100} />
      <box var="combox" width={660} height={364}>
        <list var="list_defails" width={660} height={364} repeatX={1} itemRender={bossCell} />
      </box>
    </TabPage>
  </view>
);

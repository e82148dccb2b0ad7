/*
 * Lays out a test page of input widgets in four headed sections, placed by fixed coordinates on a
 * 680 px wide page. Widgets with a var or name are the handles for code, while the captions are
 * plain labels. The last section nests a box run by BBCodeComp inside a frame with a 20 px margin,
 * and the html node inside it has the same 640 px width that the script receives.
 */
import { PrimaryButton, SecondaryButton } from '#content/kit/buttons';
import { DropDown } from '#content/kit/DropDown';
import { frame } from '#content/kit/frames';
import { Heading } from '#content/kit/Heading';
import { Keypad } from '#content/kit/Keypad';
import { screen } from '#content/kit/place';
import { TabPage } from '#content/kit/TabPage';
import { CheckMark, Switch } from '#content/kit/toggles';
import { size, text } from '#content/kit/type';

/**
 * Rows are fitted to this width by hand: two 310 px switches and a 60 px gap make 680, and the
 * last drop-down ends at 510 + 170.
 */
const width = 680;
/**
 * Spread into the plus button only, so the popup button beside it has no long-press script.
 */
const longPress = { scripts: [{ runtime: 'Bus/Common/ButtonLongPress' }] };
/**
 * A caption and its widget share the same y, and the text is centred in 60 px of height. The const
 * assertion keeps valign a literal type instead of a plain string.
 */
const caption = { height: 60, valign: 'middle', fontSize: size.normal, color: text.normal } as const;

/** The widgets that take a choice or a number. */
export default (
  <view {...screen}>
    <TabPage>
      <Heading text="选择" y={0} width={width} />
      <label text="队伍目标" y={60} {...caption} />
      <DropDown name="combo" x={120} y={60} width={240} />
      <label text="推荐等级" x={390} y={60} {...caption} />
      <DropDown name="levels" x={510} y={60} width={170} rows={3} />

      <Heading text="开关" y={156} width={width} />
      <Switch name="music" label="背景音乐" y={214} width={310} on />
      <Switch name="effect" label="游戏音效" x={370} y={214} width={310} />
      <CheckMark name="auto" label="自动战斗" y={288} on />
      <CheckMark name="skip" label="跳过动画" x={230} y={288} />
      <CheckMark name="quiet" label="免打扰" x={460} y={288} />

      <Heading text="数量" y={372} width={width} />
      <label text="购买数量" y={430} {...caption} />
      <Keypad name="amount" x={120} y={430} maxNum={200} />
      <PrimaryButton var="plus" label="长按 +1" x={320} y={424} width={170} {...longPress} />
      <SecondaryButton var="popup" label="弹窗" x={510} y={424} width={170} />

      <Heading text="富文本" y={530} width={width} />
      <image {...frame('inset')} y={586} width={width} height={250} />
      <box name="rich" x={20} y={606} width={640} height={210}>
        <box
          var="bbcode"
          width={640}
          height={210}
          scripts={[{ runtime: 'Bus/Common/BBCodeComp', props: { width: 640, leading: 12, fontSize: size.normal } }]}
        >
          <html name="html" width={640} height={210} />
        </box>
      </box>
    </TabPage>
  </view>
);

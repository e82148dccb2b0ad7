/*
 * Builds the settings page from four framed sections, whose contents come from small helpers for a
 * fact, a volume slider and a switch. A helper's y counts from the top of its section, while
 * stretchAt counts from the top of the page. The switch for all sounds, at 62 in the section at
 * 236, is thus at 298, and the stretch point 294 lies just above it. Moving a section or a row
 * therefore means moving its stretch points too.
 */
import type { Children } from '#content/jsx/jsx-runtime';
import { SecondaryButton } from '#content/kit/buttons';
import { frame } from '#content/kit/frames';
import { Heading } from '#content/kit/Heading';
import { everywhere, screen } from '#content/kit/place';
import { TabPage } from '#content/kit/TabPage';
import { CheckMark } from '#content/kit/toggles';
import { middle, size, text } from '#content/kit/type';

const width = 680;
/**
 * Section width less a margin of 24 on both sides: 680 - 48.
 */
const inner = 632;
/**
 * Shared by captions and values, so that texts at the same y line up.
 */
const line = { height: 48, valign: 'middle', fontSize: size.normal } as const;

/**
 * The frame comes first so that it lies behind the heading and the children. Children start at
 * about 60 to clear the heading.
 */
const Section = ({ title, y, height, children }: { title: string; y: number; height: number; children: Children }) => (
  <box y={y} width={width} height={height} mouseThrough>
    <image {...frame('inset')} {...everywhere} alpha={0.6} />
    <Heading text={title} x={24} y={12} width={inner} />
    {children}
  </box>
);

/**
 * The value ends at 150 + 290 = 440, short of the account button at 456; a longer name shrinks
 * instead of running under it.
 */
const fact = (name: string, label: string, y: number) => (
  <>
    <label text={label} x={24} y={y} {...line} color={text.dim} />
    <label var={name} x={150} y={y} width={290} {...line} bold color={text.bright} overflow="shrink" />
  </>
);

/**
 * The slider is half as high as the 48 line, so y + 12 centres it beside the caption: at y 118 it
 * spans 130 to 154.
 */
const volume = (name: string, label: string, y: number) => (
  <>
    <label text={label} x={24} y={y} {...line} color={text.normal} />
    <hslider
      var={name}
      skin="uiRes/common1/bar_back.png"
      fillSkin="uiRes/common1/bar_amber.png"
      knobSkin="uiRes/common1/knob.png"
      sizeGrid="4,16,4,16,0"
      x={170}
      y={y + 12}
      width={470}
      height={24}
      step={1}
    />
  </>
);

/** A caption with an on/off switch. */
const Toggle = ({ name, label, x = 24, y }: { name: string; label: string; x?: number; y: number }) => {
  // References by name to the four nodes below, handed to the script. Each string must match a
  // node's name after the @, so a suffix has to be changed in both places. The switch's own name
  // as prefix keeps the nodes of the six switches apart.
  const nodes = {
    checkOn: `@${name}On`,
    checkOnLabel: `@${name}Yes`,
    checkOff: `@${name}Off`,
    checkOffLabel: `@${name}No`,
  };
  // Set at x 96, the word ends at 140, the right edge of the switch.
  const word = { width: 44, height: 48, ...middle, fontSize: size.small } as const;
  // The on and off pictures share one place, as do the two words, and none is hidden here, so the
  // markup itself sets no state. In the right-hand column, x 366 plus the width of 300 ends at
  // 666, inside the 680 section.
  return (
    <box x={x} y={y} width={300} height={48} mouseThrough>
      <label text={label} {...line} color={text.normal} />
      <box
        var={name}
        x={150}
        width={140}
        height={48}
        scripts={[{ runtime: 'Bus/Common/TriggleBoxComp', props: nodes }]}
      >
        <image name={`${name}Off`} skin="uiRes/common1/switch.png" />
        <image name={`${name}On`} skin="uiRes/common1/switch_on.png" />
        <label name={`${name}No`} text="关" x={96} {...word} color={text.dim} />
        <label name={`${name}Yes`} text="开" x={96} {...word} color={text.amber} />
      </box>
    </box>
  );
};

/** Settings for this device. */
export default (
  <view {...screen}>
    <TabPage stretchAt={[58, 108, 156, 212, 294, 352, 404, 458, 514, 596, 652, 708, 790, 848, 902, 956]}>
      <Section title="角色信息" y={0} height={220}>
        {fact('lab_server', '服务器名：', 60)}
        {fact('lab_player', '角色名：', 108)}
        {fact('lab_id', '账号ID：', 156)}
        <SecondaryButton var="btn_check" label="切换账号" x={456} y={100} width={200} height={68} />
      </Section>
      <Section title="声音设置" y={236} height={286}>
        <Toggle name="audioSettingBox" label="一键开关" y={62} />
        {volume('hslider_bg', '背景音乐', 118)}
        {volume('hslider_effect', '音效', 170)}
        <CheckMark name="check_audio_1" label="只开启关键音效" x={24} y={224} width={300} />
      </Section>
      <Section title="画面设置" y={538} height={178}>
        <Toggle name="effect_triggle_1" label="开启高帧率" y={62} />
        <Toggle name="effect_triggle_2" label="开启阴影" x={366} y={62} />
        <Toggle name="effect_triggle_3" label="垂直同步" y={116} />
        <Toggle name="effect_triggle_4" label="全屏适配" x={366} y={116} />
      </Section>
      <Section title="屏蔽设置" y={732} height={232}>
        <Toggle name="hideSettingBox" label="一键屏蔽" y={62} />
        <CheckMark name="check_hide_1" label="屏蔽玩家模型" x={24} y={118} width={300} />
        <CheckMark name="check_hide_2" label="屏蔽足迹" x={366} y={118} width={260} />
        <CheckMark name="check_hide_3" label="屏蔽技能特效" x={24} y={172} width={300} />
        <CheckMark name="check_hide_4" label="屏蔽主城其他玩家" x={366} y={172} width={290} />
      </Section>
    </TabPage>
  </view>
);

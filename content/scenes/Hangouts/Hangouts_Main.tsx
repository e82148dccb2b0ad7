/*
 * Presents the next lair stage: the boss model with its facts on top, then the strip of stages,
 * the rewards, and the sweep and challenge buttons. The variation window and its mask stand after
 * the page so that they cover it; both start hidden and have to be shown and hidden together. In
 * the reward box, unlock_icon is a sibling of passUnlock although it lies in that box's frame (440
 * + 134 + 8 = 582), so hiding passUnlock leaves the icon visible.
 */
import { captions, PrimaryButton, SecondaryButton } from '#content/kit/buttons';
import { frame } from '#content/kit/frames';
import { ItemCell } from '#content/kit/ItemCell';
import { Mask } from '#content/kit/Mask';
import { ModelView } from '#content/kit/ModelView';
import { everywhere, screen } from '#content/kit/place';
import { TabPage } from '#content/kit/TabPage';
import { Title } from '#content/kit/Title';
import { heavy, middle, size, text } from '#content/kit/type';

/**
 * Shared by the scene picture, the two boxes below it and the side buttons, which are placed from
 * its right edge.
 */
const width = 680;
/**
 * Base for section headings. A colour written after the spread replaces the amber, as the red and
 * green headings of the variation window do. It sets no width or place, so those come from the
 * label that uses it.
 */
const heading = { height: 36, valign: 'middle', fontSize: size.normal, bold: true, color: text.amber } as const;

/**
 * Cell of list_monsterState, for one stage in the strip. The yes mark follows the icon so that it
 * is drawn over the icon's lower right part. Ten cells of 64 fill the list's width of 640 without
 * a gap, so a wider cell would push the last ones out of view.
 */
const marker = (
  <box width={64} height={92}>
    <image name="front" skin="uiRes/expDungeon/ss_front.png" x={20} />
    <image name="icon" skin="uiRes/expDungeon/ss_icon_killing.png" x={4} y={18} width={56} height={56} />
    <image name="yes" skin="uiRes/expDungeon/ss_yes.png" x={34} y={48} />
    <label name="number" y={72} width={64} height={22} {...middle} fontSize={size.small} color={text.normal} />
  </box>
);

/**
 * Cell of list_gene, holding just an icon to be set by name. Six cells with gaps of 8 take 6 * 56
 * + 5 * 8 = 376, exactly the width of that list.
 */
const skill = (
  <box width={56} height={56}>
    <image name="icon" width={56} height={56} />
  </box>
);

/**
 * Here caption is the text itself, while name becomes the variable of the value. The value starts
 * at 68 and has no width, so nothing shrinks or cuts a long one at the edge of the 150 wide box.
 * Lines are 30 high and placed at 10, 40 and 70, so they follow each other without a gap.
 */
const Fact = ({ caption, name, y }: { caption: string; name: string; y: number }) => (
  <>
    <label text={caption} x={16} y={y} height={30} valign="middle" fontSize={size.small} color={text.dim} />
    <label var={name} x={68} y={y} height={30} valign="middle" fontSize={size.small} bold color={text.bright} />
  </>
);

/**
 * Settings for an icon button in the column at the right edge of the boss picture.
 */
interface SideButtonProps {
  /**
   * Variable of the clickable box; hiding it hides the picture and caption as well.
   */
  name: string;
  /**
   * Variable of the caption label, not its text: the button shows no words until the controller
   * sets them.
   */
  caption: string;
  /**
   * Middle part of the file name: 'chengjiu' gives uiRes/main-view/icon_sys_chengjiu.png.
   */
  picture: string;
  /**
   * Top edge within the page. Buttons are 96 high, so the places 10 and 112 leave a gap of 6.
   */
  y: number;
  /**
   * Shown when omitted. A hidden button still exists, so its variables stay valid for the
   * controller.
   */
  visible?: boolean;
}

/**
 * The box starts at 680 - 96 = 584 and is 88 wide, which leaves 8 to the page's edge. The caption
 * begins at 66 while the picture reaches down to 76, so the label has to come after the image to
 * stay readable over its lower edge. The box takes the clicks for both.
 */
const SideButton = ({ name, caption, picture, y, visible = true }: SideButtonProps) => (
  <box var={name} x={width - 96} y={y} width={88} height={96} visible={visible} mouseEnabled>
    <image skin={`uiRes/main-view/icon_sys_${picture}.png`} x={6} width={76} height={76} />
    <label
      var={caption}
      y={66}
      width={88}
      height={28}
      {...middle}
      fontSize={size.small}
      color={text.bright}
      {...heavy}
    />
  </box>
);

/** The next stage of the lair: its boss, its place in the area and its rewards. */
export default (
  <view {...screen}>
    <TabPage stretchAt={[250, 250, 604, 724, 910]}>
      <image skin="uiRes/imgs/battle/img_nest_bg.png" width={width} height={600} grow={0.4} />
      <image {...frame('photo')} width={width} height={600} grow={0.4} />
      <box var="spin" x={340} y={486} scaleX={1.8} scaleY={0.4} />
      <ModelView
        name="model"
        // The camera for monsters stands 0.1 m right of the pedestal.
        x={67}
        y={30}
        width={560}
        height={560}
        turns
        camera={{ place: [0.1, 1, 7.5], field: 35 }}
      />
      <box var="huapin" x={340} y={300} scaleX={1.6} scaleY={1.7} alpha={0.6} />
      <image {...frame('plate')} x={170} y={10} width={340} height={52} />
      <label
        var="_passType"
        x={170}
        y={10}
        width={184}
        height={52}
        align="right"
        valign="middle"
        fontSize={size.large}
        color={text.amber}
        {...heavy}
      />
      <label
        var="_passnum"
        x={366}
        y={10}
        height={52}
        valign="middle"
        fontSize={size.large}
        color={text.bright}
        {...heavy}
      />
      <box x={10} y={76} width={150} height={110}>
        <image {...frame('tip')} {...everywhere} alpha={0.8} />
        <Fact caption="等级" name="monsterLv" y={10} />
        <Fact caption="特性" name="monsterSkill" y={40} />
        <Fact caption="生命" name="monsterRes" y={70} />
      </box>
      <box var="rule_tips" x={10} y={14} width={150} height={48} mouseEnabled>
        <image skin="uiRes/common1/btn_help.png" width={44} height={44} />
        <label var="_notice" x={48} height={44} valign="middle" fontSize={size.small} color={text.bright} {...heavy} />
      </box>
      <SideButton name="btn_rank" caption="_passRank" picture="paihangbang" y={10} />
      {/* Hidden because the lair has no achievements to open. */}
      <SideButton name="btn_achievement" caption="_passAchievement" picture="chengjiu" y={112} visible={false} />
      <label
        var="monsterName"
        x={20}
        y={498}
        height={40}
        valign="middle"
        fontSize={size.large}
        color={text.bright}
        {...heavy}
      />
      <list var="list_gene" x={20} y={540} width={376} height={56} repeatY={1} spaceX={8} itemRender={skill} />
      <label
        var="variation"
        text="本关存在变异"
        x={490}
        y={502}
        width={180}
        height={32}
        {...middle}
        fontSize={size.small}
        color={text.red}
        {...heavy}
      />
      <SecondaryButton var="look_variation" label="查看变异" x={490} y={536} width={180} height={56} />

      <box y={608} width={width} height={112}>
        <image {...frame('inset')} {...everywhere} alpha={0.7} />
        <image {...frame('line')} x={20} y={52} width={640} />
        <list var="list_monsterState" x={20} y={8} width={640} height={96} repeatY={1} itemRender={marker} />
      </box>

      <box y={728} width={width} height={170}>
        <image {...frame('inset')} {...everywhere} alpha={0.7} />
        <label var="_reward" x={20} y={10} {...heading} />
        <list
          var="list_reward"
          x={20}
          y={58}
          width={400}
          height={92}
          repeatY={1}
          spaceX={8}
          itemRender={<ItemCell size={92} />}
        />
        <html var="passState" x={396} y={18} width={270} height={30} />
        <box var="passUnlock" x={440} y={58} width={226} height={92}>
          <image var="unlock_frame" skin="uiRes/headicon/ty_quality_white.png" x={134} width={92} height={92} />
          <label
            var="_passUnlock"
            width={126}
            height={92}
            align="right"
            valign="middle"
            overflow="shrink"
            fontSize={size.small}
            color={text.bright}
          />
        </box>
        <image var="unlock_icon" x={582} y={66} width={76} height={76} mouseEnabled />
      </box>

      <SecondaryButton var="btn_sweep" x={50} y={922} width={270} height={80}>
        <html var="sweep_label" y={24} width={270} height={36} />
      </SecondaryButton>
      <box var="coin" x={140} y={1004} width={110} height={32}>
        <image var="coin_icon" width={32} height={32} />
        <label var="coin_num" x={38} {...captions.secondary} align="left" height={32} fontSize={size.normal} />
      </box>
      <PrimaryButton var="btn_challenge" x={360} y={922} width={270} height={80} />
    </TabPage>
    <Mask var="win_mask" beyond visible={false} />
    <box var="win_variation" centerX={0} centerY={0} width={620} height={360} mouseEnabled visible={false}>
      <image {...frame('panel')} {...everywhere} />
      <Title text="变异效果" width={360} y={-20} />
      <button var="win_close" skin="uiRes/common1/btn_close.png" x={558} y={-16} />
      <label text="丧尸变异" x={36} y={60} {...heading} color={text.red} />
      <html var="monster_vari" x={36} y={102} width={548} />
      <box var="hero_attr" x={36} y={190} width={548} height={130}>
        <label text="英雄变异" {...heading} color={text.green} />
        <html var="hero_vari" y={42} width={548} />
      </box>
    </box>
  </view>
);

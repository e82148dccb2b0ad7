/*
 * Lays out the upgrade page from top to bottom: the list of machines, the selected one with its
 * two skills and progress, the attributes now and at the next level, and the materials with the
 * upgrade button. The cells and skill boxes are empty here and get their content from the runtime
 * named on them. The stretchAt values lie in the gaps between rows, such as 165 between the list's
 * end at 160 and the panel at 170, so moving a row means checking them too.
 */
import { AtTop } from '#content/kit/AtTop';
import { PrimaryButton } from '#content/kit/buttons';
import { CountBar } from '#content/kit/CountBar';
import { Dot } from '#content/kit/Dot';
import { frame } from '#content/kit/frames';
import { Heading } from '#content/kit/Heading';
import { screen } from '#content/kit/place';
import { TabPage } from '#content/kit/TabPage';
import { middle, outlined, size, text } from '#content/kit/type';

/**
 * Four cells with three gaps of 13 take 679 of this width, so a fifth machine has to be scrolled
 * to.
 */
const width = 680;
/**
 * Turns a short name into a runtime path: 'Item' gives Bus/SoulEquip/SoulEquipItem. The argument
 * is a plain string, so the type check won't catch a misspelt name. Each box that uses it repeats
 * the size of its item view, and both must change together.
 */
const script = (name: string) => `Bus/SoulEquip/SoulEquip${name}`;

/** The soul machines and the selected one's bonuses. */
export default (
  <view {...screen}>
    <TabPage stretchAt={[165, 230, 462, 525, 584, 718, 770, 920, 920]}>
      <list
        var="list_soulEquip"
        width={width}
        height={160}
        repeatY={1}
        spaceX={13}
        hScrollBarSkin=""
        itemRender={<box runtime={script('Item')} width={160} height={156} />}
      />

      <image {...frame('inset')} y={170} width={width} height={350} alpha={0.7} />
      <image {...frame('plate')} x={30} y={180} width={260} height={46} />
      <label
        var="txt_soulEquipName"
        x={30}
        y={180}
        width={260}
        height={46}
        {...middle}
        fontSize={28}
        bold
        {...outlined}
      />
      <image var="img_soulEquip" x={50} y={234} width={220} height={220} />
      <Heading text="科研匣技能" x={330} y={184} width={326} />
      <box var="view_skillItem1" runtime={script('SkillItem')} x={368} y={246} width={100} height={132} />
      <box var="view_skillItem2" runtime={script('SkillItem')} x={518} y={246} width={100} height={132} />
      <label
        var="txt_nextSkillInfo"
        x={330}
        y={396}
        width={326}
        height={44}
        {...middle}
        overflow="shrink"
        fontSize={size.small}
        color={text.amber}
      />
      <CountBar bar="pro_sign" count="txt_progressBar" x={30} y={468} width={620} />

      <image {...frame('inset')} y={530} width={width} height={186} alpha={0.7} />
      <Heading text="全体英雄属性" x={20} y={538} width={640} />
      <label text="当前" x={220} y={540} width={190} height={36} {...middle} fontSize={size.small} color={text.dim} />
      <label text="下一级" x={470} y={540} width={190} height={36} {...middle} fontSize={size.small} color={text.dim} />
      <list
        var="list_attr"
        x={20}
        y={588}
        width={640}
        height={120}
        repeatX={1}
        spaceY={4}
        itemRender={<box runtime={script('AttrItem')} width={640} height={35} />}
      />

      <image {...frame('inset')} y={720} width={width} height={192} alpha={0.7} />
      <Heading text="投入材料" x={20} y={724} width={640} />
      <list
        var="list_mat"
        x={24}
        y={772}
        width={632}
        height={138}
        repeatY={1}
        spaceX={16}
        itemRender={<box runtime={script('MatItem')} width={110} height={138} />}
      />
      <AtTop var="txt_max" y={812} width={width} />
      <PrimaryButton var="btn_sure" label="升 级" x={210} y={940} width={260} height={76} />
      <Dot var="img_dot" x={444} y={932} />
    </TabPage>
  </view>
);

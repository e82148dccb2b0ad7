/*
 * Shows the hall's level and progress, two donation cards and what a diamond donation earns. The
 * progress label has the same rectangle as the bar, so it reads as text on it and both have to be
 * moved together. In the gold card the free label lies on the price line and neither starts
 * hidden, so one has to give way to the other. In the lowest panel the plus signs belong to the
 * fixed captions, and the amounts have no width: the first can grow from 192 only up to the next
 * caption at 344.
 */
import { Bar } from '#content/kit/Bar';
import { PrimaryButton, SecondaryButton } from '#content/kit/buttons';
import { Dot } from '#content/kit/Dot';
import { frame } from '#content/kit/frames';
import { Heading } from '#content/kit/Heading';
import { PopUp } from '#content/kit/PopUp';
import { screen } from '#content/kit/place';
import { middle, outlined, size, text } from '#content/kit/type';
import { Amount, contributionIcon, diamondIcon, goldIcon, Help } from './parts';

/**
 * Both cards and their backgrounds use this size. The second card starts at 316, which leaves a
 * gap of 20 and ends at 316 + 296 = 612, the content width. From y 228 the cards reach down to
 * 558, just above the panel at 580, so a greater height has to push down all that follows.
 */
const donation = { width: 296, height: 330 };

/**
 * Makes the price line of a donation card. The hbox sets icon and number side by side and is
 * centred as a whole, so the line stays in the middle however long the number is. The gold card
 * passes a var for its icon, so that icon and number can both make room for the free label; the
 * diamond card has no such label and passes undefined.
 */
const price = (iconName: string | undefined, icon: string, name: string) => (
  <hbox centerX={0} y={192} height={44} space={8} align="middle">
    <image var={iconName} skin={icon} width={44} height={44} />
    <label var={name} fontSize={size.large} bold color={text.bright} {...outlined} />
  </hbox>
);

/** The guild hall, where members donate gold and diamonds towards the next guild level. */
export default (
  <view {...screen}>
    <PopUp title="兵团大厅" height={930}>
      <Help x={562} y={0} />
      <image skin="uiRes/guild/hall.png" x={-10} y={12} width={186} height={132} />
      <label
        text="大厅等级"
        x={186}
        y={12}
        width={110}
        height={44}
        valign="middle"
        fontSize={size.normal}
        color={text.dim}
      />
      <label
        var="hall_lv"
        x={300}
        y={12}
        width={100}
        height={44}
        valign="middle"
        fontSize={34}
        bold
        color={text.amber}
        {...outlined}
      />
      <label
        text="升级进度（兵团资金）"
        x={186}
        y={62}
        height={32}
        valign="middle"
        fontSize={size.small}
        color={text.dim}
      />
      <Bar name="hall_exp_bar" x={186} y={100} width={416} height={40} />
      <label
        var="hall_exp_label"
        x={186}
        y={100}
        width={416}
        height={40}
        {...middle}
        fontSize={22}
        bold
        color={text.bright}
        {...outlined}
      />

      <Heading text="捐献" y={172} width={612} />
      <label text="我的贡献" x={340} y={170} width={96} height={36} valign="middle" fontSize={22} color={text.dim} />
      <Amount name="guild_dedication" icon={contributionIcon} x={438} y={164} width={170} />

      <box y={228} {...donation} mouseThrough>
        <image {...frame('row')} {...donation} />
        <image skin={goldIcon} x={98} y={18} width={100} height={100} />
        <label text="金币捐献" y={122} width={296} height={36} {...middle} fontSize={26} bold color={text.bright} />
        <html var="gold_times" x={28} y={160} width={240} height={32} />
        {price('gold_icon', goldIcon, 'gold_num')}
        <label
          var="free"
          text="本次免费"
          y={192}
          width={296}
          height={44}
          {...middle}
          fontSize={size.large}
          bold
          color={text.green}
          {...outlined}
        />
        <SecondaryButton var="btn_gold" label="捐 献" x={48} y={246} width={200} height={68}>
          <Dot var="free_dot" x={176} y={-8} />
        </SecondaryButton>
      </box>
      <box x={316} y={228} {...donation} mouseThrough>
        <image {...frame('row')} {...donation} />
        <image skin={diamondIcon} x={98} y={18} width={100} height={100} />
        <label text="钻石捐献" y={122} width={296} height={36} {...middle} fontSize={26} bold color={text.bright} />
        <html var="daimond_times" x={28} y={160} width={240} height={32} />
        {price(undefined, diamondIcon, 'daimond_num')}
        <PrimaryButton var="btn_daimond" label="捐 献" x={48} y={246} width={200} height={68} />
      </box>

      <image {...frame('inset')} y={580} width={612} height={124} alpha={0.7} />
      <label text="每次钻石捐献" y={588} width={612} height={40} {...middle} fontSize={22} color={text.amber} />
      <label
        text="个人贡献 +"
        x={60}
        y={640}
        width={130}
        height={44}
        valign="middle"
        fontSize={size.normal}
        color={text.normal}
      />
      <label var="get_dedication" x={192} y={640} height={44} valign="middle" fontSize={26} bold color={text.green} />
      <label
        text="兵团资金 +"
        x={344}
        y={640}
        width={130}
        height={44}
        valign="middle"
        fontSize={size.normal}
        color={text.normal}
      />
      <label var="get_funds" x={476} y={640} height={44} valign="middle" fontSize={26} bold color={text.green} />
      <PrimaryButton var="btn_hall_up" label="升级大厅" centerX={0} y={732} width={260} height={80}>
        <Dot var="up_dot" x={234} y={-8} />
      </PrimaryButton>
    </PopUp>
  </view>
);

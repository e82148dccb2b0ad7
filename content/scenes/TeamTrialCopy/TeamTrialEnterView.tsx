/*
 * Fills a closable tab page from both ends: picture, rules and reward preview are placed from the
 * top, and the challenge count and buttons from the bottom, so extra height opens up between them.
 * The stretchAt values 444, 626 and 830 fall in the gaps between the upper blocks and need
 * checking when a block moves. The number in the help notice comes from the trial's config, so the
 * text follows a change there.
 */
import { PrimaryButton, SecondaryButton } from '#content/kit/buttons';
import { frame } from '#content/kit/frames';
import { Heading } from '#content/kit/Heading';
import { Photo } from '#content/kit/Photo';
import { everywhere, screen } from '#content/kit/place';
import { TabPage } from '#content/kit/TabPage';
import { golden, middle, size, text } from '#content/kit/type';
import { REWARDED_HELPS } from '#src/config/teamTrial';
import { AwardList } from './awards';

const width = 680;
/**
 * Shared by the three entry buttons, which end at 92 from the bottom, 14 below the count box. The
 * helper button is centred and overlaps the other two, so it starts hidden and the script has to
 * hide them when it shows it.
 */
const entry = { bottom: 4, width: 300, height: 88 };
/**
 * Matches the height of the count box, so caption and number are centred on the same line. The
 * const assertion keeps 'middle' as a literal type instead of widening it to string.
 */
const count = { height: 66, valign: 'middle' } as const;

/** The team trial's entry page: rules, rewards and remaining challenges. */
export default (
  <view {...screen}>
    <TabPage closes stretchAt={[100, 100, 100, 444, 626, 830]}>
      <Photo skin="uiRes/teamTrial/img_trial_big.png" height={440} />
      <image skin="uiRes/teamTrial/lab_trial_big.png" y={382} width={width} height={52} />
      <label text="异种收容所 · 逐层考核" y={382} width={width} height={52} {...middle} fontSize={32} {...golden} />
      <Heading text="试炼说明：" y={460} width={width} />
      <SecondaryButton
        var="info_btn"
        label="规则说明"
        right={0}
        y={448}
        width={150}
        height={46}
        labelSize={size.small}
      />
      <box name="ruleDescBox" y={512} width={width} height={110}>
        <box
          var="bbcodeBox"
          x={26}
          scripts={[{ runtime: 'Bus/Common/BBCodeComp', props: { width: 628, fontSize: 24, leading: 12 } }]}
        >
          <html name="html" width={628} height={110} />
        </box>
      </box>
      <Heading text="奖励预览" y={630} width={width} />
      <box y={682} width={width} height={132}>
        <image {...frame('inset')} {...everywhere} />
        <AwardList y={14} />
      </box>
      <label
        text={`次数用完后仍可为队伍助战，每日前${REWARDED_HELPS}考可获得助战奖励`}
        bottom={180}
        width={width}
        height={34}
        {...middle}
        fontSize={size.small}
        color={text.dim}
      />
      <box name="numBox" x={20} bottom={106} width={410} height={66}>
        <image {...frame('plate')} {...everywhere} />
        <label text="挑战次数:" x={56} {...count} fontSize={size.normal} color={text.normal} />
        <label
          var="challengeNumL"
          x={180}
          width={100}
          {...count}
          align="center"
          fontSize={size.large}
          bold
          color={text.bright}
        />
        <button var="addBtn" skin="uiRes/common1/btn_plus.png" x={300} y={12} width={42} height={42} />
      </box>
      <SecondaryButton var="vipBtn" label="VIP功能" right={20} bottom={108} width={200} height={62} />
      <SecondaryButton var="singleBtn" label="单人进入" x={20} {...entry} />
      <PrimaryButton var="teamEnterBtn" label="队伍进入" right={20} {...entry} />
      <PrimaryButton var="helperEnterBtn" label="助战" centerX={0} visible={false} {...entry} />
    </TabPage>
  </view>
);

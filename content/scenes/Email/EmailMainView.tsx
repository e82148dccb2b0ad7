/*
 * Lays out the mailbox: a scrolling list of mails, a hidden placeholder for an empty box, two
 * status texts and the bulk buttons. A greyed pair of buttons lies over the live pair and ignores
 * input; code decides when it is seen.
 */
import { PrimaryButton, SecondaryButton } from '#content/kit/buttons';
import { Dot } from '#content/kit/Dot';
import { frame } from '#content/kit/frames';
import { ListSign } from '#content/kit/ListSign';
import { screen } from '#content/kit/place';
import { TabPage } from '#content/kit/TabPage';
import { middle, size, text } from '#content/kit/type';

/**
 * Shared by the row, its background and its selection frame, so that they stay the same size.
 */
const cell = { width: 680, height: 112 };
/**
 * Size of all four bulk buttons. In the 540-wide grey box, buttons at 0 and 300 have their centres
 * 150 either side of the middle, which matches the live pair's centerX values.
 */
const half = { width: 240, height: 72 };

/**
 * Later children paint over earlier ones, so the selection frame covers the background but not the
 * text. Long titles are cut with an ellipsis at x 576, before the gift icon at 606.
 */
const mail = (
  <box {...cell}>
    <image name="bg" skin="uiRes/Email/img_mail_b.png" sizeGrid="20,24,20,24,0" {...cell} />
    <image name="selected" {...frame('row_on')} {...cell} />
    <image name="envelope" x={22} y={20} width={72} height={72} />
    <image name="new" skin="uiRes/Email/new.png" x={4} y={4} />
    <label
      name="title"
      x={116}
      y={18}
      width={460}
      height={36}
      valign="middle"
      overflow="ellipsis"
      fontSize={26}
      bold
      color={text.bright}
    />
    <label name="time" x={116} y={66} fontSize={size.small} color={text.normal} />
    <image name="gift" x={606} y={34} width={44} height={44} />
    <Dot x={652} y={-4} />
  </box>
);

/** All mails, the unread ones first. */
export default (
  <view {...screen}>
    <TabPage>
      <ListSign list="list" sign="letter" />
      <list var="list" top={0} bottom={146} width={680} repeatX={1} spaceY={10} vScrollBarSkin="" itemRender={mail} />
      <box var="empty" centerX={0} y={330} width={560} height={220} visible={false}>
        <image skin="uiRes/Email/img_empty.png" centerX={0} />
        <label
          text="暂时没有邮件"
          y={176}
          width={560}
          height={36}
          {...middle}
          fontSize={size.normal}
          color={text.dim}
        />
      </box>
      <label var="txt_keep" x={0} bottom={98} fontSize={size.small} color={text.dim} />
      <label var="txt_count" right={0} bottom={98} fontSize={size.small} color={text.amber} />
      <SecondaryButton var="btn_delete" centerX={-150} bottom={4} {...half} label="一键删除" />
      <PrimaryButton var="btn_take" centerX={150} bottom={4} {...half} label="一键领取" />
      <box var="grey_buttons" centerX={0} bottom={4} width={540} height={72} mouseThrough>
        <SecondaryButton {...half} label="一键删除" gray mouseEnabled={false} />
        <PrimaryButton x={300} {...half} label="一键领取" gray mouseEnabled={false} />
      </box>
    </TabPage>
  </view>
);

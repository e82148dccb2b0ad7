/*
 * Shows the team slots, the condition for opening the next one, the progress towards it and a
 * button that leads to the challenge. The slots come from a list with one row, and the parts below
 * it are single nodes with a `var`. The progress text has the same rectangle as the bar and comes
 * after it, so it is centred on the bar and drawn over it.
 */
import { PrimaryButton } from '#content/kit/buttons';
import { Dot } from '#content/kit/Dot';
import { frame } from '#content/kit/frames';
import { Mask } from '#content/kit/Mask';
import { screen } from '#content/kit/place';
import { middle, outlined, size, text } from '#content/kit/type';
import { Window } from '#content/kit/Window';

/**
 * Five slots and four gaps fill the list exactly: 5 * 124 + 4 * 9 = 656. The cell and its four
 * pictures all use this size, so they cover one another and their order decides which is on top.
 */
const place = { width: 124, height: 248 };

/** A team slot. `lock` is the frame of an empty one. */
const job = (
  <box {...place}>
    <image name="bg_0" skin="uiRes/login/bg_0.png" {...place} />
    <image name="bg_1" skin="uiRes/login/bg_1.png" {...place} />
    <image name="icon" {...place} />
    <image name="lock" {...place} />
  </box>
);

/**
 * The bar takes only the skin of `bar_back`, because spreading that whole frame would replace the
 * settings of `bar_amber`.
 */
export default (
  <view {...screen}>
    <Mask var="bg" />
    <Window var="frame" title="队员招募" width={720} height={760} closeVar="btn_close" closesOutside>
      <box var="box_help" width={120} height={36} right={12} y={2} mouseEnabled>
        <label
          text="规则说明"
          width={120}
          height={36}
          align="right"
          valign="middle"
          fontSize={size.small}
          underline
          color={text.amber}
        />
      </box>
      <list var="list_job" y={48} x={8} width={656} height={248} repeatX={5} repeatY={1} spaceX={9} itemRender={job} />
      <image {...frame('inset')} y={318} width={672} height={220} />
      <image {...frame('plate')} x={16} y={334} width={136} height={120} />
      <image var="img_lockNum" x={24} y={334} width={120} height={120} />
      <html var="html_contition" x={176} y={370} width={470} height={72} />
      <progress
        var="pro_cur"
        {...frame('bar_amber')}
        backSkin={frame('bar_back').skin}
        x={32}
        y={476}
        width={608}
        height={30}
      />
      <label
        var="pro_vaule"
        x={32}
        y={476}
        width={608}
        height={30}
        {...middle}
        fontSize={size.small}
        bold
        color={text.bright}
        {...outlined}
      />
      <PrimaryButton var="btn_go" label="前往挑战" width={260} height={84} centerX={0} y={566} />
      <Dot var="img_dot" x={446} y={560} />
    </Window>
  </view>
);

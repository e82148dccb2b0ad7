import { PrimaryButton } from '../../kit/buttons';
import { frame } from '../../kit/frames';
import { outlined, size, text } from '../../kit/type';
import { Window } from '../../kit/Window';

const place = { width: 124, height: 248 };

/** `lock` is the edge of a place that is still empty. */
const job = (
  <box {...place}>
    <image name="bg_0" skin="uiRes/login/bg_0.png" {...place} />
    <image name="bg_1" skin="uiRes/login/bg_1.png" {...place} />
    <image name="icon" {...place} />
    <image name="lock" {...place} />
  </box>
);

export default (
  <view width={750} height={1334}>
    <image var="bg" {...frame('mask')} left={0} right={0} top={0} bottom={0} alpha={0.72} mouseEnabled />
    <Window title="队员招募" width={720} height={760} closeVar="btn_close">
      <box var="box_help" width={120} height={36} right={0} mouseEnabled>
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
      <image skin="uiRes/common1/plate.png" sizeGrid="0,60,0,60,0" x={16} y={334} width={136} height={120} />
      <image var="img_lockNum" x={24} y={334} width={120} height={120} />
      <html var="html_contition" x={176} y={352} width={470} height={72} />
      <progress
        var="pro_cur"
        skin="uiRes/common1/bar_amber.png"
        backSkin="uiRes/common1/bar_back.png"
        sizeGrid="4,8,4,8,0"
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
        align="center"
        valign="middle"
        fontSize={size.small}
        bold
        color={text.bright}
        {...outlined}
      />
      <PrimaryButton var="btn_go" label="前往挑战" width={260} height={84} centerX={0} y={566} />
      <image var="img_dot" skin="uiRes/common1/dot.png" x={446} y={560} visible={false} />
    </Window>
  </view>
);

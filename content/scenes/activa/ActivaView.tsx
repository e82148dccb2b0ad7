import { PrimaryButton } from '#content/kit/buttons';
import { frame } from '#content/kit/frames';
import { screen } from '#content/kit/place';
import { TabPage } from '#content/kit/TabPage';
import { TextField } from '#content/kit/TextField';
import { golden, middle, outlined, size, text } from '#content/kit/type';

/** Redeems a gift code. */
export default (
  <scene {...screen}>
    <TabPage stretchAt={[380, 640, 970]}>
      <image skin="uiRes/dailytask/banner_code.png" width={680} height={320} />
      <label text="兑换激活码" x={40} y={92} fontSize={52} {...golden} />
      <label
        text="城防广播里念过的那串字母，可别记错了"
        x={42}
        y={172}
        width={330}
        wordWrap
        leading={8}
        fontSize={size.normal}
        color={text.normal}
        {...outlined}
      />
      <image {...frame('inset')} y={344} width={680} height={640} />
      <image skin="uiRes/imgs/mark_code.png" x={190} y={660} width={300} height={300} />
      <TextField
        var="input_code"
        text="请输入激活码"
        x={60}
        y={410}
        width={560}
        height={78}
        align="center"
        maxChars={32}
      />
      <PrimaryButton var="btn_submit" label="兑 换" y={536} centerX={0} width={280} height={84} />
      <label
        text="每个激活码只能使用一次，奖励会通过邮件发送"
        y={1004}
        width={680}
        {...middle}
        fontSize={size.small}
        color={text.dim}
      />
    </TabPage>
  </scene>
);

import { PrimaryButton, SecondaryButton } from '#content/kit/buttons';
import { pivoted, screen } from '#content/kit/place';
import { TextField } from '#content/kit/TextField';
import { heavy, middle, size, text } from '#content/kit/type';

/** The naming form, shown below the hero. */
export default (
  <view {...screen} mouseThrough>
    <image skin="uiRes/newHero/ground.png" left={0} right={0} bottom={0} height={620} />
    <SecondaryButton var="btn_back" label="返 回" left={24} top={40} width={140} height={60} />
    <box centerX={0} bottom={40} width={750} height={420} mouseThrough>
      <image var="role_type" {...pivoted} x={242} y={50} width={72} height={72} />
      <image var="role_title" {...pivoted} x={442} y={50} width={330} height={92} />
      <label
        var="role_name"
        y={104}
        width={750}
        height={40}
        {...middle}
        fontSize={size.large}
        color={text.bright}
        {...heavy}
      />
      <box x={160} y={176} width={430} height={66} mouseThrough>
        <TextField var="name_input" prompt="请输入您的昵称" width={344} align="center" />
        <button var="btn_random" skin="uiRes/newHero/dice.png" stateNum={1} x={352} y={-7} width={80} height={80} />
      </box>
      <PrimaryButton var="btn_sure" label="进入游戏" x={205} y={286} width={340} height={96} labelSize={size.title} />
    </box>
  </view>
);
